import 'expo'

import { AppRegistry, Platform } from 'react-native'

// The pages beside the app are builds of their own; the app's holds nothing of them.
const Root =
  process.env.EXPO_PUBLIC_ENTRY === 'kit'
    ? require('./kit/KitPage').KitPage
    : process.env.EXPO_PUBLIC_ENTRY === 'empty'
      ? require('./kit/EmptyPage').EmptyPage
      : require('@/app/App').App

AppRegistry.registerComponent('zerapan_app', () => Root)

if (Platform.OS === 'web') {
  AppRegistry.runApplication('zerapan_app', { rootTag: document.getElementById('root') })
}
