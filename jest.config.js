const preset = require('jest-expo/android/jest-preset')

module.exports = {
  ...preset,
  // The first run of a fresh clone translates everything while it tests.
  testTimeout: 60_000,
  // A worker that has grown large takes so long to end that Jest believes it to hang.
  workerIdleMemoryLimit: '500MB',
  testMatch: ['<rootDir>/src/**/*.test.{ts,tsx}', '<rootDir>/{sandbox,scripts,tests}/**/*.test.{ts,tsx}'],
  moduleNameMapper: {
    ...preset.moduleNameMapper,
    '^@/(.*\\.png)$': '<rootDir>/src/$1',
    '^@/(.*)$': '<rootDir>/src/$1',
    '^@react-native-async-storage/async-storage$': '@react-native-async-storage/async-storage/jest/async-storage-mock',
  },
  setupFiles: ['<rootDir>/tests/keepFetch.ts', ...(preset.setupFiles ?? []), '<rootDir>/jest.setup.ts'],
  transformIgnorePatterns: [
    'node_modules/(?!((jest-)?react-native|@react-native(-community)?|expo(nent)?|@expo(nent)?/.*|react-navigation|@react-navigation/.*|@sentry/react-native|native-base|react-redux|redux|js-md5|qr|standard-navigation|@native-html|@jsamr|stringify-entities|character-entities-html4|character-entities-legacy|@wuba|echarts|zrender)/?)',
  ],
}
