/*
 * Shows the cooking of a single store over a date range: summary cards on top, and below them a
 * list by day, recipe or device. The range and the store's id form one `scope`, shared by the
 * cards and the lists. `loadDays` and `loadDevices` bring their rows to the same shape, a name and
 * a count, so that one component can draw both; recipes have a list of their own.
 */
import { useState } from 'react'
import { StyleSheet } from 'react-native'

import { Calendar } from '@/components/calendar/Calendar'
import type { Need } from '@/components/hooks/useLoad'
import { CustomHeader } from '@/components/page/CustomHeader'
import { Page } from '@/components/page/Page'
import { dayText } from '@/core/dates'
import type { ScreenProps } from '@/core/navigation'
import { asIs, isChinese } from '@/i18n/translate'
import { dataOf } from '@/services/http/dataOf'
import { getDeviceStatisticData, getStaticData, getStaticGraphData } from '@/services/statistics'

import { CountRow, RowDivider } from '../CountRow'
import { figureOf } from '../shared/figures'
import { ModuleExternalBox } from '../shared/ModuleExternalBox'
import { StatisticGrid } from '../shared/StatisticGrid'
import { rangeQuery, type StatisticScope, useStatistic, useStatisticScope } from '../shared/statisticScope'
import { FolderTabs } from '../shared/TabRows'
import { FigureList } from './FigureList'
import { RecipeCookRankList } from './RecipeCookRankList'
import { cookingCards, filledCards, type SummaryCard } from './summaryCards'

const tabs = [
  { key: 'days', label: '按日' },
  { key: 'recipes', label: '按菜谱' },
  { key: 'devices', label: '按设备' },
] as const
/**
 * Derived from `tabs`, so a tab added there must also find its place where the content is chosen.
 */
type Tab = (typeof tabs)[number]['key']

const cards: SummaryCard[] = [
  { field: 'cookDeviceNum', label: '烹饪设备', tip: '统计起止日期内至少有一次烹饪的设备数' },
  ...cookingCards,
  { field: 'cookTimesPerDay', label: '日均烹饪数', tip: '日均烹饪次数=烹饪次数÷起止日期天数' },
]

/** The cooking of one store by day, by recipe and by device. */
export function StoreDataAnalysis({ route }: ScreenProps<'StoreDataAnalysis'>) {
  const { storeId, storeName, startTime, endTime } = route.params
  // The route gives only the first range; what the calendar sets later stays within this page.
  const [range, setRange] = useState({ startDate: startTime, endDate: endTime })
  const [tab, setTab] = useState<Tab>('days')
  // The store is already known from the route, so it is given in the shape of a finished load,
  // with nothing to reload.
  const scope = useStatisticScope(range, { data: [storeId], failed: false, reload() {} })
  const summary = useStatistic((asked) => getStaticData(rangeQuery(asked)), scope)

  const header = (
    <>
      <CustomHeader title={asIs(storeName ?? '')} titleStyle={{ fontSize: isChinese() ? 15 : 12 }} />
      <Calendar start={range.startDate} end={range.endDate} onChange={setRange} contentStyle={styles.dates} />
    </>
  )
  return (
    <Page header={header} contentStyle={styles.content}>
      <ModuleExternalBox>
        <StatisticGrid cookData={filledCards(cards, summary.data, figureOf)} load={summary} />
      </ModuleExternalBox>
      <ModuleExternalBox top={<FolderTabs tabs={tabs} value={tab} onChange={setTab} />} style={styles.fill} contentStyle={styles.lists}>
        {tab === 'recipes' ? (
          <RecipeCookRankList scope={scope} />
        ) : (
          <DayAndDeviceModeRender tab={tab} scope={scope} onPull={summary.reload} />
        )}
      </ModuleExternalBox>
    </Page>
  )
}

async function loadDays(scope: StatisticScope) {
  const days = dataOf(await getStaticGraphData(rangeQuery(scope))) ?? []
  // The count may be missing; the row then shows its unit without a number.
  return days.map(({ eventDateStart, cookTimes }) => ({ name: dayText(eventDateStart), cookTimes }))
}

async function loadDevices(scope: StatisticScope) {
  const devices = dataOf(await getDeviceStatisticData(rangeQuery(scope))) ?? []
  return devices.map(({ deviceAlias, cookTimes }) => ({ name: deviceAlias ?? '', cookTimes }))
}

/**
 * With recipes excluded, any tab other than `days` is `devices`, which the choice of `load` below
 * relies on.
 */
type ListsProps = { tab: Exclude<Tab, 'recipes'>; scope: Need<StatisticScope>; onPull: () => void }

/** Both lists are loaded together, so that a change between them asks nothing. */
function DayAndDeviceModeRender({ tab, scope, onPull }: ListsProps) {
  // These live as long as this component: the recipe tab takes its place, and on the way back both
  // hooks start afresh.
  const devices = useStatistic(loadDevices, scope)
  const days = useStatistic(loadDays, scope)
  // Renews the hidden list and the cards too, so that the figures of one tab aren't older than
  // those of the other.
  const refresh = () => {
    void devices.reload()
    void days.reload()
    onPull()
  }
  // The `key` mounts a new list for each tab. Rows are keyed by index, as names may repeat, so
  // without it the rows and the scroll position of one tab would carry over to the other.
  return (
    <FigureList
      key={tab}
      load={tab === 'days' ? days : devices}
      onRefresh={refresh}
      keyExtractor={(_, index) => String(index)}
      renderItem={({ item }) => <CountRow name={item.name} count={item.cookTimes} />}
      ItemSeparatorComponent={RowDivider}
      contentContainerStyle={styles.rows}
    />
  )
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  dates: { marginHorizontal: 16 },
  content: { paddingTop: 12 },
  lists: { padding: 0 },
  rows: { paddingHorizontal: 15 },
})
