/*
 * Passes each analytics call with its arguments unchanged to a native module. The module is looked
 * up once, on import; where there is none, the calls do nothing and raise no error.
 */
import type { Analytics } from '../contracts'
import { nativeModule } from './nativeModule'

const talkingData = nativeModule<Analytics>('TalkingData')

export const analytics: Analytics = {
  start: (...values) => talkingData?.start(...values),
  pageBegin: (...values) => talkingData?.pageBegin(...values),
  pageEnd: (...values) => talkingData?.pageEnd(...values),
  event: (...values) => talkingData?.event(...values),
  login: (...values) => talkingData?.login(...values),
  updateProfile: (...values) => talkingData?.updateProfile(...values),
  setGlobalKey: (...values) => talkingData?.setGlobalKey(...values),
}
