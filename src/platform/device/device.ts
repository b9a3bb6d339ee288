/*
 * Collects what the phone and the installed app tell of themselves; details that the platform
 * leaves null become empty strings.
 */
import * as Application from 'expo-application'
import * as Device from 'expo-device'
import * as Network from 'expo-network'

import { OS } from './os'

export const device = {
  brand: Device.brand ?? '',
  model: Device.modelName ?? '',
  systemVersion: Device.osVersion ?? '',
  appVersion: Application.nativeApplicationVersion ?? '',
  platformBuild: Application.nativeBuildVersion ?? '',
  packageId: Application.applicationId ?? '',
}

/**
 * Android answers at once, iOS through a promise, and null from either ends as an empty string.
 */
export const getDeviceId = async (): Promise<string> =>
  (OS === 'android' ? Application.getAndroidId() : await Application.getIosIdForVendorAsync()) ?? ''

export const getIpAddress = (): Promise<string> => Network.getIpAddressAsync()
