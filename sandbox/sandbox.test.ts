/*
 * Tests the sandbox from outside, mostly over HTTP, and reaches into its world where a state must
 * be set up or checked. Tokens come from the control's signIn, requests go through post and get,
 * and the assertions look at the JSON answers or at the world's records. Most tests use the
 * sandbox of useSandbox; the ones about starting and streaming call startSandbox with families of
 * their own.
 */
import { connect } from 'node:net'
import { networkInterfaces } from 'node:os'

import type { getStoreDetail, MerchantStore } from '@/services/merchants'

import { useSandbox } from '../tests/useSandbox'
import type { AccountWishes } from './accounts/addAccount'
import { answers, eventStream, serves } from './frame/answers'
import { combinations } from './recipes/combinations'
import { recipeNamed } from './recipes/kitchens'
import { startSandbox } from './sandbox'
import { loopback, originOf, ports } from './settings'

const sandbox = useSandbox()

/**
 * Messages are asserted in Chinese unless a test passes another language.
 */
async function post(path: string, body: object, token = '', language = 'zh') {
  const headers = { 'Content-Type': 'application/json', Authorization: `Bearer ${token}`, 'Accept-Language': language }
  const answer = await fetch(originOf(ports.business) + path, { method: 'POST', headers, body: JSON.stringify(body) })
  return answer.json()
}

async function get(path: string, token: string) {
  const answer = await fetch(originOf(ports.business) + path, { headers: { Authorization: `Bearer ${token}` } })
  return answer.json()
}

const tokenOf = (username: string) => sandbox().control.signIn(username).accessToken

// The type checker does the work here: once a wrong handler is accepted, its directive is unused,
// and that is an error in itself. Running the test only builds the handlers.
test('a handler that differs from its service function fails the type check', () => {
  // @ts-expect-error The store's name is missing.
  answers<typeof getStoreDetail>(({ query }) => ({ storeId: query.storeId, merchantId: '1' }))
  // @ts-expect-error The function sends no such field.
  answers<typeof getStoreDetail>(({ query }) => ({ storeId: query.id, merchantId: '1', storeName: '' }))
})

test('a path that is answered twice fails the start', async () => {
  // The same family is passed twice, so its single path collides with itself.
  const family = { business: { 'GET /twice': serves(() => 1) } }
  await expect(startSandbox({}, [family, family])).rejects.toThrow('"GET /twice" is answered twice')
})

test('nobody reaches it from the network', async () => {
  const others = Object.values(networkInterfaces()).flatMap((addresses) => addresses?.filter(({ internal }) => !internal) ?? [])
  const reaches = (host: string) =>
    new Promise((resolve) => {
      // A filtered address may never answer, so half a second of silence counts as not reached.
      const socket = connect({ host, port: sandbox().ports.business, timeout: 500 })
      // destroy returns the socket, which is truthy, so the promise resolves to isReached after
      // the socket is closed.
      const end = (isReached: boolean) => () => resolve(socket.destroy() && isReached)
      socket.on('connect', end(true)).on('error', end(false)).on('timeout', end(false))
    })
  expect(await reaches(loopback)).toBe(true)
  expect(await Promise.all(['127.0.0.2', ...others.map(({ address }) => address)].map(reaches))).not.toContain(true)
})

test('the moved clock ends what lasts a minute, and signs nobody out', async () => {
  // Both tokens are taken before the clock moves. The guest's later request must get as far as the
  // QR code check, which shows that the session outlived the hour.
  const [host, guest] = [tokenOf('noodle'), tokenOf('chef')]
  const { data } = await post('/merchant/space/generateSpaceQrcode', {}, host)
  // An hour in milliseconds, against the 60,000 that a QR code lasts.
  await post('/control/clock', { by: 3_600_000 })
  expect(await post('/catering-auth/employee/merchant/app/scan4UserApplyJoin', data, guest, 'en')).toMatchObject({
    msg: 'The QR code has expired. Refresh it and scan again',
  })
})

// Each row gives the wishes, the number of stores listed and whether rapp_org is among the rights.
// Limiting the scope to 1001-E halves the 24 stores to 12, and a personal space lists none.
test.each<[AccountWishes, number, boolean]>([
  [{}, 24, true],
  [{ scope: ['1001-E'], without: ['rapp_org'] }, 12, false],
  [{ accountType: 11, permissions: ['rapp_org'] }, 1, true],
  [{ spaceId: 'personal' }, 0, false],
])('an account made with %j has %i stores; may manage organisations: %s', async (wishes, stores, mayManage) => {
  const token = tokenOf(sandbox().control.addAccount(wishes).username)
  const rights = await post('/catering-auth/auth/getCurUserResPermission', {}, token)
  expect(rights.data.func.includes('rapp_org')).toBe(mayManage)
  const listed: { data: MerchantStore[] } = await post('/catering-auth/employee/merchant/app/listStoreOrgUnderAuthScope', {}, token)
  expect(listed.data).toHaveLength(stores)
})

test('a store with devices stays, and recipes are recalled only from who was given them', async () => {
  const { world } = sandbox()
  const [token, recipe] = [tokenOf('noodle'), recipeNamed(world, '番茄炒蛋')]
  // Set directly in the world, so the test knows exactly which organisations were given the
  // recipe.
  recipe.usableBy = ['1001-6', '1001-9']
  const recall = (...orgIds: string[]) =>
    post('/recipe/orgRecipe/batchRemoveUsable', { merchantId: '1001', recipeIds: [recipe.recipeId], orgIds }, token)
  expect(await post('/merchant/merchantStore/delete', { merchantId: '1001', storeId: '1001-6' }, token)).toMatchObject({
    code: 1007,
    msg: '门店下还有设备，不能删除',
  })
  // Neither organisation was given the recipe, so the recall is refused and the list stays as it
  // was.
  expect(await recall('1001-1', '1001-2')).toMatchObject({ code: 4010, msg: '来自上级组织的菜谱不能回收' })
  expect(recipe.usableBy).toEqual(['1001-6', '1001-9'])
  // One organisation that was given the recipe is enough: 1001-6 is removed, and 1001-1 is passed
  // over without an error.
  expect(await recall('1001-6', '1001-1')).toMatchObject({ code: 0 })
  expect(recipe.usableBy).toEqual(['1001-9'])
})

test('an organisation that moves loses the recipes that its stores were given, one that is renamed keeps them', async () => {
  const { world } = sandbox()
  const [token, recipe] = [tokenOf('noodle'), recipeNamed(world, '番茄炒蛋')]
  recipe.usableBy = ['1001-S', '1001-6', '1001-9']
  const region = { merchantId: '1001', orgId: '1001-S', name: '岭南' }
  // With 1001-R as parent only the name changes, and all three entries stay. The second call puts
  // the region under 1001-E, which drops 1001-S and its store 1001-6 but not 1001-9.
  await post('/merchant/merchantOrg/updateHierarchy', { ...region, parentOrgId: '1001-R' }, token)
  expect(recipe.usableBy).toHaveLength(3)
  await post('/merchant/merchantOrg/updateHierarchy', { ...region, parentOrgId: '1001-E' }, token)
  expect(recipe.usableBy).toEqual(['1001-9'])
})

test.each([0, 1] as const)('a recipe of the top shows under a region, unless organisations are isolated (%i)', async (recipeIsoMode) => {
  const { world } = sandbox()
  Object.assign(world.merchants[0]!, { recipeIsoMode })
  const [token, { recipeId }] = [tokenOf('noodle'), recipeNamed(world, '番茄炒蛋')]
  // An empty orgId puts the copy at the top; the query below then looks for it from the region
  // 1001-E.
  await post('/recipe/orgRecipe/recipe/copy', { recipeId, orgId: '' }, token)
  const { data } = await post('/recipe/orgRecipe/queryMyRecipe', { orgId: '1001-E', recipeNameLike: '番茄炒蛋-副本' }, token)
  expect(data.content).toHaveLength(recipeIsoMode ? 0 : 1)
})

test('every machine may use what the kitchen makes itself', async () => {
  const query = new URLSearchParams({ combinationCode: combinations.stove.code, ingredientNameLike: '自制葱油' })
  const { data } = await get(`/recipe/user/ingredient/v2/queryAll?${query}`, tokenOf('noodle'))
  expect(data.content).toMatchObject([{ customized: 1, auto: 0 }])
})

test('a stove that was deleted can be added again, also by somebody else', async () => {
  const { world } = sandbox()
  const cgid = 'CG1001000006'
  // Read before the stove is unbound, to compare it with the address after somebody else has added
  // it.
  const { bleAddress } = world.devices.find((device) => device.cgid === cgid)!
  expect(await get(`/catering/iot/device/unBindByDeviceCgid?deviceCgid=${cgid}`, tokenOf('noodle'))).toMatchObject({ code: 0 })
  expect(await get(`/catering/iot/device/bindByDeviceCgid?deviceCgid=${cgid}`, tokenOf('chef'))).toMatchObject({ code: 0 })
  // Searched for again, since the earlier lookup says nothing about the record after binding. p4
  // is the space that chef binds it to.
  expect(world.devices.find((device) => device.cgid === cgid)).toMatchObject({ model: 'stove', merchantId: 'p4', bleAddress })
})

test('a stream gives each event before the next one is there', async () => {
  // Replaced by the promise's resolver when the generator starts, which is before the first event
  // is sent. Calling goOn after the first read therefore releases the second event.
  let goOn = () => {}
  async function* events() {
    const isRead = new Promise<void>((resolve) => (goOn = resolve))
    yield { event: 'first', data: { a: 1 } }
    // Holds back the second event until the first was read. A server that collected the whole
    // stream before sending would leave the first read waiting until the test times out.
    await isRead
    yield { data: 'two\nlines' }
  }
  // A separate sandbox on free ports, which this test has to stop itself.
  const streaming = await startSandbox({}, [{ storage: { 'GET /events': serves(() => eventStream(events())) } }])
  const reader = (await fetch(`http://${loopback}:${streaming.ports.storage}/events`)).body!.getReader()
  const next = async () => Buffer.from((await reader.read()).value!).toString()
  const first = await next()
  goOn()
  const second = await next()
  await streaming.stop()
  // An object is sent as JSON, and a text with a line break as one data line for each of its
  // lines. An event without a name has no event line.
  expect([first, second]).toEqual(['event: first\ndata: {"a":1}\n\n', 'data: two\ndata: lines\n\n'])
})
