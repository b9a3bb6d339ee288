/*
 * Provides form rows whose value is typed or picked on wheels, with an optional unit at the right.
 * `SectionInput` and `SectionPickerInput` both put their value into `Row`, which adds the title,
 * the unit and the chevron. Values and the chosen unit belong to the owner and come back through
 * callbacks; the only state held here is whether the unit picker is open.
 */
import { type ReactNode, useRef, useState } from 'react'
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'

import { Text } from '@/components/basics/Text'
import { DIVIDER_COLOR, MUTED_COLOR, TEXT_COLOR } from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { NumberInput } from '@/components/forms/NumberInput'
import { TextInput } from '@/components/forms/TextInput'
import type { DoubleScrollPickerHandle } from '@/components/pickers/DoubleScrollPicker'
import type { Translated } from '@/core/translated'
import { keyboard } from '@/platform/device/keyboard'

import { Chevron, sectionStyles, SectionTitle } from './SectionItem'
import { ServingsPicker, type Wheels } from './ServingsPicker'
import { SingleScrollPicker } from './SingleScrollPicker'

export type UnitOption = { name: string; value: string }

/**
 * The part of the props that `Unit` reads. `selectedItem` is matched to the options by `value`,
 * not by identity, so an equal copy of an option works as well.
 */
type UnitChoice = {
  /** Without any the row has no unit. */
  options?: UnitOption[]
  selectedItem?: UnitOption
  optionTitle?: Translated
  onChangeOptionValue?: (option: UnitOption) => void
  /**
   * Locks the value and the unit together, since the same prop reaches both.
   */
  disabled?: boolean
}

type RowProps = UnitChoice & {
  title?: string
  isRequired?: boolean
  /** The width of the value, against 1 for the title. */
  inputPlaceflex?: number
  rightContent?: ReactNode
  noIcon?: boolean
  style?: StyleProp<ViewStyle>
}

/**
 * The typed value is passed on as text even for a numeric row, so converting and checking it is up
 * to the owner.
 */
export type SectionInputProps = RowProps & {
  textValue?: string | number
  placeholder?: string
  keyboardType?: 'default' | 'numeric'
  maxLength?: number
  autoFocus?: boolean
  onChangeTextValue?: (text: string) => void
  /** Called when editing ends. */
  onConfirmText?: () => void
  onFocus?: () => void
}

/** A row of a recipe's forms that is answered by typing. It shows what its owner passes, who may so refuse a change. */
export function SectionInput(props: SectionInputProps) {
  // Only undefined takes the default, so a value of 0 is shown as "0" and not as an empty field.
  const { title, textValue = '', keyboardType, maxLength = 100, disabled = false } = props
  // Decides both the component and the on-screen keyboard; `decimal` offers a decimal separator.
  const isNumber = keyboardType === 'numeric'
  const Field = isNumber ? NumberInput : TextInput
  return (
    <Row {...props}>
      <Field
        aria-label={title}
        value={String(textValue)}
        readOnly={disabled}
        autoFocus={props.autoFocus}
        inputMode={isNumber ? 'decimal' : 'text'}
        maxLength={maxLength}
        placeholder={props.placeholder}
        placeholderTextColor={MUTED_COLOR}
        onChangeText={props.onChangeTextValue}
        onFocus={props.onFocus}
        onEndEditing={props.onConfirmText}
        style={[sectionStyles.value, sectionStyles.input, disabled && sectionStyles.missing]}
      />
    </Row>
  )
}

/** The same row; with `showDoublePicker` its value is picked on two wheels. */
export function SectionPickerInput(props: SectionInputProps & Wheels & { showDoublePicker?: boolean; doubleOptionTitle?: Translated }) {
  const { selectedDoubleItem, disabled } = props
  // The ref is created before the early return below, because hooks must run in the same order
  // even if `showDoublePicker` changes between renders.
  const picker = useRef<DoubleScrollPickerHandle>(null)
  if (!props.showDoublePicker) return <SectionInput {...props} />

  // The keyboard is dismissed first, as another field of the form may still have it open while the
  // wheels come up.
  const open = () => {
    keyboard.dismiss()
    picker.current?.show()
  }
  // Whether the value or the placeholder is shown depends on `selectedDoubleItem`, not on
  // `textValue`: text without a selected item stays hidden. The picker's own `ref` and `title`
  // come after the spread so that they win over the row's title, and an empty double title falls
  // back to the unit's.
  return (
    <Row {...props}>
      <TrackedTouchable disabled={disabled} onPress={open} style={[sectionStyles.row, styles.picked]}>
        <Text numberOfLines={2} style={[sectionStyles.value, (disabled || !selectedDoubleItem) && sectionStyles.missing]}>
          {selectedDoubleItem ? props.textValue : props.placeholder}
        </Text>
      </TrackedTouchable>
      <ServingsPicker {...props} ref={picker} title={props.doubleOptionTitle || props.optionTitle} />
    </Row>
  )
}

/**
 * The frame shared by both kinds of row. Props that it doesn't name end up in `unit`, which is how
 * the options, the selection and `disabled` get to `Unit` without being listed here.
 */
function Row({
  title,
  isRequired,
  inputPlaceflex = 2,
  rightContent,
  noIcon,
  style,
  children,
  ...unit
}: RowProps & { children: ReactNode }) {
  return (
    <View style={[sectionStyles.box, sectionStyles.row, style]}>
      <SectionTitle title={title} isRequired={isRequired} />
      <View style={[styles.answer, { flex: inputPlaceflex }]}>{children}</View>
      {rightContent}
      <Unit {...unit} />
      {!noIcon && <Chevron />}
    </View>
  )
}

/**
 * The unit's name behind a divider, which opens a one-wheel picker. Without options it draws
 * nothing, divider included; the state stands before that return so that options arriving later
 * don't change the order of hooks.
 */
function Unit({ options = [], selectedItem, optionTitle = '', onChangeOptionValue, disabled }: UnitChoice) {
  const [isOpen, setOpen] = useState(false)
  if (!options.length) return null

  const open = () => {
    keyboard.dismiss()
    setOpen(true)
  }
  // The index is enough, because the wheel's names are mapped from `options` in the same order.
  // Going by index also tells apart two units that share a name.
  const choose = (_name: string, index: number) => {
    onChangeOptionValue?.(options[index]!)
    setOpen(false)
  }
  // With values '1' and '2' and '2' selected this is 1. Without a match it is -1, which is raised
  // to 0 below so that the wheel opens on the first option; nothing changes until the user
  // confirms.
  const chosenAt = options.findIndex(({ value }) => value === selectedItem?.value)
  return (
    <>
      <View style={styles.divider} />
      <TrackedTouchable disabled={disabled} hitSlop={{ right: 30 }} onPress={open} style={styles.unit}>
        <Text style={[styles.unitName, disabled && sectionStyles.missing]}>{selectedItem?.name}</Text>
      </TrackedTouchable>
      <SingleScrollPicker
        visible={isOpen}
        title={optionTitle}
        dataSource={options.map(({ name }) => name)}
        selectedIndex={Math.max(chosenAt, 0)}
        onConfirm={choose}
        onCancel={() => setOpen(false)}
      />
    </>
  )
}

const styles = StyleSheet.create({
  answer: { flexDirection: 'row', minWidth: 0 },
  picked: { flex: 1 },
  divider: { width: 1, height: 24, marginHorizontal: 4, backgroundColor: DIVIDER_COLOR },
  unit: { minWidth: 20, minHeight: 46, justifyContent: 'center' },
  unitName: { color: TEXT_COLOR, fontSize: 15 },
})
