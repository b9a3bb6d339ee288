/*
 * Pins down which accounts count as mobile numbers, and that blanks are kept in both arguments.
 */
import { credentialsOf } from './credentialsOf'

test.each([
  ['13800138000', 'mobile'],
  ['12800138000', 'username'],
  [' 13800138000', 'username'],
  ['138001380001', 'username'],
])('"%s" signs in by %s', (account, field) => expect(credentialsOf(account, ' x ')).toEqual({ [field]: account, password: ' x ' }))
