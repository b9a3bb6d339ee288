/*
 * Answers requests about the calling account, its role and its merchant. Updates are written into
 * the account record itself, so later reads show them; merchant data is found through the space of
 * the caller's membership.
 */
import { type Family, Refusal } from '../answers'

export const users: Family = {
  'GET /catering-auth/user/get': ({ account: { userUid, username, mobile, name, nickname, logo } }) => ({
    userUid,
    username,
    mobile,
    name,
    nickname,
    logo,
  }),
  'POST /catering-auth/user/update': ({ account, body: { nickname = account.nickname, logo = account.logo } }) => {
    // This must run before the assignment below, which makes both nicknames equal. A new logo
    // alone leaves `name` as it was.
    if (nickname !== account.nickname) account.name = nickname
    Object.assign(account, { nickname, logo })
  },
  'GET /catering-auth/employee/merchant/app/get': ({ account, membership, query }) => {
    if (query.userUid !== account.userUid) throw new Refusal(403, '没有操作权限')
    return membership && { roleName: membership.roleName }
  },
  'GET /recipe/chef/chefInfo': ({ account, membership }) => ({
    userId: account.userUid,
    chefName: account.name,
    merchantId: membership?.spaceType === 0 ? membership.spaceId : undefined,
    avatar: account.logo || undefined,
  }),
  'GET /shop/merchant/get': ({ world, membership }) => {
    // Without a membership nothing is found, and both fields of the answer stay undefined.
    const merchant = world.merchants.find(({ merchantId }) => merchantId === membership?.spaceId)
    return { merchantName: merchant?.name, extendInfo: { mainStoreId: merchant?.orgs.find(({ orgType }) => orgType === 11)?.orgId } }
  },
  'GET /recipe/merchant/balance/get': ({ world, membership }) => ({
    balance: world.merchants.find(({ merchantId }) => merchantId === membership?.spaceId)?.balance ?? 0,
  }),
}
