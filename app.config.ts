import type { ExpoConfig } from 'expo/config'

import { androidBuild, packageId } from './identity.json'
import { version } from './package.json'

const config: ExpoConfig = {
  name: 'Zerapan',
  slug: 'zerapan',
  version,
  scheme: 'veskor-recipe-design',
  orientation: 'portrait',
  icon: './src/assets/pictures/app_icon.png',
  userInterfaceStyle: 'light',
  platforms: ['android', 'ios', 'web'],
  android: {
    package: packageId,
    versionCode: androidBuild,
    adaptiveIcon: { foregroundImage: './src/assets/pictures/app_icon_foreground.png', backgroundColor: '#FF6527' },
    allowBackup: false,
    permissions: ['android.permission.READ_MEDIA_IMAGES'],
  },
  ios: {
    bundleIdentifier: packageId,
    buildNumber: '129',
    // A video's full screen turns the screen; iOS allows that only towards what is listed.
    infoPlist: {
      UISupportedInterfaceOrientations: [
        'UIInterfaceOrientationPortrait',
        'UIInterfaceOrientationLandscapeLeft',
        'UIInterfaceOrientationLandscapeRight',
      ],
    },
  },
  web: { bundler: 'metro', output: 'single', favicon: './src/assets/pictures/favicon.png' },
  plugins: [
    './plugins/withRootComponent',
    'expo-localization',
    'expo-secure-store',
    'expo-video',
    ['expo-image-picker', { microphonePermission: false }],
    ['expo-font', { fonts: ['./public/iconfont.ttf'] }],
    ['expo-camera', { recordAudioAndroid: false }],
    ['react-native-permissions', { iosPermissions: ['Camera', 'PhotoLibrary'] }],
  ],
  experiments: { reactCompiler: true },
}

export default config
