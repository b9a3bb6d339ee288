import { useNavigation } from '@react-navigation/native'
import { useLayoutEffect } from 'react'

/** Puts a title into the stack's header; without one the route's own stays. */
export function useTitle(title: string | undefined) {
  const navigation = useNavigation()
  useLayoutEffect(() => {
    if (title !== undefined) navigation.setOptions({ title })
  }, [navigation, title])
}
