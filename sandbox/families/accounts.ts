/*
 * Answers the calls around a user's account: sign-up, phone binding, passwords, WeChat links and
 * deletion. Handlers change the shared world directly and throw a Refusal to stop, so their checks
 * come before the first change. Where a phone has to be proven, checkCode runs first and compares
 * the code sent with the number concerned. Accounts are found by phone through one helper, which
 * relies on a number belonging to one account at a time.
 */
import { type Call, type Family, Refusal, Reply } from '../answers'
import { oauthClient } from '../settings'
import { issueTokens } from '../tokens'
import { checkCode } from '../verification'
import { newAccount } from '../world'

/**
 * Throws instead of returning a result, so a handler only has to call it first to be stopped.
 */
const signed = (call: Call) => {
  if (!call.headers['x-api-sign']) throw new Refusal(403, '没有操作权限')
}

const holderOf = ({ world }: Call, phone: string) => world.accounts.find(({ mobile }) => mobile === phone)

/** Binds a phone to the caller; whoever held it loses it when it may be forced. */
const setMobile = (force: boolean) => (call: Call) => {
  // The code has to fit the new number, not the one the account has so far.
  const { phoneNo, messageId, smsCode } = call.body
  checkCode(call.world, { messageId, smsCode, mobile: phoneNo })
  // The holder may be the caller. Without force that is refused like any other holder; with force
  // the number is cleared and set again.
  const holder = holderOf(call, phoneNo)
  if (holder && !force) throw new Refusal(4006, '手机号已存在')
  // Cleared before the number is given to the caller, so that a lookup by phone does not find two
  // accounts.
  if (holder) holder.mobile = ''
  call.account.mobile = phoneNo
}

export const accounts: Family = {
  'POST /user2/cookFront/public/checkAccountExist': (call) => {
    signed(call)
    return { exist: call.world.accounts.some(({ username }) => username === call.body.username) }
  },
  'POST /user2/cookFront/public/checkMobileExist': (call) => {
    signed(call)
    return { exist: holderOf(call, call.body.mobile) !== undefined }
  },
  'POST /catering/public/user/app/register': (call) => {
    const { world, headers, body } = call
    // A wrong client gets a Reply with its own status and body, whereas the checks below refuse by
    // throwing.
    if (headers.authorization !== `Basic ${btoa(oauthClient)}`) return new Reply(403, { message: 'unknown client' })
    checkCode(world, body)
    if (world.accounts.some(({ username }) => username === body.userName)) throw new Refusal(4007, '账号已存在')
    if (holderOf(call, body.mobile)) throw new Refusal(4006, '手机号已存在')
    // The account exists at once but counts as ready only after the set-up time, which is in
    // seconds: a setupTime of 3 puts readyAt 3000 ms ahead. The status call compares that moment
    // with the clock.
    const account = {
      ...newAccount(world.newId(), body.userName, body.mobile, body.nickName),
      password: body.password,
      readyAt: Date.now() + world.setupTime * 1000,
    }
    world.accounts.push(account)
    if (body.socialAccountKey) world.wechatUsers.set(body.socialAccountKey, account.userUid)
    return issueTokens(world, account)
  },
  'POST /catering/user/checkRegisterStatus': ({ account }) => (account.readyAt ?? 0) <= Date.now(),
  'POST /catering/user/account/delete': ({ world, account }) => {
    world.accounts.splice(world.accounts.indexOf(account), 1)
  },

  'POST /user2/cookFront/user/setMobile': setMobile(false),
  'POST /user2/cookFront/user/setMobile/force': setMobile(true),

  'POST /user2/user/password': ({ account, body: { oldPwd, newPwd } }) => {
    if (account.password !== oldPwd) throw new Refusal(4003, '旧密码错误')
    account.password = newPwd
  },
  'POST /user2/public/forgetPassword': (call) => {
    checkCode(call.world, call.body)
    const account = holderOf(call, call.body.mobile)
    if (!account) throw new Refusal(4002, '用户未注册')
    account.password = call.body.newPwd
  },
  'POST /user2/user/resetPasswordByMobile': ({ world, account, body }) => {
    // The account's own phone comes after the spread and so overrides a mobile in the body; the
    // code must have gone to the caller's number.
    checkCode(world, { ...body, mobile: account.mobile })
    account.password = body.newPwd
  },

  'GET /user2/cookFront/user/curUser/socialAccount': ({ world, account }) => {
    // The map leads from key to user, so the link is searched for by value. Without one, the empty
    // array leaves key undefined and the answer is undefined too.
    const [key] = [...world.wechatUsers].find(([, userUid]) => userUid === account.userUid) ?? []
    // The nickname is the second part of the key: "a:b" gives "b".
    return key && { nickname: key.split(':')[1] }
  },
  'POST /user2/cookFront/user/bindSocialAccount/force': ({ world, account, body }) => {
    if (!body.socialAccountKey) throw new Refusal(4008, '微信登录信息已失效，请重新授权')
    // Old links go first, so that a user has one at most. Deleting entries from a Map during
    // forEach is allowed. Setting a key that another user held moves it to the caller.
    world.wechatUsers.forEach((userUid, key) => userUid === account.userUid && world.wechatUsers.delete(key))
    world.wechatUsers.set(body.socialAccountKey, account.userUid)
  },
  'POST /user2/cookFront/user/unbindSocialAccountByAppId': ({ world, account }) =>
    world.wechatUsers.forEach((userUid, key) => userUid === account.userUid && world.wechatUsers.delete(key)),
}
