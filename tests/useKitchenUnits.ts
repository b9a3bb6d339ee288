import { restored } from '@/app/store'
import { dispatch } from '@/core/state'
import { setLanguage } from '@/i18n/translate'

import { useSandbox } from './useSandbox'

/** Runs the sandbox beside a test file, in Chinese and with the server's units and formulas loaded. */
export function useKitchenUnits() {
  const sandbox = useSandbox()
  beforeEach(async () => {
    await restored
    await setLanguage('zh')
    await dispatch({ type: 'app/getUnits' })
    await dispatch({ type: 'app/getUnitFuns' })
  })
  return sandbox
}
