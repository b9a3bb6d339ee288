import { useState } from 'react'

import { useIsPersonalSpace } from '@/store/useIsPersonalSpace'

import type { Ranking } from './rankings'

/** The ranking that is shown, and its setter. A personal space has no stores to compare. */
export function useRanking(first: Ranking) {
  const [chosen, setRanking] = useState(first)
  const isPersonal = useIsPersonalSpace()
  return [isPersonal && chosen === 'store' ? 'recipe' : chosen, setRanking] as const
}
