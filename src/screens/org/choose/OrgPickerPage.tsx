import type { ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

import { Button } from '@/components/buttons/Button'
import { CustomHeader } from '@/components/page/CustomHeader'
import { EmptyView } from '@/components/page/EmptyView'
import { BORDER2_COLOR, ONE_PIXEL } from '@/components/basics/theme'
import { translate } from '@/i18n/translate'

import type { useMerchantTree } from '../shared/useMerchantTree'

type Props = {
  title: string
  load: ReturnType<typeof useMerchantTree>
  disabled?: boolean
  onConfirm: () => unknown
  /** Shown once the tree is there. */
  children: ReactNode
}

/** A screen on which organisations are chosen for the one that opened it. */
export function OrgPickerPage({ title, load, disabled, onConfirm, children }: Props) {
  const { bottom } = useSafeAreaInsets()
  return (
    <View style={styles.page}>
      <CustomHeader title={title} />
      {load.data ? (
        <View style={styles.tree}>{children}</View>
      ) : (
        <EmptyView type={load.failed ? 'reload' : 'loading'} onReloadPress={load.reload} />
      )}
      <View style={[styles.footer, { paddingBottom: 10 + bottom }]}>
        <Button type="linearGradient" title={translate('确定')} disabled={disabled} onPress={onConfirm} />
      </View>
    </View>
  )
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: '#fff' },
  tree: { flex: 1, paddingTop: 8 },
  footer: { paddingTop: 10, paddingHorizontal: 16, borderTopWidth: ONE_PIXEL, borderTopColor: BORDER2_COLOR },
})
