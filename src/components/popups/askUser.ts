import { confirm, type DialogButton } from '@/core/popup'
import { translate } from '@/i18n/translate'

import { SECONDARY_COLOR } from '../basics/theme'

type Question = Omit<Parameters<typeof confirm>[0], 'buttons'> & { yes: DialogButton }

/** Asks before an action, with a grey "取消" beside its button. The dialog stays until the action has ended well. */
export const askBefore = ({ yes, ...dialog }: Question) =>
  confirm({ ...dialog, buttons: [{ title: translate('取消'), color: SECONDARY_COLOR }, yes] })

/** Asks a question with "取消" and "确认". The answer comes however the dialog goes; only "确认" is a yes. */
export const askUser = (title: string, message: string, yes = translate('确认')) =>
  new Promise<boolean>((resolve) =>
    askBefore({ title, message, yes: { title: yes, onPress: () => resolve(true) }, onGone: () => resolve(false) }),
  )
