import { useNavigation, useRoute } from '@react-navigation/native'
import { useEffectEvent, useLayoutEffect } from 'react'

import { goBack } from '@/core/navigation'
import { type RouteName, routeTable } from '@/core/routes'

import { HeaderBack } from '../buttons/HeaderBack'
import { useBackButton } from '../hooks/useBackButton'
import { exitConfirm } from './exitConfirm'

/** Asks before a changed form is left, by the stack's header or the back button. Gives the way out, for a header of the screen's own. */
export function useExitQuestion(isChanged: boolean, save: () => unknown, { asksAtBackButton = true } = {}) {
  const navigation = useNavigation()
  const hasStackHeader = routeTable[useRoute().name as RouteName].header ?? true
  const leave = () => (isChanged ? void exitConfirm(goBack, () => void save()) : goBack())
  useBackButton(() => {
    if (asksAtBackButton) leave()
    return asksAtBackButton
  })
  const press = useEffectEvent(leave)
  useLayoutEffect(() => {
    if (hasStackHeader) navigation.setOptions({ headerLeft: () => <HeaderBack onBack={() => press()} /> })
  }, [navigation, hasStackHeader])
  return leave
}
