/*
 * Shows the path to the organisation that filters a list and lets the user change it, by a step of
 * the path or in the modal behind the button. Both ways end in onChange with a key and the stores
 * below it. The value belongs to the caller; the bar corrects it when a tree arrives that lacks
 * it.
 */
import { useEffect, useEffectEvent, useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { Icon } from '@/components/basics/Icon'
import { SLATE_COLOR } from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { translate } from '@/i18n/translate'

import { OrgPath } from '../choose/OrgPath'
import { OrgSelectModal, type TreeLoad } from '../choose/OrgSelectModal'
import type { OrgSelectorOptions } from '../choose/OrgSelectorView'
import { pathTo } from '../tree/pathTo'

/** The organisation that narrows a list, with the way down to it; a press on a step above chooses that one. */
export function OrgSelectorBar(props: OrgSelectorOptions & TreeLoad) {
  const { treeHandler: tree, value, onChange, allowSelectAll, allTitle = '' } = props
  const [isOpen, setOpen] = useState(false)
  // Does nothing before the tree is there, since the stores can't be found without it.
  const choose = (key: string) => tree && onChange(key, tree.查找所有叶子节点(key))

  const leaveLost = useEffectEvent(() => {
    // A value missing from the tree gives way to the root, or to the empty key when the tree has
    // no whole. An empty value never enters here, so that replacement is not repeated.
    if (value && tree?.rootKey && !tree.关系数据map[value]) choose(tree.whole ? tree.rootKey : '')
  })
  // Runs for either change, as a new tree or a new value can part the two.
  useEffect(() => leaveLost(), [tree, value])

  // The single step shown while nothing is chosen or no tree is loaded: the caller's title if
  // everything may be selected, else the root's name, or an empty label before the tree arrives.
  const whole = { key: '', label: allowSelectAll ? allTitle : (tree?.关系数据map[tree.rootKey ?? '']?.label ?? '') }
  return (
    <View style={styles.bar}>
      <View style={styles.path}>
        <OrgPath steps={value && tree ? pathTo(tree, value) : [whole]} onPress={choose} />
      </View>
      <TrackedTouchable accessibilityLabel={translate('选择组织')} onPress={() => setOpen(true)} style={styles.button}>
        <Icon name="organisation" size={20} color={SLATE_COLOR} />
      </TrackedTouchable>
      <OrgSelectModal
        {...props}
        visible={isOpen}
        onCancel={() => setOpen(false)}
        onChange={(key, stores) => {
          onChange(key, stores)
          setOpen(false)
        }}
      />
    </View>
  )
}

const styles = StyleSheet.create({
  bar: { flexDirection: 'row', height: 40, alignItems: 'center', backgroundColor: '#fff' },
  path: { flex: 1 },
  button: { width: 52, height: 40, alignItems: 'center', justifyContent: 'center' },
})
