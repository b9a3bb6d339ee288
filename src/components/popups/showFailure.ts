import { reportError } from '@/core/errors'
import { EndedError, Failure } from '@/core/Failure'
import { tip, tipTop, toast } from '@/core/popup'
import type { Translated } from '@/core/translated'
import { asIs, translate } from '@/i18n/translate'

/** How a failure is told. */
export type Telling = {
  /** What the user reads when the failure has no text of its own. */
  fallback?: Translated
  tell?: keyof typeof voices
  /** Seconds that a toast stays. */
  duration?: number
}

const voices = {
  tip,
  top: tipTop,
  toast: (title: Translated, duration = 2) => toast({ type: 'failed', title, duration }),
  quiet: () => {},
}

/** What the user may read of a failure. A fault of the program is reported, and the user reads the fallback. */
export function failureText(failure: unknown, fallback = translate('请求失败')): Translated {
  if (failure instanceof Failure) return asIs(failure.message || fallback)
  if (failure instanceof Error && !(failure instanceof EndedError)) reportError(failure)
  return fallback
}

/** Tells the user what went wrong: the failure's own text, else the caller's. What was given up stays silent. */
export function showFailure(failure: unknown, how: Translated | Telling = {}) {
  const { fallback, tell = 'tip', duration }: Telling = typeof how === 'string' ? { fallback: how } : how
  if (!(failure instanceof EndedError)) voices[tell](failureText(failure, fallback), duration)
}
