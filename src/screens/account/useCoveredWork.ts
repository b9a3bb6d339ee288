import { useAction, type Wait } from '@/components/hooks/useAction'
import { type PopupOptions, showPopup } from '@/core/popup'

type Cover = PopupOptions['PageLoadingView']

/** Runs work that nothing may cut short: the whole app is covered, and there is no way back. */
export const covered = <T>(work: () => Promise<T>, cover?: Cover): Promise<T> =>
  work().finally(showPopup('PageLoadingView', { holdsBack: true, ...cover }))

/** The same as the action of a screen. */
export function useCoveredWork() {
  const { run } = useAction()
  return (work: (wait: Wait) => Promise<unknown>, cover?: Cover) => run((wait) => covered(() => work(wait), cover))
}
