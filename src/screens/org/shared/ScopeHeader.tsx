import { StyleSheet, View } from 'react-native'

import { BORDER2_COLOR, ONE_PIXEL } from '@/components/basics/theme'
import { PageOrgTop } from './PageOrgTop'
import { useIsPersonalSpace } from '@/store/useIsPersonalSpace'
import { useStore } from '@/store/useStore'

/** Organisations that a screen has chosen for itself, with their stores. Without any it tells of all stores. */
export type OrgChoice = { keys: string[]; stores: string[] }

export const useStoresOf = ({ keys, stores }: OrgChoice) => useStore(({ org }) => (keys.length ? stores : org.allStoreIds))

/** Nothing in a personal space, which has no stores. */
export function ScopeHeader({ choice, onChange }: { choice: OrgChoice; onChange: (choice: OrgChoice) => void }) {
  const isPersonal = useIsPersonalSpace()
  const tree = useStore(({ org }) => org.appTreeHandler)
  const isOfStore = useStore(({ user }) => user.门店子账号)
  if (isPersonal) return null
  return (
    <View style={styles.header}>
      <PageOrgTop {...choice} treeHandler={tree} 门店子账号={isOfStore} onConfirm={(keys, stores) => onChange({ keys, stores })} />
    </View>
  )
}

const styles = StyleSheet.create({
  header: { borderBottomWidth: ONE_PIXEL, borderBottomColor: BORDER2_COLOR },
})
