import { readdirSync } from 'node:fs'
import { join, parse } from 'node:path'

import { CommonActions } from '@react-navigation/native'
// The library's usual entry would take the app down after each test.
import { act, fireEvent, render, screen } from '@testing-library/react-native/pure'

import type { RouteName } from '@/core/routes'

import type { RouteCase, RouteCases, Samples } from './RouteCases'
import { useSandbox } from './useSandbox'

jest.mock('@/platform/vendors/crashReports', () => ({ startCrashReports: jest.fn(), sendCrashReport: jest.fn(async () => {}) }))
jest.mock('expo-localization', () => {
  const locales = [{ languageTag: 'zh-Hans-CN', languageCode: 'zh', languageScriptCode: 'Hans', regionCode: 'CN' }]
  return { getLocales: () => locales, useLocales: () => locales, getCalendars: () => [{ timeZone: 'Asia/Shanghai' }] }
})
jest.mock('expo-network', () => ({ ...jest.requireActual('expo-network'), addNetworkStateListener: () => ({ remove() {} }) }))
jest.mock('react-native-webview', () => ({ __esModule: true, default: 'WebView', WebView: 'WebView' }))
// The preset's image loader still expects callbacks, where React Native awaits a promise.
jest.mock('react-native/Libraries/Image/NativeImageLoaderAndroid', () => ({
  __esModule: true,
  default: { getSize: async () => ({ width: 320, height: 240 }) },
}))
jest.mock('expo-video', () => {
  const player = { play() {}, pause() {}, replace() {}, addListener: () => ({ remove() {} }), removeListener() {} }
  return { VideoView: 'VideoView', useVideoPlayer: () => player }
})

/** The app reads its settings and the phone when it is evaluated, so it is asked for only once the servers stand. */
const app = () => ({
  ...jest.requireActual<typeof import('@/app/App')>('@/app/App'),
  ...jest.requireActual<typeof import('@/app/screens')>('@/app/screens'),
  ...jest.requireActual<typeof import('@/core/navigation')>('@/core/navigation'),
  ...jest.requireActual<typeof import('@/core/routes')>('@/core/routes'),
  ...jest.requireActual<typeof import('@/screens/account/signIn/waysToSignIn')>('@/screens/account/signIn/waysToSignIn'),
  ...jest.requireActual<typeof import('@/screens/account/spaces/enterSpace')>('@/screens/account/spaces/enterSpace'),
})
const { sendCrashReport } = jest.requireMock<{ sendCrashReport: jest.Mock<unknown, [Error]> }>('@/platform/vendors/crashReports')

const subsystems = readdirSync(join(__dirname, 'routes')).map((file) => ({
  name: parse(file).name,
  cases: jest.requireActual<{ cases: RouteCases }>(`./routes/${file}`).cases,
}))

jest.setTimeout(180_000)

const sandbox = useSandbox({ keepWorld: true })
const CRASH = '抱歉，页面崩溃了'
let requestsRunning = 0
let signedIn = ''

const isShown = (text: string | RegExp) =>
  [screen.queryAllByText, screen.queryAllByPlaceholderText, screen.queryAllByLabelText, screen.queryAllByDisplayValue].some(
    (query) => query(text).length,
  )

/** The boundary swallows crashes and the guards swallow faults of the program; both report them. */
const faults = () => sendCrashReport.mock.calls.map(([error]) => `${error.name}: ${error.message.slice(0, 600)}`)

/** Patience is counted in looks, not in seconds, so that a busy machine changes nothing. */
async function see(text: string | RegExp) {
  for (let looks = 0; looks < 150 && !isShown(text) && !faults().length; looks++) await settle()
  expect(faults()).toEqual([])
  if (!isShown(text)) throw new Error(`"${text}" does not show among: ${shownTexts()}`)
}

const shownTexts = () =>
  screen
    .queryAllByText(/./)
    .map(({ props }) =>
      [props.children]
        .flat()
        .filter((piece) => typeof piece !== 'object')
        .join(''),
    )
    .join(' | ')

/** Until every answer is drawn, and has led to no further request. */
async function settle() {
  do await act(() => new Promise((resolve) => setTimeout(resolve, 20)))
  while (requestsRunning)
}

async function press(text: string) {
  await see(text)
  await act(async () => void fireEvent.press(screen.getAllByText(text).at(-1)!))
}

beforeAll(async () => {
  const {
    fetch,
    console: { warn },
  } = globalThis
  // Routes take callbacks here, and their state is never saved.
  console.warn = (...told) => void (String(told[0]).startsWith('Non-serializable values') || warn(...told))
  globalThis.fetch = (address, init) => {
    requestsRunning++
    // No request times out: translating a library that a screen loads late can stop this process for longer than that.
    return fetch(address, { ...init, signal: undefined }).finally(() => requestsRunning--)
  }
  const { App } = app()
  render(<App />)
  await press('同意')
  await press('我的')
  await see('请输入账号')
  fireEvent.changeText(screen.getByPlaceholderText('请输入账号'), 'noodle')
  fireEvent.changeText(screen.getByPlaceholderText('请输入密码'), sandbox().world.accounts[0]!.password)
  fireEvent.press(screen.getByRole('checkbox'))
  await press('登录')
  await press('面馆集团')
  await see('数据中心')
  await settle()
  signedIn = 'noodle 1001'
  // On a fresh clone all of the app is translated first.
}, 300_000)

afterAll(() => screen.unmount())

async function backToTabs() {
  const { App, resetRoot, navigationRef } = app()
  sendCrashReport.mockClear()
  if (isShown(CRASH)) {
    screen.unmount()
    render(<App />)
    await see('首页')
  }
  const [main] = navigationRef.getRootState()!.routes
  await act(async () => resetRoot({ index: 0, routes: [main as never] }))
  await settle()
}

async function signInAs(username: string, spaceId?: string) {
  const { password, memberships } = sandbox().world.accounts.find((account) => account.username === username)!
  const space = memberships.find((membership) => !spaceId || membership.spaceId === spaceId)!
  if (signedIn === `${username} ${space.spaceId}`) return
  await act(async () => {
    await app().login({ username, password })
    await app().enterSpace(space.spaceId, space.spaceType)
  })
  await settle()
  signedIn = `${username} ${space.spaceId}`
}

const given = async <T,>(value: unknown) => (typeof value === 'function' ? await value(sandbox() satisfies Samples) : value) as T

for (const { name, cases } of subsystems) {
  describe(`${name}:`, () => {
    const rows = Object.entries(cases).flatMap(([route, openings]) =>
      [openings].flat().map((opening) => [route as RouteName, opening as RouteCase] as const),
    )
    for (const [route, { as = 'noodle', spaceId, params, shows }] of rows) {
      test(`${route} opens`, async () => {
        await backToTabs()
        await signInAs(as, spaceId)
        const samples = await given<object | undefined>(params)
        await act(async () => app().navigationRef.dispatch(CommonActions.navigate(route, samples)))
        await see(await given(shows))
        await settle()
        expect(faults()).toEqual([])
        expect(isShown(CRASH)).toBe(false)
      })
    }
  })
}

test('every built route has a case', () => {
  const { routeTable, unavailableRoutes } = app()
  const covered = ['AuthLoading', ...unavailableRoutes, ...subsystems.flatMap(({ cases }) => Object.keys(cases))]
  expect(Object.keys(routeTable).filter((route) => !covered.includes(route))).toEqual([])
})
