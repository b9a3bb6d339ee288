/*
 * Draws the heading and the chips for the specs of a recipe. The list has two looks: wrapped over
 * several lines within the page, and a single line that scrolls sideways when it sticks to the
 * top. It holds no choice itself: the current spec comes in as an id, and presses on a chip or on
 * the plus go to the parent.
 */
import { useEffect, useRef } from 'react'
import { ScrollView, StyleSheet, View } from 'react-native'

import { Icon, IconFont } from '@/components/basics/Icon'
import { Text } from '@/components/basics/Text'
import { CHEVRON_COLOR, DIVIDER_COLOR, HITSLOP, LINK_COLOR, SECONDARY_COLOR } from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { translate } from '@/i18n/translate'
import { isSameId, type ServerId } from '@/services/recipes/ServerId'
import type { RecipeSpec } from '@/services/recipes/specs'

import { SectionHeading } from '../forms/SectionHeading'
import { SpecChip } from '../forms/SpecChip'

/**
 * A missing limit is read in two ways. The heading takes it as 0 and hides the way to manage
 * specs, while the list takes it as unlimited and keeps offering a new one.
 */
type Limit = { supportMultiSpecSum?: number | null }

export const SpecSelectorHeader = ({ supportMultiSpecSum, onManageSpecs }: Limit & { onManageSpecs: () => void }) => (
  <View style={styles.header}>
    <SectionHeading icon="group" title={translate('菜谱规格')}>
      {(supportMultiSpecSum ?? 0) > 1 && (
        <TrackedTouchable hitSlop={HITSLOP} onPress={onManageSpecs} style={styles.manage}>
          <IconFont name="edit" size={18} color={LINK_COLOR} />
          <Text style={styles.manageText}>{translate('管理规格')}</Text>
        </TrackedTouchable>
      )}
    </SectionHeading>
  </View>
)

type Props = Limit & {
  spec: RecipeSpec[]
  currentSpecId?: ServerId
  /** In one line that scrolls, for the top of the screen. */
  isSticky?: boolean
  onChangeSpec: (spec: RecipeSpec) => void
  onAddSpec: () => void
}

/** The specs of a recipe, and the way to another one while its device allows that. */
export function SpecList({ spec: specs, currentSpecId, supportMultiSpecSum, isSticky = false, onChangeSpec, onAddSpec }: Props) {
  // Kept to reset the sideways position when the single line turns back into wrapped lines.
  const row = useRef<ScrollView>(null)
  // Android keeps how far the one line was scrolled, also when nothing is left to scroll.
  useEffect(() => {
    if (!isSticky) row.current?.scrollTo({ x: 0, animated: false })
  }, [isSticky])
  // The chosen chip is found by id, so it stays marked when the specs are loaded again as new
  // objects. The plus is there as long as the count is below the limit: with a limit of 3 it shows
  // beside 2 specs and is gone at 3.
  return (
    <View role="radiogroup" style={[styles.bar, isSticky && styles.sticky]}>
      {/* One scroll view serves both layouts, as a chip that is built anew would lose a press under way. */}
      <ScrollView
        ref={row}
        horizontal
        alwaysBounceHorizontal={false}
        keyboardShouldPersistTaps="handled"
        showsHorizontalScrollIndicator={false}
        contentContainerStyle={[styles.chips, !isSticky && styles.wrapped]}
      >
        {specs.map((spec) => (
          <SpecChip
            key={spec.specId}
            name={spec.specName}
            isChosen={isSameId(spec.specId, currentSpecId)}
            onPress={() => onChangeSpec(spec)}
          />
        ))}
        {specs.length < (supportMultiSpecSum ?? Infinity) && (
          <TrackedTouchable accessibilityLabel={translate('新增规格')} onPress={onAddSpec} style={styles.add}>
            <Icon name="plus" size={16} color={SECONDARY_COLOR} />
          </TrackedTouchable>
        )}
      </ScrollView>
    </View>
  )
}

/**
 * The bar has a bottom border in both looks, white at first and grey when sticky, so its height
 * doesn't change as it sticks. The wrapped look needs the full width, because the content of a
 * horizontal scroll view otherwise grows with its chips and has no edge to wrap at.
 */
const styles = StyleSheet.create({
  header: { paddingTop: 10, paddingHorizontal: 15, backgroundColor: '#fff' },
  manage: { flexDirection: 'row', flexShrink: 1, alignItems: 'center', gap: 5 },
  manageText: { flexShrink: 1, color: LINK_COLOR, fontSize: 15, fontWeight: '500' },
  bar: { borderBottomWidth: 1, borderBottomColor: '#fff', backgroundColor: '#fff' },
  sticky: { borderBottomColor: DIVIDER_COLOR },
  chips: { flexDirection: 'row', gap: 12, paddingVertical: 10, paddingHorizontal: 15 },
  wrapped: { width: '100%', flexWrap: 'wrap' },
  add: {
    width: 80,
    height: 32,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderStyle: 'dashed',
    borderColor: CHEVRON_COLOR,
    borderRadius: 4,
  },
})
