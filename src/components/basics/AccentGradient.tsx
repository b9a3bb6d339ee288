import { LinearGradient } from 'expo-linear-gradient'
import type { ViewProps } from 'react-native'

import { BUTTON_LINEAR_GRADIENT_COLOR } from './theme'

/** A view in the app's orange, which deepens from left to right. */
export const AccentGradient = (props: ViewProps) => (
  <LinearGradient colors={BUTTON_LINEAR_GRADIENT_COLOR} start={{ x: 0, y: 0 }} end={{ x: 1, y: 0 }} {...props} />
)
