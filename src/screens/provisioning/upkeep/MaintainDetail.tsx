/*
 * Shows one dispenser job in two cards: its facts, and its ingredients or test shots. The row
 * pressed in the list travels along as itemData and supplies the type, state and times at once,
 * while the remaining fields come from a request by recordId. Precision tests and other jobs share
 * the screen but differ in facts, heading and row component. Number codes for outcomes are turned
 * into text and colour by the tables further down.
 */
import { StyleSheet, View } from 'react-native'

import { Text } from '@/components/basics/Text'
import { ACCENT_COLOR, ALERT_COLOR, BORDER2_COLOR, HINT_COLOR, ONE_PIXEL, SECONDARY_COLOR, TEXT_COLOR } from '@/components/basics/theme'
import { useLoad } from '@/components/hooks/useLoad'
import { useLoadingCover } from '@/components/hooks/useLoadingToast'
import { Fact } from '@/components/lists/Facts'
import { EmptyView } from '@/components/page/EmptyView'
import { Page } from '@/components/page/Page'
import { momentText } from '@/core/dates'
import type { ScreenProps } from '@/core/navigation'
import { getTimeBySecondCN } from '@/i18n/timeText'
import { translate } from '@/i18n/translate'
import { getMaintainRecordDetail, type UpkeepIngredient } from '@/services/upkeep'
import { useIsPersonalSpace } from '@/store/useIsPersonalSpace'

import { cardStyle, JobCard } from './JobCard'
import { kindOfSeasoningJob, precisionTest } from './upkeepKinds'
import { slotText, theoreticalWeightText, timingName } from './upkeepTexts'
import { SEASONING_TIMINGS, useTimings } from './useTimings'

/** One job of a dispenser: what its row knows shows at once, the rest when the server has told it. */
export function MaintainDetail({ route: { params } }: ScreenProps<'MaintainDetail'>) {
  // The list's record is a snapshot: reload fetches the detail again but leaves these values as
  // they were.
  const { recordId, itemData: job } = params
  const isPersonal = useIsPersonalSpace()
  const dictionary = useTimings(SEASONING_TIMINGS)
  // The request waits for the timing dictionary, so the timing in the answer can be named as soon
  // as it arrives.
  const { data, loading, failed, reload } = useLoad(getMaintainRecordDetail, { id: recordId }, { ready: !dictionary.loading })
  useLoadingCover(dictionary.loading || loading)

  // Until the answer comes, or after a failure, each detail field is undefined and the ingredient
  // list draws no rows.
  const detail = data ?? {}
  // Taken from the passed record rather than the answer, so the layout is settled from the first
  // render and doesn't switch when the detail arrives.
  const isTest = job.upkeepType === precisionTest.id
  // Both components take the same item prop, which lets the list below use either one without a
  // further case.
  const Row = isTest ? ShotRow : SeasoningRow
  return (
    <Page scrolls contentStyle={styles.content}>
      <JobCard kind={kindOfSeasoningJob(job)}>
        {!isPersonal && <Fact look="wideColumn" label={translate('所属门店')} value={detail.store} />}
        <Fact look="wideColumn" label={translate('设备别名')} value={detail.deviceAlias} />
        <Fact look="wideColumn" label={translate('产品类型')} value={detail.productName} />
        <Fact look="wideColumn" label={translate('产品名称')} value={detail.productNameDesc} />
        <Fact look="wideColumn" label={translate('开始时间')} value={momentText(job.upkeepStartTime)} />
        <Fact look="wideColumn" label={translate('结束时间')} value={momentText(job.upkeepEndTime)} />
        <Fact look="wideColumn" label={translate('耗时')} value={job.upkeepTimes ? getTimeBySecondCN(job.upkeepTimes) : '--'} />
        {isTest && (
          <>
            <Fact look="wideColumn" label={translate('保养时机')} value={timingName(dictionary.timings, detail.upkeepTiming) ?? '-'} />
            <Fact look="wideColumn" label={translate('保养调料')} value={detail.ingredientName} />
            <Fact look="wideColumn" label={translate('理论投料重量')} value={theoreticalWeightText(detail)} />
            <Fact look="wideColumn" label={translate('保养料位')} value={detail.potTypeNoName} />
          </>
        )}
      </JobCard>
      <View style={cardStyle}>
        <Text role="heading" style={styles.heading}>
          {translate(isTest ? '测试情况' : '保养明细')}
        </Text>
        {isTest && (
          <View style={styles.row}>
            <Text style={[styles.name, styles.faint]}>{translate('实际投料重量')}</Text>
            <Text style={[styles.outcome, styles.faint]}>{translate('保养结果')}</Text>
          </View>
        )}
        {failed && <EmptyView type="reload" onReloadPress={reload} />}
        {detail.ingredientList?.map((item, index) => (
          <Row key={`${index}${item.ingredientId}`} item={item} />
        ))}
      </View>
    </Page>
  )
}

/**
 * The undefined in the value type makes the compiler insist on a fallback for codes that a table
 * lacks.
 */
type Outcomes = Record<number, { text: string; color: string } | undefined>

const seasoningOutcomes: Outcomes = { 1: { text: '失败', color: ALERT_COLOR }, 2: { text: '已完成', color: ACCENT_COLOR } }
/**
 * Stands for each state other than 1 and 2, a missing one included.
 */
const cancelled = { text: '已取消', color: SECONDARY_COLOR }
const verdicts: Outcomes = { 0: { text: '不合格', color: ALERT_COLOR }, 1: { text: '合格', color: '#49C785' } }

/**
 * A missing state becomes -1, which is no key of the table, and so ends as cancelled: state 2
 * gives 已完成, while 3 or null gives 已取消.
 */
function SeasoningRow({ item }: { item: UpkeepIngredient }) {
  const { text, color } = seasoningOutcomes[item.state ?? -1] ?? cancelled
  return (
    <View role="listitem" style={styles.row}>
      <Text style={styles.name}>{item.ingredientName}</Text>
      <Text style={[styles.slot, styles.faint]}>{slotText(item)}</Text>
      <Text numberOfLines={1} style={[styles.outcome, { color }]}>
        {translate(text)}
      </Text>
    </View>
  )
}

/**
 * Only a missing weight shows "-"; a weight of 0 is a real measurement and shows "0g".
 */
function ShotRow({ item: { userFeedWeight, feedTestResult } }: { item: UpkeepIngredient }) {
  // Uses ?? so that 0 survives and finds 不合格. A missing result becomes -1, finds nothing, and the
  // row then has no verdict at all.
  const verdict = verdicts[feedTestResult ?? -1]
  return (
    <View role="listitem" style={styles.row}>
      <Text style={styles.name}>{userFeedWeight == null ? '-' : `${userFeedWeight}g`}</Text>
      {verdict && <Text style={[styles.outcome, { color: verdict.color }]}>{translate(verdict.text)}</Text>}
    </View>
  )
}

/**
 * The order in the style arrays matters: faint comes after name, slot or outcome, so its colour
 * and its size of 13 win over theirs.
 */
const styles = StyleSheet.create({
  content: { paddingBottom: 12 },
  heading: { marginBottom: 10, color: TEXT_COLOR, fontSize: 16, fontWeight: 'bold' },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingVertical: 11,
    borderTopWidth: ONE_PIXEL,
    borderTopColor: BORDER2_COLOR,
  },
  name: { flex: 1, color: TEXT_COLOR, fontSize: 14 },
  slot: { flex: 3 },
  outcome: { minWidth: 48, fontSize: 13, textAlign: 'right' },
  faint: { color: HINT_COLOR, fontSize: 13 },
})
