/*
 * Shows three cooking figures for a range of days on cards that lead on to the records or the
 * analysis. Range and stores form a scope, `useStatistic` loads the figures for it, and
 * `StatisticGrid` draws them together with the state of the load. The right to the analysis
 * decides which cards can be pressed and whether the link below appears.
 */
import type { ReactNode } from 'react'
import { StyleSheet } from 'react-native'

import { Icon } from '@/components/basics/Icon'
import { Picture } from '@/components/basics/Picture'
import { Text } from '@/components/basics/Text'
import { ACCENT_COLOR } from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'
import type { DateRange } from '@/components/calendar/dateRange'
import { useRight } from '@/components/hooks/useRight'
import { Auth } from '@/core/auth'
import { navigate } from '@/core/navigation'
import { translate } from '@/i18n/translate'
import { getStaticData, type StaticData } from '@/services/statistics'
import { useStoresInScope } from '@/store/useStoresInScope'

import { figureOf } from './figures'
import { ModuleExternalBox } from './ModuleExternalBox'
import { StatisticGrid, type StatisticItem } from './StatisticGrid'
import { rangeQuery, useStatistic, useStatisticScope } from './statisticScope'

type Props = {
  range: DateRange
  /** Each change asks for the figures again. */
  refreshTrigger?: number
  /** In place of "烹饪数据". */
  title?: ReactNode
}

/** What the stores of the main top bar, or the user's own space, have cooked, and the ways to its records and its analysis. */
export function CookDataRender({ range, refreshTrigger, title = translate('烹饪数据') }: Props) {
  const scope = useStatisticScope(range, useStoresInScope())
  const load = useStatistic((asked) => getStaticData(rangeQuery(asked)), scope, refreshTrigger)
  const mayAnalyse = useRight(Auth.烹饪统计统计项)

  // Without data this gives 0, but the grid puts '--' in its place unless the load ended as empty,
  // and then the zeros stand. Once there is an answer, a field that is missing or below zero
  // becomes '--'.
  const figure = (field: keyof StaticData) => (load.data === undefined ? 0 : figureOf(load.data?.[field]))
  // Returns a handler, not the result of a press. Without the right it returns undefined, and the
  // grid then draws a card with no arrow and no press.
  const analysis = (tab?: 1 | 3) =>
    mayAnalyse ? () => navigate('CookDataAnalysis', { startTime: range.startDate, endTime: range.endDate, tab }) : undefined
  // Needs no right here, so the middle card stays pressable for users who can't open the analysis.
  const openRecords = () => navigate('CookRecord', { routeStartTime: range.startDate, routeEndTime: range.endDate })
  // Labels and tips stay untranslated, as the grid translates them itself. It also uses the label
  // as React key, so labels must differ.
  const cards: StatisticItem[] = [
    { label: '烹饪菜谱', tip: '统计起止日期内有烹饪的菜谱', num: figure('cookRecipeNum'), onPress: analysis(3) },
    { label: '有效烹饪次数', tip: '统计起止日期内有效烹饪次数', num: figure('successCookTimes'), onPress: openRecords },
    { label: '能耗消耗', tip: '统计起止日期内设备产生的能耗消耗', num: figure('allEnergyCost'), onPress: analysis(1) },
  ]

  return (
    <ModuleExternalBox title={title}>
      <StatisticGrid cookData={cards} load={load} />
      {mayAnalyse && (
        <TrackedTouchable onPress={analysis()} style={styles.link}>
          <Picture source={require('@/assets/pictures/tab_data_selected.png')} style={styles.icon} />
          <Text style={styles.linkText}>{translate('查看烹饪数据分析')}</Text>
          <Icon name="chevron-right" size={12} color={ACCENT_COLOR} />
        </TrackedTouchable>
      )}
    </ModuleExternalBox>
  )
}

const styles = StyleSheet.create({
  link: {
    flexDirection: 'row',
    minHeight: 40,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    marginTop: 14,
    paddingHorizontal: 16,
    borderWidth: 1,
    borderColor: ACCENT_COLOR,
    borderRadius: 20,
  },
  icon: { width: 18, height: 18 },
  linkText: { flexShrink: 1, color: ACCENT_COLOR, fontSize: 14, fontWeight: '500', textAlign: 'center' },
})
