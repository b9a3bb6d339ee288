import { resetRoot } from '@/core/navigation'
import { goLogin, signOut } from '@/services/http/session'
import { getToken, hasToken, setToken } from '@/services/http/tokens'
import type { SpaceItem } from '@/services/spaces'

import { enterSpace } from './enterSpace'

/** Where a user goes on who has left the current space: the one to start with, else the first of the others. */
export async function enterAnother(others: SpaceItem[]): Promise<void> {
  const next = others.find(({ isDefault }) => isDefault) ?? others[0]
  if (!next) return goLogin()
  // Of the space that was left only the tokens are kept, as they open the next one.
  const tokens = getToken()
  signOut()
  setToken(tokens)
  try {
    await enterSpace(next.code, next.spaceType)
  } catch (failure) {
    // Without tokens the user has been signed out, and must read why.
    if (!hasToken()) throw failure
    resetRoot({ index: 0, routes: [{ name: 'SpaceSelectorPage' }] })
  }
}
