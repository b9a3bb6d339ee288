/*
 * Answers queries about the signed-in user, the chef and the merchant, and joins them with the
 * balance queries into one family. The update handlers write straight to the caller's account, so
 * later queries see the change at once.
 */
import type { curEmployee, curUser, getChefInfo, getStoreInfo, updateChefVerifiedInfo, updateUser } from '@/services/users'

import { answers, type Handlers, Refusal } from '../frame/answers'
import type { Family } from '../frame/family'
import { findMerchant } from '../merchants/scope'
import { balance, type Booking, sampleBookings } from './balance'

/**
 * Adds the bookings to the type of the world's records; their initial content comes from the
 * records of the family below.
 */
declare module '../frame/world' {
  interface Records {
    balanceBookings: Booking[]
  }
}

const records: Handlers = {
  'GET /catering-auth/user/get': answers<typeof curUser>(({ account: { userUid, username, mobile, name, nickname, logo } }) => ({
    userUid,
    username,
    mobile: mobile || null,
    name,
    nickname,
    logo: logo || null,
  })),
  'POST /catering-auth/user/update': answers<typeof updateUser>(
    ({ account, body: { nickname = account.nickname, logo = account.logo } }) => {
      // Must run before the nickname is overwritten, as it compares with the old one. The name
      // follows a new nickname, but an empty one leaves it alone.
      if (nickname && nickname !== account.nickname) account.name = nickname
      account.nickname = nickname
      // A missing logo keeps the old one through the default above, while null clears it. It is
      // stored as '' and reported as null.
      account.logo = logo ?? ''
    },
  ),
  'GET /catering-auth/employee/merchant/app/get': answers<typeof curEmployee>(({ account, membership, query }) => {
    // Users may ask only about themselves.
    if (query.userUid !== account.userUid) throw new Refusal(403, '没有操作权限')
    return membership && { roleName: membership.roleName }
  }),
  'GET /recipe/chef/chefInfo': answers<typeof getChefInfo>((call) => ({
    userId: call.account.userUid,
    chefName: call.account.name,
    merchantId: findMerchant(call)?.merchantId ?? null,
    avatar: call.account.logo || null,
  })),
  'POST /recipe/chef/updateChefVerifiedInfo': answers<typeof updateChefVerifiedInfo>(({ account, body }) => {
    // Here an empty name or avatar keeps the old value, unlike the logo in the user update.
    account.name = body.chefName || account.name
    account.logo = body.avatar || account.logo
  }),
  'GET /shop/merchant/get': answers<typeof getStoreInfo>((call) => {
    const merchant = findMerchant(call)
    // The main store is the first store in the merchant's list, and without a merchant both fields
    // are null.
    return {
      merchantName: merchant?.name ?? null,
      extendInfo: { mainStoreId: merchant?.orgs.find(({ orgType }) => orgType === 11)?.orgId ?? null },
    }
  }),
}

export const users: Family = {
  records: { balanceBookings: sampleBookings },
  business: [records, balance],
  english: { 记录不存在: 'This record does not exist' },
}
