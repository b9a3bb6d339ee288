/*
 * Plays one long day in a single session, from signing in to exporting a report. Each step builds
 * on what the ones before have saved: the dish that is created is assigned to a store and then to
 * its wok, the runs that are bought go to that wok, and the energy figure read in the data center
 * is looked for in the report and its export. Steps therefore can't be reordered or run alone.
 * Figures that depend on the sandbox's data are read first and compared as differences.
 */
import { readFileSync } from 'node:fs'

import type { Locator } from '@playwright/test'
import { strFromU8, unzipSync } from 'fflate'

import { batchPage } from '../batch/batchPage'
import { devicePage } from '../devices/devicePage'
import { block, turnWheel } from '../lanes/lanesPage'
import { expect, test } from '../phone'
import { editorPage } from '../recipe-editor/editorPage'
import { chooseDays } from '../records/calendar'
import { card, figureOn, inApril } from '../records/statistics'
import { total } from '../reports/reports'

const DISH = '土豆烧牛肉'
/** It doesn't follow its region, so it has only the recipes that are given to it. */
const STORE = '面馆第3店'
const WOK = '3店主炒锅'
const RUNS = 20

/**
 * Waits until the place shows a digit from 1 to 9, so a 0 or a blank drawn while loading isn't
 * taken for the value. It then returns the first run of digits. A place that really stays at 0
 * makes it time out.
 */
const numberIn = async (place: Locator) => Number(/\d+/.exec(await place.filter({ hasText: /[1-9]/ }).innerText())![0])

test('a working day: what one screen has saved, the others show', async ({ phone, page, sandbox }) => {
  test.slow()
  const editor = editorPage(phone)
  const recipes = batchPage(phone)
  const devices = devicePage(phone)
  const { text, button, tab, goTo, back } = devices
  const openTab = (name: string) => tab(name).last().tap()
  // Takes the parent of a label, so its text holds the label and the value together.
  const fact = (label: string) => text(label).last().locator('..')

  await inApril(phone)
  sandbox.world.compileTime = 0

  await test.step('sign in', async () => {
    await phone.open()
    await button('同意').tap()
    await openTab('我的')
    await page.getByRole('checkbox').tap({ position: { x: 8, y: 8 } })
    await page.getByPlaceholder('请输入账号').fill('noodle')
    await page.getByPlaceholder('请输入密码').fill('Abcd1234')
    await button('登录').tap()
    await text('面馆集团').tap()
    await expect(text('数据概览')).toBeVisible()
  })

  await test.step('create a recipe with a photo, two foods and a seasoning', async () => {
    await goTo('菜谱管理')
    await button('新建菜谱').tap()
    await recipes.pick('新建菜谱')
    await editor.field('菜谱名称').fill(DISH)
    await editor.row('适用设备').tap()
    await editor.chip('R28 智能炒锅').tap()
    await button('下一步').tap()
    await editor.uploadPhoto(button('上传菜谱图片'))
    // Adds a second row for foods, so that first() and last() below are different rows for beef
    // and potato.
    await button('新增一行').first().tap()
    for (const [place, name, grams] of [
      [editor.lines('食材').first(), '牛肉', '500'],
      [editor.lines('食材').last(), '土豆', '300'],
      [editor.lines('调料').first(), '盐', '6'],
    ] as const) {
      await editor.pickIngredient(place, name)
      await editor.enterQuantity(editor.line(name), grams)
      await expect(editor.line(name)).toContainText(grams)
    }
    // The 500 g and 300 g of food make the 0.8 kg; the 6 g of salt don't show in the figure.
    await expect(editor.field('出品量')).toHaveValue('0.8')
  })

  await test.step('put its steps on the lanes', async () => {
    await editor.row('烹饪过程').tap()
    await button('添加步骤').tap()
    await button('用料').tap()
    for (const name of ['牛肉', '土豆', '盐']) await button(name).tap()
    await button('保存').tap()
    // One step holds all three ingredients, but its name parts them: the salt is dispensed by the
    // machine, the meat and potatoes are put in by hand.
    await expect(block(page, '自动投放盐 6克，手动投放牛肉 500克、土豆 300克')).toBeVisible()

    await button('添加步骤').tap()
    await button('锅设置').tap()
    await openTab('控温')
    await editor.chip('180°C').tap()
    await button('时间 00:00').tap()
    await turnWheel(page, '秒', 2)
    await editor.answer('确定')
    await button('保存').tap()
    await expect(block(page, '180°C')).toBeVisible()

    await button('结束录制').tap()
    await turnWheel(page, '分钟', 2)
    await editor.answer('确定')
    await button('保存').tap()
    await expect(editor.row('烹饪过程')).toContainText('已录制2分3秒')
  })

  await test.step('submit it for test', async () => {
    await button('提交测试').tap()
    await expect(page.getByRole('heading', { name: '出品量：0.8kg' })).toBeVisible()
    await expect(recipes.rows).toHaveText([/牛肉\s*500g/, /土豆\s*300g/, /盐\s*6g/])
    await expect(page.getByRole('button', { name: '的烹饪流程' })).toContainText('2分3秒')
    await back()
    await expect(recipes.row(DISH)).not.toContainText('草稿')
    // The expected picture is read from the stored recipe at this moment, after the row has
    // stopped showing 草稿.
    await expect(recipes.row(DISH).locator('img').first()).toHaveAttribute('src', new RegExp(editor.recipe(DISH).images[0]!))
  })

  await test.step('assign it to a store', async () => {
    await button('分配菜谱').tap()
    await recipes.pick('分配菜谱')
    await recipes.tickRows(DISH)
    await button('下一步').tap()
    await editor.chooseOrg(STORE)
    await openTab('组织菜谱')
    await button(STORE).tap()
    await expect(recipes.row(DISH)).toContainText('可回收')
    await back()
  })

  await test.step("and to the store's wok", async () => {
    const wokOfRecipes = recipes.row(WOK)
    await openTab('设备菜谱')
    // What the wok should carry afterwards: the number that ends its row now, plus one for the
    // dish. It has to be read before the dish is assigned.
    const carried = Number(/\d+$/.exec(await wokOfRecipes.innerText())![0]) + 1
    await goTo('我的设备')
    await devices.row(WOK).tap()
    await openTab('设备菜谱')
    await button('分配').tap()
    await devices.ticks.filter({ hasText: DISH }).tap()
    await button('分配').tap()
    // A dish that the wok has received is no longer offered for it.
    await expect(devices.ticks.filter({ hasText: DISH })).toBeHidden()
    await button('取消').tap()
    await expect(text(DISH)).toBeVisible()
    await back()
    // The end anchor keeps an expected 13 from matching 130. Both the device list and the recipe
    // pages must show this same number.
    const counted = new RegExp(`菜谱数量\\s*${carried}$`)
    await expect(devices.row(WOK)).toHaveText(counted)
    await goTo('菜谱管理')
    await expect(wokOfRecipes).toHaveText(counted)
  })

  await test.step('buy runs and give them to that wok', async () => {
    // A locator and not a number, so it reads the current balance each time, also after other
    // screens were opened.
    const unassigned = total(page, '剩余未分配')
    await openTab('我的')
    await button('设备运行授权').tap()
    const inAccount = await numberIn(unassigned)
    await button('运行服务商城').tap()
    const offer = total(page, '按次计费').first()
    await offer.getByRole('textbox').fill(`${RUNS}`)
    await offer.getByRole('button', { name: '去购买' }).tap()
    await button('确认支付').tap()
    await button('付款').tap()
    await expect(text('订单已完成')).toBeVisible()
    // 20 runs at 0.35 each come to 7.00.
    await expect(fact('支付金额')).toContainText('7.00')
    await back(2)
    await expect(unassigned).toContainText(`${inAccount + RUNS}`)
    await back()

    await goTo('我的设备')
    await devices.row(WOK).tap()
    const onWok = await numberIn(fact('运行授权次数'))
    await button('分配次数').tap()
    // The device page has to know of the purchase too: with 100 runs before, it must offer 120.
    await expect(fact('商家剩余未分配次数')).toContainText(`${inAccount + RUNS}`)
    await editor.field('分配授权次数').fill(`${RUNS}`)
    await button('确定').tap()
    await expect(fact('运行授权次数')).toContainText(`${onWok + RUNS}`)
    await back()

    await openTab('我的')
    await button('设备运行授权').tap()
    // The 20 runs bought have all been given to the wok, so the account is back at the number it
    // began with.
    await expect(unassigned).toContainText(`${inAccount}`)
    await back()
  })

  // The step returns last month's energy figure, which the report and the exported file are
  // compared with later.
  const energy = await test.step('read last month in the data center', async () => {
    await goTo('数据中心')
    const soFarInApril = await figureOn(page, '能耗消耗')
    await chooseDays(page, '2026-03-01', '2026-03-31')
    // Waits for April's figure to go. Without this, figureOn could still read the old number and
    // pass it on as March's.
    await expect(card(page, '能耗消耗')).not.toContainText(`${soFarInApril}`)
    return figureOn(page, '能耗消耗')
  })

  await test.step('open one of its cook records', async () => {
    await card(page, '有效烹饪次数').getByRole('button').first().tap()
    const run = page.getByRole('button', { name: '开始时间' }).first()
    // The text of the list entry is kept before the tap, since the list is no longer in front when
    // the details are compared with it.
    const listed = await run.innerText()
    await run.tap()
    await expect(page.getByRole('heading', { name: listed.split('\n')[0], exact: true })).toBeVisible()
    for (const label of ['规格', '所属门店', '设备别名', '开始时间']) {
      // The label is cut off the fact, so that only its value is looked for in the entry.
      expect(listed).toContain((await fact(label).innerText()).replace(label, '').trim())
    }
    await back(2)
  })

  await test.step("open last month's report, and export it", async () => {
    await openTab('首页')
    // Read before the message is opened, because opening it must lower the count by exactly one,
    // as the end of this step checks.
    const unread = await numberIn(button('消息中心'))
    await button('消息中心').tap()
    await page.getByText('2026/03').tap()
    await expect(total(page, '能耗消耗')).toContainText(`${energy}`)

    await button('更多').tap()
    await recipes.pick('导出数据')
    await expect(button('预览文件')).toBeVisible()
    // Listening begins before the tap; a download that starts at once would otherwise be missed.
    const [file] = await Promise.all([page.waitForEvent('download'), button('预览文件').tap()])
    // An xlsx file is a zip of XML. Looking for the figure with its value tags around it keeps 12
    // from matching inside 123.
    expect(strFromU8(unzipSync(readFileSync(await file.path()))['xl/worksheets/sheet1.xml']!)).toContain(`<v>${energy}</v>`)
    await back(3)
    await expect(button('消息中心')).toContainText(`${unread - 1}`)
  })
})
