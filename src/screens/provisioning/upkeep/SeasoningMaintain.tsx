/*
 * Lists the upkeep jobs of dispensers and opens the detail of the one pressed. UpkeepList holds
 * the filters and paging and hands its query to load, which fits it to the seasoning request. A
 * pressed card passes its whole record to the detail screen, so that screen has something to show
 * before its own request is answered.
 */
import { useDarkStatusBar } from '@/components/hooks/useDarkStatusBar'
import { Fact } from '@/components/lists/Facts'
import { navigate, type ScreenProps } from '@/core/navigation'
import { startAndLengthText } from '@/i18n/timeText'
import { translate } from '@/i18n/translate'
import type { DictionaryEntry } from '@/services/catering'
import { getSeasoningMaintainRecord, type SeasoningUpkeepRecord } from '@/services/upkeep'
import { useIsPersonalSpace } from '@/store/useIsPersonalSpace'

import { JobCard } from './JobCard'
import { filterOf, timingFilterOf } from './UpkeepFilterBar'
import { kindOfSeasoningJob, seasoningStates, seasoningTypes } from './upkeepKinds'
import { UpkeepList, type UpkeepQuery } from './UpkeepList'
import { timingName } from './upkeepTexts'
import { SEASONING_TIMINGS, useTimings } from './useTimings'

/**
 * Both parts are needed: the detail screen fetches by recordId and reads type, state and times
 * from itemData.
 */
const openDetail = (itemData: SeasoningUpkeepRecord) => navigate('MaintainDetail', { recordId: itemData.recordId, itemData })

/** What was done to keep the dispensers clean and exact. */
export function SeasoningMaintain({ route: { params } }: ScreenProps<'SeasoningMaintain'>) {
  const isPersonal = useIsPersonalSpace()
  const { timings } = useTimings(SEASONING_TIMINGS)
  useDarkStatusBar()

  // A personal space sends no stores, whatever the scope holds. Types are turned into numbers, so
  // an id of "2" goes out as 2, and the timing is the first of a list that holds one at most.
  const load = ({ merchantId, page, size, ...query }: UpkeepQuery) =>
    getSeasoningMaintainRecord({
      ...{ merchantId, page, size },
      deviceAlias: query.alias,
      pks: query.选中设备类型,
      states: query.选中状态列表,
      upkeepTypes: query.选中保养类型.map(Number),
      upkeepTiming: query.selectedUpkeepTiming[0],
      upkeepStartTime: query.from,
      upkeepEndTime: query.to,
      stores: isPersonal ? undefined : query.stores,
    })
  // No preset is given to the list, so an untouched state filter sends an empty list.
  const byState = filterOf('选中状态列表', translate('状态'), seasoningStates)
  const byType = filterOf('选中保养类型', translate('保养类型'), seasoningTypes)
  // Shares its entries with the rows, so a timing has the same name in the filter and on the
  // cards.
  const byTiming = timingFilterOf(timings)

  return (
    <UpkeepList
      params={params}
      load={load}
      idKey="recordId"
      chips={[byState, byType, byTiming]}
      sections={[byType, byTiming, byState]}
      renderRow={(record) => <SeasoningMaintainItem record={record} timings={timings} isPersonal={isPersonal} onPress={openDetail} />}
    />
  )
}

type ItemProps = {
  record: SeasoningUpkeepRecord
  timings: DictionaryEntry[]
  isPersonal: boolean
  /**
   * Gets the full record rather than an id, because openDetail passes it on.
   */
  onPress: (record: SeasoningUpkeepRecord) => void
}

/**
 * The whole card is the button. A timing that the dictionary doesn't know, or one whose entries
 * haven't loaded yet, shows as "--".
 */
const SeasoningMaintainItem = ({ record, timings, isPersonal, onPress }: ItemProps) => (
  <JobCard kind={kindOfSeasoningJob(record)} productType={record.productName} onPress={() => onPress(record)}>
    {!isPersonal && <Fact look="column" label={translate('所属门店')} value={record.store} />}
    <Fact look="column" label={translate('保养设备')} value={record.deviceAlias} />
    <Fact look="column" label={translate('产品名称')} value={record.productNameDesc} />
    <Fact look="column" label={translate('开始时间')} value={startAndLengthText(record.upkeepStartTime, record.upkeepTimes)} />
    <Fact look="column" label={translate('保养时机')} value={timingName(timings, record.upkeepTiming) ?? '--'} />
  </JobCard>
)
