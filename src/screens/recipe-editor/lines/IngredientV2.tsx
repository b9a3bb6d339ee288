/*
 * Shows one kind of ingredient lines of a SpecDraft and sends the user's changes back to it. The
 * draft owns the lines: this component subscribes to them and keeps no copy, so a change is seen
 * only once the draft publishes it. Picking an ingredient goes through another screen and a
 * quantity through a dialog, and both name the line by its key. In the `editable` mode sorting and
 * deleting go through the draft too, while adding a line is switched off.
 */
import { useSyncExternalStore } from 'react'
import { StyleSheet, View } from 'react-native'

import { Text } from '@/components/basics/Text'
import { HINT_COLOR, LINK_COLOR, SECONDARY_COLOR, TEXT_COLOR } from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { IconButton } from '@/components/buttons/IconButton'
import { SortableList } from '@/components/lists/SortableList'
import { confirmInput } from '@/components/popups/confirmInput'
import { navigate } from '@/core/navigation'
import { translate } from '@/i18n/translate'
import { FeedingMark } from '@/screens/ingredients/shared/FeedingMark'
import { ingredientTypeEnumToChinese } from '@/screens/ingredients/shared/ingredientLabels'
import type { IngredientType } from '@/services/recipes/ingredients'

import { sectionStyles } from '../forms/SectionItem'
import { ingredientWeightRegExp } from '../shared/entryChecks'
import { shownQuantity, type UnitSystem } from '../shared/units'
import type { DraftLine } from './draftLines'
import { OriginMark, originOf } from './OriginMark'
import type { SpecDraft } from './SpecDraft'

type ListProps = {
  draft: SpecDraft
  ingredientType: IngredientType
  单位制度: UnitSystem
  /** Called before the picker opens. */
  handleToNoTrigger: () => void
}

/** The foods or the seasonings of a spec. In the `editable` mode they can be moved and deleted. */
export function IngredientV2({ editable, ...list }: ListProps & { editable: boolean }) {
  const { draft, ingredientType, 单位制度, handleToNoTrigger } = list
  // React compares this array by identity. The draft must therefore give the same array while
  // nothing has changed and a new one after a change; a line altered in place would not be
  // redrawn, and a fresh array on each call would render without end. `subscribe` is handed over
  // without its object, so it can't rely on being called as a method.
  const lines = useSyncExternalStore(draft.subscribe, () => draft.getShown().lines[ingredientType])
  const title = ingredientTypeEnumToChinese(ingredientType)
  return (
    <View role="group" aria-label={title} style={styles.list}>
      <View style={styles.heading}>
        <Text style={styles.title}>{title}</Text>
        {ingredientType === 1 &&
          [true, false].map((isAuto) => (
            <View key={String(isAuto)} style={styles.legend}>
              <FeedingMark auto={isAuto} />
              <Text style={styles.legendText}>{translate(isAuto ? '为自动投料' : '为手动投料')}</Text>
            </View>
          ))}
      </View>
      <SortableList
        id={title}
        data={lines}
        editable={editable}
        scrollEnabled={false}
        separatorHeight={8}
        onSort={(sorted) => draft.arrange(ingredientType, sorted)}
        shouldDeleteByItem={(line) => draft.mayDelete(line)}
        renderItem={(line) => <IngredientLine {...{ line, draft, ingredientType, 单位制度, handleToNoTrigger }} />}
      />
      <IconButton
        title={translate('新增一行')}
        icon="add"
        iconColor={LINK_COLOR}
        disabled={editable}
        onPress={() => draft.addLine(ingredientType)}
        style={styles.add}
      />
    </View>
  )
}

/**
 * The first unit of each system is the one a line shows when its quantity brings no unit. `name`
 * and `fullName` are separate texts for translate, the short one for the unit itself and the long
 * one for its label.
 */
const unitChoices = {
  公制: [
    { name: '克', fullName: '克-全称', unitSymbol: 'g' },
    { name: '千克', fullName: '千克-全称', unitSymbol: 'kg' },
  ],
  英制: [
    { name: '盎司', fullName: '盎司-全称', unitSymbol: 'oz' },
    { name: '磅', fullName: '磅-全称', unitSymbol: 'lb' },
  ],
}

/**
 * One line with two parts to tap, the ingredient and its quantity. Either can be filled in first,
 * as each shows a hint while it is empty.
 */
function IngredientLine({ line, draft, ingredientType, 单位制度: unitSystem, handleToNoTrigger }: ListProps & { line: DraftLine }) {
  const { key, ingredientCode, ingredientName, ingredientQuantity, auto } = line
  // Whatever isn't 英制 gets the metric units, so a line has units to offer in either case.
  const choices = unitSystem === '英制' ? unitChoices.英制 : unitChoices.公制
  // The default applies only when shownQuantity gives no unitSymbol: g for metric, oz otherwise.
  const { value, unitSymbol = choices[0]?.unitSymbol } = shownQuantity(ingredientQuantity, unitSystem)

  const pick = () => {
    handleToNoTrigger()
    navigate('SelectIngredientV2', {
      ingredientType,
      initSelected: line,
      // The result may be an empty list, and then the line stays as it is. The key finds the line
      // even if it has moved meanwhile, and it also serves a new line that has no id yet.
      onSelect: ([chosen]) => void (chosen && draft.pick(ingredientType, key, chosen)),
    })
  }
  const askQuantity = () => {
    // The symbol is added to the label in brackets, so the label for g ends in "（g）".
    const units = choices.map((choice) => ({
      unitSymbol: choice.unitSymbol,
      unitName: translate(choice.name),
      unitLabel: `${translate(choice.fullName)}（${choice.unitSymbol}）`,
    }))
    // Opens with the unit the line shows now, so that the number in the field keeps its meaning. A
    // unit that isn't among the choices falls back to the first.
    confirmInput({
      title: translate('填写使用量'),
      type: 'weight',
      units,
      unit: units.find((unit) => unit.unitSymbol === unitSymbol) ?? units[0],
      maxLength: 9,
      defaultValue: value,
      weightRegExp: ingredientWeightRegExp,
      // A quantity that the draft doesn't accept gives a falsy result, which is passed to the
      // dialog as 'nohide' in place of an ordinary result.
      onConfirm: async (text, unit) => (await draft.enterQuantity(key, { text, unit, unitSystem })) || 'nohide',
    })
  }

  // The marks wait for a code because originOf would call a missing one official. The quantity is
  // compared with null, so that 0 is shown as an amount and not as the hint.
  return (
    <View role="listitem" style={styles.line}>
      <TrackedTouchable onPress={pick} style={[sectionStyles.box, styles.part, styles.ingredient]}>
        {ingredientCode ? <OriginMark origin={originOf(ingredientCode)} /> : null}
        {ingredientCode && ingredientType === 1 ? <FeedingMark auto={auto} /> : null}
        <Text numberOfLines={1} style={[styles.name, !ingredientName && sectionStyles.missing]}>
          {ingredientName || translate('添加{{slot0}}', { slot0: ingredientTypeEnumToChinese(ingredientType) })}
        </Text>
      </TrackedTouchable>
      <TrackedTouchable onPress={askQuantity} style={[sectionStyles.box, styles.part, styles.quantity]}>
        <Text numberOfLines={1} style={[sectionStyles.value, ingredientQuantity == null && sectionStyles.missing]}>
          {ingredientQuantity == null ? translate('使用量') : value}
        </Text>
        <Text style={styles.unit}>{unitSymbol}</Text>
      </TrackedTouchable>
    </View>
  )
}

const styles = StyleSheet.create({
  list: { gap: 4 },
  heading: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 12 },
  title: { flexGrow: 1, color: TEXT_COLOR, fontSize: 15, fontWeight: '600' },
  legend: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  legendText: { color: HINT_COLOR, fontSize: 12 },
  add: { alignSelf: 'flex-end', marginTop: 4 },
  line: { flexDirection: 'row', gap: 8 },
  part: { flexDirection: 'row', height: 44, alignItems: 'center', gap: 6 },
  ingredient: { flex: 3 },
  quantity: { flex: 2 },
  name: { flex: 1, color: TEXT_COLOR, fontSize: 15 },
  unit: { color: SECONDARY_COLOR, fontSize: 15 },
})
