import { qiniuHostKey } from '@/core/pictureUrl'

import type { PageEnvelope } from './http/businessRequest'
import { askData, changeData } from './http/calls'

/** A user who asks to join the current merchant space, was invited to it, or may be. */
export type UserPaddingItem = {
  /** An address, or empty. */
  userLogo: string
  name: string
  realName: string
  phone: string
  userId: string
  userUid: string
  username: string
  /** The merchant said yes. */
  pass: boolean
  /** The application; empty for a user who was searched for. */
  processId: string
  merchantId: string
  /** Known only of a user who was searched for. */
  joinedSpace?: boolean
}

type PersonRow = {
  userUid?: string | null
  username?: string | null
  name?: string | null
  mobile?: string | null
  userLogo?: string | null
}
type ApprovalProcessItem = PersonRow & { approStatus?: number | null; processId?: string | null; merchantId?: string | null }
export type FoundUserRow = PersonRow & { joinSpace?: boolean | null }

const toUser = (row: ApprovalProcessItem): UserPaddingItem => ({
  userLogo: buildUserLogoUrl(row.userLogo),
  name: row.name ?? '',
  realName: row.name ?? '',
  phone: row.mobile ?? '',
  userId: row.userUid ?? '',
  userUid: row.userUid ?? '',
  username: row.username ?? '',
  pass: row.approStatus === 1,
  processId: row.processId ?? '',
  merchantId: row.merchantId ?? '',
})

/** A user's picture may be stored as a key or as a whole address. */
export function buildUserLogoUrl(logo: string | null | undefined): string {
  const key = (logo ?? '').trim()
  if (!key || /^https?:\/\//i.test(key)) return key
  const host = qiniuHostKey().trim()
  return host ? `${host.replace(/\/$/, '')}/${key.replace(/^\//, '')}` : key
}

/** Pages count from 0. */
export type PageQuery = { page: number; size: number }

/** Type 0: users who scanned the space's QR code; 1: users whom the merchant invited. */
type ApprovalProcessQuery = PageQuery & { type: 0 | 1; processing: boolean; keywordsLike?: string }

export const merchantQueryApprovalProcess = (query: ApprovalProcessQuery) =>
  askData<PageEnvelope<ApprovalProcessItem>>('/catering-auth/employee/merchant/app/merchantQueryApprovalProcess', { data: query })

async function queryUsers(query: ApprovalProcessQuery): Promise<PageEnvelope<UserPaddingItem>> {
  const page = await merchantQueryApprovalProcess(query)
  return { ...page, content: (page?.content ?? []).map(toUser) }
}

/** The users who wait for an answer to their application. */
export const getUserPendingList = (query: PageQuery) => queryUsers({ ...query, type: 0, processing: true })
/** The users whose application was answered. */
export const getUserReviewList = (query: PageQuery) => queryUsers({ ...query, type: 0, processing: false })
/** The users whom the merchant invited. */
export const getUserSearchList = (query: PageQuery & { keywordsLike?: string }) => queryUsers({ ...query, type: 1, processing: false })

export async function getUserPendingApprovalCount(): Promise<number> {
  const page = await merchantQueryApprovalProcess({ page: 0, size: 1, type: 0, processing: true })
  const count = Number(page?.totalElements ?? 0)
  return Number.isFinite(count) ? Math.max(count, 0) : 0
}

/** Users of the platform by phone, account or name, all in one page. */
export async function findUserList(query: { keywordsLike: string }): Promise<PageEnvelope<UserPaddingItem>> {
  const rows = (await askData<FoundUserRow[] | null>('/catering-auth/user/merchant/app/findUser', { data: query })) ?? []
  const content = rows.map((row) => ({ ...toUser(row), joinedSpace: row.joinSpace === true }))
  return { content, totalElements: content.length, totalPages: 1, last: true, number: 0 }
}

/** What a new account of the space may do, and where. */
export type SpaceUserRights = {
  /** 10 merchant account, 11 store account. */
  employeeType: 10 | 11
  /** Organisations and stores; for a store account its one store. */
  orgIds: string[]
  orgIds4RecipeEdit: string[]
  roleId: string
  remarks: string
  subDataReport: boolean
}

export const merchantAgreeUserApply = (data: SpaceUserRights & { processId: string }) =>
  changeData<null>('/catering-auth/employee/merchant/app/merchantAgreeUserApply', { data })

export const merchantInviteUserJoin = (data: SpaceUserRights & { userUid: string; mobile: string; name: string; username: string }) =>
  changeData<null>('/catering-auth/employee/merchant/app/merchantInviteUserJoin', { data })

export const merchantRejectUserApply = (data: { processId: string }) =>
  changeData<null>('/catering-auth/employee/merchant/web/merchantRejectUserApply', { data })
