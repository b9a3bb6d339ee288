import { useState } from 'react'

import { tip } from '@/core/popup'
import { dispatch } from '@/core/state'
import { translate } from '@/i18n/translate'
import { useStore } from '@/store/useStore'

import { isPhone } from '../forms/newCredentials'
import { imageVerificationCode } from './imageVerificationCode'

export type SmsSender = {
  /** Sends a code behind the captcha, unless the app-wide wait still runs. */
  send: () => void
  counting: boolean
  /** Whole seconds left of the wait. */
  countTime: number
  /** Names the code that this screen had sent to the phone as it is now; empty when there is none. */
  messageId: string
}

/** Sends SMS codes for one screen to the phone that is typed there. */
export function useSmsSender(phone: string): SmsSender {
  const { counting, countTime } = useStore(({ sms }) => sms)
  const [sent, setSent] = useState({ phone: '', messageId: '' })

  const send = () => {
    if (counting) return
    if (!isPhone(phone)) return void tip(translate('请输入有效的手机号码'))
    imageVerificationCode({
      phone,
      checkCode(messageId) {
        void dispatch({ type: 'sms/start' })
        setSent({ phone, messageId })
      },
    })
  }
  return { send, counting, countTime, messageId: sent.phone === phone.trim() ? sent.messageId : '' }
}
