import { businessRequest } from './http/businessRequest'

/** The number of unread report messages between two times, in milliseconds. */
export const queryMessageCenterUnreadCount = (params: { merchantId: string; from: number; to: number }) =>
  businessRequest<{ count?: number | null } | null>('/catering-push/app/message/center/getUnreadCount', { params })
