import { showFailure } from '@/components/popups/showFailure'
import { useBackButton } from '@/components/hooks/useBackButton'
import { useOneAtATime } from '@/components/hooks/useOneAtATime'
import { hideLoading, showLoading } from '@/core/popup'

/** Runs work of a screen that nothing may cut short: one at a time, covered, without a way back; a failure is told. */
export function useCoveredWork() {
  const { run, running } = useOneAtATime()
  useBackButton(() => running)
  return (work: () => Promise<void>) =>
    void run(async () => {
      showLoading()
      await work().catch(showFailure)
      hideLoading()
    })
}
