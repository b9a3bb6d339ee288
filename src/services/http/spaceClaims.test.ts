/*
 * Checks which claims and which expiry are read from tokens in their various forms, and that
 * unreadable text gives none instead of throwing.
 */
import { getTokenExpireTime, getTokenSpaceClaims } from './spaceClaims'

const encode = (value: unknown) => Buffer.from(JSON.stringify(value)).toString('base64url')
const token = (payload: unknown) => `header.${encode(payload)}.signature`

// A claim is judged by itself: type 2 is dropped while the `spaceId` beside it stays.
test.each([
  ['a three-part token', token({ spaceId: 123, spaceType: '1' }), { spaceId: '123', spaceType: 1 }],
  ['a type that is none', token({ spaceId: 'a', spaceType: 2 }), { spaceId: 'a' }],
  ['a name in Chinese', token({ name: '张师傅', spaceType: 0 }), { spaceType: 0 }],
  ['Base64 text', Buffer.from('{"spaceId":"9"}').toString('base64'), { spaceId: '9' }],
  ['plain JSON', '{"spaceType":0}', { spaceType: 0 }],
  ['no token', '', {}],
  ['another text', 'a.b.c', {}],
])('the claims of %s', (_name, text, claims) => {
  expect(getTokenSpaceClaims(text)).toEqual(claims)
})

test('the expiry is read only where there is one', () => {
  // 5 seconds become 5000 ms; an `exp` of 0 counts as none.
  expect([token({ exp: 5 }), token({ exp: 0 }), token({}), 'a.b'].map(getTokenExpireTime)).toEqual([5000, undefined, undefined, undefined])
})
