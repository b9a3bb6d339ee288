import { latePopup } from '@/components/popups/host/latePopup'
import { type PopupControl, showPopup } from '@/core/popup'
import { keyboard } from '@/platform/device/keyboard'

export type CaptchaOptions = {
  /** The phone number that gets the SMS code; it is sent untrimmed. */
  phone: string
  /** Called once the code was sent, with the id that goes out with it. */
  checkCode: (messageId: string) => void
}

const load = () => import('./RotateCaptcha').then((file) => file.RotateCaptcha)
const popup = { kind: 'RotateCaptcha', component: latePopup<CaptchaOptions & PopupControl>(load) }

/** Lets the user turn a picture upright, and then has an SMS code sent. */
export function imageVerificationCode(options: CaptchaOptions) {
  keyboard.dismiss()
  showPopup(popup, options)
}
