/*
 * Checks what a step makes of a quantity text, and which tip it brings.
 */
import { hidePopup, popups } from '@/core/popup'

import { stepQuantity } from './quantity'

// A tip left open would still be listed by popups.open() in the next case.
afterEach(() => hidePopup('Tip'))

test.each([
  ['9', 1, '10', undefined],
  ['2', -1, '1', undefined],
  ['1', -1, '1', undefined],
  ['999998', 1, '999999', undefined],
  ['999999', 1, '999999', '最多只能购买999999次'],
  ['', 1, '', '请输入正整数'],
  ['0', 1, '0', '请输入正整数'],
  ['007', -1, '007', '请输入正整数'],
  ['1.5', 1, '1.5', '请输入正整数'],
] as const)('"%s" stepped by %i is "%s", with the tip %s', (text, by, next, title) => {
  expect(stepQuantity(text, by)).toBe(next)
  // Cases without a title must leave no popup open at all.
  expect(popups.open().map(({ options }) => options)).toMatchObject(title ? [{ title }] : [])
})
