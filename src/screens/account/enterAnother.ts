import { resetRoot } from '@/core/navigation'
import { goLogin } from '@/services/goLogin'
import type { SpaceItem } from '@/services/spaces'
import { hasToken } from '@/services/tokens'

import { enterSpace } from './enterSpace'

/** Where a user goes on who has left the current space: the one to start with, else the first of the others. */
export async function enterAnother(others: SpaceItem[]): Promise<void> {
  const next = others.find(({ isDefault }) => isDefault) ?? others[0]
  if (!next) return goLogin({ backToMain: true })
  try {
    await enterSpace(next.code, next.spaceType)
  } catch (failure) {
    // The sign-in has ended with this space, whose reason must be told.
    if (!hasToken()) throw failure
    resetRoot({ index: 0, routes: [{ name: 'SpaceSelectorPage' }] })
  }
}
