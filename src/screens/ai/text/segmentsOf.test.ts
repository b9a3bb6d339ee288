/*
 * Checks on the line abcdab which match wins where rules overlap.
 */
import { segmentsOf } from './segmentsOf'

test.each<[string, RegExp[], string]>([
  ['the first to start', [/bcd/, /ab/], '1:ab cd 1:ab'],
  ['the longer', [/a/, /abc/], '1:abc d 0:a b'],
  ['the earlier rule', [/cd/, /c./], 'ab 0:cd ab'],
  ['no empty match', [/d*/], 'abc 0:d ab'],
])('%s wins', (_, patterns, expected) => {
  // The colour is the rule's index and a colon, so "1:abc d" means that the second rule took abc.
  const rules = patterns.map((regex, at) => ({ regex, color: `${at}:` }))
  const segments = segmentsOf('abcdab', rules).map(({ text, color = '' }) => color + text)
  expect(segments.join(' ')).toBe(expected)
})
