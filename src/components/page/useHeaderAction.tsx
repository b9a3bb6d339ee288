import { useNavigation } from '@react-navigation/native'
import { useEffectEvent, useLayoutEffect } from 'react'

import type { Translated } from '@/core/translated'

import { HeaderRightButton } from '../buttons/HeaderRightButton'

/** Puts the button that ends a form into the stack's header. */
export function useHeaderAction(text: Translated, onPress: () => unknown, disable = false, type: 'pill' | 'text' = 'pill') {
  const navigation = useNavigation()
  const press = useEffectEvent(onPress)
  useLayoutEffect(() => {
    navigation.setOptions({ headerRight: () => <HeaderRightButton text={text} type={type} disable={disable} onPress={() => press()} /> })
  }, [navigation, text, disable, type])
}
