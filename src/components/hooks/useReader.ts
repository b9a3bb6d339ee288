import { NavigationContext } from '@react-navigation/native'
import { use, useEffect, useState } from 'react'

import { addReader, type Reader, rereadOld } from '@/services/http/changes'

import { useOnReturn } from './useIsInFront'

/**
 * Keeps what asks for a component's data, made when the component opens. When a change may have made the data old, its `reader`
 * reads again: at once while the component's screen is in front, else when the user returns to it.
 */
export function useReader<Made extends { reader: Reader }>(make: (isInFront: Reader['isInFront']) => Made): Made {
  const navigation = use(NavigationContext)
  const [made] = useState(() => make(() => navigation?.isFocused() ?? true))
  useEffect(() => addReader(made.reader), [made])
  useOnReturn(rereadOld)
  return made
}
