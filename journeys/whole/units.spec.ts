/*
 * Runs one recipe through the editor, the preview and the cooking screen in both unit systems,
 * then compares it with a copy taken at the start. Units may change only what is shown, never what
 * is stored. The order matters: the second pass goes from imperial back to metric and so shows
 * whether the way back works.
 */
import { devicePage } from '../devices/devicePage'
import { block } from '../lanes/lanesPage'
import { expect, test } from '../phone'
import { editorPage } from '../recipe-editor/editorPage'
import { inApril } from '../records/statistics'

/**
 * Both rows describe the same amounts: 400 g is 14.11 oz, 0.41 kg is 0.904 lb, and 180 °C is 180 ×
 * 9 / 5 + 32 = 356 °F.
 */
const systems = [
  { system: '英制', output: '0.904', weight: 'lb', prawns: '14.11', amount: 'oz', heat: '356°F' },
  { system: '公制', output: '0.41', weight: 'kg', prawns: '400', amount: 'g', heat: '180°C' },
]

test('weights and temperatures follow the unit system there and back, and the recipe stays as it is stored', async ({ phone, page }) => {
  test.slow()
  const editor = editorPage(phone)
  const { text, button, tab, goTo, back } = devicePage(phone)
  await inApril(phone)
  const recipe = Object.assign(editor.recipe('控温焖虾'), { recipeStatus: -1 })
  // Cloned after the status is set, so that this change of the test's own doesn't count as a
  // difference at the end.
  const stored = structuredClone(recipe)
  await editor.signIn()

  for (const { system, output, weight, prawns, amount, heat } of systems) {
    await tab('我的').last().tap()
    await editor.row('菜谱计量单位').tap()
    await editor.chip(system).tap()
    await button('完成').tap()

    await goTo('菜谱管理')
    await text('控温焖虾').tap()
    await expect(editor.field('出品量')).toHaveValue(output)
    // Fields are opened and the quantity confirmed without a change, which is where rounding could
    // creep in: 14.11 oz turned back into grams gives about 400.01, not 400.
    await editor.field('出品量').tap()
    await editor
      .line('基围虾')
      .getByRole('button', { name: `${prawns} ${amount}` })
      .tap()
    await editor.answer('确定')
    await editor.row('烹饪过程').tap()
    await block(page, heat).tap()
    await expect(editor.chip(heat)).toBeChecked()
    await back(2)
    await button('预览').tap()
    await expect(page.getByRole('heading', { name: '出品量' })).toContainText(weight)
    await expect(editor.line('基围虾').last()).toContainText(prawns + amount)
    await back(2)

    await tab('首页').tap()
    await button('菜谱烹饪').tap()
    await page.getByRole('button', { name: '烹饪完成' }).first().tap()
    await expect(text('烹饪量').locator('..')).toContainText(weight)
    await expect(page.getByRole('listitem').filter({ hasText: '【调料】' }).first()).toContainText(amount)
    await back(2)
  }
  expect(recipe).toEqual(stored)
})
