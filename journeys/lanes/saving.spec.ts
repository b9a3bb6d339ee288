/*
 * Saves programs while single requests are refused, held back or lost, and checks what the user is
 * told and what the screens show. `openFromEditor` goes in through the recipe's editor, for the
 * test that must come back to it; the others open the lanes directly. The last test is about
 * blocks that lie close together in time.
 */
import type { Page } from '@playwright/test'

import { recipeNamed } from '../../sandbox/recipes/kitchens'
import { expect, type Phone, test } from '../phone'
import { block, button, endAt, openLanes, SAVE, stored } from './lanesPage'

const DETAIL = '/recipe/recipe/spec/getDetail'
const WEIGHT = '/recipe/recipe/spec/update'
const SEASONINGS = '/recipe/merchant/recipe/getSupportedSeasoningList'

/** Opens the lanes from the recipe's editor, with one food on them and an end. */
async function openFromEditor({ sandbox, openSignedIn, dispatch, navigate, page }: Phone) {
  const { recipeId, specs } = recipeNamed(sandbox.world, '控温宫保鸡丁')
  const spec = specs[0]!
  const food = { ...spec.lines.find(({ ingredientType }) => ingredientType === 0)!, ingredientQuantity: 300 }
  // Changes the sandbox's own spec before signing in, so the app loads these values. The program
  // has no end, which is why saving asks for one.
  Object.assign(spec, {
    specValue: 1,
    specValueSource: 2,
    program: { ingredientSteps: [stored(5, '下锅', { data: { ingredients: [food] } })] },
  })
  await openSignedIn('noodle', '1001')
  await Promise.all([dispatch({ type: 'app/getUnits' }), dispatch({ type: 'app/getUnitFuns' })])
  await navigate('RecipeEdit', { recipeId })
  await button(page, /烹饪过程/).click()
  await block(page, '下锅').waitFor()
  return spec
}

/**
 * With the only step gone, saving asks for the end. The time offered is accepted as it is, which
 * gives an end at one second.
 */
async function deleteStepAndEnd(page: Page) {
  await block(page, '下锅').click()
  await button(page.getByRole('toolbar'), '删除').click()
  await button(page, '确认删除').click()
  await button(page, '保存').click()
  await button(page, '确定').click()
}

test('a program that was stored is left at once and shown in the editor, whatever becomes of the rest', async ({ phone, page }) => {
  const { control } = phone.sandbox
  const spec = await openFromEditor(phone)
  const editor = ['Main', 'RecipeEdit']
  const status = button(page, /烹饪过程/)

  // The steps get stored while the update of the yield is refused, and the message has to tell the
  // two apart.
  control.refuse(WEIGHT, undefined, 1)
  // The reload's answer waits until `sendDetail` is called. The return to the editor and its
  // '已录制1秒' therefore cannot come from fresh details.
  const sendDetail = control.holdAnswer(DETAIL)
  await deleteStepAndEnd(page)
  await expect(page.getByText('步骤已保存，出品量保存失败')).toBeVisible()
  await expect.poll(phone.routes).toEqual(editor)
  await expect(status).toContainText('已录制1秒')
  sendDetail()

  await status.click()
  await block(page, '烹饪结束(预计0分1秒)').click()
  // One row down turns the end from one second to two.
  await page.getByRole('slider', { name: '秒', exact: true }).press('ArrowDown')
  await button(page, '确定').click()
  control.addFault({ path: DETAIL, drop: true })
  // The save loses its answer and the reload is dropped, yet success is reported. The check of the
  // sandbox's spec below shows that the end at second 2 was really stored.
  control.addFault({ path: SAVE, lost: true })
  await button(page, '保存').click()
  await expect(page.getByText('保存成功')).toBeVisible()
  await expect(status).toContainText('已录制2秒')
  expect(spec.program.completeSteps).toMatchObject([{ index: 2 }])
})

test('without a network the choice of an end says so, and is there when it is back', async ({ phone, page }) => {
  await openLanes(phone, '控温宫保鸡丁', { program: { promptSteps: [stored(1, '甲')] } })
  await button(page, '添加步骤').click()
  // This save closes the step; the next one, made offline, is for the whole program.
  await button(page, '保存').click()
  await page.context().setOffline(true)
  await button(page, '保存').click()
  await expect(page.getByText('当前网络不可用')).toBeVisible()
  await page.context().setOffline(false)
  await button(page, '保存').click()
  await expect(page.getByText('确定烹饪结束时间')).toBeVisible()
})

test('no ingredients are put together before the machine has said which it keeps apart', async ({ phone, page }) => {
  const { control } = phone.sandbox
  // Refused until `clearFaults`. Before the list is there, no second row may be added; after the
  // reload the rule about 水淀粉 applies.
  control.refuse(SEASONINGS)
  await openLanes(phone, '香煎豆腐', { program: {} })
  await button(page, '添加步骤').click()
  await button(page, '用料').click()
  await expect(button(page, '再增加一行')).toBeHidden()
  control.clearFaults()
  await page.getByText('加载失败,点击重新加载').click()
  await button(page, '水淀粉').click()
  await button(page, '生抽').click()
  await expect(page.getByText('水淀粉和液体调料不可同时投放')).toBeVisible()
})

test('the last step can be read and opened, however soon the end comes', async ({ phone, page }) => {
  const program = { promptSteps: [stored(30, '闻到香味后下鸡丁')], completeSteps: endAt(31) }
  await openLanes(phone, '控温宫保鸡丁', { program })
  const step = (await block(page, '闻到香味').boundingBox())!
  const end = (await block(page, '烹饪结束(预计0分31秒)').boundingBox())!
  // The end is only one second after the step, yet it must start below the step's lower edge, give
  // or take a pixel.
  expect(end.y).toBeGreaterThanOrEqual(step.y + step.height - 1)
  // Clicks four pixels above that lower edge by coordinates, so an end lying over the step would
  // take the click and the tip would not open.
  await page.mouse.click(step.x + 20, step.y + step.height - 4)
  await expect(page.getByPlaceholder('添加内容')).toHaveValue('闻到香味后下鸡丁')
})
