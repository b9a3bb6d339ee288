/*
 * Starts push and passes on its two native events, with a `remove` for each listener.
 */
import type { PushManager } from '../contracts'
import { nativeModule, onNativeEvent } from './nativeModule'

const name = 'NativeALiYunPushManager'
const module = nativeModule<Pick<PushManager, 'initCloudPush'>>(name)

/**
 * Undefined where the package lacks the module, so callers must check.
 */
export const NativeALiYunPushManager: PushManager | undefined = module && {
  initCloudPush: () => module.initCloudPush(),
  onAliyunPushMessageListener: (listener) => ({ remove: onNativeEvent(name, 'onAliyunPushMessage', listener) }),
  onAliyunPushNotiListener: (listener) => ({ remove: onNativeEvent(name, 'onAliyunPushNoti', listener) }),
}
