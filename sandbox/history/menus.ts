/*
 * Works out which dishes a machine can cook: the recipes it carries, split into specs and kept if
 * their length suits the model. `isSameMenu` tells whether two such lists are interchangeable.
 */
import { assignedTo, heldBy, storeRecipesOf } from '../devices/carried'
import type { Device } from '../devices/records'
import type { World } from '../frame/world'
import { type Recipe, type Spec, stepsOf } from '../recipes/records'

/** A spec as a kitchen has cooked it. */
export type Dish = { recipe: Recipe; spec: Spec; seconds: number }

const SHORTEST = 120
/**
 * In seconds. With 0 as the limit nothing reaches `SHORTEST`, so pots and scales have empty menus.
 */
const LONGEST = { wok: 360, stove: 360, range: 1500, pot: 0, scale: 0 }

/** By program, as a save replaces it whole. */
const lengths = new WeakMap<Spec['program'], number>()

function secondsOf(spec: Spec): number {
  // The highest step index is the length: steps at 0, 30 and 150 give 150. A spec without steps
  // gives 0 and drops off the menu.
  const seconds = lengths.get(spec.program) ?? Math.max(0, ...stepsOf(spec).map(({ index }) => index ?? 0))
  lengths.set(spec.program, seconds)
  return seconds
}

function carriedBy(world: World, device: Device): Recipe[] {
  if (device.model !== 'stove') return assignedTo(world, device)
  const held = new Set(heldBy(world, device).map(({ recipe }) => recipe))
  // Filtering the store's list keeps its order, which the menu passes on.
  return storeRecipesOf(world, device).filter((recipe) => held.has(recipe))
}

/** What a machine can cook of all that it carries, the favourites first. */
export function menuOf(world: World, device: Device): Dish[] {
  return carriedBy(world, device)
    .filter(({ enabled, recipeStatus }) => enabled && recipeStatus !== -1)
    .flatMap((recipe) => recipe.specs.map((spec) => ({ recipe, spec, seconds: secondsOf(spec) })))
    .filter(({ seconds }) => seconds >= SHORTEST && seconds <= LONGEST[device.model])
}

/**
 * Order counts, and specs are compared as objects. The seconds are compared too, since a spec can
 * get a new program.
 */
export const isSameMenu = (one: Dish[], other: Dish[]) =>
  one.length === other.length && one.every(({ spec, seconds }, at) => spec === other[at]!.spec && seconds === other[at]!.seconds)
