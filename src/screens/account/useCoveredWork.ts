import { useAction, type Wait } from '@/components/hooks/useAction'
import { showPopup } from '@/core/popup'

/** Runs work that nothing may cut short: the whole app is covered, and there is no way back. */
export const covered = <T>(work: () => Promise<T>): Promise<T> => work().finally(showPopup('PageLoadingView', { holdsBack: true }))

/** The same as the action of a screen. */
export function useCoveredWork() {
  const { run } = useAction()
  return (work: (wait: Wait) => Promise<unknown>) => run((wait) => covered(() => work(wait)))
}
