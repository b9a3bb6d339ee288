/*
 * Checks the derived history against whole worlds made of all the families. A test takes an
 * `asker`, changes the world by `send`, by `moveClock` or by writing to its records, and then
 * reads runs or figures through the same functions that the handlers use. The order of these steps
 * is often the point of a test: what was done before a change must stay as it was, and what comes
 * after must follow the change.
 */
import { distributionHandlers } from '../batch/distribution'
import { assignedTo, settleLoads } from '../devices/carried'
import { deviceCommands } from '../devices/deviceHandlers'
import { storeRecipeHandlers } from '../devices/recipeHandlers'
import * as families from '../families'
import type { Call, Handlers } from '../frame/answers'
import { HOUR } from '../frame/spans'
import { createWorld } from '../frame/world'
import { updateAccount, usesOf } from '../quotas/ledgers'
import { actionHandlers } from '../recipes/actions'
import { recipeNamed, usableAt } from '../recipes/kitchens'
import { binding } from '../stoves/bindingHandlers'
import { daysBetween } from './days'
import { consumption, cookFigures, recipeFigures } from './figures'
import { type Asker, findById, machineDaysIn, storesOf } from './history'
import { idOf, RUN, runsBegun, runsOf } from './machineDay'
import { timelineOf } from './timeline'

/**
 * Each call makes a new world, so devices and recipes of two askers are never the same objects.
 * The account acts in its first membership.
 */
function asker(username: string, zone = 'Asia/Shanghai'): Asker {
  const world = createWorld(Object.values(families))
  const account = world.accounts.find((candidate) => candidate.username === username)!
  return { world, account, membership: account.memberships[0], headers: { 'vs-client-timezone': zone } }
}

/**
 * Nine days that ended a day ago. The longest run takes less than half an hour, so no run in this
 * period is still cooking unless a test turns the clock back.
 */
const lately = { from: Date.now() - 240 * HOUR, to: Date.now() - 24 * HOUR }
const runsIn = (call: Asker, storeIds?: string[]) => machineDaysIn(call, { ...lately, storeIds }).flatMap(runsOf)

/**
 * Just the handlers that the tests send requests to; a new path in `send` needs its family's
 * handlers here.
 */
const handlers: Handlers = { ...deviceCommands, ...storeRecipeHandlers, ...actionHandlers, ...distributionHandlers, ...binding }
/**
 * The request is given as both body and query, so the same helper serves POST and GET. It calls
 * the answer directly, without any routing.
 */
const send = (call: Asker, path: keyof Handlers, request: object) =>
  handlers[path]!.answer({ ...call, body: request, query: request } as Call)

test("days are those of the caller's zone, also when its clocks go back", () => {
  // Berlin leaves summer time on 25 October 2026. Its midnight is 22:00Z before that day and
  // 23:00Z after it, which makes 25 hours. The span ends on the first millisecond of the 26th, and
  // that is enough to include the day.
  const days = daysBetween(asker('noodle', 'Europe/Berlin'), Date.parse('2026-10-24T22:00Z'), Date.parse('2026-10-25T23:00Z'))
  expect(days.map(({ date, from, to }) => [date, new Date(from).toISOString(), (to + 1 - from) / HOUR])).toEqual([
    ['2026-10-25', '2026-10-24T22:00:00.000Z', 25],
    ['2026-10-26', '2026-10-25T23:00:00.000Z', 24],
  ])
})

test('every world has the same past, and no future', () => {
  const call = asker('noodle')
  // The left side comes from a second world, so equal times show that the past doesn't depend on
  // the world that is asked.
  expect(cookFigures(machineDaysIn(asker('noodle'), lately)).timeCost).toBe(cookFigures(machineDaysIn(call, lately)).timeCost)
  // `daysOf` cuts the end to now, which puts it before the start, and a reversed span has no days.
  expect(machineDaysIn(call, { from: Date.now() + HOUR, to: Date.now() + 100 * HOUR })).toEqual([])
})

test('an account finds only its own stores, and an empty list finds nothing but in a personal space', () => {
  const shop = asker('shop')
  // Two stores are asked for, but only the one in the account's scope is searched.
  expect(new Set(runsIn(shop, ['1001-1', '1001-2']).map(({ device }) => device.storeId))).toEqual(new Set(['1001-1']))
  // `findById` narrows the shifts to the account's stores before it looks for the machine, so one
  // in another store is refused just like one that doesn't exist.
  expect(() => findById(shop, idOf(runsIn(asker('noodle'), ['1001-2'])[0]!), runsOf)).toThrow('设备不存在')
  // An empty list is still a list: it leaves no stores, whereas leaving it out means all of them.
  // A personal space returns its shifts before stores are looked at.
  expect(runsIn(shop, [])).toEqual([])
  expect(runsIn(asker('chef'), []).length).toBeGreaterThan(0)
})

test('every status and kind of step occurs, and each ranking fills more than a page', () => {
  const call = asker('noodle')
  const runs = runsIn(call)
  // Waiting runs take 0 milliseconds and are passed over, as this run has to be caught cooking
  // below.
  const [last, steps] = [
    runs.findLast(({ milliseconds }) => milliseconds)!,
    runs.slice(0, 500).flatMap((run) => timelineOf(run, Date.now(), String)),
  ]
  // Moves the clock back, to ten seconds after that run began. Even a dish of 120 seconds that
  // ends at a fifth of its time takes 24 seconds, so the run is still cooking.
  call.world.moveClock(last.startedAt + 10_000 - Date.now())
  // The runs read earlier keep their final statuses; finding the last one again adds status 1.
  expect(new Set([...runs, findById(call, idOf(last), runsOf)].map(({ status }) => status))).toEqual(new Set([0, 1, 2, 3, 4, 5]))
  expect(new Set(steps.map(({ processType }) => processType))).toEqual(new Set([0, 1, 2, 4]))
  expect(new Set(steps.map(({ autoFlag }) => autoFlag))).toEqual(new Set([0, 1, 2, 3]))

  const days = machineDaysIn(call, lately)
  const seasonings = consumption(days, 1)
  const rankings = [storesOf(call, {}), recipeFigures(days), consumption(days, 0)]
  // One list serves two rankings, so rows with nothing in a ranking's own column are left out of
  // its count.
  const used = [seasonings.filter(({ cookCost }) => cookCost), seasonings.filter(({ manualCookCost }) => manualCookCost)]
  expect(Math.min(...[...rankings, ...used].map(({ length }) => length))).toBeGreaterThan(20)
})

test('a machine cooks formal recipes of its store while it is on and has runs, and each run is taken off', () => {
  const call = asker('noodle')
  const { world } = call
  // Spread into a new array, so that the balances from before can be compared with those after.
  const balances = () => [...updateAccount(world, '1001').balances]
  // One millisecond on, so that a run begun at this very moment isn't counted as new.
  const [from, before] = [world.now() + 1, new Map(balances())]
  world.moveClock(5 * 24 * HOUR)
  const runs = machineDaysIn(call, { from, to: world.now() }).flatMap(runsBegun)
  const runsOn = (cgid: string) => runs.filter(({ device }) => device.cgid === cgid).length
  // A machine's balance falls by one for each run begun; runs that stay waiting take nothing off.
  expect(balances()).toEqual([...before].map(([cgid, balance]) => [cgid, balance - runsOn(cgid)]))
  // The four are taken by their place in the list, so reordering the sample devices breaks this
  // test.
  const [inUse, owing, offline, locked] = world.devices
  expect([owing, offline, locked].map((device) => runsOn(device!.cgid))).toEqual([27, 0, 0])
  expect(usesOf(world, inUse!, from, world.now())).toHaveLength(runsOn(inUse!.cgid))

  const { orgs } = world.merchants[0]!
  const isAllowed = ({ storeId, dish: { recipe } }: (typeof runs)[number]) => recipe.recipeStatus !== -1 && usableAt(orgs, storeId!)(recipe)
  // Comparing with an empty list makes a failure show the offending runs.
  expect(runs.filter((run) => !isAllowed(run))).toEqual([])
})

test('what a machine has done stays when it is switched off, moved or unbound, and its runs go back', () => {
  const call = asker('noodle')
  const { world } = call
  const [wok, moved] = world.devices
  world.moveClock(24 * HOUR)
  // Ends at the present moment, before anything is changed, so the second day can't add to the
  // figures.
  const past = { from: lately.from, to: world.now() }
  // The whole space and one store: the second would lose runs if a moved machine took its history
  // along.
  const figures = () => [past, { ...past, storeIds: ['1001-1'] }].map((period) => cookFigures(machineDaysIn(call, period)))
  const before = figures()
  const { unassigned, balanceOf } = updateAccount(world, '1001')

  wok!.isOnline = false
  send(call, 'POST /catering/iot/merchant/iotChangeBindStore', { deviceCgid: moved!.cgid, storeId: '1001-2' })
  world.moveClock(24 * HOUR)
  send(call, 'POST /catering/iot/merchant/unbind', { deviceCgid: wok!.cgid })
  expect(figures()).toEqual(before)
  // The wok's remaining runs return to the unassigned ones.
  expect(updateAccount(world, '1001').unassigned).toBe(unassigned + balanceOf(wok!.cgid))
})

test('a new dish has no past, and a stove that moves leaves its own behind, though nobody had looked at the figures', () => {
  const call = asker('noodle')
  const { world } = call
  const [wok, stove] = [world.devices[0]!, world.devices[5]!]
  // `clockMoved` only visits spaces that already have a diary, and no figures are read before the
  // changes below.
  world.moveClock(24 * HOUR)
  send(call, 'POST /recipe/orgRecipe/recipe/copy', { recipeId: recipeNamed(world, '番茄炒蛋').recipeId, orgId: wok.storeId })
  const copy = recipeNamed(world, '番茄炒蛋-副本')
  // The copy has to be assigned to the wok before it can be on its menu.
  send(call, 'POST /recipe/store/device/recipe/assign', { cgid: wok.cgid, recipeIds: [copy.recipeId] })
  send(call, 'GET /catering/iot/device/bindByDeviceCgid', { deviceCgid: stove.cgid, bindStoreId: '1001-2' })

  const changedAt = world.now()
  const seen = (from: number) => {
    const runs = machineDaysIn(call, { from, to: from + 48 * HOUR }).flatMap(runsOf)
    const ofStove = runs.filter(({ device }) => device === stove)
    return { isCopyCooked: runs.some(({ dish }) => dish.recipe === copy), stores: [...new Set(ofStove.map(({ storeId }) => storeId))] }
  }
  // The first window ends at `changedAt` and the next starts a millisecond later, so no run falls
  // into both.
  expect(seen(changedAt - 48 * HOUR)).toEqual({ isCopyCooked: false, stores: ['1001-1'] })
  world.moveClock(48 * HOUR)
  expect(seen(changedAt + 1)).toEqual({ isCopyCooked: true, stores: ['1001-2'] })
})

test('a store keeps what it has cooked once it no longer gets the dishes from above', () => {
  const call = asker('noodle')
  send(call, 'POST /merchant/policy/merchantOrg/switchSyncParentRecipe', { orgId: '1001-4', syncParentRecipe: false })
  // The period ended a day before the switch, so its runs must still be found.
  expect(runsIn(call, ['1001-4'])).not.toHaveLength(0)
})

test('at the start only machines that may cook are in the midst of it', () => {
  // Set before the world is made, as `createWorld` reads the time too. The first lunch runs start
  // between 10:45 and 11:15, so at 11:30 machines are busy.
  const atLunch = jest.spyOn(Date, 'now').mockReturnValue(Date.parse('2026-12-28T11:30+08:00'))
  const call = asker('noodle')
  const runs = machineDaysIn(call, { from: Date.now() - HOUR, to: Date.now() }).flatMap(runsOf)
  // Restored only after the runs are read, because their status depends on now.
  atLunch.mockRestore()
  const cooking = runs.filter(({ status }) => status === RUN.cooking)
  // The set must hold exactly this one value, so the test also fails when no machine is cooking.
  expect(new Set(cooking.map(({ device: { isOnline, state } }) => `${isOnline} ${state}`))).toEqual(new Set(['true 1']))
})

test('a dish that is taken back from a store leaves its wok, and comes back only by hand', () => {
  const { world } = asker('noodle')
  const [wok, dish] = [world.devices.find(({ storeId }) => storeId === '1001-6')!, recipeNamed(world, '番茄炒蛋')]
  const isCarried = () => assignedTo(world, wok).includes(dish)
  expect(isCarried()).toBe(true)
  const stores = dish.usableBy
  dish.usableBy = []
  expect(isCarried()).toBe(false)
  // Settles the loads while the dish is not usable; giving the stores back afterwards therefore
  // doesn't return it to the wok.
  settleLoads(world, '1001')
  dish.usableBy = stores
  expect(isCarried()).toBe(false)
})
