/*
 * Draws one chip of the filter bar from the item that the owner passed in. Toggles inside an open
 * panel work on a copy in `FilterBar`, so the chip doesn't follow them until the owner passes back
 * new data. Its look, its role for screen readers and its label all derive from the type of the
 * item, its chosen options and whether its panel is open.
 */
import { StyleSheet, View } from 'react-native'

import { Icon } from '../basics/Icon'
import { Text } from '../basics/Text'
import { ACCENT_COLOR, MUTED_COLOR, ONE_PIXEL, SECONDARY_COLOR, WIDTH } from '../basics/theme'
import { TrackedTouchable } from '../basics/Tracked'
import type { FilterItem } from './FilterBar'

type Props = { item: FilterItem; isOpen: boolean; onPress: () => void }

/** One filter of the bar: plain, ticked while something is chosen, or joined with its open panel. */
export function FilterChip({ item: { title, type, data, single, disabled }, isOpen, onPress }: Props) {
  // For a tag this is at most its one option, whose flag `FilterBar` flips with each press.
  const chosen = data.filter(({ selected }) => selected)
  // Being open wins over being ticked: the border, the accent colour and the count disappear while
  // the panel shows.
  const isTicked = !isOpen && chosen.length > 0
  const isSelect = type === 'select'
  // A single select shows the name of its choice, or the title while there is none. A select of
  // several keeps its title and adds the count, where 99 shows as it is and 100 as "99+".
  return (
    <TrackedTouchable
      accessibilityRole={isSelect ? 'button' : 'checkbox'}
      aria-checked={isSelect ? undefined : isTicked}
      aria-expanded={isSelect ? isOpen : undefined}
      disabled={disabled}
      onPress={onPress}
      style={styles.touchArea}
    >
      <View style={[styles.chip, isTicked && styles.ticked, isOpen && styles.open]}>
        <Text numberOfLines={1} style={[styles.label, isTicked && styles.tickedLabel]}>
          {(isSelect && single && chosen[0]?.name) || title}
        </Text>
        {isSelect && isTicked && !single && (
          <View style={styles.badge}>
            <Text style={styles.count}>{chosen.length > 99 ? '99+' : chosen.length}</Text>
          </View>
        )}
        {isSelect && data.length > 0 && (
          <Icon name={isOpen ? 'caret-up' : 'caret-down'} size={12} color={isTicked ? ACCENT_COLOR : MUTED_COLOR} />
        )}
      </View>
    </TrackedTouchable>
  )
}

/**
 * The heights depend on each other: 11 of padding, 26 of chip and 11 left below make the 48 of the
 * bar. An open chip takes up those last 11 and pads them, so its label doesn't move.
 */
const styles = StyleSheet.create({
  touchArea: { height: 48, paddingTop: 11 },
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    height: 26,
    maxWidth: WIDTH * 0.6,
    paddingHorizontal: 12,
    borderRadius: 13,
    backgroundColor: '#F7F8FC',
  },
  ticked: { borderWidth: ONE_PIXEL, borderColor: ACCENT_COLOR, backgroundColor: 'rgba(255, 101, 39, 0.10)' },
  /** Reaches down to the panel, which has the same ground. */
  open: { height: 37, paddingBottom: 11, borderBottomLeftRadius: 0, borderBottomRightRadius: 0 },
  label: { flexShrink: 1, color: SECONDARY_COLOR, fontSize: 13 },
  tickedLabel: { color: ACCENT_COLOR },
  badge: {
    minWidth: 16,
    height: 16,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 4,
    borderRadius: 8,
    backgroundColor: ACCENT_COLOR,
  },
  count: { color: '#fff', fontSize: 10, lineHeight: 14 },
})
