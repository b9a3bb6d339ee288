/*
 * Offers the native module's methods, with orientation locks that do nothing where the module or
 * the method is absent.
 */
import type { NativeCustomModule } from '../contracts'
import { nativeModule } from './nativeModule'

export const NativeCustom = nativeModule<Partial<NativeCustomModule>>('NativeCustom')

export const orientationHelper = {
  lockToPortrait: () => NativeCustom?.lockToPortrait?.(),
  lockToLandscapeLeft: () => NativeCustom?.lockToLandscapeLeft?.(),
}
