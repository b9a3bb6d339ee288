import { useAction, type Wait } from '@/components/hooks/useAction'
import { useBackButton } from '@/components/hooks/useBackButton'

/** Runs work of a screen that nothing may cut short: covered, and without a way back. */
export function useCoveredWork() {
  const { run, running } = useAction({ cover: 'page' })
  useBackButton(() => running)
  return (work: (wait: Wait) => Promise<unknown>) => void run(work)
}
