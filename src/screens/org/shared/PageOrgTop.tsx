/*
 * A one-line heading shows the scope in force and, when pressed, opens the OrgSelect picker over
 * the same tree. The scope comes in through props and goes back through onConfirm, so the one
 * state held here is whether the picker is open. The title looks first for a failed load, then for
 * a missing tree, and asks scope() for a name once a tree is there.
 */
import { useState } from 'react'
import { StyleSheet } from 'react-native'

import { Icon } from '@/components/basics/Icon'
import { Text } from '@/components/basics/Text'
import { ACCENT_COLOR, SLATE_COLOR, TEXT_COLOR } from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { dispatch } from '@/core/state'
import { translate } from '@/i18n/translate'
import type { TreeHandler } from '@/store/TreeHandler'
import { useStore } from '@/store/useStore'

import { OrgSelect } from './OrgSelect'

type Props = {
  /** The scope as it was confirmed last; the screen keeps it. */
  keys: string[]
  stores: string[]
  /** What is ticked when the picker opens, in place of the scope. */
  modalKeys?: string[]
  onConfirm: (keys: string[], stores: string[]) => void
  onClose?: () => void
  treeHandler: TreeHandler | undefined
  loading?: boolean
  门店子账号: boolean
}

/** Names the organisations and stores that a screen tells of, and lets the user choose others. */
export function PageOrgTop({ keys, stores, modalKeys, onConfirm, onClose, treeHandler: tree, loading, 门店子账号: isOfStore }: Props) {
  const [isOpen, setOpen] = useState(false)
  // A tree in hand outweighs the error status, so a failed reload leaves the title and the picker
  // usable.
  const hasFailed = useStore(({ org }) => org.orgTreeStatus === 'error') && !tree

  // After a failure a press loads the tree again and leaves the picker shut; this is also the one
  // case in which a store's account can press.
  const press = () => {
    if (hasFailed) return void dispatch({ type: 'org/getOrgMaps' })
    void dispatch({ type: 'org/getOrgDevices' })
    setOpen(true)
  }
  // Keys decide before stores: with no keys the whole is named, even if stores holds some. With
  // keys ['A'], three stores give the count 3, one gives its label, none gives 未选中门店.
  const scope = () => {
    if (isOfStore || !keys.length) return tree?.whole?.label ?? translate('全部门店')
    if (stores.length > 1) return translate('已选{{slot0}}家门店', { slot0: stores.length })
    return stores.length ? tree?.关系数据map[stores[0]!]?.label : translate('未选中门店')
  }
  return (
    <>
      <TrackedTouchable disabled={isOfStore && !hasFailed} onPress={press} style={styles.line}>
        <Icon name="organisation" size={18} color={ACCENT_COLOR} />
        <Text numberOfLines={1} style={styles.title}>
          {hasFailed ? translate('加载失败,点击重新加载') : tree ? scope() : translate('加载中')}
        </Text>
        {!isOfStore && <Icon name="caret-down" size={12} color={SLATE_COLOR} />}
      </TrackedTouchable>
      <OrgSelect
        show={isOpen}
        keys={modalKeys ?? [...new Set([...keys, ...stores])]}
        treeHandler={tree}
        loading={loading}
        onConfirm={onConfirm}
        onClose={() => {
          setOpen(false)
          onClose?.()
        }}
      />
    </>
  )
}

const styles = StyleSheet.create({
  line: { flexDirection: 'row', height: 44, alignItems: 'center', gap: 6, paddingHorizontal: 16 },
  title: { flexShrink: 1, color: TEXT_COLOR, fontSize: 16, fontWeight: '500' },
})
