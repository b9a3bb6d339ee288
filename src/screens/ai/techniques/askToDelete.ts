/*
 * Asks for confirmation with a red delete button and runs onDelete when that button is pressed.
 */
import { RED_COLOR } from '@/components/basics/theme'
import { askBefore } from '@/components/popups/askUser'
import { translate } from '@/i18n/translate'

export const askToDelete = (message: string, onDelete: () => unknown) =>
  void askBefore({
    title: translate('温馨提示'),
    message,
    yes: { title: translate('立即删除'), color: RED_COLOR, onPress: onDelete },
  })
