import { useNavigation } from '@react-navigation/native'
import { useEffectEvent, useLayoutEffect } from 'react'

import { HeaderBack } from '@/components/buttons/HeaderBack'
import { useBackButton } from '@/components/hooks/useBackButton'
import { exitConfirm } from '@/components/page/exitConfirm'
import { goBack } from '@/core/navigation'

/** Asks before a changed form is left, by the header's back mark or the back button. Gives the way out, for a header of its own. */
export function useExitQuestion(isChanged: boolean, save: () => unknown, { asksAtBackButton = true } = {}) {
  const navigation = useNavigation()
  const leave = () => (isChanged ? void exitConfirm(goBack, () => void save()) : goBack())
  useBackButton(() => {
    if (asksAtBackButton) leave()
    return asksAtBackButton
  })
  const press = useEffectEvent(leave)
  useLayoutEffect(() => navigation.setOptions({ headerLeft: () => <HeaderBack onBack={() => press()} /> }), [navigation])
  return leave
}
