const { createHash } = require('node:crypto')
const { getDefaultConfig } = require('expo/metro-config')

// Expo's own `fetch` for phones can't send a file that lies on the phone; React Native's can.
process.env.EXPO_PUBLIC_USE_RN_FETCH = '1'

const config = getDefaultConfig(__dirname)
// The browser's reader of QR codes.
config.resolver.assetExts.push('wasm')
// The entry that the charts' `tslib` offers to `import` wraps a CommonJS file in a way that only Node.js understands.
config.resolver.resolveRequest = (context, name, platform) =>
  name === 'tslib'
    ? context.resolveRequest({ ...context, unstable_enablePackageExports: false }, 'tslib/tslib.es6.js', platform)
    : context.resolveRequest(context, name, platform)

// On phones and in the browser a module is evaluated when something of it is first used, so the start pays only for what it shows.
config.transformer.getTransformOptions = async () => ({
  transform: {
    experimentalImportSupport: true,
    inlineRequires: true,
    // Expo's core can't wait: its libraries count on the global `expo` that it sets up.
    nonInlinedRequires: [
      'expo-modules-core',
      'react',
      'react/jsx-runtime',
      'react/jsx-dev-runtime',
      'react/compiler-runtime',
      'react-native',
    ],
  },
})

// Settings are written into the transformed files, so each set of them has a cache of its own.
const settings = Object.entries(process.env).filter(([name]) => name.startsWith('EXPO_PUBLIC_'))
config.cacheVersion = createHash('md5').update(JSON.stringify(settings.sort())).digest('hex')

module.exports = config
