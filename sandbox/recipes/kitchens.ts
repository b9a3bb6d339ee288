import type { ServerId } from '@/services/recipes/ServerId'

import { type Caller, Refusal } from '../frame/answers'
import type { World } from '../frame/world'
import { shiftsOf } from '../history/shifts'
import type { Org } from '../merchants/records'
import { findMerchant, membershipOf, orgsInRecipeScope } from '../merchants/scope'
import { runTasks } from '../tasks/runner'
import type { Kitchen, Recipe, Spec } from './records'
import { fillKitchen } from './samples'

declare module '../frame/world' {
  interface Records {
    /** Read them through `kitchenIn`. */
    kitchens: Map<string, Kitchen>
    /** Milliseconds that the test of a recipe takes. */
    compileTime: number
  }
}

const IDS_PER_KITCHEN = 1_000_000

/** The kitchen of a space, with all that tasks have done to it by now. */
export function kitchenIn(world: World, spaceId: string): Kitchen {
  runTasks(world)
  const known = world.kitchens.get(spaceId)
  if (known) return known
  // A merchant's ids are the same whichever kitchen is opened first.
  const number = world.merchants.findIndex(({ merchantId }) => merchantId === spaceId) + 1 || 100 + world.kitchens.size
  const lastId = number * IDS_PER_KITCHEN
  const kitchen: Kitchen = { spaceId, recipes: [], groups: [], library: [], recents: {}, showPage: true, mayConvert: true, lastId }
  world.kitchens.set(spaceId, kitchen)
  fillKitchen(world, kitchen)
  return kitchen
}

/** The kitchen, for whoever changes its dishes: what was cooked of them until now stays. */
export function kitchenToChange(world: World, spaceId: string): Kitchen {
  shiftsOf(world, spaceId)
  return kitchenIn(world, spaceId)
}

export const kitchenOf = (caller: Caller) => kitchenToChange(caller.world, membershipOf(caller).spaceId)

/** All but those in the recycle bin. */
export const liveRecipes = ({ recipes }: Kitchen) => recipes.filter(({ deletedAt }) => deletedAt === undefined)

export function recipeNamed(world: World, name: string, spaceId = '1001'): Recipe {
  const recipe = kitchenIn(world, spaceId).recipes.find(({ recipeName }) => recipeName === name)
  if (!recipe) throw new Error(`no recipe "${name}" in ${spaceId}`)
  return recipe
}

export function recipeOf(caller: Caller, id: ServerId | null | undefined): Recipe {
  const recipe = liveRecipes(kitchenOf(caller)).find(({ recipeId }) => recipeId === Number(id))
  if (!recipe) throw new Refusal(4040, '菜谱不存在')
  return recipe
}

export function specOf(caller: Caller, id: ServerId | null | undefined): { recipe: Recipe; spec: Spec } {
  for (const recipe of liveRecipes(kitchenOf(caller))) {
    const spec = recipe.specs.find(({ specId }) => specId === Number(id))
    if (spec) return { recipe, spec }
  }
  throw new Refusal(4040, '规格不存在')
}

/** Tells whether a recipe belongs to one of these organisations; that of a deleted one counts as the root's. */
export function ownedBy(caller: Caller, owners: Org[]): (recipe: Recipe) => boolean {
  const merchant = findMerchant(caller)
  if (!merchant) return () => true
  const [known, own] = [merchant.orgs, owners].map((orgs) => new Set(orgs.map(({ orgId }) => orgId)))
  return ({ orgId }) => own!.has(known!.has(orgId) ? orgId : merchant.orgs[0]!.orgId)
}

/** Tells whether a recipe lies in the caller's scope. */
export const managedBy = (caller: Caller) => ownedBy(caller, orgsInRecipeScope(caller))

/** Tells whether an organisation may cook a recipe: its own, those given to it, and its parent's while it follows that. */
export function usableAt(orgs: Org[], orgId: string): (recipe: Recipe) => boolean {
  const sources: string[] = []
  const findOrg = (id?: string) => orgs.find((org) => org.orgId === id)
  for (let org = findOrg(orgId); org; org = org.syncParentRecipe ? findOrg(org.parentOrgId) : undefined) sources.push(org.orgId)
  return (recipe) => sources.some((id) => id === recipe.orgId || recipe.usableBy.includes(id))
}

/** Refuses a caller whose scope the recipe lies outside; else notes the change. */
export function change(caller: Caller, recipe: Recipe): Recipe {
  if (!managedBy(caller)(recipe)) throw new Refusal(403, '没有该菜谱的修改权')
  recipe.updatedAt = caller.world.now()
  return recipe
}

/** Who gets a new recipe: the chosen organisation, else the top of the caller's scope. The merchant's id means the root. */
export function ownerFor(caller: Caller, chosen?: string | null): string {
  const { spaceId } = membershipOf(caller)
  if (!findMerchant(caller)) return spaceId
  const orgs = orgsInRecipeScope(caller)
  const owner = !chosen || chosen === spaceId ? orgs[0] : orgs.find(({ orgId }) => orgId === chosen)
  if (!owner) throw new Refusal(403, '没有该组织的权限')
  return owner.orgId
}

/** What every new recipe takes from the call that makes it. */
export const madeBy = (caller: Caller, orgId?: string | null) => ({
  orgId: ownerFor(caller, orgId),
  creatorUid: caller.account.userUid,
  createdAt: caller.world.now(),
})
