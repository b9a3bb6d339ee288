/*
 * Shows cooking figures for a date range and a choice of stores, with tabs for stores, devices and
 * recipes. The range and the choice are joined into one `scope`, which goes to the summary request
 * and to the list of the current tab, so both speak of the same days and stores. The store and
 * device lists also get `summary.reload`, so that a pull on them renews the cards above. Pressing
 * a store opens its own page with the same range.
 */
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { AccentGradient } from '@/components/basics/AccentGradient'
import { Text } from '@/components/basics/Text'
import { FILL, PAGE_COLOR, SECONDARY_COLOR } from '@/components/basics/theme'
import { TrackedPressable } from '@/components/basics/Tracked'
import { Calendar } from '@/components/calendar/Calendar'
import { rangeOrThisMonth } from '@/components/calendar/dateRange'
import { Page } from '@/components/page/Page'
import { navigate, type ScreenProps } from '@/core/navigation'
import { translate } from '@/i18n/translate'
import { ScopeHeader } from '@/screens/org/shared/ScopeHeader'
import { getStaticData, type StoreAnalysisRow } from '@/services/statistics'
import { useIsPersonalSpace } from '@/store/useIsPersonalSpace'
import { useStore } from '@/store/useStore'
import { type OrgScope, useStoresInScope } from '@/store/useStoresInScope'

import { ModuleExternalBox } from '../shared/ModuleExternalBox'
import { StatisticGrid } from '../shared/StatisticGrid'
import { rangeQuery, useStatistic, useStatisticScope } from '../shared/statisticScope'
import type { TabsProps } from '../shared/TabRows'
import { DeviceMode } from './DeviceMode'
import { RecipeCookRankList } from './RecipeCookRankList'
import { StoreStaticMode } from './StoreStaticMode'
import { cookingCards, filledCards, type SummaryCard } from './summaryCards'

/**
 * The `tab` route parameter carries these same numbers, so renumbering them changes which tab a
 * caller opens.
 */
const [STORES, DEVICES, RECIPES] = [1, 2, 3]
const allTabs = [
  { key: STORES, label: '门店' },
  { key: DEVICES, label: '设备' },
  { key: RECIPES, label: '菜谱' },
]

const devicesCard: SummaryCard = { field: 'cookDeviceNum', label: '烹饪设备', tip: '统计起止日期内至少有一次烹饪设备数。' }
const energyCard: SummaryCard = { field: 'allEnergyCost', label: '能耗消耗', tip: '统计起止日期内设备产生的全天能耗消耗' }

/** The cooking of a range by store, by device and by recipe. It starts from the top bar's stores and leaves those as they are. */
export function CookDataAnalysis({ route: { params } }: ScreenProps<'CookDataAnalysis'>) {
  const isPersonal = useIsPersonalSpace()
  const topBarKeys = useStore(({ org }) => org.appTreeSelectedKeys)
  const topBarStores = useStore(({ org }) => org.appTreeSelectedStores)
  // The top bar's choice is only the initial value: a later change there doesn't move this page.
  const [choice, setChoice] = useState<OrgScope>({ keys: topBarKeys, stores: topBarStores })
  // Worked out once, at the first render; after that the calendar alone sets the range, even if
  // the route parameters change.
  const [range, setRange] = useState(() => rangeOrThisMonth(params?.startTime, params?.endTime))
  const [chosenTab, setChosenTab] = useState<number>(params?.tab ?? STORES)

  const scope = useStatisticScope(range, useStoresInScope(choice))
  // Asked for on the recipe tab too, which draws no cards, so the summary doesn't depend on the
  // tab.
  const summary = useStatistic((asked) => getStaticData(rangeQuery(asked)), scope)

  // A personal space has no store tab. Without a `tab` parameter `chosenTab` is 1 there, and this
  // makes it 2. It is derived at each render, not stored, so it stays right if the kind of space
  // changes while the page is open.
  const tab = isPersonal && chosenTab === STORES ? DEVICES : chosenTab
  // The run figures come between devices and energy on the store tab alone; on the device tab each
  // machine's card below carries its own.
  const cards = tab === STORES ? [devicesCard, ...cookingCards, energyCard] : [devicesCard, energyCard]
  const openStore = ({ storeId, storeName }: StoreAnalysisRow) =>
    navigate('StoreDataAnalysis', { storeId, storeName: storeName ?? '', startTime: range.startDate, endTime: range.endDate })

  const header = (
    <>
      <ScopeHeader choice={choice} onChange={setChoice} />
      <Calendar start={range.startDate} end={range.endDate} onChange={setRange} contentStyle={styles.dates} />
    </>
  )
  const tabs = <PillTabs tabs={allTabs.filter(({ key }) => !isPersonal || key !== STORES)} value={tab} onChange={setChosenTab} />
  return (
    <Page header={header} contentStyle={styles.content}>
      {tab === RECIPES ? (
        <ModuleExternalBox top={tabs} style={styles.fill} contentStyle={styles.ranking}>
          <RecipeCookRankList scope={scope} />
        </ModuleExternalBox>
      ) : (
        <ModuleExternalBox top={tabs}>
          <StatisticGrid cookData={filledCards(cards, summary.data, (value) => value ?? 0)} load={summary} />
        </ModuleExternalBox>
      )}
      {tab === STORES && <StoreStaticMode scope={scope} onPull={summary.reload} onOpen={openStore} />}
      {tab === DEVICES && <DeviceMode scope={scope} onPull={summary.reload} />}
    </Page>
  )
}

/**
 * Holds no state: the lit pill follows `value`, so the parent must store what `onChange` reports.
 * A pill is 36 high, and the slop of 4 above and below makes 44 to touch.
 */
const PillTabs = ({ tabs, value, onChange }: TabsProps<number>) => (
  <View role="tablist" style={styles.pills}>
    {tabs.map(({ key, label }) => (
      <TrackedPressable
        key={key}
        role="tab"
        aria-selected={key === value}
        hitSlop={{ top: 4, bottom: 4 }}
        onPress={() => onChange(key)}
        style={styles.pill}
      >
        {key === value && <AccentGradient style={styles.glow} />}
        <Text numberOfLines={1} style={[styles.pillText, key === value && styles.currentText]}>
          {translate(label)}
        </Text>
      </TrackedPressable>
    ))}
  </View>
)

const styles = StyleSheet.create({
  fill: { flex: 1 },
  dates: { marginHorizontal: 16 },
  content: { paddingTop: 12 },
  ranking: { padding: 0 },
  pills: { flexDirection: 'row', margin: 15, marginBottom: 0, borderRadius: 18, backgroundColor: PAGE_COLOR },
  pill: { flex: 1, height: 36, justifyContent: 'center' },
  glow: { ...FILL, borderRadius: 18 },
  pillText: { color: SECONDARY_COLOR, fontSize: 14, textAlign: 'center' },
  currentText: { color: '#fff', fontWeight: 'bold' },
})
