/*
 * Holds what the lane tests share: making stored steps, opening a recipe's lanes, finding
 * controls, turning wheels and holding a step to drag it. `openLanes` alters the sandbox's recipe
 * first, then signs in and hands over to `enterLanes`, which loads the recipe and the record
 * before it goes to the screen. The spec that comes back is the sandbox's own object, so tests can
 * read from it what was saved.
 */
import type { Locator, Page } from '@playwright/test'

import { recipeNamed } from '../../sandbox/recipes/kitchens'
import type { StoredLaneStep, StoredLaneSteps } from '../../src/services/recipes/laneSteps'
import { expect, type Phone } from '../phone'

export const SAVE = '/recipe/v2_2/recipe/step/batchUpdate'

/**
 * Shared by `stored` and `endAt`, so steps and ends made by either get different ids.
 */
let lastId = 0
/**
 * `more` may replace the id or the times, but its data is merged with the description. So
 * `stored(8, '大火', { data: { power: '3000' } })` keeps '大火' beside the power.
 */
export const stored = (second: number, description: string, more?: Partial<StoredLaneStep>): StoredLaneStep => ({
  id: ++lastId,
  index: second,
  pointTime: second,
  ...more,
  data: { description, ...more?.data },
})

/**
 * An end has no data, which is why `timeline` gives it as its second alone.
 */
export const endAt = (second: number): StoredLaneStep[] => [{ id: ++lastId, index: second, pointTime: second, data: null }]

type Wishes = { program?: StoredLaneSteps; imperial?: boolean; viewOnly?: boolean }

/** Signs in and opens the lanes of a recipe's first spec, which holds the given program or else its own. */
export async function openLanes(phone: Phone, recipeName: string, { program, imperial, viewOnly }: Wishes = {}) {
  const spec = recipeNamed(phone.sandbox.world, recipeName).specs[0]!
  if (program) spec.program = program
  if (imperial) await phone.keep({ 单位制度: '英制' })
  await phone.openSignedIn('noodle', '1001')
  await phone.dispatch({ type: 'app/getUnits' })
  await phone.dispatch({ type: 'app/getUnitFuns' })
  await enterLanes(phone, recipeName, viewOnly)
  return spec
}

export async function enterLanes(phone: Phone, recipeName: string, viewOnly = false) {
  const { recipeId, specs } = recipeNamed(phone.sandbox.world, recipeName)
  await phone.dispatch({ type: 'recipe/getDetail', payload: { recipeId } })
  await phone.dispatch({ type: 'record/init', payload: { recipeId, specId: specs[0]!.specId } })
  await phone.navigate('RecipeRecord', { recipeId, disabled: viewOnly, disableRightButton: true })
  // Hovering waits until the lanes are visible and have stopped moving, so callers can act on them
  // at once.
  await canvas(phone.page).hover()
}

export const canvas = (page: Page) => page.getByRole('region')
/**
 * Only visible buttons count, since a screen underneath may have one of the same name.
 */
export const button = (within: Page | Locator, name: string | RegExp) =>
  within.getByRole('button', { name, exact: true }).filter({ visible: true })
/**
 * Part of the title is enough here, unlike in `button` and `chip`, so '闻到香味' finds a step with a
 * longer text.
 */
export const block = (page: Page, title: string) => canvas(page).getByRole('button', { name: title })
export const chip = (page: Page, group: string, name: string) =>
  page.getByRole('group', { name: group, exact: true }).getByRole('radio', { name, exact: true })

/** Each step as its second and its text, in the order of time; the end comes last. */
export async function timeline(phone: Phone): Promise<string[]> {
  const { promptSteps, ingredientSteps, feedBoxSteps, deviceSteps, completeSteps } = (await phone.state()).record
  // The sort is stable, so steps of the same second keep the order in which the kinds are joined
  // here.
  return [...promptSteps, ...ingredientSteps, ...feedBoxSteps, ...deviceSteps, ...completeSteps]
    .sort((one, other) => one.index - other.index)
    .map(({ index, data }) => `${index} ${data?.description ?? ''}`.trim())
}

export async function turnWheel(page: Page, name: string, rows: number) {
  const wheel = page.getByRole('slider', { name, exact: true })
  // The sign of `rows` gives the direction: -5 presses ArrowUp five times, and 0 presses nothing.
  for (let row = 0; row < Math.abs(rows); row++) await wheel.press(rows < 0 ? 'ArrowUp' : 'ArrowDown')
}

/** The fingers of a touch are numbered from 0, unless they say otherwise. */
type Point = { x: number; y: number; id?: number }

/** Rests a finger, or the mouse, on something until the red line shows that it is held. */
export async function hold(page: Page, target: Locator | Point, pointer: 'finger' | 'mouse' = 'finger') {
  let at = target as Point
  if ('hover' in target) {
    // Hovering scrolls the target into view and waits until it is still. Only then is its box
    // measured, or the finger would come down beside it.
    await target.hover({ position: { x: 20, y: 8 } })
    const { x, y } = (await target.boundingBox())!
    at = { x: x + 20, y: y + 8 }
  }
  // Playwright's touchscreen can only tap. A finger that stays down and moves has to be sent
  // through the browser's own protocol.
  const screen = await page.context().newCDPSession(page)
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', ...touchPoints: Point[]) =>
    screen.send('Input.dispatchTouchEvent', { type, touchPoints })
  const isFinger = pointer === 'finger'
  await (isFinger ? touch('touchStart', at) : page.mouse.move(at.x, at.y).then(() => page.mouse.down()))
  const line = page.getByRole('timer').filter({ hasText: ':' })
  await expect(line).toBeVisible()
  return {
    line,
    // A function, because `moveBy` replaces `at`; a plain value would stay at the starting point.
    at: () => at,
    async moveBy(distance: number, steps = 5) {
      for (let step = 0; step < steps; step++) {
        at = { x: at.x, y: at.y + distance / steps }
        await (isFinger ? touch('touchMove', at) : page.mouse.move(at.x, at.y))
      }
    },
    /** A second finger comes down beside the first, moves and lifts. */
    async brush(from: Point, to: Point) {
      // Goes by touch whichever pointer holds the step, so it belongs with a hold by finger.
      await touch('touchStart', at, from)
      await touch('touchMove', at, to)
      await touch('touchEnd', { ...to, id: 1 })
    },
    async lift() {
      await (isFinger ? touch('touchEnd') : page.mouse.up())
      await expect(line).toBeHidden()
    },
  }
}
