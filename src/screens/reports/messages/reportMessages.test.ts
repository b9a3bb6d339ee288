/*
 * Checks how an answer from the message service becomes one page of messages, how a message
 * without usable dates is dated, and how long an unanswered mark delays a list query. The service
 * is mocked, so the paging and dating cases run on plain objects and the wait runs on fake timers.
 */
import { setLanguage } from '@/i18n/translate'
import { markReportMessageRead, queryUserMessage } from '@/services/messages'

import { markAsRead, messagePageOf, normalizeMessageList, queryMessageCenterList } from './reportMessages'

jest.mock('@/services/messages')

beforeAll(() => setLanguage('zh'))

/**
 * Ids count from 1, so the first id tells where a page was cut: page 2 of size 20 starts at index
 * 40, which holds id 41.
 */
const rows = (count: number, readStatus = 0) => Array.from({ length: count }, (_, index) => ({ id: index + 1, readStatus }))

test.each([
  ['the first page of a whole list', { list: rows(45) }, 0, { first: 1, length: 20, totalElements: 45, last: false }],
  ['its last page', { content: rows(45) }, 2, { first: 41, length: 5, totalElements: 45, last: true }],
  [
    'a page with read rows in it',
    { content: [...rows(2, 1), ...rows(3)], totalElements: 45, last: false },
    1,
    { first: 1, length: 3, totalElements: 45, last: false },
  ],
  [
    'a page that tells only its number and the total',
    { list: rows(20), pageNo: 0, totalElements: 45 },
    0,
    { first: 1, length: 20, totalElements: 45, last: false },
  ],
  ['no data', null, 0, { first: undefined, length: 0, totalElements: 0, last: true }],
])('%s', (_, answer, page, expected) => {
  const { content, ...paging } = messagePageOf(answer, { readStatus: 'unread', page, size: 20 })
  expect({ first: content[0]?.reportId, length: content.length, ...paging }).toEqual(expected)
})

// A bizType of 2 isn't 0, so it counts as a month, and without a valid fromDate the push time
// gives the text while both bounds stay 0.
test.each(['oops', 'null', '{"fromDate":"soon"}', null])('a message with the params %s is dated by its push', (params) => {
  const [message] = normalizeMessageList([{ id: 1, bizType: 2, params, pushTime: '2025-04-01 08:00:00' }])
  expect(message).toMatchObject({ reportName: '月数据报告', displayTime: '2025/04月', startDate: 0, endDate: 0 })
})

test('a mark without an answer holds up the lists for four seconds at most', async () => {
  jest.useFakeTimers()
  // This promise never settles, so the delay alone can end the wait.
  jest.mocked(markReportMessageRead).mockReturnValue(new Promise(() => {}))
  jest.mocked(queryUserMessage).mockResolvedValue({ code: 0, msg: '', data: null, headers: {} })
  void markAsRead(1)
  void queryMessageCenterList({ merchantId: '1', startDate: 0, endDate: 1, readStatus: 'read', page: 0, size: 20 })
  // 3900 ms stays under the limit of 4000; the next 200 make 4100 and let the query go.
  await jest.advanceTimersByTimeAsync(3900)
  expect(queryUserMessage).not.toHaveBeenCalled()
  await jest.advanceTimersByTimeAsync(200)
  expect(queryUserMessage).toHaveBeenCalledTimes(1)
  jest.useRealTimers()
})
