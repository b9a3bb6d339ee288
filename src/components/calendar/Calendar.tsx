/*
 * Shows a range of dates as a pressable line and opens a sheet for choosing another. It holds no
 * range itself: the dates come in as props, go to the sheet as its preset, and a confirmed range
 * goes out through `onChange`. The line therefore changes only when the parent passes new dates.
 */
import { useEffect, useRef } from 'react'
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native'

import type { Dayjs } from '@/core/dates'
import { dayText } from '@/core/dates'
import { type PopupClass, showPopup } from '@/core/popup'
import { translate } from '@/i18n/translate'

import { Icon } from '../basics/Icon'
import { Text } from '../basics/Text'
import { SLATE_COLOR, TEXT_COLOR } from '../basics/theme'
import { TrackedTouchable } from '../basics/Tracked'
import { latePopup } from '../popups/host/latePopup'
import type { CalendarSheetOptions } from './CalendarSheet'
import type { DateRange } from './dateRange'

type Props = {
  start?: Dayjs
  end?: Dayjs
  onChange: (range: DateRange) => void
  /** The user has pressed "取消". */
  onClose?: () => void
  contentStyle?: StyleProp<ViewStyle>
}

/**
 * Only the type of the sheet is imported at the top, so its module and the date picker behind it
 * are loaded through this dynamic import.
 */
const sheet: PopupClass<CalendarSheetOptions> = {
  kind: 'CalendarSheet',
  component: latePopup(() => import('./CalendarSheet').then((file) => file.CalendarSheet)),
}

const dateText = (date?: Dayjs) => dayText(date, '~')

/** Names a range of at most 31 whole days, and lets the user choose another. */
export function Calendar({ start, end, onChange, onClose, contentStyle }: Props) {
  const closeSheet = useRef<() => void>(undefined)
  // The empty list makes this cleanup run on unmount alone. It reads the ref at that moment and so
  // closes the sheet opened last, or does nothing if none was.
  useEffect(() => () => closeSheet.current?.(), [])
  const open = () => {
    closeSheet.current = showPopup(sheet, { preset: { startDate: start, endDate: end }, onConfirm: onChange, onCancel: onClose })
  }
  return (
    <TrackedTouchable onPress={open} style={[styles.field, contentStyle]}>
      <Icon name="calendar" size={15} color={SLATE_COLOR} />
      <Text numberOfLines={1} style={styles.dates}>{`${dateText(start)} ${translate('至').trim()} ${dateText(end)}`}</Text>
      <Icon name="caret-down" size={12} color={SLATE_COLOR} />
    </TrackedTouchable>
  )
}

const styles = StyleSheet.create({
  field: { flexDirection: 'row', height: 44, alignItems: 'center', alignSelf: 'flex-start', gap: 6 },
  dates: { color: TEXT_COLOR, fontSize: 14, fontWeight: '500' },
})
