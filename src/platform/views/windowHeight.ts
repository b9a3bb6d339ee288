import { Dimensions, useWindowDimensions } from 'react-native'

export const useWindowHeight = (): number => useWindowDimensions().height

/** At this moment, for what no component draws. */
export const windowHeight = (): number => Dimensions.get('window').height
