import { useState } from 'react'
import { Image, StyleSheet, View } from 'react-native'

import { actionSheet2, confirm } from '@/core/popup'
import type { Translated } from '@/core/translated'
import { asIs, translate } from '@/i18n/translate'
import { keyboard } from '@/platform/device/keyboard'
import type { UnitRecord } from '@/services/recipes/units'

import { Icon, IconFont } from '../basics/Icon'
import { Text } from '../basics/Text'
import { ACCENT_COLOR, CHEVRON_COLOR, MUTED_COLOR, PRIMARY_COLOR, SUBTITLE_COLOR, TITLE_COLOR } from '../basics/theme'
import { TrackedTouchable } from '../basics/Tracked'
import { TextInput } from '../forms/TextInput'
import { useMoment } from '../hooks/useMoment'

type FieldOptions = {
  /** A "weight" is a number with a unit. */
  type?: 'weight' | 'text'
  placeholder?: Translated
  maxLength?: number
  showClearIcon?: boolean
  /** The units to choose from. */
  units?: UnitRecord[]
  /** What a typed weight must match at every keystroke, with a point before its decimals. */
  weightRegExp?: RegExp
}

type Options = FieldOptions & {
  title?: Translated
  /** In place of "确定". */
  okText?: Translated
  defaultValue?: string | number
  /** Shows a default of 0, which is otherwise an empty field. */
  supportZero?: boolean
  /** The unit at first; grams when absent. */
  unit?: UnitRecord
  /** As of any dialog's button, a failure, "nohide" or `false` keeps the question open. */
  onConfirm?: (text: string, unit: UnitRecord) => unknown
}

/** Asks for a short text, or for a weight with its unit. */
export function confirmInput({ title, okText, defaultValue = '', supportZero = false, unit, units, onConfirm, ...field }: Options) {
  const gram: UnitRecord = { unitName: translate('克'), unitSymbol: 'g', scale: 1, defaultUnit: true }
  const isHiddenZero = String(defaultValue) === '0' && !supportZero
  let text = isHiddenZero ? '' : String(defaultValue)
  let chosenUnit = unit || gram
  return confirm({
    title,
    message: (
      <ConfirmInput
        {...field}
        units={units ?? [gram]}
        defaultValue={text}
        defaultUnit={chosenUnit}
        onChangeText={(next) => (text = next)}
        onChangeUnit={(next) => (chosenUnit = next)}
      />
    ),
    style: styles.aboveKeyboard,
    buttons: [
      { title: translate('取消'), color: SUBTITLE_COLOR },
      { title: okText ?? translate('确定'), color: PRIMARY_COLOR, onPress: () => onConfirm?.(text, chosenUnit) },
    ],
  })
}

type InputProps = FieldOptions & {
  units: UnitRecord[]
  defaultValue: string
  defaultUnit: UnitRecord
  onChangeText: (text: string) => void
  onChangeUnit: (unit: UnitRecord) => void
}

function ConfirmInput({
  type,
  placeholder,
  maxLength,
  showClearIcon,
  units,
  weightRegExp,
  defaultValue,
  defaultUnit,
  onChangeText,
  onChangeUnit,
}: InputProps) {
  const isWeight = type === 'weight'
  const [text, setText] = useState(defaultValue)
  const [isTyped, setTyped] = useState(false)
  const [unit, setUnit] = useState(defaultUnit)

  // After a refused character the old text comes back with its selection, which is set only for a moment: a lasting one would pin a phone's
  // cursor.
  const [selection, setSelection] = useMoment<{ start: number; end: number }>()

  function enter(typed: string) {
    const next = isWeight ? typed.replaceAll(',', '.') : typed
    const meant = isWeight ? next.replace(/^\./, '0.') : next
    if (isWeight && next && weightRegExp && !weightRegExp.test(meant)) return setSelection(replacedPart(text, typed))
    setText(next)
    setTyped(true)
    // A point alone is no weight yet.
    onChangeText(isWeight && next === '.' ? '' : meant)
  }

  const chooseUnit = () =>
    actionSheet2({
      title: translate('选择单位'),
      hideMask: true,
      buttons: units.map((offered) => ({
        title: asIs(offered.unitLabel ?? offered.unitSymbol),
        selected: offered.unitSymbol === unit.unitSymbol,
        onPress: () => {
          setUnit(offered)
          onChangeUnit(offered)
        },
      })),
    })

  return (
    <View style={styles.body}>
      <View style={styles.field}>
        <TextInput
          autoFocus
          selectTextOnFocus={!isTyped}
          selection={selection}
          inputMode={isWeight ? 'decimal' : 'text'}
          value={text}
          onChangeText={enter}
          maxLength={maxLength}
          placeholder={placeholder}
          placeholderTextColor={MUTED_COLOR}
          style={styles.input}
        />
        {showClearIcon && text !== '' && (
          <TrackedTouchable {...keyboard.keepOpen} accessibilityLabel={translate('清空')} onPress={() => enter('')} style={styles.unit}>
            <IconFont name="remove" size={18} color={CHEVRON_COLOR} />
          </TrackedTouchable>
        )}
        {isWeight && (
          <TrackedTouchable disabled={units.length < 2} onPress={chooseUnit} style={styles.unit}>
            <Text style={styles.unitSymbol}>{unit.unitSymbol}</Text>
            {units.length > 1 && <Icon name="angle-down" size={16} color={PRIMARY_COLOR} />}
          </TrackedTouchable>
        )}
      </View>
      {isWeight && (unit.unitSymbol === 'kg' || unit.unitSymbol === 'lb') && (
        <View style={styles.notice}>
          <Image source={require('@/assets/pictures/info.png')} style={styles.noticeMark} />
          <Text style={styles.noticeText}>{translate('注意当前使用单位{{name}}，请注意填写的用量', { name: unit.unitSymbol })}</Text>
        </View>
      )}
    </View>
  )
}

/** The part of a text that was replaced to make the changed one. */
function replacedPart(text: string, changed: string) {
  let [start, end] = [0, text.length]
  while (start < end && text[start] === changed[start]) start++
  while (end > start && text[end - 1] === changed[end - 1 + changed.length - text.length]) end--
  return { start, end }
}

const styles = StyleSheet.create({
  aboveKeyboard: { marginBottom: 200 },
  body: { marginTop: 20, marginHorizontal: 18, gap: 10 },
  field: { flexDirection: 'row', alignItems: 'stretch', minHeight: 44, borderRadius: 4, backgroundColor: '#F5F5F5' },
  input: { flex: 1, minWidth: 0, paddingVertical: 0, paddingHorizontal: 12, color: TITLE_COLOR, fontSize: 16 },
  unit: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 4, minWidth: 48, paddingHorizontal: 12 },
  unitSymbol: { color: PRIMARY_COLOR, fontSize: 16 },
  notice: { flexDirection: 'row', gap: 6, padding: 8, borderRadius: 4, backgroundColor: '#FFF3ED' },
  noticeMark: { width: 16, height: 16 },
  noticeText: { flex: 1, color: ACCENT_COLOR, fontSize: 12, lineHeight: 16 },
})
