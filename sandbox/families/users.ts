import type { Family } from '../answers'

export const users: Family = {
  'GET /catering-auth/user/get': ({ account: { userUid, username, mobile, name, nickname, logo } }) => ({
    userUid,
    username,
    mobile,
    name,
    nickname,
    logo,
  }),
  'POST /catering-auth/user/update': ({ account, body: { nickname, logo } }) => {
    Object.assign(account, { nickname, logo })
  },
  'GET /catering-auth/employee/merchant/app/get': ({ membership }) => ({ roleName: membership.roleName }),
  'GET /recipe/chef/chefInfo': ({ account, membership }) => ({
    userId: account.userUid,
    chefName: account.name,
    merchantId: membership?.spaceType === 0 ? membership.spaceId : undefined,
    avatar: account.logo || undefined,
  }),
  'GET /recipe/merchant/balance/get': ({ world, membership }) => ({
    balance: world.merchants.find(({ merchantId }) => merchantId === membership.spaceId)?.balance ?? 0,
  }),
}
