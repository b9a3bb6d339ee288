import { StackActions, useFocusEffect, useNavigation } from '@react-navigation/native'
import { useCallback, useRef, useState } from 'react'

import { failureText, showFailure } from '@/components/popups/showFailure'
import { goBack } from '@/core/navigation'
import { confirm, tip } from '@/core/popup'
import { EndedError } from '@/core/signIn'
import { translate } from '@/i18n/translate'
import { courseDetail } from '@/services/courses'
import { Refusal, RequestFailure } from '@/services/http/failures'
import { scan4UserApplyJoin } from '@/services/spaces'

import { readCode } from './readCode'

export type ScanMode = 'course' | 'spaceJoin'

/** A code that wasn't read for so many milliseconds has left the picture. */
const GONE = 1500

/** Does what a code in the camera's picture asks for: one at a time, and nothing more once the screen is left. */
export function useCodes(mode: ScanMode) {
  const navigation = useNavigation()
  const visit = useRef<{ isReading: boolean }>(undefined)
  useFocusEffect(
    useCallback(() => {
      visit.current = { isReading: true }
      return () => void (visit.current = undefined)
    }, []),
  )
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

  return async (text: string) => {
    const own = visit.current
    if (isResting(text) || !own?.isReading) return
    own.isReading = false
    const isHere = () => visit.current === own
    const readOn = () => void (own.isReading = true)
    const refuse = (message: string) =>
      confirm({
        title: mode === 'spaceJoin' ? translate('申请失败') : '',
        message,
        buttons: [{ title: translate('好的'), color: '#1A73E8' }],
        onGone: () => void setTimeout(readOn, 600),
      })

    const { courseId, qrCodeId } = readCode(text)
    try {
      if (courseId) {
        const { code, msg, data } = await courseDetail({ id: courseId })
        if (!isHere()) return
        if (code === 0) navigation.dispatch(StackActions.replace('Article', { detail: data }))
        else refuse(msg || translate('请求失败'))
      } else if (qrCodeId && mode === 'spaceJoin') {
        await scan4UserApplyJoin({ qrCodeId })
        if (!isHere()) return
        tip(translate('申请已提交'))
        setTimeout(() => isHere() && goBack(), 300)
      } else refuse(translate('二维码无效'))
    } catch (failure) {
      if (!isHere() || failure instanceof EndedError) return
      if (failure instanceof RequestFailure && !(failure instanceof Refusal)) unsent.set(text, Date.now())
      if (!courseId) return void refuse(failureText(failure))
      showFailure(failure)
      readOn()
    }
  }
}
