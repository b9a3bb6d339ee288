/*
 * Loads a captcha for a phone number, and another whenever reload raises the round. Each result is
 * stored with its round, which tells whether it still counts.
 */
import { useEffect, useState } from 'react'

import { failureText } from '@/components/popups/showFailure'
import { translate } from '@/i18n/translate'
import { type Captcha, getRobotCheckImg } from '@/services/codes'

/** A picture to turn upright, or why there is none; neither while it loads. */
export function useCaptcha(mobile: string) {
  const [round, setRound] = useState(0)
  const [result, setResult] = useState<{ round: number; captcha?: Captcha; error?: string }>()

  useEffect(() => {
    // An answer that arrives after the cleanup is dropped, so a slow one can't replace a newer
    // one.
    let isNewest = true
    const finish = (found: { captcha: Captcha } | { error: string }) => isNewest && setResult({ round, ...found })
    getRobotCheckImg({ mobile }).then(
      ({ vsMsg, ...answer }) => finish(answer.picUrl ? { captcha: answer as Captcha } : { error: vsMsg || translate('加载失败') }),
      (failure) => finish({ error: failureText(failure) }),
    )
    return () => void (isNewest = false)
  }, [mobile, round])

  // Right after a reload the stored round is behind, so the old picture or error disappears at
  // once.
  const { captcha, error } = result?.round === round ? result : {}
  return { captcha, error, reload: () => setRound(round + 1), fail: () => setResult({ round, error: translate('加载失败') }) }
}
