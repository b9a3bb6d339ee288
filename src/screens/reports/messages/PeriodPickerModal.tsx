/*
 * Lets the user draft a period in whole weeks or whole months and hands it over on confirming. The
 * draft lives in `choice`, with a range for each mode, and is set from `value` when the sheet
 * opens. On each render the range of the current mode is normalised into `period`, which feeds the
 * preview, enables the button and is what `onConfirm` receives. Closing in another way reports
 * nothing.
 */
import { useState } from 'react'
import { ScrollView, StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

import { Text } from '@/components/basics/Text'
import { ACCENT_COLOR, ACCENT_TINT_COLOR, HINT_COLOR, PAGE_COLOR, SECONDARY_COLOR, TEXT_COLOR } from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { Button } from '@/components/buttons/Button'
import type { DateRange } from '@/components/calendar/dateRange'
import { lateScreen } from '@/components/page/lateScreen'
import { ModelContainer } from '@/components/popups/ModelContainer'
import { dayjs } from '@/core/dates'
import { translate } from '@/i18n/translate'
import type { ReportType } from '@/services/reports'

import { getWeekEnd, getWeekStart } from '../periods'
import { MonthGrid } from './MonthGrid'
import { lastYear, normalizeMonthSelection, normalizeWeekSelection, type ReportPeriod } from './reportPeriod'

/**
 * `value` is compared by identity, so the parent should keep the same object between renders: a
 * new one while the sheet is open resets the draft.
 */
type Props = { visible: boolean; value?: ReportPeriod; onClose: () => void; onConfirm: (period: ReportPeriod) => void }

/** Each mode keeps its own range while the other shows. */
type Choice = { mode: ReportType } & Record<ReportType, Partial<DateRange>>

/**
 * The calendar's module is imported when `lateScreen` calls this function, not along with this
 * one.
 */
const MonthCalendar = lateScreen(() => import('@/components/calendar/MonthCalendar').then((file) => file.MonthCalendar))

/**
 * The first state, and what the sheet opens with when no `value` is given; ranges drafted before
 * are then dropped in both modes.
 */
const nothingChosen: Choice = { mode: 'week', week: {}, month: {} }

/**
 * The labels are translated while rendering, so they follow the language in use then.
 */
const modes = [
  { mode: 'week', label: '按周' },
  { mode: 'month', label: '按月' },
] as const

/**
 * Replaces the range of the value's own mode and keeps what was drafted in the other.
 */
function openedOn(choice: Choice, value?: ReportPeriod): Choice {
  if (!value) return nothingChosen
  const [start, end] = [dayjs(value.startDate), dayjs(value.endDate)]
  // Weeks are widened to their first and last day. Months are held by their first days, as the
  // month grid expects: a period from 1 March to 31 May becomes 1 March and 1 May.
  return value.periodType === 'week'
    ? { ...choice, mode: 'week', week: { startDate: getWeekStart(start), endDate: getWeekEnd(end) } }
    : { ...choice, mode: 'month', month: { startDate: start.startOf('month'), endDate: end.startOf('month') } }
}

/** A sheet in which whole weeks or whole months of the last year are chosen. */
export function PeriodPickerModal({ visible, value, onClose, onConfirm }: Props) {
  const { bottom } = useSafeAreaInsets()
  // Worked out once, at mounting, so the bounds stay the same objects from render to render.
  const [{ startDate: earliest, endDate: latest }] = useState(lastYear)
  const [choice, setChoice] = useState(nothingChosen)
  // What the last render was given. It begins as not visible, so a sheet mounted open is filled as
  // well.
  const [seen, setSeen] = useState({ visible: false, value })
  // State is adjusted during rendering, not in an effect: React then renders again at once, before
  // an outdated draft can be seen.
  if (seen.visible !== visible || seen.value !== value) {
    // Has to happen whenever the condition holds, or the next render would find the same
    // difference and go on without end.
    setSeen({ visible, value })
    // On closing, the draft is left alone, so the sheet doesn't change while it fades out. It is
    // replaced at the next opening, which is how a cancelled draft gives way to `value`.
    if (visible) setChoice(openedOn(choice, value))
  }

  const { mode, week, month } = choice
  // Has no value while the range can't be turned into a period; the hint then stands in the
  // preview's place and the button is disabled.
  const period =
    mode === 'week' ? normalizeWeekSelection(week.startDate, week.endDate) : normalizeMonthSelection(month.startDate, month.endDate)
  // Hands over the normalised period, not the raw days that were pressed, and then asks the parent
  // to close.
  const confirm = () => {
    if (period) onConfirm(period)
    onClose()
  }
  return (
    <ModelContainer
      visible={visible}
      maskClosable
      onClose={onClose}
      maskStyle={styles.layer}
      wrapStyle={[styles.sheet, { paddingBottom: bottom + 12 }]}
      wrapAnimationViewProps={{ enter: 'fadeInUp', leave: 'fadeOutDown' }}
    >
      <View style={styles.content}>
        <View style={styles.header}>
          <Text accessibilityRole="header" style={styles.title}>
            {translate('选择日期')}
          </Text>
          <TrackedTouchable onPress={onClose} style={styles.cancel}>
            <Text style={styles.cancelText}>{translate('取消')}</Text>
          </TrackedTouchable>
        </View>
        <View role="tablist" style={styles.modes}>
          {modes.map((one) => (
            <TrackedTouchable
              key={one.mode}
              role="tab"
              aria-selected={one.mode === mode}
              onPress={() => setChoice({ ...choice, mode: one.mode })}
              style={[styles.mode, one.mode === mode && styles.chosen]}
            >
              <Text style={[styles.modeText, one.mode === mode && styles.chosenText]}>{translate(one.label)}</Text>
            </TrackedTouchable>
          ))}
        </View>
        <ScrollView contentContainerStyle={styles.dates}>
          {mode === 'week' ? (
            <MonthCalendar
              {...week}
              earliest={earliest}
              latest={latest}
              showOutsideDays
              onChange={(days) => setChoice({ ...choice, week: days })}
            />
          ) : (
            <MonthGrid months={month} earliest={earliest} latest={latest} onChange={(months) => setChoice({ ...choice, month: months })} />
          )}
        </ScrollView>
        <Text style={[styles.preview, !period && styles.hint]}>{period?.displayText ?? translate('请选择开始和结束时间')}</Text>
        <Button type="confirm" title={translate('确定')} disabled={!period} onPress={confirm} />
      </View>
    </ModelContainer>
  )
}

/**
 * The sheet is capped at 94% of the height and its content may shrink, so on a low screen the
 * dates scroll. "Cancel" is positioned absolutely to keep the title centred, and its -16 undoes
 * the content's padding so that its touch area reaches the edge.
 */
const styles = StyleSheet.create({
  layer: { alignItems: 'stretch', justifyContent: 'flex-end' },
  sheet: { maxHeight: '94%', borderTopLeftRadius: 12, borderTopRightRadius: 12, backgroundColor: '#fff' },
  content: { flexShrink: 1, paddingHorizontal: 16 },
  header: { height: 56, alignItems: 'center', justifyContent: 'center' },
  title: { color: TEXT_COLOR, fontSize: 17, fontWeight: '500' },
  cancel: { position: 'absolute', top: 0, bottom: 0, left: -16, justifyContent: 'center', paddingHorizontal: 16 },
  cancelText: { color: SECONDARY_COLOR, fontSize: 15 },
  modes: { flexDirection: 'row', gap: 12, marginBottom: 6 },
  mode: { flex: 1, height: 36, alignItems: 'center', justifyContent: 'center', borderRadius: 8, backgroundColor: PAGE_COLOR },
  chosen: { backgroundColor: ACCENT_TINT_COLOR },
  modeText: { color: TEXT_COLOR, fontSize: 14 },
  chosenText: { color: ACCENT_COLOR, fontWeight: '500' },
  dates: { minHeight: 352 },
  preview: { marginTop: 4, marginBottom: 14, color: TEXT_COLOR, fontSize: 15, fontWeight: '500', textAlign: 'center' },
  hint: { color: HINT_COLOR, fontWeight: 'normal' },
})
