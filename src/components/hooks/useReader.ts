import { NavigationContext } from '@react-navigation/native'
import { use, useEffect, useState } from 'react'

import { addReader, newestOnly, type Reader, rereadOld } from '@/services/http/changes'

import { useOnReturn } from './useIsInFront'
import { useSteady } from './useSteady'

/**
 * Asks for what a component shows. When a change may have made that old, `reread` is called: at once while the component's
 * screen is in front, else when the user returns to it.
 */
export function useReader(reread: Reader['reread']) {
  const navigation = use(NavigationContext)
  const newest = useSteady(reread)
  const [{ reader, questions }] = useState(() => {
    const reader: Reader = { isInFront: () => navigation?.isFocused() ?? true, reread: newest }
    return { reader, questions: newestOnly(reader) }
  })
  useEffect(() => addReader(reader), [reader])
  useOnReturn(rereadOld)
  return questions
}
