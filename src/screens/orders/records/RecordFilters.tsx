/*
 * Gives record screens a bar with a month filter and a type filter. Each control keeps what it
 * shows in its own state and reports a confirmed choice through onChange, so the screen need only
 * hold what it queries with. Types are reported as codes, or undefined for no filter, and months
 * as a date that boundsOf can turn into timestamps.
 */
import { type ReactNode, useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { Icon } from '@/components/basics/Icon'
import { Text } from '@/components/basics/Text'
import { ACCENT_COLOR, BORDER2_COLOR, HINT_COLOR, ONE_PIXEL, TEXT_COLOR } from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { getDatePickerData } from '@/components/pickers/getDatePickerData'
import { type Dayjs, dayjs } from '@/core/dates'
import { datePicker } from '@/core/popup'
import { translate } from '@/i18n/translate'

import { codesOf, InitOperationItem, type OperationTable, type OperationTypeOption } from './operationTypes'
import { OperatorTypeSelector } from './OperatorTypeSelector'

/** The first and the last millisecond of a month on the phone's clock; of the current one unless told. */
export const boundsOf = (month: Dayjs = dayjs()) => ({
  operationTimeGE: month.startOf('month').valueOf(),
  operationTimeLE: month.endOf('month').valueOf(),
})

/** Each control begins unfiltered, on the current month, and tells of every confirmation, also of what was chosen before. */
export const RecordFilters = ({ children }: { children: ReactNode }) => <View style={styles.bar}>{children}</View>

export function MonthControl({ onChange }: { onChange: (month: Dayjs) => void }) {
  const [month, setMonth] = useState(() => dayjs())
  const pick = () => {
    const pickerData = getDatePickerData()
    // The data is a list of objects that lead from a year's label to the labels of its months.
    // parseInt reads a label such as "2024年" as 2024, so the unit behind the number doesn't
    // matter. A year that isn't listed leaves both labels empty.
    const [yearLabel = '', monthLabels = []] =
      pickerData.flatMap((year) => Object.entries(year)).find(([label]) => parseInt(label) === month.year()) ?? []
    datePicker({
      pickerData,
      initTime: [yearLabel, monthLabels[month.month()] ?? ''],
      // The picker gives labels back. "2024年" and "3月" become new Date(2024, 2), the start of 1
      // March in local time, as Date counts months from 0. Starting from the first day also avoids
      // spilling over into the next month, as a 31st could.
      onConfirm: ([year = '', number = '']) => {
        const next = dayjs(new Date(parseInt(year), parseInt(number) - 1))
        setMonth(next)
        onChange(next)
      },
    })
  }
  return <Control label={month.format(translate('YYYY年MM月'))} onPress={pick} />
}

export function TypeControl({ type, onChange }: { type: OperationTable; onChange: (codes: string[] | undefined) => void }) {
  const [chosen, setChosen] = useState(InitOperationItem)
  const [isOpen, setOpen] = useState(false)
  // While codesOf gives nothing for the option, the control shows the general label in plain
  // colours instead of the option's name.
  const isSet = Boolean(codesOf(chosen))
  // The only place where the filter changes. A cancel just closes the sheet, so label and query
  // stay as they were.
  const apply = (option: OperationTypeOption) => {
    setChosen(option)
    setOpen(false)
    onChange(codesOf(option))
  }
  return (
    <>
      <Control label={isSet ? chosen.name : translate('全部类型')} isSet={isSet} onPress={() => setOpen(true)} />
      <OperatorTypeSelector show={isOpen} type={type} value={chosen} onConfirm={apply} onCancel={() => setOpen(false)} />
    </>
  )
}

const Control = ({ label, isSet, onPress }: { label: string; isSet?: boolean; onPress: () => void }) => (
  <TrackedTouchable onPress={onPress} style={styles.control}>
    <Text numberOfLines={1} style={[styles.label, isSet && styles.set]}>
      {label}
    </Text>
    <Icon name="caret-down" size={12} color={isSet ? ACCENT_COLOR : HINT_COLOR} />
  </TrackedTouchable>
)

/**
 * The flex of control gives the controls in a bar equal widths, and the label may shrink, so a
 * long name is cut off before it pushes the caret out.
 */
const styles = StyleSheet.create({
  bar: { flexDirection: 'row', height: 44, borderBottomWidth: ONE_PIXEL, borderBottomColor: BORDER2_COLOR },
  control: { flex: 1, flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 4, paddingHorizontal: 8 },
  label: { flexShrink: 1, color: TEXT_COLOR, fontSize: 14 },
  set: { color: ACCENT_COLOR },
})
