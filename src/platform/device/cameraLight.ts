import * as Device from 'expo-device'
import type { View } from 'react-native'

import { OS } from './os'

/** Whether the back camera has a light. */
export const hasCameraLight = async (_preview: View | null): Promise<boolean> =>
  OS === 'ios' || Device.hasPlatformFeatureAsync('android.hardware.camera.flash')
