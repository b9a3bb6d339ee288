import type { ExpoConfig } from 'expo/config'

import { androidBuild, packageId } from './identity.json'
import { version } from './package.json'

const config: ExpoConfig = {
  name: 'Zerapan',
  slug: 'zerapan',
  version,
  orientation: 'portrait',
  icon: './src/assets/pictures/app_icon.png',
  userInterfaceStyle: 'light',
  platforms: ['android', 'ios', 'web'],
  android: {
    package: packageId,
    versionCode: androidBuild,
    adaptiveIcon: { foregroundImage: './src/assets/pictures/app_icon_foreground.png', backgroundColor: '#FF6527' },
    allowBackup: false,
    // The project template and some libraries ask for these, but the app neither draws over other apps nor shares its files.
    blockedPermissions: ['android.permission.SYSTEM_ALERT_WINDOW', 'android.permission.WRITE_EXTERNAL_STORAGE'],
    permissions: [
      'android.permission.READ_MEDIA_IMAGES',
      'android.permission.ACCESS_COARSE_LOCATION',
      'android.permission.ACCESS_FINE_LOCATION',
      'android.permission.ACCESS_WIFI_STATE',
    ],
  },
  ios: {
    bundleIdentifier: packageId,
    buildNumber: '129',
    // Alipay opens the app again through this scheme.
    scheme: 'veskor-recipe-design',
    entitlements: { 'com.apple.developer.networking.wifi-info': true },
    infoPlist: {
      NSLocationWhenInUseUsageDescription: '请打开定位权限以获取网络信息',
      // A video's full screen turns the screen; iOS allows that only towards what is listed.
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
    './plugins/withLightWindow',
    './plugins/withoutUpdates',
    ['expo-build-properties', { android: { usesCleartextTraffic: false } }],
    ['expo-splash-screen', { image: './src/assets/pictures/start_mark.png', imageWidth: 76, backgroundColor: '#ffffff' }],
    'expo-localization',
    'expo-secure-store',
    'expo-video',
    ['expo-image-picker', { microphonePermission: false }],
    ['expo-font', { fonts: ['./public/iconfont.ttf'] }],
    ['expo-camera', { recordAudioAndroid: false }],
    ['react-native-ble-manager', { neverForLocation: true, bluetoothAlwaysPermission: '连接电磁炉需要蓝牙权限' }],
    ['react-native-permissions', { iosPermissions: ['Camera', 'PhotoLibrary', 'Bluetooth', 'LocationWhenInUse'] }],
  ],
  experiments: { reactCompiler: true },
  // Expo takes src/app for a folder of its router, which this app doesn't use.
  extra: { router: { root: 'no-router' } },
}

export default config
