import { StyleSheet, View } from 'react-native'

import { Button } from '@/components/buttons/Button'
import { CustomHeader } from '@/components/page/CustomHeader'
import { PageFooter } from '@/components/page/PageFooter'
import { Text } from '@/components/basics/Text'
import { translate } from '@/i18n/translate'
import { type OrgChoice, toggleBranch } from '@/screens/org/shared/orgChoice'
import { OrgTickTree } from '@/screens/org/shared/OrgTickTree'
import type { TreeHandler } from '@/store/TreeHandler'

type Props = {
  title: string
  /** What the choice is for. */
  hint?: string
  tree: TreeHandler
  chosen: OrgChoice
  isDisabled: (key: string) => boolean
  onChange: (chosen: OrgChoice) => void
  onConfirm: () => unknown
}

/** A page on which organisations and stores are ticked in their tree. */
export function ScopePage({ title, hint, tree, chosen, isDisabled, onChange, onConfirm }: Props) {
  const stores = [...chosen].filter((key) => tree.关系数据map[key]?.isLeaf)
  return (
    <View style={styles.page}>
      <CustomHeader title={title} />
      <View style={styles.top}>{hint && <Text style={styles.hint}>{hint}</Text>}</View>
      <OrgTickTree
        hidesIdleBoxes
        treeHandler={tree}
        chosen={chosen}
        isDisabled={({ key }) => isDisabled(key)}
        onPress={(key) => onChange(new Set([...toggleBranch(tree, chosen, key)].filter((one) => !isDisabled(one))))}
      />
      <PageFooter style={styles.footer}>
        <Text style={styles.count}>{translate('已选{{slot0}}家门店', { slot0: stores.length })}</Text>
        <Button title={translate('确定')} onPress={onConfirm} wrapperStyle={styles.confirm} />
      </PageFooter>
    </View>
  )
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: '#fff' },
  top: { paddingTop: 8 },
  hint: { paddingBottom: 8, paddingHorizontal: 16, color: '#65768E', fontSize: 14, lineHeight: 20 },
  footer: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  count: { flex: 1, color: '#2C2F34', fontSize: 15, lineHeight: 20 },
  confirm: { minWidth: 128 },
})
