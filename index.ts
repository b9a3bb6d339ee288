import 'expo'
import { AppRegistry, Platform } from 'react-native'

import { App } from '@/app/App'

AppRegistry.registerComponent('zerapan_app', () => App)

if (Platform.OS === 'web') {
  AppRegistry.runApplication('zerapan_app', { rootTag: document.getElementById('root') })
}
