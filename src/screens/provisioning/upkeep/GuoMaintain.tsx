/*
 * Lists the upkeep jobs of woks, a page at a time, with filters for state, type and timing.
 * UpkeepList owns the search, dates and paging and calls load with its query, which is renamed
 * here to the fields that the wok request expects. The timings loaded once for the screen serve
 * both as filter options and to turn each record's timing into a name.
 */
import { Fact } from '@/components/lists/Facts'
import type { ScreenProps } from '@/core/navigation'
import { startAndLengthText } from '@/i18n/timeText'
import { translate } from '@/i18n/translate'
import type { DictionaryEntry } from '@/services/catering'
import { type WokUpkeepRecord, 获取锅保养记录 } from '@/services/upkeep'
import { useIsPersonalSpace } from '@/store/useIsPersonalSpace'
import { useStore } from '@/store/useStore'

import { JobCard } from './JobCard'
import { filterOf, timingFilterOf } from './UpkeepFilterBar'
import { kindOfWokJob, wokStates, wokTypes } from './upkeepKinds'
import { UpkeepList, type UpkeepQuery } from './UpkeepList'
import { timingName } from './upkeepTexts'
import { useTimings, WOK_TIMINGS } from './useTimings'

/**
 * Sent while the state filter is untouched. Once the user resets that filter, its empty list takes
 * the place of these ids.
 */
const allStates = { 选中状态列表: wokStates.map(({ id }) => id) }

/** Each washing and seasoning of the woks. */
export function GuoMaintain({ route: { params } }: ScreenProps<'GuoMaintain'>) {
  const isPersonal = useIsPersonalSpace()
  // Such an account has no store to ask for, so load sends a list holding a single null instead of
  // the stores in scope.
  const lacksOwnStore = useStore(({ user }) => user.门店子账号 && !user.storeId)
  const { timings } = useTimings(WOK_TIMINGS)

  // The types go out as strings. The timing is a single value, undefined when none is picked,
  // since its filter allows one choice at most.
  const load = ({ merchantId, page, size, ...query }: UpkeepQuery) =>
    获取锅保养记录({
      ...{ merchantId, page, size },
      deviceAliasLike: query.alias,
      productKeys: query.选中设备类型,
      states: query.选中状态列表,
      upkeepTypes: query.选中保养类型.map(String),
      upkeepTiming: query.selectedUpkeepTiming[0],
      startTimeFrom: query.from,
      startTimeTo: query.to,
      storeIds: lacksOwnStore ? [null] : query.stores,
    })
  const byState = filterOf('选中状态列表', translate('状态'), wokStates)
  const byType = filterOf('选中保养类型', translate('保养类型'), wokTypes)
  // Built from the loaded entries, so its options follow whatever useTimings returns at this
  // render.
  const byTiming = timingFilterOf(timings)

  return (
    <UpkeepList
      params={params}
      load={load}
      idKey="id"
      chips={[byState, byType, byTiming]}
      sections={[byType, byTiming, byState]}
      preset={allStates}
      emptyText={translate('暂无保养记录')}
      retryText={translate('数据加载失败,点击重新获取')}
      renderRow={(record) => <Item record={record} timings={timings} isPersonal={isPersonal} />}
    />
  )
}

/**
 * An empty stove name shows as the default one and an unknown timing as "--". A timeCost of 0 is
 * passed on as null, so it counts as no duration rather than as a length of zero.
 */
const Item = ({ record, timings, isPersonal }: { record: WokUpkeepRecord; timings: DictionaryEntry[]; isPersonal: boolean }) => (
  <JobCard kind={kindOfWokJob(record)} productType={record.productName}>
    {!isPersonal && <Fact look="column" label={translate('所属门店')} value={record.storeName} />}
    <Fact look="column" label={translate('保养设备')} value={record.deviceAlias} />
    <Fact look="column" label={translate('产品名称')} value={record.productNameDesc} />
    <Fact look="column" label={translate('炉头')} value={record.stoveCodeName || translate('默认')} />
    <Fact look="column" label={translate('保养时机')} value={timingName(timings, record.upkeepTiming) ?? '--'} />
    <Fact look="column" label={translate('开始时间')} value={startAndLengthText(record.startTime, record.timeCost || null)} />
  </JobCard>
)
