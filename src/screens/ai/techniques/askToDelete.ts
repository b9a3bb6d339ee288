import { HINT_COLOR, RED_COLOR } from '@/components/basics/theme'
import { confirm } from '@/core/popup'
import { translate } from '@/i18n/translate'

export const askToDelete = (message: string, onDelete: () => unknown) =>
  void confirm({
    title: translate('温馨提示'),
    message,
    buttons: [
      { title: translate('取消'), color: HINT_COLOR },
      { title: translate('立即删除'), color: RED_COLOR, onPress: onDelete },
    ],
  })
