/*
 * Exchanges a refresh token for new tokens in the same space.
 */
import { type Family, Reply } from '../answers'
import { issueTokens } from '../tokens'

export const oauth: Family = {
  'POST /uaa/oauth/token': ({ world, query }) => {
    const held = world.refreshTokens.get(query.refresh_token ?? '')
    const account = world.accounts.find(({ userUid }) => userUid === held?.userUid)
    // Also covers a token whose account has since been deleted.
    if (!held || !account) return new Reply(401, { vsCode: 401, vsMsg: '登录已失效' })
    // A refresh token works once; it is gone before new ones are issued.
    world.refreshTokens.delete(query.refresh_token!)
    return issueTokens(
      world,
      account,
      account.memberships.find(({ spaceId }) => spaceId === held.spaceId),
    )
  },
}
