/*
 * Passes no storeId, which makes GroupManagePage list the merchant's groups; ticking is off unless
 * the route asks for it.
 */
import type { ScreenProps } from '@/core/navigation'
import { translate } from '@/i18n/translate'

import { GroupManagePage } from './GroupManagePage'

export const MerchantGroupManage = ({ route }: ScreenProps<'MerchantGroupManage'>) => (
  <GroupManagePage title={translate('商家分组管理')} canSelect={route.params?.canSelect ?? false} />
)
