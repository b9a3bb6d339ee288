/*
 * Frames a tree of organisations with a title and a confirm button. The caller owns the loading,
 * the selection and what confirming does; the page only switches between the tree, a loading view
 * and a reload view.
 */
import type { ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'

import { Button } from '@/components/buttons/Button'
import { CustomHeader } from '@/components/page/CustomHeader'
import { EmptyView } from '@/components/page/EmptyView'
import { Page } from '@/components/page/Page'
import type { Translated } from '@/core/translated'
import { translate } from '@/i18n/translate'

import type { useMerchantTree } from '../shared/useMerchantTree'

type Props = {
  title: Translated
  /**
   * Data is looked at first: once a tree is there it stays on screen, even if `failed` is set as
   * well.
   */
  load: ReturnType<typeof useMerchantTree>
  /**
   * The button is drawn whatever the state of `load`, so the caller must set this while there is
   * nothing to confirm.
   */
  disabled?: boolean
  onConfirm: () => unknown
  /** Shown once the tree is there. */
  children: ReactNode
}

/** A screen on which organisations are chosen for the one that opened it. */
export function OrgPickerPage({ title, load, disabled, onConfirm, children }: Props) {
  return (
    <Page
      background="#fff"
      header={<CustomHeader title={title} />}
      footer={<Button type="linearGradient" title={translate('确定')} disabled={disabled} onPress={onConfirm} />}
    >
      {load.data ? (
        <View style={styles.tree}>{children}</View>
      ) : (
        <EmptyView type={load.failed ? 'reload' : 'loading'} onReloadPress={load.reload} />
      )}
    </Page>
  )
}

/**
 * `flex: 1` gives the children all the height between header and footer.
 */
const styles = StyleSheet.create({
  tree: { flex: 1, paddingTop: 8 },
})
