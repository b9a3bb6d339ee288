import type { World } from '../frame/world'
import { combinations } from '../recipes/combinations'
import { kitchenIn, liveRecipes, usableAt } from '../recipes/kitchens'
import type { Recipe } from '../recipes/records'
import { cooksStoreRecipes, type Device } from './records'
import { sampleStoveLoads } from './samples'

export const STOVE_LIMIT = 40

/** A stove holds a recipe as it was at `takenAt`. */
export type Held = { recipeId: number; takenAt: number }

/** Which of its library's recipes a device carries. */
export type Load = {
  held: Held[]
  /** What a stove will hold from `at` on. */
  coming?: { at: number; held: Held[] }
  assigned: number[]
  autoAssign: boolean
}

const recipesOf = (world: World, device: Device) => liveRecipes(kitchenIn(world, device.merchantId))

/** What its store may use. */
export function storeRecipesOf(world: World, device: Device): Recipe[] {
  const orgs = world.merchants.find(({ merchantId }) => merchantId === device.merchantId)?.orgs
  const recipes = recipesOf(world, device)
  return orgs ? recipes.filter(usableAt(orgs, device.storeId ?? '')) : recipes
}

export const recipesForStove = (world: World, device: Device) =>
  recipesOf(world, device).filter(
    ({ combinationCode, enabled, recipeStatus }) => combinationCode === combinations.stove.code && enabled && recipeStatus !== -1,
  )

export function loadOf(world: World, device: Device): Load {
  const load = world.deviceLoads.get(device.cgid) ?? firstLoad(world, device)
  world.deviceLoads.set(device.cgid, load)
  if (load.coming && load.coming.at <= world.now()) Object.assign(load, { held: load.coming.held, coming: undefined })
  return load
}

/** Notes what each device carries now. Called before stores may use more recipes, which their devices don't get by themselves. */
export function settleLoads(world: World, merchantId: string) {
  for (const device of world.devices) {
    if (device.merchantId === merchantId) loadOf(world, device).assigned = assignedTo(world, device).map(({ recipeId }) => recipeId)
  }
}

/** Sample devices come with recipes; one that was bound since has none. */
function firstLoad(world: World, device: Device): Load {
  const load: Load = { held: [], assigned: [], autoAssign: false }
  if (device.boundAt >= world.startedAt) return load
  const { count = 0, outdated = 0 } = sampleStoveLoads[device.cgid] ?? {}
  load.held = recipesForStove(world, device)
    .filter((_, index) => index % 5 < 4)
    .slice(0, count)
    .map(({ recipeId, updatedAt }, index) => ({ recipeId, takenAt: index < outdated ? updatedAt - 1 : world.startedAt }))
  if (!cooksStoreRecipes(device)) return load

  const number = Number(device.cgid.slice(-3))
  const recipes = storeRecipesOf(world, device).filter(({ createdAt }) => createdAt < world.startedAt)
  const [enabled, disabled] = [true, false].map((state) => recipes.filter((recipe) => recipe.enabled === state))
  load.assigned = [...enabled!.slice(0, 30 - ((number - 1) % 20)), ...disabled!.slice(0, 2)].map(({ recipeId }) => recipeId)
  load.autoAssign = number % 10 === 4
  return load
}

/** In the stove's own order. */
export function heldBy(world: World, device: Device): (Held & { recipe: Recipe })[] {
  const recipes = recipesOf(world, device)
  return loadOf(world, device).held.flatMap((held) =>
    recipes.filter(({ recipeId }) => recipeId === held.recipeId).map((recipe) => ({ ...held, recipe })),
  )
}

/** Of what its store may use, the part that a device was given; while the sync is on, all. */
export function assignedTo(world: World, device: Device): Recipe[] {
  const { assigned, autoAssign } = loadOf(world, device)
  const ids = new Set(assigned)
  return storeRecipesOf(world, device).filter(({ recipeId }) => autoAssign || ids.has(recipeId))
}

export function assignableTo(world: World, device: Device): Recipe[] {
  const assigned = new Set(assignedTo(world, device))
  return storeRecipesOf(world, device).filter((recipe) => !assigned.has(recipe))
}
