/** Browsers need no root for gestures at the start: each piece that takes gestures brings its own, with the library. */
export { View as GestureRoot } from 'react-native'
