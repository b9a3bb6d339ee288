import { useNavigation } from '@react-navigation/native'
import { useEffectEvent, useLayoutEffect } from 'react'

import type { Translated } from '@/core/translated'

import { HeaderRightButton } from '../buttons/HeaderRightButton'

/** Puts a button into the stack's header: a pill that ends a form, or with "text" any other action. */
export function useHeaderAction(text: Translated, onPress: () => unknown, disable = false, type: 'pill' | 'text' = 'pill') {
  const navigation = useNavigation()
  const press = useEffectEvent(onPress)
  useLayoutEffect(() => {
    navigation.setOptions({ headerRight: () => <HeaderRightButton text={text} type={type} disable={disable} onPress={() => press()} /> })
  }, [navigation, text, disable, type])
}
