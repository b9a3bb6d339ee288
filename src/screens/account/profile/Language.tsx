/*
 * Lets the user pick the app's language on a `ChoicePage`, with `locale` ticked until the stored
 * choice is read.
 */
import { changeLanguage, getLastSelectedLng } from '@/i18n/languageChoice'

import { ChoicePage } from './ChoicePage'
import { LANGUAGES } from './LANGUAGES'

export const Language = () => (
  <ChoicePage choices={LANGUAGES} first="locale" read={getLastSelectedLng} apply={(choice = 'locale') => changeLanguage(choice)} />
)
