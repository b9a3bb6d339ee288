/*
 * Works out the report messages of a merchant user and remembers which were read. The regular
 * messages are not stored: inboxOf builds them afresh from the calendar on every call, adds those
 * in world.addedMessages and joins the read times to both. The handlers count, page or mark what
 * inboxOf returns. Only read times are written, to world.readTimes.
 */
import type * as push from '@/services/messages'

import { answers, type Handlers, Refusal } from '../frame/answers'
import { pageFrom0 } from '../frame/paging'
import { HOUR } from '../frame/spans'
import { type Day, dayNumberAt, dayNumbered, hourOf } from '../history/days'
import type { Asker } from '../history/history'
import { findMerchant } from '../merchants/scope'

export type Message = { id: string; bizType: number; params: string; pushTime: number }

const PUSH_HOUR = 8
/** How many of the newest are unread when the sandbox starts. */
const unreadAtStart = ({ account }: Asker) => (account.username === 'noodle' ? 45 : 3)

/** The messages of the week and of the month that ended the night before. */
function pushedOn(call: Asker, day: Day): Message[] {
  // The id is made of the day number and bizType, so a message built again gets the same id and
  // still finds its read time.
  const message = (bizType: number, days: number) => {
    const [first, last] = [dayNumbered(call, day.number - days), dayNumbered(call, day.number - 1)]
    const params = JSON.stringify({ fromDate: first.date, toDate: last.date })
    return { id: `${day.number}${bizType}`, bizType, params, pushTime: hourOf(call, day.number, PUSH_HOUR) }
  }
  // The day before a first of the month ends in that month's length: on 1 March after 2023-02-28
  // this gives 28 days, 1 to 28 February.
  const monthly = day.date.endsWith('-01') ? [message(1, Number(dayNumbered(call, day.number - 1).date.slice(-2)))] : []
  return day.weekday === 1 ? [...monthly, message(0, 7)] : monthly
}

/**
 * User and space are part of the key, so reading a message in one space leaves it unread in
 * another.
 */
const keyOf = ({ account, membership }: Asker, id: string | number) => `${account.userUid}/${membership?.spaceId}/${id}`

/** What the caller has been sent as a user of a merchant, the newest first. */
function inboxOf(call: Asker) {
  const { world } = call
  if (!findMerchant(call)) return []
  // The oldest day hangs on the start, not on the present, so moving the clock forward adds
  // messages and drops none.
  const [today, oldest] = [dayNumberAt(call, world.now()), dayNumberAt(call, world.startedAt) - 365]
  const days = Array.from({ length: today - oldest + 1 }, (_, ago) => dayNumbered(call, today - ago))
  // Removes today's messages until the clock reaches PUSH_HOUR.
  const regular = days.flatMap((day) => pushedOn(call, day)).filter(({ pushTime }) => pushTime <= world.now())
  // The list runs from new to old, so slice passes over the newest ones and leaves the rest as
  // read. The set holds the objects themselves; copying the messages before the lookup below would
  // break it.
  const readLongAgo = new Set(regular.filter(({ pushTime }) => pushTime <= world.startedAt).slice(unreadAtStart(call)))
  return [...world.addedMessages, ...regular]
    .map((message) => {
      const readTime = readLongAgo.has(message) ? message.pushTime + 2 * HOUR : (world.readTimes.get(keyOf(call, message.id)) ?? null)
      return { ...message, readTime, readStatus: readTime ? 1 : 0 }
    })
    .sort((one, other) => other.pushTime - one.pushTime)
}

const pushedBetween = (call: Asker, from: number, to: number, status: number) =>
  inboxOf(call).filter(({ pushTime, readStatus }) => pushTime >= from && pushTime <= to && readStatus === status)

/**
 * A message that was already read keeps its first read time.
 */
function markRead(call: Asker, messages: ReturnType<typeof inboxOf>) {
  for (const { id, readTime } of messages) call.world.readTimes.set(keyOf(call, id), readTime ?? call.world.now())
}

export const messageHandlers: Handlers = {
  'GET /catering-push/app/message/center/getUnreadCount': answers<typeof push.queryMessageCenterUnreadCount>((call) => ({
    count: pushedBetween(call, Number(call.query.from), Number(call.query.to), 0).length,
  })),
  'POST /catering-push/app/message/center/queryUserMessage': answers<typeof push.queryUserMessage>((call) =>
    pageFrom0(pushedBetween(call, call.body.from, call.body.to, call.body.readStatus), call.body),
  ),
  'POST /catering-push/app/message/center/readMessage': answers<typeof push.markReportMessageRead, { id: string | number }>((call) => {
    // The id may arrive as a number, while message ids are strings.
    const message = inboxOf(call).find(({ id }) => id === String(call.body.id))
    if (!message) throw new Refusal(4040, '消息不存在')
    markRead(call, [message])
  }),
  'POST /catering-push/app/message/center/readAllMessage': answers<typeof push.markAllReportMessageRead>((call) =>
    markRead(call, inboxOf(call)),
  ),
}
