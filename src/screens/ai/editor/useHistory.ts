import { useState } from 'react'

import { useLoad } from '@/components/hooks/useLoad'
import { getRecipeIdentityLog } from '@/services/recipes/aiRecipe'
import type { ServerId } from '@/services/recipes/ServerId'

/** The versions of a spec's AI recipe, newest first, loaded anew each time that they are shown. */
export function useHistory(specId: ServerId) {
  const [show, setShow] = useState(false)
  const { data, loading, emptyType, reload } = useLoad(getRecipeIdentityLog, specId, { ready: show, tell: 'quiet' })
  // The old list is hidden while it loads: a version is known by its place, and a save moves them all.
  return { recordList: (!loading && data) || [], emptyType, reload, show, setShow }
}
