import { tipTop } from '@/core/popup'
import { dispatch } from '@/core/state'
import { translate } from '@/i18n/translate'
import { getAssets, type MerchantAssets } from '@/services/quotas'
import { defineModel } from '@/store/modelStore'

export type RunAccreditState = { assetsData?: MerchantAssets }

declare module '@/core/state' {
  interface RootState {
    runAccredit: RunAccreditState
  }
  interface Actions {
    'runAccredit/updateState': (fields: Partial<RunAccreditState>) => void
    'runAccredit/assetsData': (merchantId: string) => Promise<void>
  }
}

export const runAccredit = defineModel({
  namespace: 'runAccredit',
  endsWithSignIn: true,
  state: {},
  reducers: {},
  effects: {
    async assetsData(merchantId) {
      const answer = await getAssets(merchantId).catch(() => undefined)
      if (!answer) return
      if (answer.code === 0 && answer.data) dispatch({ type: 'runAccredit/updateState', payload: { assetsData: answer.data } })
      else tipTop(answer.msg || translate('请求失败'))
    },
  },
})
