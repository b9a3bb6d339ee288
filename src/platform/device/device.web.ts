/*
 * Gives the browser build the same details as a phone, partly fixed and partly from the app's JSON
 * files.
 */
import { androidBuild, packageId } from '../../../identity.json'
import { version } from '../../../package.json'

/** The browser build counts as the Android package. */
export const device = {
  brand: 'Browser',
  model: 'Phone in the browser',
  systemVersion: '15',
  appVersion: version,
  platformBuild: String(androidBuild),
  packageId,
}

export async function getDeviceId(): Promise<string> {
  const key = 'phone:id'
  // The first call joins two random 32-bit numbers with a dash; later calls find them in
  // localStorage.
  const id = localStorage.getItem(key) ?? crypto.getRandomValues(new Uint32Array(2)).join('-')
  localStorage.setItem(key, id)
  return id
}

export const getIpAddress = async (): Promise<string> => '127.0.0.1'
