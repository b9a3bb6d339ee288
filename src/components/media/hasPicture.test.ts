/*
 * Checks that only a last path segment of exactly "null", or an empty one, means no picture.
 */
import { hasPicture } from './hasPicture'

test.each([
  ['https://img/null', false],
  ['https://img/null?imageView2/1/w/1/h/1', false],
  ['https://img/', false],
  ['', false],
  [undefined, false],
  ['https://img/nullable', true],
  ['https://img/null/k1', true],
])('%s shows a picture: %s', (url, expected) => {
  expect(hasPicture(url)).toBe(expected)
})
