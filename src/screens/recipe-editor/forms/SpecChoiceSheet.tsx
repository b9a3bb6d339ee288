/*
 * Lists specs as radio rows in a bottom sheet and reports the row that is tapped. A tap only calls
 * onChoose; the mark moves when the owner passes that spec back as `chosen`. The sheet never
 * closes itself, so the owner has to change `show` after a choice, a confirmation or a cancel. The
 * list scrolls once it is taller than half the window.
 */
import { ScrollView, StyleSheet } from 'react-native'

import { Text } from '@/components/basics/Text'
import { ACCENT_COLOR, BORDER2_COLOR, ONE_PIXEL, TEXT_COLOR } from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { HeaderRightButton } from '@/components/buttons/HeaderRightButton'
import { RadioMark } from '@/components/forms/Checkbox'
import { BottomActionSheet } from '@/components/popups/BottomActionSheet'
import { translate } from '@/i18n/translate'
import { useWindowHeight } from '@/platform/views/windowHeight'
import type { RecipeSpec } from '@/services/recipes/specs'

type Props = {
  show: boolean
  specs: RecipeSpec[]
  /**
   * While it is undefined no row is marked, and the button for confirming is still shown if
   * onConfirm is given.
   */
  chosen?: RecipeSpec
  /**
   * Without onConfirm this is the only report of a choice, so the owner has to act on it directly.
   */
  onChoose: (spec: RecipeSpec) => void
  /** With it the sheet has a button "确定". */
  onConfirm?: () => unknown
  onCancel: () => void
}

/** The specs of a recipe, of which one is to be copied. */
export const SpecChoiceSheet = ({ show, specs, chosen, onChoose, onConfirm, onCancel }: Props) => (
  <BottomActionSheet
    show={show}
    title={translate('选择菜谱规格')}
    headerRight={onConfirm ? () => <HeaderRightButton type="text" text={translate('确定')} onPress={onConfirm} /> : false}
    onCancel={onCancel}
    wrapperStyle={styles.sheet}
  >
    <ScrollView style={{ minHeight: 120, maxHeight: useWindowHeight() / 2 }}>
      {specs.map((spec) => {
        // Ids are compared rather than objects, so the mark survives when the specs are read again
        // and `chosen` is still an older object.
        const isChosen = spec.specId === chosen?.specId
        return (
          <TrackedTouchable
            key={spec.specId}
            accessibilityRole="radio"
            aria-checked={isChosen}
            onPress={() => onChoose(spec)}
            style={styles.row}
          >
            <RadioMark checked={isChosen} />
            <Text style={[styles.name, isChosen && styles.chosen]}>{spec.specName}</Text>
          </TrackedTouchable>
        )
      })}
    </ScrollView>
  </BottomActionSheet>
)

const styles = StyleSheet.create({
  sheet: { borderTopLeftRadius: 12, borderTopRightRadius: 12 },
  row: {
    flexDirection: 'row',
    minHeight: 52,
    alignItems: 'center',
    gap: 12,
    marginHorizontal: 16,
    borderTopWidth: ONE_PIXEL,
    borderTopColor: BORDER2_COLOR,
  },
  name: { flex: 1, color: TEXT_COLOR, fontSize: 15 },
  chosen: { color: ACCENT_COLOR },
})
