/*
 * Signs accounts in by password, SMS code or WeChat key, and trades refresh tokens for new pairs.
 * The sign-in routes find an account and end in signIn, whose tokens name no space yet. A space
 * enters when trade is given a chosen one, and later trades carry it on. World.refreshTokens links
 * the calls: issueTokens adds an entry and trade uses it up.
 */
import type { TokenSpaceClaims } from '@/services/http/spaceClaims'
import type {
  doRefreshToken,
  getWechatLoginKey,
  passwordLogin,
  setCurrentSpace,
  smsLogin,
  wechatLogin,
  WechatLoginKeyAnswer,
} from '@/services/oauth'

import type { Account } from '../accounts/records'
import { checkCode } from '../codes/verification'
import { answers, Refusal, type RequestOf } from '../frame/answers'
import type { Family } from '../frame/family'
import type { World } from '../frame/world'
import { issueTokens } from './tokens'

declare module '../frame/world' {
  interface Records {
    /** Seconds that an access token lives. */
    tokenLifetime: number
    /**
     * Keyed by the refresh token itself. An entry has no expiry and stays until it is traded.
     */
    refreshTokens: Map<string, TokenSpaceClaims & { userUid: string }>
  }
}

function signIn(world: World, account: Account | undefined) {
  if (!account) throw new Refusal(4002, '用户未注册')
  return issueTokens(world, account)
}

/** New tokens for a refresh token, which serves once: of the same space, or of a chosen one. */
function trade(world: World, refreshToken: string, chosen?: TokenSpaceClaims) {
  const held = world.refreshTokens.get(refreshToken)
  const account = world.accounts.find(({ userUid }) => userUid === held?.userUid)
  if (!held || !account) throw new Refusal(401, '登录已失效', 401)
  // A plain refresh keeps the space of the old token. If the account has since left that space,
  // membership is undefined and the new tokens name none.
  const { spaceId } = chosen ?? held
  const membership = account.memberships.find((candidate) => candidate.spaceId === spaceId)
  // The spaceType asked for must equal that of the membership, so a right id with the wrong type
  // is refused too.
  if (chosen && membership?.spaceType !== chosen.spaceType) throw new Refusal(4004, '您不在该空间中')
  // Deleted only after the checks, so a refused switch of space leaves the refresh token usable.
  world.refreshTokens.delete(refreshToken)
  return issueTokens(world, account, membership)
}

export const oauth: Family = {
  records: { tokenLifetime: () => 600, refreshTokens: () => new Map() },
  auth: {
    'POST /uaa/oauth/login': answers<typeof passwordLogin, { password: string; mobile?: string; username?: string }>(
      ({ world, query: { mobile, username, password } }) => {
        const account = world.accounts.find((candidate) => (mobile ? candidate.mobile === mobile : candidate.username === username))
        // An unknown account passes here and gets 4002 from signIn; a wrong password gets 4001.
        if (account && account.password !== password) throw new Refusal(4001, '账号或密码错误')
        return signIn(world, account)
      },
    ),
    'POST /uaa/oauth/sms_login': answers<typeof smsLogin>(({ world, body }) => {
      // The result is not used, so this can stop a sign-in only by throwing.
      checkCode(world, body)
      return signIn(
        world,
        world.accounts.find(({ mobile }) => mobile === body.mobile),
      )
    }),
    // A code of WeChat begins with the name of who agreed there, up to the first dot.
    'GET /uaa/public/wechat/getLoginKey': answers<typeof getWechatLoginKey, { code: string }, WechatLoginKeyAnswer>(({ world, query }) => {
      const socialAccountKey = `wechat:${query.code.split('.')[0]}`
      // The key is returned even if no user is tied to it; exist tells the two cases apart.
      return { vsCode: 0, vsData: { socialAccountKey, exist: world.wechatUsers.has(socialAccountKey) } }
    }),
    'POST /uaa/wechat/app_login': answers<typeof wechatLogin, { socialAccountKey: string }>(({ world, body }) => {
      // An unknown key gives undefined, which matches no account, so signIn refuses with 4002.
      const userUid = world.wechatUsers.get(body.socialAccountKey)
      return signIn(
        world,
        world.accounts.find((account) => account.userUid === userUid),
      )
    }),
    'POST /uaa/oauth/token': answers<typeof doRefreshToken, { refresh_token: string }>(({ world, query }) =>
      trade(world, query.refresh_token),
    ),
    'POST /uaa/oauth/token/bySpace': answers<typeof setCurrentSpace, RequestOf<typeof setCurrentSpace> & { refresh_token: string }>(
      ({ world, body }) => trade(world, body.refresh_token, body),
    ),
  },
  english: {
    账号或密码错误: 'Wrong account or password',
    登录已失效: 'Your login has expired',
  },
}
