import { createHmac } from 'node:crypto'

import type { Account, Membership } from '../accounts/records'
import type { World } from '../frame/world'

const secret = 'the sandbox signs its own tokens'
const encode = (value: unknown) => Buffer.from(JSON.stringify(value)).toString('base64url')
const signatureOf = (text: string) => createHmac('sha256', secret).update(text).digest('base64url')

/** A token pair for an account, and for one of its spaces once one is chosen. */
export function issueTokens(world: World, account: Account, membership?: Membership) {
  const { spaceId, spaceType } = membership ?? {}
  // Tokens go by the time that the phone shares, so that moving the world's clock signs nobody out.
  const exp = Math.floor(Date.now() / 1000) + world.tokenLifetime
  const text = `${encode({ alg: 'HS256' })}.${encode({ sub: account.userUid, exp, spaceId, spaceType, jti: world.newId() })}`
  const refresh_token = world.newId()
  world.refreshTokens.set(refresh_token, { userUid: account.userUid, spaceId, spaceType })
  return {
    access_token: `${text}.${signatureOf(text)}`,
    refresh_token,
    expires_in: world.tokenLifetime,
    userKey: account.userKey,
    mobile: account.mobile || null,
  }
}

/** Who a bearer token speaks for; nothing when it is forged, expired or of an account that is gone. */
export function readToken(world: World, authorization: string | undefined) {
  const [header, payload, signature] = (authorization?.replace(/^Bearer /, '') ?? '').split('.')
  if (!payload || signature !== signatureOf(`${header}.${payload}`)) return undefined
  const { sub, exp, spaceId } = JSON.parse(Buffer.from(payload, 'base64url').toString())
  const account = world.accounts.find(({ userUid }) => userUid === sub)
  if (!account || exp * 1000 <= Date.now()) return undefined
  return { account, membership: account.memberships.find((membership) => membership.spaceId === spaceId) }
}
