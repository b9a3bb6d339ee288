/*
 * Lints snippets with the two custom rules and checks which are refused. Both tables of cases go
 * through isRefused, which passes each snippet off as a file under src/, since the floors rule
 * judges an import by where its file lies. That file need not exist.
 */
import { join } from 'node:path'

import { Linter, type Rule } from 'eslint'

const rules: Record<string, Rule.RuleModule> = {
  floors: jest.requireActual('./floors.cjs'),
  getters: jest.requireActual('./gettersWhileDrawing.cjs'),
}

function isRefused(file: string, code: string) {
  const messages = new Linter().verify(
    code,
    {
      files: ['**/*.tsx'],
      languageOptions: { parserOptions: { ecmaFeatures: { jsx: true } } },
      plugins: { own: { rules } },
      rules: { 'own/floors': 'error', 'own/getters': ['error', { getState: 'useStore' }] },
    },
    join(__dirname, `../../src/${file}.tsx`),
  )
  // A message without a rule means that the snippet could not be parsed; it would otherwise count
  // as a refusal and let a broken case pass.
  expect(messages.filter(({ ruleId }) => !ruleId)).toEqual([])
  return messages.length > 0
}

test.each([
  ['core/a', `import '../store/app'`, true],
  ['core/a', `import('@/screens/org/shared/b')`, true],
  ['core/a', `import '@/core/../store/app'`, true],
  ['store/a', `export * from '@/components/b'`, true],
  ['screens/org/a', `require('../../app/store')`, true],
  ['screens/org/tree/a', `import '../../staff/stores/b'`, true],
  ['services/a', `import '../../sandbox/world'`, true],
  ['screens/org/tree/a', `import '@/screens/staff/shared/b'; import '../manage/c'; import '@/store/app'`, false],
  ['app/a', `import('@/screens/org/manage/b'); import '../../identity.json'`, false],
])('%s: %s', (file, code, refused) => expect(isRefused(file, code)).toBe(refused))

// The getter is imported under another name, so it must be found by its imported one. The last
// case calls itself, and the search has to end all the same.
test.each([
  [`const Row = () => <Text>{read().name}</Text>`, true],
  [`function useName() { return rows.map(() => read()) }`, true],
  [`const name = () => read(); function Row() { return name() }`, true],
  [`const Rows = () => <List renderItem={() => read()} />`, true],
  [`const Row = () => <Button onPress={() => read()} />`, false],
  [`function Row() { const save = () => rows.map(() => read()); useEffect(() => save()) }`, false],
  [`function again() { read(); again() }`, false],
])('%s', (code, refused) => expect(isRefused('screens/org/a', `import { getState as read } from '@/core/state'; ${code}`)).toBe(refused))
