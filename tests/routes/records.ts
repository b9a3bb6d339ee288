/*
 * Covers cooking records and statistics over the whole of last month. The range is worked out once
 * at load and passed as dayjs objects or as milliseconds, depending on the screen.
 */
import { dayjs } from '@/core/dates'
import { getCookTask } from '@/services/cookRecords'

import type { RouteCases } from '../RouteCases'

const lastMonth = dayjs().subtract(1, 'month')
/**
 * On 15 March this gives 1 February 00:00 to the last millisecond of February. Dayjs values are
 * immutable, so lastMonth itself stays unchanged.
 */
const [startTime, endTime] = [lastMonth.startOf('month'), lastMonth.endOf('month')]
const store = { storeId: '1001-1', storeName: '面馆第1店' }

async function finishedRun() {
  const range = { addStartTime: startTime.valueOf(), addEndTime: endTime.valueOf() }
  // Needs at least one matching run last month; with none, infoData would be undefined.
  const { data } = await getCookTask({ merchantId: '1001', page: 0, size: 1, productKeys: [], statusList: [2], ...range })
  return { infoData: data!.content[0]! }
}

/**
 * The CookRecord pattern needs two digits or more without a leading zero: 10 records match, 9 do
 * not.
 */
export const cases: RouteCases = {
  CookRecord: { params: { routeStartTime: startTime, routeEndTime: endTime }, shows: /^共[1-9]\d+条记录$/ },
  CookRecordDetail: { params: finishedRun, shows: '开始烹饪' },
  CookDataAnalysis: [
    { params: { startTime, endTime }, shows: '面馆第1店' },
    { params: { startTime, endTime, tab: 3 }, shows: '番茄炒蛋' },
    { spaceId: 'p1', shows: '家里的小炒炉' },
  ],
  StoreDataAnalysis: { params: { ...store, startTime, endTime }, shows: endTime.format('YYYY-MM-DD') },
  CookStatistic: { shows: '面馆第1店' },
  StoreStatistic: { params: { ...store, dateFrom: startTime.valueOf(), dateTo: endTime.valueOf() }, shows: '番茄炒蛋' },
}
