import { Platform } from 'react-native'

/** The phone that the app counts as running on. */
export const OS: 'android' | 'ios' = Platform.OS === 'ios' ? 'ios' : 'android'

/** Animations run beside the app's own thread where the platform can do that. */
export const NATIVE_ANIMATIONS = Platform.OS !== 'web'
