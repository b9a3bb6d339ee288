import { Dimensions, useWindowDimensions } from 'react-native'

export const useWindowHeight = (): number => useWindowDimensions().height

/** The height at this moment, for code outside components. */
export const windowHeight = (): number => Dimensions.get('window').height
