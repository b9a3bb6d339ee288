import type { ReactNode } from 'react'
import { Image, StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

import { CustomHeader } from '@/components/page/CustomHeader'
import { keyboard } from '@/platform/device/keyboard'

import { PlainFormPage } from './PlainFormPage'

/** A form of the way into the app, on a page of its own. */
export function FormPage({ hasBack = true, children }: { hasBack?: boolean; children: ReactNode }) {
  const { top } = useSafeAreaInsets()
  return (
    <View style={styles.page}>
      <LoginBgLayer />
      {hasBack ? (
        <View {...keyboard.keepOpen}>
          <CustomHeader />
        </View>
      ) : (
        <View style={{ height: top }} />
      )}
      <PlainFormPage isBare>{children}</PlainFormPage>
    </View>
  )
}

/** The warm light at the top of the pages on which a session begins. */
const LoginBgLayer = () => <Image source={require('@/assets/pictures/login_bg.png')} resizeMode="stretch" style={styles.layer} />

const styles = StyleSheet.create({
  layer: { position: 'absolute', top: 0, left: 0, width: '100%', height: 280, pointerEvents: 'none' },
  page: { flex: 1, backgroundColor: '#fff' },
})
