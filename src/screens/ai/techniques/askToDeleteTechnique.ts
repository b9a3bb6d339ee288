/*
 * Gives the shared deletion popup its title and button text, leaving message and action to the
 * caller.
 */
import { askToDelete } from '@/components/popups/askUser'
import type { Translated } from '@/core/translated'
import { translate } from '@/i18n/translate'

export const askToDeleteTechnique = (message: Translated, onDelete: () => unknown) =>
  void askToDelete(message, onDelete, { title: translate('温馨提示'), yes: translate('立即删除') })
