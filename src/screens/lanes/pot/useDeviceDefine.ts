import { useStore } from '@/store/useStore'

import { getDeviceDefine } from './deviceDefine'
import type { PotDevice } from './potValues'

/** The device of the recipe that is being edited. */
export function useDeviceDefine(): PotDevice {
  const list = useStore(({ record }) => record.deviceDefine.data)
  const supportStirMode = useStore(({ recipe }) => recipe.supportStirMode)
  return { defines: getDeviceDefine(list), supportStirMode }
}
