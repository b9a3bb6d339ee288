import { Dimensions } from 'react-native'

/** The width of the window when the app starts. */
export const startWidth = (): number => Dimensions.get('window').width
