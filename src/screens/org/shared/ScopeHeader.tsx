/*
 * Joins PageOrgTop to the store: the tree and the flag for a store's account are read there, while
 * the chosen scope stays with the caller, which gets keys and stores back as one object.
 */
import { StyleSheet, View } from 'react-native'

import { BORDER2_COLOR, ONE_PIXEL } from '@/components/basics/theme'
import { useIsPersonalSpace } from '@/store/useIsPersonalSpace'
import { useStore } from '@/store/useStore'
import type { OrgScope } from '@/store/useStoresInScope'

import { PageOrgTop } from './PageOrgTop'

/** The organisations that a screen has chosen for itself. Nothing in a personal space, which has none. */
export function ScopeHeader({ choice: { keys, stores = [] }, onChange }: { choice: OrgScope; onChange: (choice: OrgScope) => void }) {
  const isPersonal = useIsPersonalSpace()
  const tree = useStore(({ org }) => org.appTreeHandler)
  const isOfStore = useStore(({ user }) => user.门店子账号)
  // Must stay below the hooks, since React needs the same hooks in the same order at each render.
  if (isPersonal) return null
  return (
    <View style={styles.header}>
      <PageOrgTop
        keys={keys}
        stores={stores}
        treeHandler={tree}
        门店子账号={isOfStore}
        onConfirm={(keys, stores) => onChange({ keys, stores })}
      />
    </View>
  )
}

const styles = StyleSheet.create({
  header: { borderBottomWidth: ONE_PIXEL, borderBottomColor: BORDER2_COLOR },
})
