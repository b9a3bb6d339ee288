import { useNavigation } from '@react-navigation/native'
import { useLayoutEffect } from 'react'
import { StatusBar, type StatusBarStyle } from 'react-native'

/** The colours of the screens that work the dispenser. */
export const DARK = { page: '#1F1F1F', panel: '#2B2B2B', key: '#353535', faint: '#9A9A9A', blue: '#2690CC' }

export function useBarStyle(barStyle: StatusBarStyle, restoreStyle: StatusBarStyle) {
  useLayoutEffect(() => {
    StatusBar.setBarStyle(barStyle)
    return () => StatusBar.setBarStyle(restoreStyle)
  }, [barStyle, restoreStyle])
}

/** Lets the header and the status bar go with a dark page. */
export function useDarkHeader() {
  const navigation = useNavigation()
  useLayoutEffect(() => navigation.setOptions({ headerTintColor: '#fff', headerStyle: { backgroundColor: DARK.page } }), [navigation])
  useBarStyle('light-content', 'dark-content')
}
