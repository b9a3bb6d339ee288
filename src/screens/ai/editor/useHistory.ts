import { useState } from 'react'

import { useLoad } from '@/components/hooks/useLoad'
import { getRecipeIdentityLog } from '@/services/recipes/aiRecipe'
import type { ServerId } from '@/services/recipes/calls'

/** The versions of a spec's AI recipe, newest first, loaded anew each time that they are shown. */
export function useHistory(specId?: ServerId) {
  const [show, setShow] = useState(false)
  const { data } = useLoad(getRecipeIdentityLog, specId ?? '', { ready: show && Boolean(specId), tell: 'quiet' })
  return { recordList: data ?? [], show, setShow }
}
