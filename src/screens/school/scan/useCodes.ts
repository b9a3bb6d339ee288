import { useRef, useState } from 'react'

import { LINK_COLOR } from '@/components/basics/theme'
import { useAction, type Wait } from '@/components/hooks/useAction'
import { failureText } from '@/components/popups/showFailure'
import { EndedError } from '@/core/Failure'
import { goBack, replace } from '@/core/navigation'
import { confirm, tip } from '@/core/popup'
import type { Translated } from '@/core/translated'
import { translate } from '@/i18n/translate'
import { Refusal, RequestFailure } from '@/services/http/failures'
import { scan4UserApplyJoin } from '@/services/spaces'

import { courseToRead } from '../courses/useOpenCourse'
import { readCode } from './readCode'

export type ScanMode = 'course' | 'spaceJoin'

/** A code that wasn't read for so many milliseconds has left the picture. */
const GONE = 1500

/** Does what a code in the camera's picture asks for: one at a time, and nothing more once the screen is left. */
export function useCodes(mode: ScanMode) {
  const { run, isInFront } = useAction({ sends: mode === 'spaceJoin' })
  /** False while a refusal shows, and once a request to join has gone. */
  const isReading = useRef(true)
  /** The codes that couldn't be sent, with the time when the camera last saw them: they rest until they leave the picture. */
  const [unsent] = useState(() => new Map<string, number>())
  const isResting = (text: string) => {
    const seen = unsent.get(text)
    if (seen === undefined) return false
    const isHeld = Date.now() - seen < GONE
    if (isHeld) unsent.set(text, Date.now())
    else unsent.delete(text)
    return isHeld
  }

  const refuse = (message: Translated) => {
    isReading.current = false
    confirm({
      title: mode === 'spaceJoin' ? translate('申请失败') : '',
      message,
      buttons: [{ title: translate('好的'), color: LINK_COLOR }],
      onGone: () => void setTimeout(() => (isReading.current = true), 600),
    })
  }

  const follow = async ({ courseId, qrCodeId }: ReturnType<typeof readCode>, wait: Wait) => {
    if (courseId) return replace('Article', { detail: await wait(courseToRead(courseId)) })
    if (!qrCodeId || mode !== 'spaceJoin') return refuse(translate('二维码无效'))
    await wait(scan4UserApplyJoin({ qrCodeId }))
    isReading.current = false
    tip(translate('申请已提交'))
    setTimeout(() => isInFront() && goBack(), 300)
  }

  return (text: string) => {
    if (isResting(text) || !isReading.current || !isInFront()) return
    const code = readCode(text)
    void run((wait) =>
      follow(code, wait).catch((failure: unknown) => {
        const isUnsent = failure instanceof RequestFailure && !(failure instanceof Refusal)
        if (isUnsent) unsent.set(text, Date.now())
        // A course that couldn't be asked for is worth a tip, not a dialog.
        if (!isInFront() || failure instanceof EndedError || (isUnsent && code.courseId)) throw failure
        refuse(failureText(failure))
      }),
    )
  }
}
