import { OS } from '@/platform/device/os'

import { ENV } from './environment'

const builds = {
  DEV: { android: 175, ios: 125 },
  PRE: { android: 428, ios: 367 },
  PROD: { android: 162, ios: 129 },
}

/** The build number that the release service knows this app by. */
export const getAppBuild = (): number => builds[ENV][OS]

export const APP_ID = OS === 'android' ? 'DI_RARIRI_ANDROID' : 'DI_RARIRI_IOS'
