/*
 * Shows the chosen organisation as its path of names and opens a full-screen modal to change it.
 * The field loads its own tree for the current merchant and passes it to the modal, so both show
 * the same data. A press opens the modal once a tree is there or on its way; after a failure it
 * loads again instead. The value itself stays with the form, which hears of a choice through
 * onChange.
 */
import { useEffect, useEffectEvent, useState } from 'react'
import { type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native'

import { Icon } from '@/components/basics/Icon'
import { LoadingIcon } from '@/components/basics/LoadingIcon'
import { Text } from '@/components/basics/Text'
import { CHEVRON_COLOR, HINT_COLOR, TEXT_COLOR } from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { translate } from '@/i18n/translate'
import { 获取门店组织树 } from '@/services/authorisation'
import type { TreeHandler } from '@/store/TreeHandler'
import { useMerchantId } from '@/store/useMerchantId'

import { OrgSelectModal } from '../choose/OrgSelectModal'
import { pathTo } from '../tree/pathTo'
import { useTreeHandler } from './useTreeHandler'

type Props = {
  value: string
  onChange: (key: string, stores: string[]) => void
  /** This organisation and all below it can't be chosen. */
  currentKey?: string
  /**
   * Goes to the modal untouched, as currentKey does; the field itself uses neither.
   */
  hideLeaf?: boolean
  /** Without the mark that the field can be pressed. */
  readonly?: boolean
  /** Gets each tree that the field has loaded. */
  onTreeHandlerChange?: (tree: TreeHandler) => void
  style?: StyleProp<ViewStyle>
  textStyle?: StyleProp<TextStyle>
}

/** A form's field for an organisation of the user's own. */
export function OrgSelectField({ value, onChange, readonly = false, onTreeHandlerChange, style, textStyle, ...options }: Props) {
  const merchantId = useMerchantId()
  const { treeHandler: tree, loading, failed, getData } = useTreeHandler({ ready: true, getDataService: () => 获取门店组织树(merchantId) })
  const [isOpen, setOpen] = useState(false)
  // Sees the callback of the latest render without being a dependency of the effect. A parent that
  // passes a new function on each render is therefore not told of the same tree again.
  const tell = useEffectEvent((loaded: TreeHandler) => onTreeHandlerChange?.(loaded))
  useEffect(() => {
    if (tree) tell(tree)
  }, [tree])

  // Stays undefined until there is a tree, which is how the text below tells a missing tree from
  // an empty path.
  const path = tree && pathTo(tree, value).map(({ label }) => label)
  // If the path is empty, the raw key is shown rather than nothing; with an empty value this stays
  // empty and the prompt appears in the hint colour.
  const chosen = path?.join('/') || value
  // Without a tree this is the failure text or nothing, and nothing makes the field draw the
  // loading icon.
  const text = path ? chosen || translate('请选择') : failed && translate('加载失败,点击重新加载')
  return (
    <View style={style}>
      <TrackedTouchable onPress={() => (tree || loading ? setOpen(true) : void getData())} style={styles.field}>
        {text ? <Text style={[styles.text, !chosen && styles.placeholder, textStyle]}>{text}</Text> : <LoadingIcon size={14} />}
        {!readonly && <Icon name="chevron-right" size={14} color={CHEVRON_COLOR} />}
      </TrackedTouchable>
      <OrgSelectModal
        {...options}
        fullScreen
        visible={isOpen}
        treeHandler={tree}
        loading={loading}
        onReload={getData}
        value={value}
        onChange={(key, stores) => {
          onChange(key, stores)
          setOpen(false)
        }}
        onCancel={() => setOpen(false)}
      />
    </View>
  )
}

const styles = StyleSheet.create({
  field: { flexDirection: 'row', minHeight: 44, alignItems: 'center', justifyContent: 'flex-end', gap: 4, paddingVertical: 10 },
  text: { flexShrink: 1, color: TEXT_COLOR, fontSize: 15, textAlign: 'right' },
  placeholder: { color: HINT_COLOR },
})
