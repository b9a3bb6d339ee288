import type { ExpoConfig } from 'expo/config'

import { version } from './package.json'

const packageId = 'com.zerapan.merchant'
const androidBuild = 162

const config: ExpoConfig = {
  name: 'Zerapan',
  slug: 'zerapan',
  version,
  scheme: 'veskor-recipe-design',
  orientation: 'default',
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
  ios: { bundleIdentifier: packageId, buildNumber: '129' },
  web: { bundler: 'metro', output: 'single', favicon: './src/assets/pictures/favicon.png' },
  plugins: [
    './plugins/withRootComponent',
    'expo-secure-store',
    'expo-video',
    ['expo-image-picker', { microphonePermission: false }],
    ['expo-font', { fonts: ['./public/iconfont.ttf'] }],
    ['expo-camera', { recordAudioAndroid: false }],
    ['react-native-permissions', { iosPermissions: ['Camera', 'PhotoLibrary'] }],
  ],
  // The browser build counts as the Android package.
  extra: { packageId, platformBuild: String(androidBuild) },
  experiments: { reactCompiler: true },
}

export default config
