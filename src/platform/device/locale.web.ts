import { useSyncExternalStore } from 'react'

const subscribe = (listener: () => void) => {
  window.addEventListener('languagechange', listener)
  return () => window.removeEventListener('languagechange', listener)
}

/** The language code of the first preferred locale, without script or region. */
export const getDeviceLanguage = (): string => navigator.language.split('-')[0]!

/** The same, followed while the screen shows. */
export const useDeviceLanguage = (): string => useSyncExternalStore(subscribe, getDeviceLanguage, getDeviceLanguage)

const { Temporal } = globalThis as { Temporal?: { Now: { timeZoneId(): string } } }

/** The first date format of a page loads the locale's calendar data, which would hold up the start's first request. */
export const getTimeZone = (): string => Temporal?.Now.timeZoneId() ?? Intl.DateTimeFormat().resolvedOptions().timeZone
