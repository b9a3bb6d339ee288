import { tip } from '@/core/popup'
import { EndedError } from '@/core/signIn'
import { translate } from '@/i18n/translate'

/** Tells the user what went wrong: the failure's own text, else the caller's. What was given up stays silent. */
export function showFailure(failure: unknown, fallback = translate('请求失败')) {
  if (failure instanceof EndedError) return
  tip((failure as { message?: string } | undefined)?.message || fallback)
}
