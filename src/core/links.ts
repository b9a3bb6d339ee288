import { Linking } from 'react-native'

import { device } from '@/platform/device'

import { settings } from './settings'

/** Opens an address when the system can, and runs the fallback otherwise. */
export async function openURL(address: string, fallback?: () => void): Promise<void> {
  try {
    if (!address || !(await Linking.canOpenURL(address))) throw new Error('no app opens this address')
    await Linking.openURL(address)
  } catch {
    fallback?.()
  }
}

/** The installed package came from Google Play, which updates it itself. */
export const isGooglePlayPackage = (): boolean => device.packageId !== '' && device.packageId === settings.googlePlayPackage
