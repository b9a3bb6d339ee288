const { createHash } = require('node:crypto')
const { getDefaultConfig } = require('expo/metro-config')

// Expo's own `fetch` for phones can't send a file that lies on the phone; React Native's can.
process.env.EXPO_PUBLIC_USE_RN_FETCH = '1'

const config = getDefaultConfig(__dirname)
// The browser's reader of QR codes.
config.resolver.assetExts.push('wasm')

// Settings are written into the transformed files, so each set of them has a cache of its own.
const settings = Object.entries(process.env).filter(([name]) => name.startsWith('EXPO_PUBLIC_'))
config.cacheVersion = createHash('md5').update(JSON.stringify(settings.sort())).digest('hex')

module.exports = config
