/*
 * Answers requests that read and change which recipes a device carries. A stove and a store's
 * cooking machine take separate paths: a stove's update is put in `coming` as a complete new load,
 * due SYNC_TIME later, while a store machine has a list of recipe ids in `assigned` that changes
 * at once. Handlers find the caller's own device and check its model first, and writes pass it
 * through deviceToChange before they touch what loadOf returns.
 */
import type * as calls from '@/services/deviceRecipes'
import type { ServerId } from '@/services/recipes/ServerId'

import { needs } from '../authorisation/permissions'
import { answers, type Call, type Caller, type Handlers, Refusal } from '../frame/answers'
import { pageFrom1 } from '../frame/paging'
import type { Recipe } from '../recipes/records'
import { rowsOf } from '../recipes/views'
import { assignableTo, assignedTo, heldBy, loadOf, recipesForStove, STOVE_LIMIT } from './carried'
import { cooksStoreRecipes, type Device, deviceToChange, ownDevice } from './records'

/** Milliseconds until a stove has taken a sync over. */
const SYNC_TIME = 5000

type Filter = calls.DeviceRecipeFilter & { enabled: boolean | '' }

/**
 * A recipe has to pass all four tests. A missing name becomes '', which is part of every name, and
 * an empty groupIds lets everything through, but an empty recipeStatusIn matches nothing. One
 * shared group is enough: groupIds of 3 and 8 keep a recipe that is only in 8.
 */
const matching = (recipes: Recipe[], { enabled, recipeName = '', recipeStatusIn, groupIds }: Filter) =>
  recipes.filter(
    (recipe) =>
      (enabled === '' || recipe.enabled === enabled) &&
      recipe.recipeName.includes(recipeName) &&
      (!recipeStatusIn || recipeStatusIn.includes(recipe.recipeStatus)) &&
      (!groupIds?.length || groupIds.some((id) => recipe.groupIds.includes(Number(id)))),
  )

/**
 * Request ids go through Number, so '12' and 12 both match recipeId 12.
 */
const among = (ids: ServerId[]) => (recipe: { recipeId: number }) => ids.some((id) => Number(id) === recipe.recipeId)
const without = <T extends { recipeId: number }>(recipes: T[], ids: ServerId[]) => recipes.filter((recipe) => !among(ids)(recipe))
const idsOf = (recipes: Recipe[]) => recipes.map(({ recipeId }) => recipeId)

function pageOfRecipes(call: Call<calls.DeviceRecipeQuery>, recipes: Recipe[]) {
  // Filtering comes before paging, so that pages are cut from the matches alone.
  const page = pageFrom1(matching(recipes, call.body), call.body)
  return { ...page, content: rowsOf(call, page.content) }
}

/**
 * Ownership comes before fitness: a device outside the caller's scope gets the 4040 of ownDevice,
 * and only one that the caller can see gets the 400.
 */
function deviceOf(call: Caller, cgid: string, isFit: (device: Device) => boolean): Readonly<Device> {
  const device = ownDevice(call, cgid)
  if (!isFit(device)) throw new Refusal(400, '该设备不支持此操作')
  return device
}
const stoveOf = (call: Caller, cgid: string) => deviceOf(call, cgid, ({ model }) => model === 'stove')
const storeCookOf = (call: Caller, cgid: string) => deviceOf(call, cgid, cooksStoreRecipes)

/** A device whose recipes may be changed by hand. */
function unsyncedOf(call: Call<{ cgid: string }>): Device {
  const device = deviceToChange(call.world, storeCookOf(call, call.body.cgid))
  // Assigning, removing and starting a sync task all come through here, so this one check keeps
  // hand edits out while autoAssign is on.
  if (loadOf(call.world, device).autoAssign) throw new Refusal(4090, '设备正在同步门店菜谱，不能手动修改')
  return device
}

/**
 * `choose` sees only what assignableTo offers, so a requested id that isn't on offer is dropped
 * without an error.
 */
function assign(call: Call<{ cgid: string }>, choose: (offered: Recipe[]) => Recipe[]) {
  needs(call, 'rapp_device_recipe_sync_assign', 'rapp_recipe_device_sync_assign')
  const device = unsyncedOf(call)
  loadOf(call.world, device).assigned.push(...idsOf(choose(assignableTo(call.world, device))))
}

export const stoveRecipeHandlers: Handlers = {
  'GET /recipe/iot/QXStove/getRecipe': answers<typeof calls.getDeviceRecipeList>((call) => {
    const held = heldBy(call.world, stoveOf(call, call.query.deviceCgid))
    const recipes = held.map(({ recipe }) => recipe)
    // Each row finds its held entry by index, which needs rowsOf to give one row per recipe in the
    // same order.
    const rows = rowsOf(call, recipes).map((row, index) => {
      const { recipe, takenAt } = held[index]!
      // The stove's version is the recipe's last change, but no later than the moment it was
      // taken. Changed at 100 and taken at 150 gives 100, equal to `version`; changed again at 200
      // gives 150 against 200, so the stove is behind.
      return { ...row, version: recipe.updatedAt, deviceVersion: Math.min(recipe.updatedAt, takenAt) }
    })
    return rows.length ? rows : null
  }),
  'POST /recipe/iot/QXStove/updateRecipe': answers<typeof calls.updateDeviceRecipeList>((call) => {
    needs(call, 'rapp_my_device_recipe')
    const { world, body } = call
    const stove = deviceToChange(world, stoveOf(call, body.deviceCgid))
    if (!stove.isOnline) throw new Refusal(4090, '设备离线')
    const added = recipesForStove(world, stove).filter(among(body.add))
    // The Set keeps a repeated id from counting twice: [5, 5] needs one match. A single id that
    // isn't offered refuses the whole update.
    if (added.length < new Set(body.add).size) throw new Refusal(4040, '菜谱不存在')

    const load = loadOf(world, stove)
    // A load still on its way is the starting point, so a second update soon after the first
    // builds on it. Added ids are taken out here as well, so adding a held recipe again renews it
    // and doesn't hold it twice.
    const kept = without(load.coming?.held ?? heldBy(world, stove), [...body.del, ...body.add])
    const held = [
      ...added.map(({ recipeId }) => ({ recipeId, takenAt: world.now() })),
      ...kept.map(({ recipeId, takenAt }) => ({ recipeId, takenAt: among(body.update)({ recipeId }) ? world.now() : takenAt })),
    ]
    // The final list is what counts, so a full stove can swap one recipe for another in a single
    // request.
    if (held.length > STOVE_LIMIT) throw new Refusal(400, '设备最多保存40道菜谱')
    load.coming = { at: world.now() + SYNC_TIME, held }
  }),
}

export const storeRecipeHandlers: Handlers = {
  'POST /recipe/store/device/recipe/query': answers<typeof calls.deviceRecipeList>((call) =>
    pageOfRecipes(call, assignedTo(call.world, storeCookOf(call, call.body.cgid))),
  ),
  'POST /recipe/store/device/recipe/selectAssignList': answers<typeof calls.distriRecipeList>((call) => {
    const device = storeCookOf(call, call.body.cgid)
    if (call.body.storeId && call.body.storeId !== device.storeId) throw new Refusal(400, '设备不属于该门店')
    return pageOfRecipes(call, assignableTo(call.world, device))
  }),
  'POST /recipe/store/device/recipe/batchAssign': answers<typeof calls.distriRecipeCanAll>((call) => {
    const { body } = call
    // With selectAll the filter is applied again to what is on offer now and the exclusions are
    // taken out. Otherwise the listed ids decide and the filter is ignored.
    assign(call, (offered) =>
      body.selectAll ? without(matching(offered, body), body.excludeRecipeIds) : offered.filter(among(body.recipeIds)),
    )
  }),
  'POST /recipe/store/device/recipe/assign': answers<typeof calls.distriRecipe>((call) =>
    assign(call, (offered) => offered.filter(among(call.body.recipeIds))),
  ),
  'POST /recipe/store/device/recipe/remove': answers<typeof calls.removeDeviceRecipe>((call) => {
    needs(call, 'rapp_device_recipe_sync_remove', 'rapp_recipe_device_sync_remove')
    const { world, body } = call
    const device = unsyncedOf(call)
    const assigned = assignedTo(world, device)
    // removeAll means all that match the filter: of 10 assigned with 6 matching and 1 excepted, 5
    // go and 5 stay.
    const removed = body.removeAll ? idsOf(without(matching(assigned, body), body.exceptRecipeIds)) : body.recipeIds
    loadOf(world, device).assigned = idsOf(without(assigned, removed))
  }),
  'POST /recipe/store/device/recipe/newAndStartSyncTask': answers<typeof calls.pushRecipe>((call) => {
    needs(call, 'rapp_device_recipe_update', 'rapp_recipe_device_update')
    if (!unsyncedOf(call).isOnline) throw new Refusal(4090, '设备离线')
  }),
  'POST /recipe/store/device/recipe/autoAssignRecipe': answers<typeof calls.switchSyncRecipe>((call) => {
    needs(call, 'rapp_device_recipe_sync_auto', 'rapp_recipe_device_sync_auto')
    // Doesn't use unsyncedOf, which would refuse the very request that turns autoAssign off.
    const device = deviceToChange(call.world, storeCookOf(call, call.body.cgid))
    // What the sync has brought stays when it ends.
    const assigned = idsOf(assignedTo(call.world, device))
    Object.assign(loadOf(call.world, device), { assigned, autoAssign: call.body.autoAssign })
  }),
  'GET /recipe/store/device/recipe/checkAutoAssign': answers<typeof calls.syncRecipeStaus>((call) => ({
    autoAssign: loadOf(call.world, storeCookOf(call, call.query.cgid)).autoAssign,
  })),
}
