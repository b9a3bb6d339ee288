/*
 * Lays out the data centre, with tabs in the header, a date range, and the content of the lit tab.
 * Rights apply on two levels, first to the tabs and then to the cards and charts within them. The
 * range lives in DataCenter and so survives a change of tab, while each content keeps its own
 * count of pulls, which starts at 0 whenever it is mounted. A pull raises that count, and it
 * travels down as `refreshTrigger` to make the boxes load again.
 */
import { LinearGradient } from 'expo-linear-gradient'
import { type ReactNode, useState } from 'react'
import { ScrollView, StyleSheet, View } from 'react-native'

import { PAGE_COLOR } from '@/components/basics/theme'
import { Calendar } from '@/components/calendar/Calendar'
import { type DateRange, thisMonth } from '@/components/calendar/dateRange'
import { useDarkStatusBar } from '@/components/hooks/useDarkStatusBar'
import { useRight } from '@/components/hooks/useRight'
import { RefreshControl } from '@/components/lists/RefreshControl'
import { Auth } from '@/core/auth'
import { MainTop } from '@/screens/org/shared/MainTop'
import { useStoresInScope } from '@/store/useStoresInScope'

import { CookDataRender } from '../shared/CookDataRender'
import { useStatisticScope } from '../shared/statisticScope'
import { FolderTabs } from '../shared/TabRows'
import { CookingFrequencyTrend, UpkeepCharts } from './ChartBoxes'
import { CookNumTotalTen } from './CookNumTotalTen'
import { type Completion, MaintainDataRender } from './MaintainDataRender'

type Tab = 'cooking' | 'upkeep'

/**
 * The order matters beyond display: the first allowed tab is the fallback when the chosen one is
 * not allowed.
 */
const allTabs: { key: Tab; label: string }[] = [
  { key: 'cooking', label: '烹饪统计' },
  { key: 'upkeep', label: '保养统计' },
]

/** The tab of what the kitchens cooked, and of how their machines were kept. */
export function DataCenter() {
  // Keyed by tab, so the filter and the fallback below can look a right up by its tab. Both hooks
  // run on every render.
  const isAllowed = { cooking: useRight(Auth.烹饪统计), upkeep: useRight(Auth.保养统计) }
  const [chosenTab, setChosenTab] = useState<Tab>('cooking')
  const [range, setRange] = useState(thisMonth)
  const [completion, setCompletion] = useState<Completion>(0)
  useDarkStatusBar()

  const tabs = allTabs.filter(({ key }) => isAllowed[key])
  // Derived instead of stored, so a change of rights takes effect without touching the choice.
  // With upkeep alone allowed, the choice is still 'cooking' but `tab` is 'upkeep'. With neither
  // allowed, `tabs` is empty, `tab` is undefined, and the tabs, the calendar and the content are
  // all left out.
  const tab = isAllowed[chosenTab] ? chosenTab : tabs[0]?.key
  // The completion filter belongs to the upkeep tab but is held here, so it must be put back to 0
  // by hand; the range is kept.
  const chooseTab = (next: Tab) => {
    setChosenTab(next)
    setCompletion(0)
  }

  return (
    <View style={styles.page}>
      <LinearGradient colors={['#FFEDE2', '#FFD5BD']}>
        <MainTop />
        {tab && (
          <View style={styles.tabs}>
            <FolderTabs look="ofPage" tabs={tabs} value={tab} onChange={chooseTab} />
          </View>
        )}
      </LinearGradient>
      {tab && (
        <View style={styles.dates}>
          <Calendar start={range.startDate} end={range.endDate} onChange={setRange} />
        </View>
      )}
      {tab === 'cooking' && <CookStaMainDataContent range={range} />}
      {tab === 'upkeep' && <MaintainStaMainDataContent range={range} completion={completion} onChoose={setCompletion} />}
    </View>
  )
}

/**
 * The cards take the bare range, while trends and rankings share one scope built from the range
 * and the stores. Cards and charts have separate rights, and a missing one leaves its boxes
 * unmounted, so their loads do not run.
 */
function CookStaMainDataContent({ range }: { range: DateRange }) {
  const showsCards = useRight(Auth.烹饪统计统计项)
  const showsCharts = useRight(Auth.烹饪统计统图标)
  const scope = useStatisticScope(range, useStoresInScope())
  const [pulls, setPulls] = useState(0)
  return (
    <Boxes onPull={() => setPulls(pulls + 1)}>
      {showsCards && <CookDataRender range={range} refreshTrigger={pulls} />}
      {showsCharts && <CookingFrequencyTrend scope={scope} refreshTrigger={pulls} />}
      {showsCharts && <CookNumTotalTen scope={scope} refreshTrigger={pulls} />}
    </Boxes>
  )
}

type UpkeepProps = { range: DateRange; completion: Completion; onChoose: (completion: Completion) => void }

/**
 * `filter` gathers `completion` and `onChoose`, which go to the cards alone. Choosing a completion
 * therefore leaves the inputs of the charts as they were.
 */
function MaintainStaMainDataContent({ range, ...filter }: UpkeepProps) {
  const showsCards = useRight(Auth.保养统计统计项)
  const showsCharts = useRight(Auth.保养统计统计项图表)
  const scope = useStatisticScope(range, useStoresInScope())
  const [pulls, setPulls] = useState(0)
  return (
    <Boxes onPull={() => setPulls(pulls + 1)}>
      {showsCards && <MaintainDataRender scope={scope} refreshTrigger={pulls} {...filter} />}
      {showsCharts && <UpkeepCharts scope={scope} refreshTrigger={pulls} />}
    </Boxes>
  )
}

/**
 * `refreshing` is held at false, so the pull indicator is not kept open during the loads; the
 * charts and rankings show their own loading state.
 */
const Boxes = ({ onPull, children }: { onPull: () => void; children: ReactNode }) => (
  <ScrollView
    showsVerticalScrollIndicator={false}
    refreshControl={<RefreshControl refreshing={false} onRefresh={onPull} />}
    contentContainerStyle={styles.boxes}
  >
    {children}
  </ScrollView>
)

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: PAGE_COLOR },
  tabs: { marginTop: 4 },
  dates: { paddingHorizontal: 16, backgroundColor: '#fff' },
  boxes: { paddingVertical: 12 },
})
