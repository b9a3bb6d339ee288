const expo = require('eslint-config-expo/flat')
const importSort = require('eslint-plugin-simple-import-sort')

const rules = {
  floors: require('./scripts/lint/floors.cjs'),
  'no-getters-while-drawing': require('./scripts/lint/gettersWhileDrawing.cjs'),
}

/** What reads the store, and the hook that takes its place while drawing. */
const getters = {
  getState: 'useStore',
  getAuthList: 'useStore',
  isLogin: 'useStore',
  getToken: 'useStore',
  hasToken: 'useStore',
  checkAuthority: 'useRight',
  getMerchantId: 'useMerchantId',
  qiniuHostKey: 'usePictureUrl',
  iotQiniuHostKey: 'usePictureUrl',
  windowHeight: 'useWindowHeight',
  getFullImageUrl: 'usePictureUrl',
}

module.exports = [
  { ignores: ['dist/**', '.expo/**', '.cache/**', 'android/**', 'ios/**', '**/*.json'] },
  ...expo,
  {
    files: ['src/**/*.{ts,tsx}'],
    ignores: ['**/*.test.*'],
    plugins: { house: { rules } },
    rules: { 'house/floors': 'error', 'house/no-getters-while-drawing': ['error', getters] },
  },
  {
    files: ['**/*.{ts,tsx}'],
    plugins: { imports: importSort },
    rules: {
      'imports/imports': 'error',
      '@typescript-eslint/no-explicit-any': 'error',
      '@typescript-eslint/no-unused-vars': ['error', { argsIgnorePattern: '^_', varsIgnorePattern: '^_', caughtErrors: 'none' }],
      // These read every imported file again, to find what the type check finds; without them a file's result can be kept.
      ...Object.fromEntries(
        [
          'default',
          'export',
          'named',
          'namespace',
          'no-duplicates',
          'no-named-as-default',
          'no-named-as-default-member',
          'no-unresolved',
        ].map((rule) => [`import/${rule}`, 'off']),
      ),
      // Both judge event handlers as if they ran while drawing, and interfaces that wait for declaration merging.
      'react-hooks/purity': 'off',
      '@typescript-eslint/no-empty-object-type': 'off',
    },
  },
  { files: ['**/*.cjs'], languageOptions: { globals: { __dirname: 'readonly' } } },
  { files: ['journeys/**', '**/*.test.*'], rules: { 'react-hooks/rules-of-hooks': 'off' } },
  { files: ['index.ts', 'jest.setup.ts', 'src/app/App.tsx'], rules: { '@typescript-eslint/no-require-imports': 'off' } },
]
