/*
 * Reports the world's number of unread reports as the unread count.
 */
import type { Family } from '../answers'

export const push: Family = {
  'GET /catering-push/app/message/center/getUnreadCount': ({ world }) => ({ count: world.unreadReports }),
}
