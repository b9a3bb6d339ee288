const { createHash } = require('node:crypto')
const { readFileSync } = require('node:fs')
const { getDefaultConfig } = require('expo/metro-config')

// Expo's own `fetch` for phones can't send a file that lies on the phone; React Native's can.
process.env.EXPO_PUBLIC_USE_RN_FETCH = '1'

const config = getDefaultConfig(__dirname)
// The browser's reader of QR codes.
config.resolver.assetExts.push('wasm')

// Settings and the app's configuration are written into the transformed files, so each set of them has a cache of its own.
const settings = Object.entries(process.env).filter(([name]) => name.startsWith('EXPO_PUBLIC_'))
const configuration = ['app.config.ts', 'package.json'].map((file) => readFileSync(file, 'utf8'))
config.cacheVersion = createHash('md5')
  .update(JSON.stringify([settings.sort(), configuration]))
  .digest('hex')

module.exports = config
