import { StyleSheet, View } from 'react-native'

import { Icon } from '@/components/basics/Icon'
import { BORDER2_COLOR, CHEVRON_COLOR, MUTED_COLOR, ONE_PIXEL } from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { translate } from '@/i18n/translate'
import type { OrgNode } from '@/store/TreeHandler'

import { OrgName } from '../shared/OrgName'
import { SyncSign } from '../shared/SyncSign'
import type { TreeRow } from '../shared/useFolding'

type Props = {
  node: OrgNode
  /** Opens the node's recipes; absent where the user may not. */
  onOpen?: () => void
  /** Tells whether the node takes over the recipes from above. */
  showsSync: boolean
  /** Where the node stands in the tree; a node that was found has none. */
  place?: TreeRow
  onFold?: (key: string) => void
  keyword?: string
}

/** An organisation or store with its recipes behind it. */
export function RecipeOrgRow({ node, onOpen, showsSync, place, onFold, keyword }: Props) {
  const fold = place?.node.children?.length ? () => onFold?.(node.key) : undefined
  return (
    <View style={[styles.row, { paddingLeft: place ? 6 * place.level : 16 }]}>
      {fold ? (
        <TrackedTouchable accessibilityLabel={translate(place?.isFolded ? '展开' : '收起')} onPress={fold} style={styles.arrow}>
          <Icon name={place?.isFolded ? 'chevron-right' : 'chevron-down'} size={14} color={MUTED_COLOR} />
        </TrackedTouchable>
      ) : (
        place && <View style={styles.arrow} />
      )}
      <TrackedTouchable disabled={!onOpen && !fold} onPress={onOpen ?? fold} style={styles.name}>
        <OrgName node={node} keyword={keyword} isDimmed={!onOpen} />
        {showsSync && <SyncSign isOn={node.syncParentRecipe} />}
        <View style={styles.way}>{onOpen && <Icon name="chevron-right" size={12} color={CHEVRON_COLOR} />}</View>
      </TrackedTouchable>
    </View>
  )
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', height: 48, borderBottomWidth: ONE_PIXEL, borderBottomColor: BORDER2_COLOR },
  arrow: { width: 36, alignItems: 'center', justifyContent: 'center' },
  name: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 6, paddingRight: 16 },
  way: { width: 12 },
})
