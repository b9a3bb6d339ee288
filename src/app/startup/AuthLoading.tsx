/*
 * Draws the splash while `startUp` runs, and bridges its questions to the screen: a consent asked
 * for becomes state, and the user's agreement settles the promise that `startUp` waits on.
 */
import { useFocusEffect } from '@react-navigation/native'
import { useCallback, useEffect, useRef, useState } from 'react'
import { StatusBar, StyleSheet, View } from 'react-native'

import { Picture } from '@/components/basics/Picture'
import { WIDTH } from '@/components/basics/theme'
import { useIsZH } from '@/i18n/translate'
import { leaveApp } from '@/platform/device/backButton'
import { useWindowHeight } from '@/platform/views/windowHeight'

import { ConsentDialog } from './ConsentDialog'
import { type Consent, startUp } from './startUp'

/** The splash, and over it what must be asked before the app opens. */
export function AuthLoading() {
  const isZH = useIsZH()
  const [consent, setConsent] = useState<Consent>()
  // Holds the `resolve` of the question now open. Up to two consents can follow each other, and
  // each puts its own here.
  const given = useRef(() => {})

  // Follows focus and not mounting, as the legal texts can open over this screen while it stays
  // mounted.
  useFocusEffect(
    useCallback(() => {
      StatusBar.setBarStyle('light-content')
      return () => StatusBar.setBarStyle('dark-content')
    }, []),
  )

  useEffect(() => {
    void startUp(async (asked) => {
      setConsent(asked)
      await new Promise<void>((resolve) => (given.current = resolve))
      setConsent(undefined)
    })
  }, [])

  return (
    <View style={styles.page}>
      <Picture
        source={isZH ? require('@/assets/pictures/splash_logo.png') : require('@/assets/pictures/splash_logo_en.png')}
        style={[styles.logo, { top: useWindowHeight() * 0.34 }]}
      />
      {consent && <ConsentDialog consent={consent} onAgree={() => given.current()} onRefuse={leaveApp} />}
    </View>
  )
}

/**
 * The height keeps the picture's ratio of 258 to 417: a width of 360 gives a logo 90 wide and
 * about 145 high.
 */
const styles = StyleSheet.create({
  page: { flex: 1, alignItems: 'center', backgroundColor: '#fff' },
  logo: { position: 'absolute', width: WIDTH / 4, height: ((WIDTH / 4) * 417) / 258 },
})
