import { useEffect } from 'react'

import { bottomRoute, resetRoot } from '@/core/navigation'
import { Storage } from '@/core/storage'
import { getDeviceLanguage, useDeviceLanguage } from '@/platform/device/locale'
import { OS } from '@/platform/device/os'

import { isLanguageKey, languageConfig } from './languages'
import { getLanguage, setLanguage } from './translate'

export const lngKey = '@lng'

/** A language key, or "locale" to follow the phone. */
export const getLastSelectedLng = (): Promise<string> => Storage.get(lngKey, 'locale')

export const getSystemLanguage = getDeviceLanguage

/** The language to start with. */
export async function getCurrentLanguage(): Promise<string> {
  const system = getSystemLanguage()
  const fallback = isLanguageKey(system) ? system : 'en'
  const choice = await getLastSelectedLng().catch(() => 'locale')
  return choice === 'locale' ? fallback : choice
}

/** Applies and keeps a choice, and begins again at "Main" so that every screen is built in the new language. */
export async function changeLanguage(choice: string): Promise<void> {
  await setLanguage(choice === 'locale' ? getSystemLanguage() : choice)
  await Storage.set(lngKey, choice)
  // The start-up goes on where it stands: what it still has to ask is asked in the new language.
  if (bottomRoute() !== 'AuthLoading') resetRoot({ index: 0, routes: [{ name: 'Main' }] })
}

/** The "Accept-Language" value of the current language. */
export function getRequestCurrentLanguage(): string {
  const language = getLanguage()
  return isLanguageKey(language) ? languageConfig[language].acceptLanguage : 'en'
}

/** On Android the app follows the phone's language while the user has chosen nothing else. */
export function useLanguageChange() {
  const deviceLanguage = useDeviceLanguage()
  useEffect(() => {
    if (OS !== 'android') return
    getLastSelectedLng()
      .then((choice) => {
        if (choice !== 'locale' || getSystemLanguage() === getLanguage()) return
        // A phone whose language has no table already shows English.
        if (!isLanguageKey(getSystemLanguage()) && getLanguage() === 'en') return
        return changeLanguage('locale')
      })
      .catch(() => {})
  }, [deviceLanguage])
}

/** Settles also when no table can be read: the app then shows its Chinese source texts. */
export const languageReady: Promise<void> = getCurrentLanguage()
  .then(setLanguage)
  .catch(() => {})
