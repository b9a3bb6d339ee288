import 'expo'
import { AppRegistry, Platform } from 'react-native'

// The kit page is a build of its own; the app's holds nothing of it.
const Root = process.env.EXPO_PUBLIC_ENTRY === 'kit' ? require('./kit/KitPage').KitPage : require('@/app/App').App

AppRegistry.registerComponent('zerapan_app', () => Root)

if (Platform.OS === 'web') {
  AppRegistry.runApplication('zerapan_app', { rootTag: document.getElementById('root') })
}
