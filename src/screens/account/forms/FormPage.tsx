import { useNavigation } from '@react-navigation/native'
import type { ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'

import { CustomHeader } from '@/components/page/CustomHeader'
import { StatusBarHeight } from '@/components/basics/theme'
import { resetRoot } from '@/core/navigation'
import { keyboard } from '@/platform/device/keyboard'

import { LoginBgLayer } from './LoginBgLayer'
import { PlainFormPage } from './PlainFormPage'

/** A form of the way into the app, on a page of its own. */
export function FormPage({ hasBack = true, children }: { hasBack?: boolean; children: ReactNode }) {
  const navigation = useNavigation()
  // After a change of account nothing stands below.
  const leave = () => (navigation.canGoBack() ? navigation.goBack() : resetRoot({ index: 0, routes: [{ name: 'Main' }] }))
  return (
    <View style={styles.page}>
      <LoginBgLayer />
      {hasBack ? (
        <View {...keyboard.keepOpen}>
          <CustomHeader onBack={leave} />
        </View>
      ) : (
        <View style={{ height: StatusBarHeight }} />
      )}
      <PlainFormPage isBare>{children}</PlainFormPage>
    </View>
  )
}

const styles = StyleSheet.create({ page: { flex: 1, backgroundColor: '#fff' } })
