/*
 * Lays out the options of one filter as a scrolling grid above two buttons. It holds no state: a
 * press reports the index of an option, and the tick changes once the owner passes in new options.
 * `FilterBar` does so with its working copy, which reaches the list's owner only by "确定".
 */
import { ScrollView, StyleSheet, View } from 'react-native'

import { translate } from '@/i18n/translate'

import { AccentGradient } from '../basics/AccentGradient'
import { Icon } from '../basics/Icon'
import { Text } from '../basics/Text'
import { ACCENT_COLOR, SECONDARY_COLOR, TEXT_COLOR } from '../basics/theme'
import { TrackedTouchable } from '../basics/Tracked'
import type { FilterOption } from './filterOption'

type Props = {
  /**
   * The order matters, since `onToggle` names an option by its position here. The ids serve as
   * keys and have to be unique.
   */
  options: FilterOption[]
  /**
   * Changes only the role that screen readers hear; that one choice replaces another is up to the
   * owner.
   */
  single?: boolean
  onToggle: (index: number) => void
  /**
   * Nothing is cleared here: `FilterBar` closes the panel and leaves the reset to its own owner.
   */
  onReset: () => void
  onConfirm: () => void
}

/** What the panel of a filter shows: its options in two columns over "重置" and "确定". */
export const FilterOptions = ({ options, single, onToggle, onReset, onConfirm }: Props) => (
  <View style={styles.panel}>
    <ScrollView style={styles.scroll} contentContainerStyle={styles.options}>
      {options.map(({ id, name, selected }, index) => (
        <TrackedTouchable
          key={id}
          accessibilityRole={single ? 'radio' : 'checkbox'}
          aria-checked={selected}
          onPress={() => onToggle(index)}
          style={styles.option}
        >
          <Text numberOfLines={1} style={[styles.name, selected && styles.selected]}>
            {name}
          </Text>
          {selected && <Icon name="check" size={14} color={ACCENT_COLOR} />}
        </TrackedTouchable>
      ))}
    </ScrollView>
    <View style={styles.footer}>
      <TrackedTouchable onPress={onReset} style={[styles.button, styles.reset]}>
        <Text style={styles.resetText}>{translate('重置')}</Text>
      </TrackedTouchable>
      <TrackedTouchable onPress={onConfirm} style={styles.button}>
        <AccentGradient style={styles.confirm}>
          <Text style={styles.confirmText}>{translate('确定')}</Text>
        </AccentGradient>
      </TrackedTouchable>
    </View>
  </View>
)

/**
 * `as const` keeps the values as literal types, which the style types ask for once they are
 * spread.
 */
const centred = { alignItems: 'center', justifyContent: 'center' } as const

/**
 * At 36 a row, five rows fit into the 200 of the scroll area; eleven options make six rows, 216,
 * and scroll. The panel's colour is also that of an open `FilterChip`, so the two look joined only
 * while both stay the same.
 */
const styles = StyleSheet.create({
  panel: { backgroundColor: '#F7F8FC' },
  scroll: { minHeight: 45, maxHeight: 200, marginVertical: 10 },
  options: { flexDirection: 'row', flexWrap: 'wrap' },
  option: { flexDirection: 'row', width: '50%', height: 36, alignItems: 'center', gap: 6, paddingHorizontal: 16 },
  name: { flexShrink: 1, color: TEXT_COLOR, fontSize: 14 },
  selected: { color: ACCENT_COLOR },
  footer: { flexDirection: 'row', height: 50 },
  button: { flex: 1 },
  reset: { ...centred, backgroundColor: '#fff' },
  resetText: { color: SECONDARY_COLOR, fontSize: 16 },
  confirm: { ...centred, flex: 1 },
  confirmText: { color: '#fff', fontSize: 16 },
})
