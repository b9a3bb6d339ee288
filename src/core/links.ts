import { Linking } from 'react-native'

import { device } from '@/platform/device/device'

import { settings } from './settings'

/**
 * Opens an address, and runs the fallback when the system can't. It isn't asked before: Android hides from an app which
 * others there are, and would deny the dialler and the store.
 */
export async function openURL(address: string, fallback?: () => void): Promise<void> {
  try {
    if (!address) throw new Error('no address')
    await Linking.openURL(address)
  } catch {
    fallback?.()
  }
}

/** The installed package came from Google Play, which updates it itself. */
export const isGooglePlayPackage = (): boolean => device.packageId !== '' && device.packageId === settings.googlePlayPackage
