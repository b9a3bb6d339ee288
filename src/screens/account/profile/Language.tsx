import { dispatch } from '@/core/state'
import { changeLanguage, getLastSelectedLng } from '@/i18n/languageChoice'

import { ChoicePage } from './ChoicePage'
import { LANGUAGES } from './LANGUAGES'

export const Language = () => <ChoicePage choices={LANGUAGES} first="locale" read={getLastSelectedLng} apply={applyLanguage} />

async function applyLanguage(choice = 'locale') {
  await changeLanguage(choice)
  // The units' names come from the server, in the language of the request.
  void dispatch({ type: 'app/getUnits' })
}
