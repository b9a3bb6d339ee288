import type { Device } from '../devices/records'
import type { World } from '../frame/world'
import { combinations } from '../recipes/combinations'
import { kitchenIn } from '../recipes/kitchens'
import { type Recipe, type Spec, stepsOf } from '../recipes/records'

/** A spec as the kitchens have cooked it. */
export type Dish = { recipe: Recipe; spec: Spec; seconds: number }

/** What each kind of machine cooks, the favourites first. */
export type Menus = Record<'wok' | 'range' | 'stove', Dish[]>

const [SHORTEST, LONGEST_IN_A_WOK, LONGEST] = [120, 360, 1500]

/** It is fixed when it is first asked for, so that a recipe that is added or deleted later doesn't change the past. */
export function menuOf(world: World, { merchantId, model }: Device): Dish[] {
  const menus = world.menus.get(merchantId) ?? menusIn(world, merchantId)
  world.menus.set(merchantId, menus)
  return model === 'pot' || model === 'scale' ? [] : menus[model]
}

function menusIn(world: World, spaceId: string): Menus {
  const dishes = kitchenIn(world, spaceId)
    .recipes.filter(({ createdAt, deletedAt = Infinity }) => createdAt < world.startedAt && deletedAt >= world.startedAt)
    .sort((one, other) => Number(one.recipeStatus === -1) - Number(other.recipeStatus === -1))
    .flatMap((recipe) =>
      recipe.specs.map((spec) => ({ recipe, spec, seconds: Math.max(0, ...stepsOf(spec).map(({ index }) => index ?? 0)) })),
    )
    .filter(({ seconds }) => seconds >= SHORTEST && seconds <= LONGEST)
  const isQuick = ({ seconds }: Dish) => seconds <= LONGEST_IN_A_WOK
  const isForStove = ({ recipe }: Dish) => recipe.combinationCode === combinations.stove.code
  // Where there is no stove, the other machines cook its recipes too.
  const hasStove = world.devices.some(({ merchantId, model }) => merchantId === spaceId && model === 'stove')
  const range = dishes.filter((dish) => !hasStove || !isForStove(dish))
  return { range, wok: range.filter(isQuick), stove: dishes.filter(isForStove).filter(isQuick) }
}
