import { useNavigation } from '@react-navigation/native'
import { useLayoutEffect } from 'react'

import type { Translated } from '@/core/translated'

/** Puts a title into the stack's header; without one the route's own stays. */
export function useTitle(title: Translated | undefined) {
  const navigation = useNavigation()
  useLayoutEffect(() => {
    if (title !== undefined) navigation.setOptions({ title })
  }, [navigation, title])
}
