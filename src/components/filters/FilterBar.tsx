import { LinearGradient } from 'expo-linear-gradient'
import { type ReactNode, useState } from 'react'
import { ScrollView, StyleSheet, View } from 'react-native'

import type { Translated } from '@/core/translated'

import { WIDTH } from '../basics/theme'
import { DropPanel, useBarPlace } from './DropPanel'
import { FilterChip } from './FilterChip'
import { type FilterOption, toggleOption } from './filterOption'
import { FilterOptions } from './FilterOptions'

export type FilterItem<O extends FilterOption = FilterOption> = {
  key: string
  title: Translated
  /** A tag is one option that applies at once; a select opens a panel of its options. */
  type: 'tag' | 'select'
  data: O[]
  /** At most one option may be chosen. */
  single?: boolean
  /** Shows also while there are no options. */
  fixed?: boolean
  hide?: boolean
  disabled?: boolean
}

type Props<O extends FilterOption> = {
  sourceData: FilterItem<O>[]
  /** Gets all options of the item, chosen or not. */
  onConfirm: (change: { key: string; data: O[] }) => void
  onReset?: (change: { key: string }) => void
  /** The panel was left without a choice. */
  onClose?: () => void
  rightButton?: ReactNode
  /** The panel's upper edge where the bar can't be measured. */
  initTop?: number
  noShadow?: boolean
}

/** The chips above a list that narrow it. They report what the user chose and show what the owner passes back. */
export function FilterBar<O extends FilterOption>({
  sourceData,
  onConfirm,
  onReset,
  onClose,
  rightButton,
  initTop,
  noShadow = false,
}: Props<O>) {
  /** The item whose panel is open, with the copy of its options that the panel works on. */
  const [open, setOpen] = useState<{ key: string; single?: boolean; data: O[] }>()
  const { bar, y, height } = useBarPlace(open !== undefined)

  const copy = (data: O[]) => data.map((option) => ({ ...option }))
  const press = ({ key, type, data, single }: FilterItem<O>) => {
    if (type === 'select') setOpen({ key, single, data: copy(data) })
    else onConfirm({ key, data: data.slice(0, 1).map((option) => ({ ...option, selected: !option.selected })) })
  }
  const toggle = (index: number) => {
    if (!open) return
    const data = copy(open.data)
    toggleOption(data, data[index]!, open.single)
    setOpen({ ...open, data })
  }
  const leave = (report?: () => void) => {
    setOpen(undefined)
    report?.()
  }

  return (
    <View ref={bar} collapsable={false} style={styles.bar}>
      <View style={styles.strip}>
        <ScrollView horizontal showsHorizontalScrollIndicator={false} contentContainerStyle={styles.chips}>
          {sourceData.filter(isShown).map((item) => (
            <FilterChip key={item.key} item={item} isOpen={item.key === open?.key} onPress={() => press(item)} />
          ))}
        </ScrollView>
        {!noShadow && (
          <LinearGradient
            pointerEvents="none"
            colors={['rgba(0, 0, 0, 0)', 'rgba(0, 0, 0, 0.06)']}
            start={{ x: 0, y: 0 }}
            end={{ x: 1, y: 0 }}
            style={styles.shade}
          />
        )}
      </View>
      {rightButton}
      <DropPanel visible={open !== undefined} onClose={() => leave(onClose)} top={y > 0 ? y + height : initTop || 200} closeOnTouch>
        {open && (
          <FilterOptions
            options={open.data}
            single={open.single}
            onToggle={toggle}
            onReset={() => leave(() => onReset?.({ key: open.key }))}
            onConfirm={() => leave(() => onConfirm({ key: open.key, data: open.data }))}
          />
        )}
      </DropPanel>
    </View>
  )
}

const isShown = ({ type, data, fixed, hide }: FilterItem) => !hide && (type === 'tag' || data.length > 0 || Boolean(fixed))

const styles = StyleSheet.create({
  bar: { flexDirection: 'row', width: WIDTH, height: 48, backgroundColor: '#fff' },
  strip: { flex: 1 },
  chips: { gap: 10, paddingHorizontal: 12 },
  shade: { position: 'absolute', top: 0, right: 0, bottom: 0, width: 11 },
})
