/*
 * Checks the rules for account names and new passwords against tables of samples with their
 * expected verdicts.
 */
import { isValidAccount, isValidPassword } from './newCredentials'

// Lengths around the limits: "noodle_1" has 8 characters and passes, "noodle1" has 7 and
// "noodle_1234567890" has 17.
test.each([
  ['noodle_1', true],
  ['abcdefgh', true],
  ['12345678', false],
  ['noodle1', false],
  ['noodle_1234567890', false],
  ['noodle-1', false],
  ['面馆noodle1', false],
])('the account name "%s" is allowed: %s', (name, isAllowed) => expect(isValidAccount(name)).toBe(isAllowed))

// "Abcd123" is one short of 8, and "Abcd12345678901234567" has 21, one too many.
test.each([
  ['Abcd1234', true],
  ['Abcd1234$@!%*#?&', true],
  ['Abcd123', false],
  ['Abcd12345678901234567', false],
  ['abcd1234', false],
  ['ABCD1234', false],
  ['Abcdefgh', false],
  ['Abcd 1234', false],
  ['Abcd-1234', false],
])('the new password "%s" is allowed: %s', (password, isAllowed) => expect(isValidPassword(password)).toBe(isAllowed))
