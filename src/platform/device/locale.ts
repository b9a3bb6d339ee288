import { getCalendars, getLocales, useLocales } from 'expo-localization'

/** The language code of the first preferred locale, without script or region. */
export const getDeviceLanguage = (): string => getLocales()[0]?.languageCode ?? ''

/** The same, followed while the screen shows. */
export const useDeviceLanguage = (): string => useLocales()[0]?.languageCode ?? ''

export const getTimeZone = (): string => getCalendars()[0]?.timeZone ?? ''
