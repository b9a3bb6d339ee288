/*
 * Draws one filter section: a header with the number of chosen options, and below it the chips, or
 * a short note when the list is empty. A press on a chip goes through `toggleOption` on the
 * owner's `listData` and then forces a redraw, while being open or shut is state of the section
 * alone. `Fold` turns that state into a sliding height and unmounts the chips once the slide shut
 * has ended.
 */
import { useEffect, useReducer, useState } from 'react'
import { Animated, Image, StyleSheet, View } from 'react-native'

import type { Translated } from '@/core/translated'
import { translate } from '@/i18n/translate'

import { type FilterOption, toggleOption } from '../filters/filterOption'
import { OptionChip } from '../filters/OptionChip'
import { Text } from './Text'
import { ACCENT_COLOR, MUTED_COLOR, TEXT_COLOR } from './theme'
import { TrackedTouchable } from './Tracked'

export type FilterSection = {
  title: Translated
  /** The owner's key for the section. */
  type: string
  /** At most one option may be chosen. */
  single?: boolean
  listData: (FilterOption & { tips?: string })[]
}

/** A filter's options as chips under a title that folds them away. Presses change the owner's options in place. */
export function CollapsibleSection({ section }: { section: FilterSection }) {
  // The options change in place, so nothing that was drawn from them may be kept.
  'use no memo'
  const [isOpen, setOpen] = useState(true)
  // The number is never read: raising it makes React draw again, which a change inside `listData`
  // alone would not do.
  const [, redraw] = useReducer((count: number) => count + 1, 0)
  const { title, single, listData } = section

  const press = (option: FilterOption) => {
    toggleOption(listData, option, single)
    redraw()
  }

  return (
    <View style={styles.section}>
      <TrackedTouchable aria-expanded={isOpen} onPress={() => setOpen(!isOpen)} style={styles.header}>
        <View style={styles.titleRow}>
          <Text style={styles.title}>{title}</Text>
          <Text style={styles.count}>
            ({translate('已选')} <Text style={styles.number}>{listData.filter(({ selected }) => selected).length}</Text>)
          </Text>
        </View>
        <Text style={styles.foldLabel}>{translate(isOpen ? '收起' : '展开')}</Text>
        <Image
          source={isOpen ? require('@/assets/pictures/arrow_up.png') : require('@/assets/pictures/arrow_down.png')}
          style={styles.arrow}
        />
      </TrackedTouchable>
      <Fold isOpen={isOpen}>
        <View style={styles.options}>
          {listData.map((option) => (
            <OptionChip key={option.id} {...option} onPress={() => press(option)} />
          ))}
          {listData.length === 0 && <Text style={styles.none}>{translate('无可选项')}</Text>}
        </View>
      </Fold>
    </View>
  )
}

/** Slides its content open and shut. */
function Fold({ isOpen, children }: { isOpen: boolean; children: React.ReactNode }) {
  // The content's full height, unknown until its first layout; up to then the fold sets no height
  // and takes the content's own.
  const [height, setHeight] = useState<number>()
  const [openness] = useState(() => new Animated.Value(1))
  const [isShut, setShut] = useState(false)
  // Set while rendering, so that the content is mounted again before the slide open begins.
  if (isOpen && isShut) setShut(false)

  useEffect(() => {
    // The native driver can't animate a height, hence `false`.
    const run = Animated.timing(openness, { toValue: isOpen ? 1 : 0, duration: 200, useNativeDriver: false })
    // A slide that is stopped reports `finished` as false, so a section reopened halfway through
    // shutting keeps its content.
    run.start(({ finished }) => finished && !isOpen && setShut(true))
    return () => run.stop()
  }, [isOpen, openness])

  // With content 120 high and `openness` at 0.5, the fold is 60 high and clips the rest. The inner
  // view is measured, not the fold, so the stored height stays the full one during a slide.
  return (
    <Animated.View style={[styles.fold, height !== undefined && { height: Animated.multiply(openness, height) }]}>
      {!isShut && <View onLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height)}>{children}</View>}
    </Animated.View>
  )
}

const styles = StyleSheet.create({
  section: { paddingHorizontal: 12 },
  header: { flexDirection: 'row', alignItems: 'center', minHeight: 48, paddingVertical: 8 },
  titleRow: { flex: 1, flexDirection: 'row', flexWrap: 'wrap', alignItems: 'baseline', columnGap: 4, marginRight: 8 },
  title: { color: TEXT_COLOR, fontSize: 15, fontWeight: '500' },
  count: { color: TEXT_COLOR, fontSize: 14 },
  number: { color: ACCENT_COLOR },
  foldLabel: { color: MUTED_COLOR, fontSize: 12 },
  arrow: { width: 18, height: 18 },
  fold: { overflow: 'hidden' },
  options: { flexDirection: 'row', flexWrap: 'wrap', gap: 8, paddingBottom: 12 },
  none: { color: MUTED_COLOR, fontSize: 12 },
})
