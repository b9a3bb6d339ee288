/*
 * Answers the requests about accounts from records held in the world: registration, deletion,
 * phone numbers, passwords, nicknames and WeChat links. Each handler is filed under its method and
 * path, and the groups come together in `accounts`, along with the starting records and the
 * English for refusals. Handlers change the records in place, so later calls see the result. Their
 * checks stand before the first change to an account or link, so a refused call leaves those as
 * they were.
 */
import type {
  bindWechatSocialAccount,
  checkAccountExists,
  checkMobileExists,
  checkRegisterStatus,
  deleteAccount,
  Existence,
  forgetPasswordOperate,
  getCurUserSocialAccount,
  modifyPasswordByOldPassword,
  modifyPhoneNum,
  registerUserByApp,
  resetPassWordByMobile,
  unbindSocialAccountByAppId,
  updateNickname,
} from '@/services/accounts'

import { checkCode } from '../codes/verification'
import { answers, type Call, flat, type Handlers, Refusal, Reply } from '../frame/answers'
import type { Family } from '../frame/family'
import { issueTokens } from '../oauth/tokens'
import { oauthClient } from '../settings'
import type { Account } from './records'
import { newAccount, sampleAccounts } from './samples'

/**
 * Merges these fields into the world's `Records` type; their starting values come from `records`
 * in `accounts` below.
 */
declare module '../frame/world' {
  interface Records {
    accounts: Account[]
    /** Whose WeChat signs in to which account. */
    wechatUsers: Map<string, string>
    /** Seconds that the platform needs to set up a new account. */
    setupTime: number
  }
}

/**
 * Throws instead of returning a result, so callers need no branch: a missing or empty header ends
 * the request with 403.
 */
const signed = (call: Call) => {
  if (!call.headers['x-api-sign']) throw new Refusal(403, '没有操作权限')
}

/**
 * Gives undefined when nobody has the number. It stops at the first match, so it counts on a
 * number belonging to one account at most.
 */
const holderOf = ({ world }: Call, phone: string) => world.accounts.find(({ mobile }) => mobile === phone)

/** Binds a phone to the caller; with `force` it is taken from the account that holds it. */
const setMobile = (force: boolean) =>
  answers<typeof modifyPhoneNum>((call) => {
    const { phoneNo, messageId, smsCode } = call.body
    checkCode(call.world, { messageId, smsCode, mobile: phoneNo })
    const holder = holderOf(call, phoneNo)
    // The holder may be the caller too: without `force`, even setting one's own number again is
    // refused with 4006.
    if (holder && !force) throw new Refusal(4006, '手机号已存在')
    // Has to come before the caller gets the number. If the holder is the caller, clearing
    // afterwards would leave the account without a phone.
    if (holder) holder.mobile = ''
    call.account.mobile = phoneNo
  })

const registration: Handlers = {
  'POST /user2/cookFront/public/checkAccountExist': answers<typeof checkAccountExists, { username: string }, Existence>((call) => {
    signed(call)
    return { exist: call.world.accounts.some(({ username }) => username === call.body.username) }
  }),
  'POST /user2/cookFront/public/checkMobileExist': answers<typeof checkMobileExists, { mobile: string }, Existence>((call) => {
    signed(call)
    return { exist: holderOf(call, call.body.mobile) !== undefined }
  }),
  'POST /catering/public/user/app/register': answers<typeof registerUserByApp>((call) => {
    const { world, headers, body } = call
    if (headers.authorization !== `Basic ${btoa(oauthClient)}`) return new Reply(403, { message: 'unknown client' })
    checkCode(world, body)
    // The username is tested before the phone, so when both are taken the answer is 4007.
    if (world.accounts.some(({ username }) => username === body.userName)) throw new Refusal(4007, '账号已存在')
    if (holderOf(call, body.mobile)) throw new Refusal(4006, '手机号已存在')
    // `setupTime` is in seconds and `now()` in milliseconds. With a setup time of 5, an account
    // made at 1,000,000 is ready from 1,005,000, and checkRegisterStatus answers false until then.
    // Accounts without `readyAt` count as ready, as it falls back to 0.
    const account = {
      ...newAccount(world.newId(), body.userName, body.mobile, body.nickName),
      password: body.password,
      readyAt: world.now() + world.setupTime * 1000,
    }
    world.accounts.push(account)
    // `set` overwrites, so a WeChat key that was linked to another account now leads to the new
    // one.
    if (body.socialAccountKey) world.wechatUsers.set(body.socialAccountKey, account.userUid)
    // The tokens are issued at once, while the account may still be in its setup time.
    return issueTokens(world, account)
  }),
  'POST /catering/user/checkRegisterStatus': answers<typeof checkRegisterStatus>(
    ({ world, account }) => (account.readyAt ?? 0) <= world.now(),
  ),
  'POST /catering/user/account/delete': answers<typeof deleteAccount>(({ world, account }) => {
    // Needs the very object that is in the list: for a copy `indexOf` gives -1, and the splice
    // would take out the last account.
    world.accounts.splice(world.accounts.indexOf(account), 1)
  }),

  'POST /user2/cookFront/user/setMobile': setMobile(false),
  'POST /user2/cookFront/user/setMobile/force': setMobile(true),
}

const passwords = flat({
  'POST /user2/user/password': answers<typeof modifyPasswordByOldPassword>(({ account, body: { oldPwd, newPwd } }) => {
    if (account.password !== oldPwd) throw new Refusal(4003, '旧密码错误')
    account.password = newPwd
  }),
  'POST /user2/public/forgetPassword': answers<typeof forgetPasswordOperate>((call) => {
    checkCode(call.world, call.body)
    // The account is found by the phone whose code was just checked, not taken from the call.
    const account = holderOf(call, call.body.mobile)
    if (!account) throw new Refusal(4002, '用户未注册')
    account.password = call.body.newPwd
  }),
  'POST /user2/user/resetPasswordByMobile': answers<typeof resetPassWordByMobile>(({ world, account, body }) => {
    // `mobile` stands after the spread so that it wins over one in the body: the code is checked
    // against the account's own phone.
    checkCode(world, { ...body, mobile: account.mobile })
    account.password = body.newPwd
  }),
})

const names = flat({
  'POST /user2/user/nickname': answers<typeof updateNickname>(({ account, body }) => {
    account.nickname = body.nickname
  }),
})

const wechat: Handlers = {
  'GET /user2/cookFront/user/curUser/socialAccount': answers<typeof getCurUserSocialAccount>(({ world, account }) => {
    // The map runs from WeChat key to user, so the way back is a search. Without a link, `?? []`
    // leaves `key` undefined and the answer is null.
    const [key] = [...world.wechatUsers].find(([, userUid]) => userUid === account.userUid) ?? []
    // The nickname is the part after the colon: 'wechat:陈大厨' gives 陈大厨.
    return key ? { nickname: key.split(':')[1] } : null
  }),
  'POST /user2/cookFront/user/bindSocialAccount/force': answers<typeof bindWechatSocialAccount, { socialAccountKey: string }>(
    ({ world, account, body }) => {
      if (!body.socialAccountKey) throw new Refusal(4008, '微信登录信息已失效，请重新授权')
      // Drops the account's earlier links first, so it ends up with one WeChat at most. After the
      // `set` below, this would delete the new link as well.
      world.wechatUsers.forEach((userUid, key) => userUid === account.userUid && world.wechatUsers.delete(key))
      world.wechatUsers.set(body.socialAccountKey, account.userUid)
    },
  ),
  'POST /user2/cookFront/user/unbindSocialAccountByAppId': answers<typeof unbindSocialAccountByAppId>(({ world, account }) =>
    world.wechatUsers.forEach((userUid, key) => userUid === account.userUid && world.wechatUsers.delete(key)),
  ),
}

/**
 * The keys under `english` must match the refusal texts above character for character.
 * `wechatUsers` is a function, so each call builds a new Map and no links carry over.
 */
export const accounts: Family = {
  records: { accounts: sampleAccounts, wechatUsers: () => new Map([['wechat:陈大厨', 'u4']]), setupTime: () => 5 },
  business: [registration, passwords, names, wechat],
  english: {
    用户未注册: 'User not registered',
    账号已存在: 'This account already exists',
    手机号已存在: 'This phone number already exists',
    旧密码错误: 'Wrong old password',
    '微信登录信息已失效，请重新授权': 'The WeChat login has expired, please authorise again',
  },
}
