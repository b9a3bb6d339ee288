import { tip } from '@/core/popup'
import { translate } from '@/i18n/translate'

/** Runs an action of the quota account, which needs a merchant. */
export const withMerchant = (merchantId: string, action: () => unknown) =>
  merchantId ? action() : tip(translate('您还没创建店铺，不能进行该操作！'))
