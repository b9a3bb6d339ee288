/*
 * Edits a list of ingredient rows that belongs to the parent. Chips, library picks, deletions and
 * the add button each produce a RowChange, and apply shows its tip and passes on its rows if they
 * differ. Amounts are typed in a separate dialog and go straight to onChange. The same component
 * serves a whole step and a single feed box, where fewer rules hold.
 */
import type { ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'

import { Icon, IconFont } from '@/components/basics/Icon'
import { Tag } from '@/components/basics/Tag'
import { Text } from '@/components/basics/Text'
import { ACCENT_COLOR, CHEVRON_COLOR, MUTED_COLOR, TEXT_COLOR } from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { askBefore } from '@/components/popups/askUser'
import { navigate } from '@/core/navigation'
import { tipShort, toast } from '@/core/popup'
import { translate } from '@/i18n/translate'
import { shownQuantity, type UnitSystem } from '@/screens/recipe-editor/shared/units'
import type { StepIngredient } from '@/services/recipes/laneSteps'

import { namesOf } from '../program/getFinalPreset'
import { askAmount } from '../shared/askAmount'
import { appendRow, checkCanSelect, pickFromLibrary, pickPreset, type PresetChip, type RowChange, type RowRules, withRow } from './rowRules'
import { MaterialTags, rowStyles } from './StepRows'

export type RowSources = { chips: PresetChip[]; rules: RowRules; unitSystem: UnitSystem }

type Props = RowSources & {
  rows: StepIngredient[]
  /** A feed box takes any mixture, any number of rows, and none. */
  inBox?: boolean
  onChange: (rows: StepIngredient[]) => void
  /**
   * Called after the add button has really added a row, not after a chip was used.
   */
  onRowAdded?: () => void
  /** Between the chips and the rows. */
  children?: ReactNode
}

/** The ingredients of a step, or of one feed box. */
export function IngredientSelector({ rows, chips, rules: stepRules, unitSystem, inBox = false, onChange, onRowAdded, children }: Props) {
  // In a box the rule about keeping ingredients apart is dropped, while the other rules of the
  // step still hold.
  const rules = inBox ? { ...stepRules, apart: undefined } : stepRules

  // Identity of the array tells whether anything changed. A refused change has to return the very
  // same rows, usually with a tip, because an equal copy would be reported as an edit.
  function apply(change: RowChange) {
    if (change.tip) tipShort(change.tip)
    if (change.rows !== rows) onChange(change.rows)
  }

  function handleAddMaterialItem() {
    // A box takes another blank row without asking. In a step appendRow decides and may hand back
    // the old rows, in which case onRowAdded isn't called either.
    const change = inBox ? { rows: [...rows, {}] } : appendRow(rows, {}, rules)
    apply(change)
    if (change.rows !== rows) onRowAdded?.()
  }

  // Deleting the last row of a step leaves one blank row and a tip, so a step doesn't run out of
  // rows this way. In a box the same press leaves an empty list.
  const handleDeleteMaterialItem = (index: number) =>
    apply(
      inBox || rows.length > 1 ? { rows: rows.filter((_, at) => at !== index) } : { rows: [{}], tip: translate('用料信息最少保留一行') },
    )

  function handleUpdateMaterialIngredient(index: number, picked: StepIngredient) {
    if (!checkCanSelect(picked, rules)) return void toast({ type: 'failed', title: translate('已存在同名自定义用料'), duration: 1 })
    const change = pickFromLibrary(rows, index, picked, rules)
    // Filling an unnamed row needs no question, and neither does a refused pick, which just shows
    // its tip. The question is for replacing an ingredient that is already named.
    if (change.rows === rows || !rows[index]?.ingredientName) return apply(change)
    askBefore({
      title: translate('提示'),
      message: translate('是否替换原有用料，同时使用该用料'),
      yes: { title: translate('确认'), onPress: () => apply(change) },
    })
  }

  const handleSelectMaterial = ({ ingredientCode, ingredientName }: StepIngredient, index: number) =>
    navigate('SelectIngredientV2', {
      initSelected: { ingredientCode: ingredientCode ?? undefined, ingredientName: ingredientName ?? undefined },
      // An empty selection is ignored, so the row keeps what it had.
      onSelect: ([picked]) => picked && handleUpdateMaterialIngredient(index, picked),
    })

  const handleSelectPreItem = (chip: PresetChip) => apply(pickPreset(rows, chip, rules))

  // The other fields of the row are carried over, so a new amount doesn't lose the name or brand.
  const handleInputWeight = (row: StepIngredient, index: number) =>
    askAmount(row.ingredientQuantity, unitSystem, (ingredientQuantity) => onChange(withRow(rows, index, { ...row, ingredientQuantity })))

  return (
    <>
      <MaterialTags tags={chips.map((chip) => ({ text: namesOf(chip), onPress: () => handleSelectPreItem(chip) }))} />
      {children}
      {rows.map((row, index) => {
        // The amount is stored independently of the display and converted here. At 0 or without an
        // amount the placeholder replaces the number, but the unit stays visible.
        const { value, unitSymbol } = shownQuantity(row.ingredientQuantity, unitSystem)
        // Rows carry no id, so the position is the key. The handlers use the same position to find
        // the row they change.
        return (
          <View key={index} role="listitem" style={rowStyles.line}>
            <TrackedTouchable onPress={() => handleSelectMaterial(row, index)} style={[styles.cell, styles.name]}>
              <Text numberOfLines={2} style={[styles.text, !row.ingredientName && styles.missing]}>
                {row.ingredientName || translate('添加用料')}
              </Text>
              {row.brand ? <Tag text={row.brand} /> : null}
              <Icon name="angle-right" size={14} color={CHEVRON_COLOR} />
            </TrackedTouchable>
            <TrackedTouchable onPress={() => handleInputWeight(row, index)} style={styles.cell}>
              <Text style={[styles.text, !row.ingredientQuantity && styles.missing]}>
                {row.ingredientQuantity ? value : translate('使用量')} {unitSymbol}
              </Text>
              <Icon name="angle-right" size={14} color={CHEVRON_COLOR} />
            </TrackedTouchable>
            <TrackedTouchable accessibilityLabel={translate('删除')} onPress={() => handleDeleteMaterialItem(index)} style={rowStyles.end}>
              <IconFont name="delete" size={18} color={MUTED_COLOR} />
            </TrackedTouchable>
          </View>
        )
      })}
      <TrackedTouchable onPress={handleAddMaterialItem} style={styles.add}>
        <Icon name="plus" size={14} color={ACCENT_COLOR} />
        <Text style={styles.addText}>{translate('再增加一行')}</Text>
      </TrackedTouchable>
    </>
  )
}

const styles = StyleSheet.create({
  cell: { flexDirection: 'row', alignItems: 'center', gap: 4, paddingLeft: 16 },
  name: { flex: 1 },
  text: { flexShrink: 1, color: TEXT_COLOR, fontSize: 15 },
  missing: { color: MUTED_COLOR },
  add: { height: 48, flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 6 },
  addText: { color: ACCENT_COLOR, fontSize: 14 },
})
