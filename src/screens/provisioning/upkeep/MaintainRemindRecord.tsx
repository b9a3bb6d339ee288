/*
 * Lists the reminders for upkeep with their state, a page at a time. UpkeepList gathers search
 * text, dates, stores and filters into one query, and load renames these for the reminder service.
 * The records come back as cards that can't be pressed, as no handler is given to them.
 */
import { Fact } from '@/components/lists/Facts'
import { momentText } from '@/core/dates'
import type { ScreenProps } from '@/core/navigation'
import { startAndLengthText } from '@/i18n/timeText'
import { translate } from '@/i18n/translate'
import { getMaintainRemindRecord, type UpkeepRemindRecord } from '@/services/upkeep'
import { useIsPersonalSpace } from '@/store/useIsPersonalSpace'

import { JobCard } from './JobCard'
import { filterOf } from './UpkeepFilterBar'
import { kindOfReminder, reminderStates, reminderTypes } from './upkeepKinds'
import { UpkeepList, type UpkeepQuery } from './UpkeepList'

/**
 * Depends on nothing from a render, so it can live outside the component. The upkeep types and
 * timings in the query are left out, since this screen offers no filter for them.
 */
const load = ({ merchantId, page, size, ...query }: UpkeepQuery) =>
  getMaintainRemindRecord({
    ...{ merchantId, page, size },
    deviceAlias: query.alias,
    pkList: query.选中设备类型,
    stateList: query.选中状态列表,
    upkeepTypeList: query.选中任务类型,
    remindStartTime: query.from,
    remindEndTime: query.to,
    storeList: query.stores,
  })

/** The upkeep that the platform has asked for, and what came of it. */
export function MaintainRemindRecord({ route: { params } }: ScreenProps<'MaintainRemindRecord'>) {
  const isPersonal = useIsPersonalSpace()
  // Serves as the one chip and as a drawer section; the state filter is found in the drawer alone.
  // With a single chip the bar also drops its shadow.
  const byType = filterOf('选中任务类型', translate('任务类型'), reminderTypes)
  return (
    <UpkeepList
      params={params}
      load={load}
      idKey="recordId"
      chips={[byType]}
      sections={[byType, filterOf('选中状态列表', translate('状态'), reminderStates)]}
      placeholder={translate('输入设备名称搜索…')}
      coversSearch
      renderRow={(record) => <MaintainRemindItem record={record} isPersonal={isPersonal} />}
    />
  )
}

/**
 * A duration is passed on only for a job that has started: with a timeCost of 90 and no start time
 * the text gets null, with a start time it gets 90. A timeCost of 0 becomes null as well.
 */
const MaintainRemindItem = ({ record, isPersonal }: { record: UpkeepRemindRecord; isPersonal: boolean }) => (
  <JobCard kind={kindOfReminder(record)} productType={record.productName}>
    {!isPersonal && <Fact look="column" label={translate('所属门店')} value={record.store} />}
    <Fact look="column" label={translate('设备别名')} value={record.deviceAlias} />
    <Fact look="column" label={translate('产品名称')} value={record.productNameDesc} />
    <Fact look="column" label={translate('任务对象')} value={record.taskObject || '--'} />
    <Fact look="column" label={translate('惩罚规则')} value={record.punishMeasuresDesc} />
    <Fact look="column" label={translate('提醒时间')} value={momentText(record.remindTime)} />
    <Fact
      look="column"
      label={translate('开始时间')}
      value={startAndLengthText(record.upkeepStartTime, (record.upkeepStartTime && record.timeCost) || null)}
    />
  </JobCard>
)
