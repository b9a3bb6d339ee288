import { Alert, Platform } from 'react-native'
import { checkMultiple, openSettings, type Permission, PERMISSIONS, requestMultiple } from 'react-native-permissions'

import type { PermissionName, PermissionReason, PermissionStatus } from '../contracts'
import { OS } from './os'

const { ANDROID, IOS } = PERMISSIONS

/** Since Android 13 pictures have a permission of their own, and the older one counts as refused for good. */
const pictures = Number(Platform.Version) >= 33 ? ANDROID.READ_MEDIA_IMAGES : ANDROID.READ_EXTERNAL_STORAGE

const wanted: Record<PermissionName, Permission[]> =
  OS === 'ios'
    ? {
        camera: [IOS.CAMERA],
        photoLibrary: [IOS.PHOTO_LIBRARY],
        bluetooth: [IOS.BLUETOOTH],
        preciseLocation: [IOS.LOCATION_WHEN_IN_USE],
      }
    : {
        camera: [ANDROID.CAMERA],
        photoLibrary: [pictures],
        bluetooth: [ANDROID.BLUETOOTH_SCAN],
        preciseLocation: [ANDROID.ACCESS_FINE_LOCATION],
      }

/** What Android has to be asked for at the same time. */
const askedAlong: Partial<Record<PermissionName, Permission[]>> =
  OS === 'ios' ? {} : { bluetooth: [ANDROID.BLUETOOTH_CONNECT], preciseLocation: [ANDROID.ACCESS_COARSE_LOCATION] }

const bestFirst: PermissionStatus[] = ['granted', 'limited', 'blocked', 'denied', 'unavailable']
const best = (name: PermissionName, answers: Record<string, PermissionStatus>) =>
  bestFirst.find((status) => wanted[name].some((permission) => answers[permission] === status))!

const check = async (name: PermissionName) => best(name, await checkMultiple(wanted[name]))

const explain = ({ title, message, confirm }: PermissionReason) =>
  new Promise<void>((resolve) => Alert.alert(title, message, [{ text: confirm, onPress: () => resolve() }], { onDismiss: resolve }))

/** What the app may use; the first grant among the system's permissions for a thing is enough. */
export const permissions = {
  check,
  async request(name: PermissionName, reason?: PermissionReason) {
    if (reason && (await check(name)) === 'denied') await explain(reason)
    return best(name, await requestMultiple([...wanted[name], ...(askedAlong[name] ?? [])]))
  },
  /** Opens the app's page in the phone's settings. */
  openSettings: () => openSettings(),
}
