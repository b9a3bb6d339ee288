import { navigate } from '@/core/navigation'
import { tip } from '@/core/popup'
import { translate } from '@/i18n/translate'
import type { UserPaddingItem } from '@/services/spaceUsers'

/** Opens the form in which a user gets an account of the space. */
export function openCreateSpaceUser({ username, phone, processId, userUid, realName }: UserPaddingItem, onAnswer: () => void) {
  if (!userUid) return tip(translate('用户信息异常'))
  navigate('CreateSpaceUser', { account: username, phone, processId, userUid, username, name: realName, mobile: phone, onAnswer })
}
