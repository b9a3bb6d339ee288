import { useBackButton } from '@/components/hooks/useBackButton'
import { exitConfirm } from '@/components/page/exitConfirm'
import { goBack } from '@/core/navigation'

/** Asks before a changed form is left. Gives the way out, for the header's arrow; the back button takes it too. */
export function useLeaving(isChanged: boolean, save: () => unknown) {
  const leave = () => (isChanged ? void exitConfirm(goBack, () => void save()) : goBack())
  useBackButton(() => {
    leave()
    return true
  })
  return leave
}
