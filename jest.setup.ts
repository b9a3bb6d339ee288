import 'react-native-gesture-handler/jestSetup'

import { sandboxSettings } from './sandbox/settings'

Object.assign(process.env, sandboxSettings)

jest.mock('react-native-worklets', () => require('react-native-worklets/lib/module/mock'))
jest.mock('react-native-safe-area-context', () => require('react-native-safe-area-context/jest/mock').default)
