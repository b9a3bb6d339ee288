import { confirm, type DialogButton } from '@/core/popup'
import type { Translated } from '@/core/translated'
import { translate } from '@/i18n/translate'

import { RED_COLOR, SECONDARY_COLOR } from '../basics/theme'

type Question = Omit<Parameters<typeof confirm>[0], 'buttons'> & { yes: DialogButton; no?: Translated }

/** Asks before an action, with a grey "取消" beside its button. The dialog stays until the action has ended well. */
export const askBefore = ({ yes, no = translate('取消'), ...dialog }: Question) =>
  confirm({ ...dialog, buttons: [{ title: no, color: SECONDARY_COLOR }, yes] })

/** Asks a question with "取消" and "确认". The answer comes however the dialog goes; only "确认" is a yes. */
export const askUser = (title: Translated, message: Translated, yes = translate('确认'), color?: string) =>
  new Promise<boolean>((resolve) =>
    askBefore({ title, message, yes: { title: yes, color, onPress: () => resolve(true) }, onGone: () => resolve(false) }),
  )

/**
 * Asks before something is deleted for good; some questions bring `texts` of their own. It stays until `onDelete` has ended well.
 * Only a recipe's line is asked for elsewhere, in `SpecDraft.ts`.
 */
export const askToDelete = (
  message: Translated,
  onDelete: () => unknown,
  texts: { title?: Translated; yes?: Translated; no?: Translated } = {},
) => {
  const { title = translate('删除确认'), yes = translate('确认'), no } = texts
  return askBefore({ title, message, no, yes: { title: yes, color: RED_COLOR, onPress: onDelete } })
}
