/*
 * Builds the sample mall: a kitchen of its own whose recipes are modelled on known dishes, and the
 * goods that offer them at a price. The goods refer to recipes in that kitchen, and buying adds
 * spaces to their buyers.
 */
import { DAY } from '../frame/spans'
import type { World } from '../frame/world'
import { type Combination, combinations } from '../recipes/combinations'
import { dishNamed, factsOf, specOfDish } from '../recipes/dishes'
import { addRecipe, type Kitchen, nextId, type Recipe } from '../recipes/records'

/** An official recipe on sale; `buyers` are the spaces that have it. */
export type Goods = { goodsId: number; recipe: Recipe; price: number; isOnShelf: boolean; buyers: string[] }

export type Mall = { kitchen: Kitchen; goods: Goods[] }

/**
 * Merges the mall into the world's records, which is what makes world.mall known to the type
 * checker.
 */
declare module '../frame/world' {
  interface Records {
    mall: Mall
  }
}

export function sampleMall({ startedAt }: World): Mall {
  const kitchen: Kitchen = {
    spaceId: 'mall',
    recipes: [],
    groups: [],
    library: [],
    recents: {},
    showPage: true,
    mayConvert: false,
    lastId: 900_000_000,
  }
  // Borrows the facts and specs of the dish named by like, under a name of its own, with a normal
  // and a large portion.
  const offer = (recipeName: string, like: string, { code }: Combination, price: number, isOnShelf = true): Goods => {
    const dish = dishNamed(like)
    // The creation date depends on how many recipes the kitchen holds already: 90 days before the
    // start for the first, a day earlier for each one present.
    const recipe = addRecipe(kitchen, {
      ...factsOf(dish),
      recipeName,
      orgId: kitchen.spaceId,
      creatorUid: '',
      combinationCode: code,
      recipeStatus: 0,
      createdAt: startedAt - (90 + kitchen.recipes.length) * DAY,
      specs: [specOfDish(kitchen, dish, code, '标准份'), specOfDish(kitchen, dish, code, '大份', 2)],
    })
    return { goodsId: nextId(kitchen), recipe, price, isOnShelf, buyers: [] }
  }
  const { k5, r28 } = combinations
  // One free, one with a price and one off the shelf, so that each of these cases in buy can be
  // reached.
  const goods = [
    offer('名厨番茄炒蛋', '番茄炒蛋', k5, 0),
    offer('名厨油焖大虾', '油焖大虾', r28, 12.5),
    offer('名厨干煸四季豆', '干煸四季豆', r28, 8, false),
  ]
  return { kitchen, goods }
}

/**
 * Throws a plain error, not a Refusal: an unknown name is a mistake in the calling code.
 */
export function goodsNamed({ mall }: World, name: string): Goods {
  const goods = mall.goods.find(({ recipe }) => recipe.recipeName === name)
  if (!goods) throw new Error(`no goods "${name}"`)
  return goods
}
