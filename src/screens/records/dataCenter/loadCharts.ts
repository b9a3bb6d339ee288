/*
 * Fetches the rows behind each chart and turns them into columns, one array of labels and one for
 * each series, all in the same order and of the same length. The names `oneData`, `twoData` and
 * `threeData` are matched by the chart options, so swapping two of them would put numbers under
 * the wrong legend. An answer without data becomes empty arrays.
 */
import { dayjs } from '@/core/dates'
import { dataOf } from '@/services/http/dataOf'
import {
  getCountByTimePeriodData,
  getEnergyCostData,
  getStaticGraphData,
  queryWokMainTimesAnalysisData,
  queryWorkWashAnalysisData,
} from '@/services/statistics'

import { rangeQuery, type StatisticScope, upkeepQuery } from '../shared/statisticScope'

const dayLabel = (day?: number | string | null) => (day ? dayjs(day).format('MM-DD') : '')

/**
 * The rows are turned round here, unlike in the other loaders, so the last one received stands
 * leftmost. The copy leaves the response as it was.
 */
export async function getGraphData(scope: StatisticScope) {
  const days = [...(dataOf(await getStaticGraphData(rangeQuery(scope))) ?? [])].reverse()
  return {
    date: days.map((day) => dayLabel(day.eventDateStart)),
    oneData: days.map((day) => day.successCookTimes ?? 0),
    twoData: days.map((day) => day.failCookTimes ?? 0),
  }
}

export async function getEnergyData(scope: StatisticScope) {
  const rows = dataOf(await getEnergyCostData(rangeQuery(scope))) ?? []
  // Within a single day `statTime` is shown as text, not read as a date; a line break after its
  // first hyphen makes the label narrower.
  const oneDay = dayjs(scope.from).isSame(scope.to, 'day')
  return {
    dateArr: rows.map(({ statTime }) => (oneDay ? String(statTime ?? '').replace('-', '-\n') : dayLabel(statTime))),
    allEnergyCostArr: rows.map((row) => row.allEnergyCost ?? 0),
    cookEnergyCostArr: rows.map((row) => row.cookEnergyCost ?? 0),
    autoOperateArr: rows.map((row) => row.manualCookEnergyCost ?? 0),
  }
}

export async function 获取洗锅数据(scope: StatisticScope) {
  const days = dataOf(await queryWorkWashAnalysisData(upkeepQuery(scope))) ?? []
  return {
    date: days.map((day) => dayLabel(day.eventDate)),
    oneData: days.map((day) => day.finishedCookTimes ?? 0),
    twoData: days.map((day) => day.finishedWokWashTimes ?? 0),
  }
}

/**
 * Missing counts stay undefined here instead of becoming 0, so the line chart can tell a gap from
 * a day without any.
 */
export async function 获取养锅数据(scope: StatisticScope) {
  const days = dataOf(await queryWokMainTimesAnalysisData(upkeepQuery(scope))) ?? []
  return {
    date: days.map((day) => dayLabel(day.eventDate)),
    oneData: days.map((day) => day.wokMaintainTimes),
    twoData: days.map((day) => day.finishedWokMaintainTimes),
  }
}

export async function 获取调料校准与测试数据(scope: StatisticScope) {
  const days = dataOf(await getCountByTimePeriodData(upkeepQuery(scope))) ?? []
  return {
    date: days.map((day) => dayLabel(day.eventDate)),
    oneData: days.map((day) => day.seasoningTestSuccessNum ?? 0),
    twoData: days.map((day) => day.seasoningAdjustSuccessNum ?? 0),
    threeData: days.map((day) => day.seasoningInspectSuccessNum ?? 0),
  }
}
