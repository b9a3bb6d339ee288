/*
 * Shows the tree with its ticks above a footer that counts the stores and confirms. It keeps no
 * state: a press is worked out by toggleBranch into a new set, which goes to onChange, and the
 * ticks move only when the caller passes that set back as `chosen`.
 */
import { StyleSheet, View } from 'react-native'

import { Text } from '@/components/basics/Text'
import { SLATE_COLOR, TEXT_COLOR } from '@/components/basics/theme'
import { Button } from '@/components/buttons/Button'
import { CustomHeader } from '@/components/page/CustomHeader'
import { Page } from '@/components/page/Page'
import type { Translated } from '@/core/translated'
import { translate } from '@/i18n/translate'
import { type OrgChoice, toggleBranch } from '@/screens/org/shared/orgChoice'
import { OrgTickTree } from '@/screens/org/shared/OrgTickTree'
import type { TreeHandler } from '@/store/TreeHandler'

type Props = {
  title: Translated
  /** What the choice is for. */
  hint?: string
  tree: TreeHandler
  /**
   * Holds the keys of organisations as well as of stores.
   */
  chosen: OrgChoice
  /**
   * Asked for the boxes, and again for each key after a press, because toggling a branch can bring
   * in nodes that may not be chosen.
   */
  isDisabled: (key: string) => boolean
  /**
   * Gets a new Set each time, never the old one altered, so a state setter can be passed straight
   * in and will see a change.
   */
  onChange: (chosen: OrgChoice) => void
  onConfirm: () => unknown
}

/** A page on which organisations and stores are ticked in their tree. */
export function ScopePage({ title, hint, tree, chosen, isDisabled, onChange, onConfirm }: Props) {
  // Only leaves are counted: an organisation ticked along with its three stores makes 3, not 4.
  const stores = [...chosen].filter((key) => tree.关系数据map[key]?.isLeaf)
  return (
    <Page
      background="#fff"
      header={<CustomHeader title={title} />}
      footerStyle={styles.footer}
      footer={
        <>
          <Text style={styles.count}>{translate('已选{{slot0}}家门店', { slot0: stores.length })}</Text>
          <Button title={translate('确定')} onPress={onConfirm} wrapperStyle={styles.confirm} />
        </>
      }
    >
      <View style={styles.top}>{hint && <Text style={styles.hint}>{hint}</Text>}</View>
      <OrgTickTree
        hidesIdleBoxes
        treeHandler={tree}
        chosen={chosen}
        isDisabled={({ key }) => isDisabled(key)}
        onPress={(key) => onChange(new Set([...toggleBranch(tree, chosen, key)].filter((one) => !isDisabled(one))))}
      />
    </Page>
  )
}

const styles = StyleSheet.create({
  top: { paddingTop: 8 },
  hint: { paddingBottom: 8, paddingHorizontal: 16, color: SLATE_COLOR, fontSize: 14, lineHeight: 20 },
  footer: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  count: { flex: 1, color: TEXT_COLOR, fontSize: 15, lineHeight: 20 },
  confirm: { minWidth: 128 },
})
