import { tipTop } from '@/core/popup'
import { dispatch } from '@/core/state'
import { translate } from '@/i18n/translate'
import type { CurrentDevice, StoveRow } from '@/screens/devices/shared/currentDevice'
import type { DictionaryEntry } from '@/services/catering'
import type { DeviceRecipeFacts } from '@/services/deviceRecipes'
import type { ApiEnvelope } from '@/services/http/businessRequest'
import { newestOnly } from '@/services/http/changes'
import { getAssets, type MerchantAssets } from '@/services/quotas'
import { defineModel } from '@/store/modelStore'

/** The merchant's run quota, and the device whose screens are open. */
type RunAccreditState = {
  assetsData: MerchantAssets
  currentDevice: CurrentDevice
  /** The states that a device can be in, and among them that of the current one. */
  deviceStateList: DictionaryEntry[]
  mainState: Partial<DictionaryEntry>
  /** The recipes of the current Bluetooth stove, and those that are chosen for it but not yet sent. */
  deviceRecipeList: StoveRow[]
  newAddRecipe: DeviceRecipeFacts[]
  /** How many runs each device may owe. */
  defaultArrearsQuota: number
}

declare module '@/core/state' {
  interface RootState {
    runAccredit: RunAccreditState
  }
  interface Actions {
    'runAccredit/updateState': (fields: Partial<RunAccreditState>) => void
    'runAccredit/resetState': () => void
    /** Gives whether the account has been read. */
    'runAccredit/assetsData': (merchantId: string) => Promise<boolean>
  }
}

const questions = newestOnly<ApiEnvelope<MerchantAssets | null>>()

export const runAccredit = defineModel({
  namespace: 'runAccredit',
  endsWithSession: true,
  state: {
    assetsData: {},
    currentDevice: {},
    deviceStateList: [],
    mainState: {},
    deviceRecipeList: [],
    newAddRecipe: [],
    defaultArrearsQuota: 30,
  },
  reducers: {},
  effects: {
    async assetsData(merchantId) {
      const answer = await questions.ask(() => getAssets(merchantId)).catch(() => undefined)
      const assetsData = answer?.code === 0 && answer.data
      if (assetsData) dispatch({ type: 'runAccredit/updateState', payload: { assetsData } })
      else if (answer) tipTop(answer.msg || translate('请求失败'))
      return Boolean(assetsData)
    },
  },
})
