/**
 * Checks that a secure business address turns only the leading "http:" into "https:".
 */
const address = 'http://pictures.example/a.png?from=http://b'

test.each([
  ['https://business.example', 'https://pictures.example/a.png?from=http://b'],
  ['http://localhost:43101', address],
])('an app of %s asks for a picture at %s', (business, asked) => {
  process.env.EXPO_PUBLIC_BUSINESS_URL_PROD = business
  // Each row needs fresh modules, since `isSecure` is worked out once, at load.
  jest.isolateModules(() => {
    const { overHttps } = jest.requireActual<typeof import('./pictureUrl')>('./pictureUrl')
    expect(overHttps(address)).toBe(asked)
  })
})
