import { tipTop } from '@/core/popup'
import { translate } from '@/i18n/translate'

const MOST = 999_999

/** Whether a typed text is a positive whole number; if not, the user is told. */
export function checkQuantity(text: string): boolean {
  const isValid = /^[1-9]\d*$/.test(text)
  if (!isValid) tipTop(translate('请输入正整数'))
  return isValid
}

/** The text after a press on plus or minus. */
export function stepQuantity(text: string, by: 1 | -1): string {
  if (!checkQuantity(text)) return text
  const next = Number(text) + by
  if (next > MOST) tipTop(translate('最多只能购买999999次'))
  return next < 1 || next > MOST ? text : String(next)
}
