/*
 * Wraps the Android native module in plain functions and turns its 'onEventReminder' event into a
 * subscription with a `remove`.
 */
import type { NativeAndroidModule } from '../contracts'
import { OS } from '../device/os'
import { nativeModule, onNativeEvent } from './nativeModule'

const name = 'NativeAndroid'
/**
 * Off Android, or in a package without the module, this is undefined, and so is the export below.
 */
const module = OS === 'android' ? nativeModule<NativeAndroidModule>(name) : undefined

export const NativeAndroid: NativeAndroidModule | undefined = module && {
  startDownloadApk: (address) => module.startDownloadApk(address),
  installApk: () => module.installApk(),
  onEventReminderListener: (listener) => ({ remove: onNativeEvent(name, 'onEventReminder', listener) }),
  enableTDReportUncaughtExceptions: () => module.enableTDReportUncaughtExceptions(),
  isGpsEnable: () => module.isGpsEnable(),
  navigateLocationSetting: () => module.navigateLocationSetting(),
}
