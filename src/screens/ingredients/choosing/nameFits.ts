import { tipTop } from '@/core/popup'
import { joinPieces } from '@/i18n/joinPieces'
import { translate } from '@/i18n/translate'

import { NAME_MAX_LENGTH } from '../adding/drafts'

/** Tells the user when a typed name is too long for an item. */
export function nameFits(name: string): boolean {
  const fits = name.length <= NAME_MAX_LENGTH
  if (!fits) tipTop(joinPieces(translate('自定义用料名称长度最大为'), NAME_MAX_LENGTH))
  return fits
}
