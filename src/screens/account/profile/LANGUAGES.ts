import { getLanguageLabelObj } from '@/i18n/languages'
import { i18nProxy } from '@/i18n/translate'

/** What a user can choose as the app's language, by what is kept of the choice. */
export const LANGUAGES: Record<string, string> = i18nProxy({ locale: '跟随系统', ...getLanguageLabelObj() })
