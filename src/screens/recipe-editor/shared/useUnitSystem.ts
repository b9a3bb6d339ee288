import { useEffect, useState } from 'react'

import { Storage } from '@/core/storage'

import type { UnitSystem } from './units'

export const readUnitSystem = (): Promise<UnitSystem> => Storage.get<UnitSystem>('单位制度', '公制').catch(() => '公制')

/** The unit system that was chosen when the screen opened; the empty text until it has been read. */
export function useUnitSystem(): UnitSystem {
  const [unitSystem, setUnitSystem] = useState<UnitSystem>('')
  useEffect(() => void readUnitSystem().then(setUnitSystem), [])
  return unitSystem
}
