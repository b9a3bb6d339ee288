/*
 * Builds the object of locators and actions with which the editor journeys read and operate one
 * phone in one language. It extends what `recipePage` gives: labels of the app go through `t`,
 * while names of ingredients and specs are matched as they stand. A journey first prepares the
 * sandbox world, then calls `edit`, which signs in and waits for the editor, and after that uses
 * the locators. Since these are resolved anew at each use, they can be taken before the screens
 * exist.
 */
import { dishNamed, specOfDish } from '../../sandbox/recipes/dishes'
import { kitchenIn, recipeNamed } from '../../sandbox/recipes/kitchens'
import type { Recipe } from '../../sandbox/recipes/records'
import { findIngredient, pickPhoto } from '../controls'
import { expect, type Phone } from '../phone'
import { recipePage } from '../recipes/recipePage'

export const SPEC = '/recipe/recipe/spec'
export const LINE = '/recipe/v2/recipe/ingredient'

type Opening = { as?: string; imperial?: boolean }

/** What a user finds in a recipe's editor and on its page. */
export function editorPage(phone: Phone, language: 'zh' | 'en' = 'zh') {
  const { page, sandbox } = phone
  const { t, button, text, sent } = recipePage(phone, language)
  const field = (name: string) => page.getByRole('textbox', { name: t(name), exact: true }).filter({ visible: true })
  const dialog = page.getByRole('dialog').last()
  const lines = (kind: string) => page.getByRole('group', { name: t(kind), exact: true }).getByRole('listitem')
  const line = (name: string) => page.getByRole('listitem').filter({ has: page.getByText(name, { exact: true }), visible: true })

  // Language and unit system are kept before the app opens; the store and the units are dispatched
  // after it, since that needs a running app. Journeys that start on another screen than the
  // editor call this directly.
  async function signIn({ as = 'noodle', imperial = false }: Opening = {}) {
    sandbox.world.compileTime = 0
    await phone.keep({ '@lng': language, 单位制度: imperial ? '英制' : '公制' })
    await phone.openSignedIn(as)
    await phone.dispatch({ type: 'user/updateState', payload: { storeInfo: { store_id: '1001-1' } } })
    await Promise.all([phone.dispatch({ type: 'app/getUnits' }), phone.dispatch({ type: 'app/getUnitFuns' })])
  }
  return {
    ...{ t, button, text, sent, field, dialog, lines, line, signIn },
    row: (title: string) => page.getByRole('button').filter({ has: page.getByText(t(title), { exact: true }), visible: true }),
    chip: (name: string) => page.getByRole('radio', { name, exact: true }).filter({ visible: true }),
    answer: (name: string) => dialog.getByRole('button', { name: t(name), exact: true }).click(),
    recipe: (name: string) => recipeNamed(sandbox.world, name),

    /** A draft whose steps use 牛肉 300 g, 土豆 200 g and 盐 3 g. */
    stew(): Recipe {
      const recipe = recipeNamed(sandbox.world, '新菜构思')
      const moves: Parameters<typeof specOfDish>[1]['moves'] = [
        [10, { 牛肉: 300, 土豆: 200 }],
        [40, { 盐: 3 }],
      ]
      const dish = { ...dishNamed('番茄炒蛋'), moves }
      // Replaces whatever specs the draft had, so it has to run before `edit` loads the recipe.
      // The returned recipe is the one in the world, where later saves show up.
      recipe.specs = [specOfDish(kitchenIn(sandbox.world, '1001'), dish, recipe.combinationCode)]
      return recipe
    },
    async edit({ recipeId }: Recipe, opening?: Opening) {
      await signIn(opening)
      await phone.navigate('RecipeEdit', { recipeId })
      // Without this wait the first press of a journey could come before the recipe has loaded.
      await expect(button('提交测试')).toBeEnabled()
    },
    /** Each organisation keeps its own recipes from now on. */
    isolate: () => void (sandbox.world.merchants.find(({ merchantId }) => merchantId === '1001')!.recipeIsoMode = 1),
    async chooseOrg(name: string) {
      await page.getByRole('checkbox', { name, exact: true }).click()
      await button('确定').click()
    },
    async pickIngredient(place: ReturnType<typeof line>, name: string) {
      await place.getByRole('button').first().click()
      await findIngredient(page, name)
    },
    async enterQuantity(place: ReturnType<typeof line>, quantity: string, unit?: [from: string, to: RegExp]) {
      // A line's first button holds its ingredient, the last its quantity.
      await place.getByRole('button').last().click()
      if (unit) {
        await dialog.getByRole('button', { name: unit[0], exact: true }).click()
        await page.getByText(unit[1]).click()
      }
      await page.getByRole('dialog').getByRole('textbox').fill(quantity)
      await page
        .getByRole('dialog')
        .getByRole('button', { name: t('确定'), exact: true })
        .click()
    },
    /** Moves the wheel of whole servings by some rows. */
    async pickServings(shown: string, rows: number) {
      await text(shown).click()
      const wheel = page.getByRole('slider').first()
      // One key press moves the wheel by one row: -1 presses ArrowUp once, 2 presses ArrowDown
      // twice, and 0 leaves it alone.
      for (let row = 0; row < Math.abs(rows); row++) await wheel.press(rows < 0 ? 'ArrowUp' : 'ArrowDown')
      await button('确定').last().click()
    },
    /** The first of a run: the app asks for consent. */
    async uploadPhoto(place: ReturnType<typeof line>) {
      await pickPhoto(phone, async () => {
        await place.click()
        await text('从照片图库中选择').click()
        await button('同意').click()
      })
      await expect(text('图片上传成功')).toBeVisible()
    },
    async enterWeight(weight: string) {
      await field('出品量').fill(weight)
      // Leaving the field is what ends the typing. Journeys in which the next press should do that
      // fill the field themselves.
      await field('出品量').blur()
    },
  }
}
