/*
 * Describes the machine combinations that recipes can be written for, with their limits, the
 * seasonings they feed and the features they support. Lookups go by `code`: findCombination leaves
 * a missing one to its caller, while combinationOf refuses it. combinationList reshapes the table
 * for the app. Because the table is checked with `satisfies`, its keys stay known to the compiler,
 * and other code can take `k5` or `r28` by name.
 */
import type { DeviceCombination, SpecValueScope } from '@/services/recipes/combinations'
import type { RecipeData } from '@/services/recipes/recipe'

import { Refusal } from '../frame/answers'
import { convertibleCombination } from '../settings'

export type Combination = {
  code: string
  name: string
  optionalNo: number
  products: string[]
  /**
   * Sent to the app as `supportMultiSpecSum`.
   */
  specLimit: number
  /**
   * Lowest and highest, in kilograms. Conversion refuses a spec whose value is above the second
   * number.
   */
  weights: SpecValueScope
  /** The names of the seasonings that it feeds by itself. */
  dispenses: string[]
  /**
   * Picks every key of RecipeData that begins with `support`, so a required one added there must
   * be given for each combination here.
   */
  supports: Pick<RecipeData, Extract<keyof RecipeData, `support${string}`>>
}

/**
 * The base that the entries spread and then override. Later keys win: `stirrer` takes `withKey`
 * but ends with a condition of 0 instead of 2.
 */
const plain: Combination['supports'] = {
  supportEnterKey: false,
  supportEnterKeySetHeating: false,
  supportEnterKeyAsCondition: -1,
  supportTemperatureKey: false,
  supportStirMode: false,
  supportNaturalLanguage: false,
  supportCustomIngredient: true,
}
/**
 * Without `as const` the 2 would widen to number and lose its literal type.
 */
const withKey = { ...plain, supportEnterKey: true, supportEnterKeyAsCondition: 2 } as const
/**
 * Shared by several entries, and `boxes` uses this very array, so changing it in place would
 * affect that machine too.
 */
const liquids = ['食用油', '生抽', '老抽', '料酒', '水', '水淀粉']

/** The machines that recipes are written for. Recipes are converted from `k5` to `r28`. */
export const combinations = {
  k5: {
    code: convertibleCombination,
    name: 'K5 智能炒锅',
    optionalNo: 11,
    products: ['K5 智能炒锅'],
    specLimit: 5,
    weights: [0.1, 10],
    dispenses: ['食用油', '水'],
    supports: withKey,
  },
  r28: {
    code: '164c0538938041c7b12ce15a48a1faff',
    name: 'R28 智能炒锅',
    optionalNo: 28,
    products: ['R28 智能炒锅'],
    specLimit: 5,
    weights: [0.1, 3],
    dispenses: [...liquids, '盐', '白糖', '鸡精'],
    supports: { ...withKey, supportEnterKeySetHeating: true, supportTemperatureKey: true },
  },
  studio: {
    code: '276bd68891db425683758576f0a30cee',
    name: '研发版炒菜机',
    optionalNo: 51,
    products: ['研发版炒菜机', '调料机'],
    specLimit: 5,
    weights: [0.05, 20],
    dispenses: [...liquids, '盐', '白糖', '香醋', '蚝油'],
    supports: { ...withKey, supportEnterKeySetHeating: true, supportNaturalLanguage: true },
  },
  stove: {
    code: 'ea700c78f6e0424783b6d6e06a136800',
    name: '智能灶 + 蓝牙锅',
    optionalNo: 3,
    products: ['智能灶', '蓝牙锅'],
    specLimit: 1,
    weights: [0.1, 2],
    dispenses: [],
    supports: { ...plain, supportCustomIngredient: false },
  },
  stirrer: {
    code: 'e7b0e8c3a8f34f8d9b5c6d7e8f9a0b1c',
    name: '搅拌炒锅',
    optionalNo: 32,
    products: ['搅拌炒锅'],
    specLimit: 2,
    weights: [0.5, 15],
    dispenses: ['食用油', '水', '水淀粉'],
    supports: { ...withKey, supportEnterKeyAsCondition: 0, supportStirMode: true },
  },
  boxes: {
    code: '1064f5df24465c3e91ebaaa83b98c770',
    name: '菜盒炒菜机',
    optionalNo: 41,
    products: ['菜盒炒菜机'],
    specLimit: 3,
    weights: [0.2, 5],
    dispenses: liquids,
    supports: { ...withKey, supportEnterKeyAsCondition: 1 },
  },
  drum: {
    code: '7f15cdfbaab75652b6f9972be5ff032e',
    name: '滚筒炒菜机',
    optionalNo: 7,
    products: ['滚筒炒菜机', '调料机'],
    specLimit: 1,
    weights: [0.3, 8],
    dispenses: [...liquids, '盐'],
    supports: withKey,
  },
  dispenserStove: {
    code: 'ae75dc92deb65b5eb66e818812336c97',
    name: '智能灶 + 调料机',
    optionalNo: 5,
    products: ['智能灶', '调料机'],
    specLimit: 1,
    weights: [0.1, 2.5],
    dispenses: ['食用油', '生抽', '水', '水淀粉', '盐', '白糖'],
    supports: plain,
  },
} satisfies Record<string, Combination>

/**
 * A null or undefined code matches no entry and gives undefined.
 */
export const findCombination = (code: string | null | undefined): Combination | undefined =>
  Object.values(combinations).find((one) => one.code === code)

/**
 * For callers that cannot go on without a combination: an unknown or absent code ends the request
 * with 4040.
 */
export function combinationOf(code: string | null | undefined): Combination {
  const combination = findCombination(code)
  if (!combination) throw new Refusal(4040, '设备组合不存在')
  return combination
}

/**
 * Each combination is offered with a single option that repeats its name.
 */
export const combinationList = (): DeviceCombination[] =>
  Object.values<Combination>(combinations).map(({ code, name, optionalNo, products, weights, specLimit }) => ({
    combinationCode: code,
    combinationName: name,
    optional: [
      {
        optionalNo,
        name,
        productItems: products.map((productName) => ({ productName })),
        specValueScope: weights,
        supportMultiSpecSum: specLimit,
      },
    ],
  }))
