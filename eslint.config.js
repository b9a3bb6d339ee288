const expo = require('eslint-config-expo/flat')

/** The floors of src/, from the ground up: each may import only what stands below it. */
const floors = ['platform', 'core', 'i18n', 'services', 'store', 'components', 'screens', 'app']

module.exports = [
  { ignores: ['dist/**', '.expo/**', 'android/**', 'ios/**', '**/*.json'] },
  ...expo,
  ...floors.map((floor, height) => ({
    files: [`src/${floor}/**/*.{ts,tsx}`],
    ignores: ['**/*.test.*'],
    rules: {
      'no-restricted-imports': [
        'error',
        {
          patterns: [
            ...(height < floors.length - 1
              ? [{ group: floors.slice(height + 1).map((above) => `@/${above}/**`), message: `${floor} stands below this floor.` }]
              : []),
            { group: ['../../../**'], message: 'Other floors are imported by "@/".' },
          ],
        },
      ],
    },
  })),
  {
    files: ['**/*.{ts,tsx}'],
    rules: {
      '@typescript-eslint/no-explicit-any': 'error',
      '@typescript-eslint/no-unused-vars': ['error', { argsIgnorePattern: '^_', varsIgnorePattern: '^_', caughtErrors: 'none' }],
      'import/no-duplicates': 'off',
      'import/no-named-as-default-member': 'off',
      // Both judge event handlers as if they ran while drawing, and interfaces that wait for declaration merging.
      'react-hooks/purity': 'off',
      '@typescript-eslint/no-empty-object-type': 'off',
    },
  },
  { files: ['journeys/**', '**/*.test.*'], rules: { 'react-hooks/rules-of-hooks': 'off' } },
  { files: ['index.ts', 'jest.setup.ts', 'src/app/App.tsx'], rules: { '@typescript-eslint/no-require-imports': 'off' } },
]
