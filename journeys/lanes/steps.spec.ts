/*
 * Adds and edits the steps of each kind in the step editor and checks what ends up in the program.
 * Most tests follow one path: `openLanes` with a chosen program, then `addStep` or a tap on a
 * block, some choices, then `saveStep`, which returns the record for checking. Some also save the
 * lanes and read the sandbox's spec, to see what was sent. Recipes, combinations and lane
 * configurations are changed before the lanes open, so that the app loads them in that state.
 */
import type { Locator, Page } from '@playwright/test'

import { laneConfigOf } from '../../sandbox/programs/laneConfigs'
import { combinations } from '../../sandbox/recipes/combinations'
import { recipeNamed } from '../../sandbox/recipes/kitchens'
import { findIngredient, pickPhoto, playKeyboard } from '../controls'
import { drag } from '../finger'
import { expect, type Phone, test } from '../phone'
import { block, button, chip, endAt, openLanes, stored, timeline, turnWheel } from './lanesPage'

/**
 * Picks the alert by its text, so another one showing at the same moment does no harm.
 */
const alert = ({ page }: Phone, text: string | RegExp) => expect(page.getByRole('alert').filter({ hasText: text })).toBeVisible()

/** Saves the step, and gives the program once the lanes are back. */
async function saveStep(phone: Phone) {
  await button(phone.page, '保存').click()
  // The record is read only after the editor has closed, or it could still be the one from before
  // the save.
  await expect.poll(phone.routes).toEqual(['Main', 'RecipeRecord'])
  return (await phone.state()).record
}

/** A switch that has only just appeared is still settling, and takes no press. */
const switchOn = (within: Page | Locator) => expect(() => within.getByRole('switch').check()).toPass()

async function addStep({ page }: Phone, section: string) {
  await button(page, '添加步骤').click()
  await button(page, section).click()
}

test('ingredients come from the plan and the library, each with an amount, and write the tip', async ({ phone, page }) => {
  // Does not wait for the amount to be accepted, so it serves for the empty entry that is refused
  // as well as for a good one.
  const enterAmount = async (text: string) => {
    await page.getByLabel('填写使用量').getByRole('textbox').fill(text)
    await button(page, '确定').click()
  }
  await openLanes(phone, '香煎豆腐', { program: {} })
  await addStep(phone, '用料')
  await button(page, '生抽').click()
  await button(page, '水淀粉').click()
  await alert(phone, '水淀粉和液体调料不可同时投放')
  await button(page, '再增加一行').click()
  await button(page, '再增加一行').click()
  await alert(phone, '该机型一次最多只能添加4个用料')

  await button(page, '添加用料').first().click()
  await findIngredient(page, '青椒')
  await expect.poll(phone.routes).toEqual(['Main', 'RecipeRecord', 'AddOrEditStep'])
  await button(page, '保存').click()
  await alert(phone, '用料用量必须大于0')
  await button(page, '使用量 g').first().click()
  await enterAmount('')
  await alert(phone, '请填写使用量')
  await enterAmount('1234')
  // The button rounds 1234 g to 1.23 kg. The stored amount below is still 1234, so reopening and
  // confirming it loses nothing.
  await button(page, '1.23 kg').click()
  await button(page, '确定').click()

  const { ingredientSteps } = await saveStep(phone)
  // The list of ingredients must have just these two entries, so the row left empty is not stored.
  expect(ingredientSteps[0]?.data).toMatchObject({
    description: '自动投放生抽 15克，手动投放青椒 1.23千克',
    ingredients: [{ ingredientQuantity: 15 }, { ingredientQuantity: 1234 }],
  })

  await block(page, '生抽').click()
  await button(page.getByRole('toolbar'), '删除').click()
  await button(page, '确认删除').click()
  // An empty timeline means that no end was left behind either.
  await expect.poll(() => timeline(phone)).toEqual([])
})

test('a box needs a way of feeding, and belongs to one step', async ({ phone, page }) => {
  await openLanes(phone, '菜盒青椒肉丝')
  await addStep(phone, '菜盒')
  await expect(button(page, '一号菜盒')).toBeHidden()
  await button(page, '三号菜盒').click()
  await button(page, '保存').click()
  await alert(phone, '请选择菜盒投菜方式')
  await button(page, /^投菜方式/).click()
  await page.getByRole('radio', { name: '直接倒入' }).click()
  const { feedBoxSteps } = await saveStep(phone)
  expect(feedBoxSteps[0]?.data).toMatchObject({
    description: '自动投放三号菜盒',
    feedBoxs: [{ optionIndex: 0, shake: 0, ingredients: [] }],
  })

  // Box three was the last one free. Now that a step has it, the section can only say that none is
  // left.
  await addStep(phone, '菜盒')
  await alert(phone, '无可用菜盒')
})

test('a pot step waits for its temperature and for the key, until the key is taken off', async ({ phone, page }) => {
  // The user sees °F while steps are stored in °C.
  await openLanes(phone, '控温宫保鸡丁', { program: {}, imperial: true })
  await addStep(phone, '锅设置')
  await page.getByRole('tab', { name: '控温' }).click()
  await switchOn(page)
  // The switch makes the step end at a temperature, which cannot work while the fire is off, so a
  // temperature has to be chosen first.
  await alert(phone, '关火无法使用温控结束条件，请重新选择')
  await page.getByRole('slider').click()
  await expect(page.getByText('已选择“230°F”')).toBeVisible()
  await page.getByRole('radio', { name: '356°F' }).click()
  await button(page, /^烹饪场景/).click()
  await page.getByRole('radio', { name: '焖烧' }).click()
  await button(page, '条件').click()
  await page.getByRole('radio', { name: '按【确认】开始步骤' }).click()
  const [step] = (await saveStep(phone)).deviceSteps
  // 356°F is (356 - 32) * 5 / 9 = 180°C. The wait for the key is the start condition and the
  // temperature the end condition, so one can go without the other.
  expect(step).toMatchObject({ block: true, startCondition: 'enter=1', endCondition: 'temperature=180', data: { cookScene: '3' } })
  // `toMatchObject` lets extra fields pass, so the missing power needs a check of its own: the
  // step has a temperature instead.
  expect(step?.data).not.toHaveProperty('power')
  await expect(block(page, '356°F')).toContainText('确认前一直加热')

  await block(page, '356°F').click()
  // Opened and left alone, this step cannot be saved. Taking off the wait for the key is the
  // change that makes it possible.
  await expect(button(page, '保存')).toBeDisabled()
  await button(page, '移除按【确认】开始步骤').click()
  const [edited] = (await saveStep(phone)).deviceSteps
  expect(edited).not.toHaveProperty('startCondition')
  expect(edited?.endCondition).toBe('temperature=180')
})

test('a wait for a key that the machine lacks can be saved away', async ({ phone, page }) => {
  // Set before the lanes are opened, so the recipe is already loaded for this combination.
  recipeNamed(phone.sandbox.world, '控温宫保鸡丁').combinationCode = combinations.stove.code
  await openLanes(phone, '控温宫保鸡丁')
  const chicken = block(page, '鸡腿肉')
  await expect(chicken).toContainText('确认开始')
  await chicken.click()
  // Nothing is edited in between: opening and saving the step is enough to drop the wait.
  await saveStep(phone)
  await expect(chicken).not.toContainText('确认开始')
})

for (const recipe of ['控温宫保鸡丁', '红烧鸡翅']) {
  test(`${recipe}: a recorded pot mark can be opened above the end, and becomes what an added step with the same press is`, async ({
    phone,
    page,
  }) => {
    await openLanes(phone, recipe, { program: {} })
    await button(page, '计时器').click()
    await button(page, '标记锅').click()
    await button(page, '结束录制').click()
    await button(page, '确定').click()
    const mark = block(page, '空标记')
    // Clicks close to the mark's lower edge, the part that a near end would cover first.
    await mark.click({ position: { x: 20, y: (await mark.boundingBox())!.height - 4 } })
    await page.getByRole('radio', { name: '2000W' }).click()
    const [recorded] = (await saveStep(phone)).deviceSteps

    await addStep(phone, '锅设置')
    await page.getByRole('radio', { name: '2000W' }).click()
    const [added] = (await saveStep(phone)).deviceSteps
    // The whole data is compared, so a default that only one of the two ways fills in would show.
    expect(recorded?.data).toEqual(added?.data)
  })
}

test('a pot mark opens with the settings in force, stays empty when it is only looked at, and changes where it is pressed', async ({
  phone,
  page,
}) => {
  const data = { power: '3000', direction: '1', speed: '3', position: '1' }
  await openLanes(phone, '控温宫保鸡丁', { program: { deviceSteps: [stored(0, '大火', { data })], completeSteps: endAt(300) } })
  const start = Date.now()
  // Pins the page's time while its timers go on, so the timer can be set to an exact second
  // without waiting for it.
  await page.clock.setFixedTime(start)
  await button(page, '计时器').click()
  await button(page, '开始计时').click()
  for (const second of [20, 40]) {
    // Puts the marks at the seconds 20 and 40.
    await page.clock.setFixedTime(start + second * 1000)
    await expect(page.getByRole('timer')).toHaveText(`00:${second}`)
    await button(page, '标记锅').click()
  }
  await button(page, '停止计时').click()
  await page.clock.setSystemTime(start + 60_000)
  // Reads the record anew at each call. An empty mark prints as 'null null': both values are there
  // as null, while a missing one would print as 'undefined'.
  const settings = async () => (await phone.state()).record.deviceSteps.map((step) => `${step.data?.power} ${step.data?.speed}`)

  await block(page, '空标记').last().click()
  await expect(page.getByRole('radio', { name: '3000W' })).toBeChecked()
  await button(page, '返回').last().click()
  await expect.poll(phone.routes).toEqual(['Main', 'RecipeRecord'])
  // The mark showed 3000W as checked, but that was only the setting in force; going back must not
  // write it into the step.
  expect(await settings()).toEqual(['3000 3', 'null null', 'null null'])

  await block(page, '空标记').last().click()
  await page.getByRole('radio', { name: '快速' }).click()
  await saveStep(phone)
  // Only one empty mark is left, the one at second 20, so no `last()` is needed. It is saved
  // without a choice and takes over the settings in force.
  await block(page, '空标记').click()
  await saveStep(phone)
  // The speed chosen at second 40 stays there. The mark at 20 comes before it and takes power 3000
  // and speed 3 from the step at 0.
  expect(await settings()).toEqual(['3000 3', '3000 3', '3000 4'])
})

test('a new pot step keeps the fire that burns at its second, and what another machine calls off is off here', async ({ phone, page }) => {
  recipeNamed(phone.sandbox.world, '控温宫保鸡丁').combinationCode = combinations.k5.code
  const hot = stored(0, '大火', { data: { power: '3000', direction: '1', speed: '3', position: '1' } })
  // Turned off by a temperature of 0, with no power at all. In this combination it must show as
  // 关火, and it is saved below with the power '0'.
  const off = stored(60, '关火', { data: { temperature: '0', speed: '1' } })
  const spec = await openLanes(phone, '控温宫保鸡丁', { program: { deviceSteps: [hot, off], completeSteps: endAt(90) } })
  await expect(button(page, '保存')).toBeEnabled()
  const expectLit = async (...names: string[]) => {
    for (const name of names) await expect(page.getByRole('radio', { name, exact: true })).toBeChecked()
  }
  const moveBy = async (minutes: number) => {
    await button(page, /^时间/).click()
    await turnWheel(page, '分钟', minutes)
    await button(page, '确定').click()
  }

  await addStep(phone, '锅设置')
  await expectLit('3000W', '中速')
  await page.getByRole('radio', { name: '快速' }).click()
  // At minute 1 the step at second 60 is in force, so the untouched fire changes to 关火. The speed
  // was chosen by hand and stays.
  await moveBy(1)
  await expectLit('关火', '快速')
  // Back at second 0 the fire is 3000W again, so the detour through 关火 has left no trace in the
  // step.
  await moveBy(-1)
  await expectLit('3000W', '快速')
  await saveStep(phone)
  await button(page, '保存').click()
  await expect.poll(phone.routes).toEqual(['Main'])
  // The new step comes first, though the old one has the same second 0.
  expect(spec.program.deviceSteps!.map(({ data }) => `${data?.power} ${data?.speed}`)).toEqual(['3000 4', '3000 3', '0 1'])
})

test('only what is touched changes, and where a temperature is set no loop is waited for', async ({ phone, page }) => {
  const config = laneConfigOf(combinations.r28.code, (text) => text)
  // The first configuration gets the loops of another one, so that the editor has both
  // temperatures and loops to offer. The second argument of `laneConfigOf` hands texts back
  // unchanged.
  const loops = laneConfigOf(combinations.stirrer.code, (text) => text).device?.data?.filter(({ name }) => name === 'rgTempLoop') ?? []
  phone.sandbox.control.answerWith('/recipe/recipe/lane/config', {
    ...config,
    device: { enable: true, data: [...(config.device?.data ?? []), ...loops] },
  })
  // Has a power and an end condition but no direction, speed or position. The last check of this
  // test shows whether editing the time filled any of them in.
  const untilHot = stored(20, '大火把锅烧到冒烟', { endCondition: 'temperature=180', data: { power: '3000' } })
  const spec = await openLanes(phone, '控温宫保鸡丁', { program: { deviceSteps: [untilHot], completeSteps: endAt(30) } })
  await block(page, '大火').click()
  await button(page, /^时间/).click()
  await turnWheel(page, '秒', -5)
  await button(page, '确定').click()
  await saveStep(phone)

  await addStep(phone, '锅设置')
  await page.getByRole('tab', { name: '控温' }).click()
  await page.getByRole('radio', { name: '180°C' }).click()
  await switchOn(page)
  await saveStep(phone)
  await button(page, '保存').click()
  await expect.poll(phone.routes).toEqual(['Main'])
  const [added, edited] = spec.program.deviceSteps!
  expect(added).toMatchObject({ endCondition: 'temperature=180', data: { temperature: '180' } })
  // A step with a set temperature waits for that temperature, so no loop may come along, although
  // the configuration offers some.
  expect(added?.data).not.toHaveProperty('rgTempLoop')
  expect(edited).toMatchObject({ index: 1, endCondition: 'temperature=180' })
  // An exact comparison, unlike the one before: a field added to the data by the edit would fail
  // it.
  expect(edited?.data).toEqual({ description: '大火把锅烧到冒烟', power: '3000' })
})

test('a typed speed is checked before it is saved, and stirring returns as it was switched off', async ({ phone, page }) => {
  const config = laneConfigOf(combinations.drum.code, (text) => text)
  const [cooking, feeding] = config.device?.data?.find(({ name }) => name === 'position')?.data ?? []
  // Changed before the configuration is handed over as the answer. The first band now ends at 61,
  // to meet the second one.
  Object.assign(cooking!, { range: [20, 61] })
  phone.sandbox.control.answerWith('/recipe/recipe/lane/config', config)
  await openLanes(phone, '滚筒炒面')
  const speed = page.getByLabel('转速值（可填数值100~200）')
  await block(page, '3000瓦').click()
  await speed.clear()
  // Typed digit by digit, so the field passes through 1 and 12. Both lie below 100 and must not be
  // corrected while the user is still typing.
  await speed.pressSequentially('120')
  await chip(page, '搅拌状态', '不搅拌').click()
  await expect(chip(page, '搅拌速度', '慢速')).toBeHidden()
  await chip(page, '搅拌状态', '搅拌').click()
  // Switching the stirring off and on again brings back its direction and speed, and the typed 120
  // is untouched by it.
  expect((await saveStep(phone)).deviceSteps[0]?.data).toMatchObject({ speed: '120', direction: '2', stirSpeed: '60' })

  await block(page, '3000瓦').click()
  await speed.fill('9999')
  // 9999 is outside the 100~200 that the label names. It is stored as 150, not cut to the nearest
  // limit.
  expect((await saveStep(phone)).deviceSteps[0]?.data?.speed).toBe('150')

  // Where two bands share an end, the chosen one stays.
  await block(page, '3000瓦').click()
  await chip(page, '锅体角度', '投料').click()
  // The label carries the range of the second band, so the field would no longer be found if 61
  // switched the choice to the first.
  const angle = page.getByLabel(`锅体角度值（可填数值${feeding?.range?.join('~')}）`)
  await angle.fill('61')
  await angle.blur()
  // A touch beside the digits lets the user go on behind them.
  await angle.tap({ position: { x: 2, y: 20 } })
  // '61' has two digits, so 2 is the place behind them, although the tap came in front.
  await expect.poll(() => angle.evaluate((field: HTMLInputElement) => field.selectionStart)).toBe(2)
  await angle.fill('85')
  expect((await saveStep(phone)).deviceSteps[0]?.data?.position).toBe('85')
})

test('a loop is tuned in °F and stored in °C', async ({ phone, page }) => {
  const rgTempLoop = { name: '180℃', value: '1', valueExtend: { targetTemperature: 103, maxPower: 5000 } }
  const data = { rgTempLoop, direction: '3', position: '1' }
  await openLanes(phone, '红烧鸡翅', { program: { deviceSteps: [stored(0, '预热', { data })] }, imperial: true })
  // Does not wait for the dialog to close, since a value that is refused keeps it open for the
  // next steps.
  const tune = async (label: string, text: string) => {
    await button(page, /^目标温度/).click()
    await page.getByLabel(label).fill(text)
    await button(page, '确认').click()
  }
  await block(page, '预热').click()
  await switchOn(page)
  await tune('目标温度', '500')
  // The limits are shown in °F as well: 212 is 100°C and 482 is 250°C, so 500 is too high.
  await alert(phone, /范围：212~482$/)
  await button(page, '恢复默认').click()
  // 356°F is 180°C, the value of the untouched loop. Cancelling afterwards leaves only the power
  // to be changed.
  await expect(page.getByLabel('目标温度')).toHaveValue('356')
  await button(page, '取消').click()
  await tune('最大功率', '3000')
  // Of the loop only the power has changed. The end condition uses the loop's own target of 103,
  // not the 180 in its name.
  expect((await saveStep(phone)).deviceSteps[0]).toMatchObject({
    endCondition: 'T2=103',
    data: { rgTempLoop: { name: '180℃', valueExtend: { targetTemperature: 103, maxPower: 3000 } } },
  })
})

test('on a small phone a loop is tuned between the top of the window and the keyboard', async ({ phone, page }) => {
  await page.setViewportSize({ width: 320, height: 568 })
  await playKeyboard(page)
  const loops = laneConfigOf(combinations.stirrer.code, (text) => text).device?.data
  const szTempLoop = loops?.find(({ name }) => name === 'szTempLoop')?.data?.[0]
  await openLanes(phone, '红烧鸡翅', { program: { deviceSteps: [stored(0, '收汁', { data: { szTempLoop } })] } })
  await block(page, '收汁').click()
  await button(page, /^最大功率/).click()
  const dialog = page.getByRole('dialog').last()
  for (const name of ['最大功率', '结束温度']) {
    const field = dialog.getByRole('textbox', { name })
    await field.click()
    // A trial click does everything but click: it fails when something covers the part or it
    // cannot be scrolled into view. It is repeated for each field in focus, so no field or button
    // may become out of reach.
    for (const part of [field, ...(await dialog.getByRole('button').all())]) await part.click({ trial: true })
  }
})

test('the power slider skips what lies below the lowest level', async ({ phone, page }) => {
  await openLanes(phone, '宫保鸡丁', { program: {} })
  await addStep(phone, '锅设置')
  // A tap near the left end falls below the lowest level and still gives 500w.
  await page.getByRole('slider').tap({ position: { x: 42, y: 18 } })
  await expect(page.getByText('已选择“500w”')).toBeVisible()
  await page.getByRole('slider').hover()
  await page.mouse.down()
  // Goes almost to the right edge in many small moves, as a real drag would, and ends at the top
  // level.
  await page.mouse.move(389, 600, { steps: 30 })
  await page.mouse.up()
  expect((await saveStep(phone)).deviceSteps[0]?.data?.power).toBe('5000')
})

test('a finger that scrolls over the power slider, or stops the page there, leaves the heat', async ({ phone, page }) => {
  await openLanes(phone, '宫保鸡丁', { program: {} })
  await addStep(phone, '锅设置')
  const slider = page.getByRole('slider')
  const expectPower = (watts: string) => expect(slider).toHaveAttribute('aria-valuetext', watts)
  const top = async () => (await slider.boundingBox())!.y
  const y = await top()
  // Each stop is given as pixels to the right and upwards from the start, not from the stop
  // before. With [20, 5] the finger goes to x 170 and 5 pixels up.
  const along = (...way: [number, number][]) => {
    const [from, ...stops] = [[0, 0], ...way].map(([right, up]) => ({ x: 150 + right!, y: y + 18 - up! }))
    return drag(page, from!, stops, 600)
  }
  // The finger first goes sideways, 20 against 5, so it belongs to the slider. The long way up
  // afterwards must not scroll the page.
  await along([20, 5], [20, 200])
  await expectPower('2100w')
  expect(await top()).toBe(y)
  // Here it first goes up, 10 against 5, so it belongs to the page. Going 100 to the right
  // afterwards must not change the power.
  await along([5, 10], [100, 150])
  await expect.poll(top).toBeLessThan(y - 50)
  await expectPower('2100w')

  // So high that it lies under the finger wherever the page rolls.
  await page.addStyleTag({ content: `[role=slider], :has(> [role=slider]), :has(> * > [role=slider]) { height: 90000px !important }` })
  // On a busy machine the page may have come to rest before the second finger is there.
  await expect(async () => {
    // Every attempt sets 1800w anew, so one that failed before leaves nothing behind for the next.
    await page.touchscreen.tap(150, 650)
    await expectPower('1800w')
    // So fast a swipe leaves the page rolling when the finger lifts. The next touch, at x 300,
    // only stops it; taken as a tap on the slider it would set another power.
    await drag(page, { x: 200, y: 700 }, { x: 200, y: 100 }, 80)
    await page.touchscreen.tap(300, 650)
    await page.waitForTimeout(100)
    expect(await slider.getAttribute('aria-valuetext')).toBe('1800w')
  }).toPass()
})

test('a step takes a picture, and a typed tip stays until the usual one is asked for', async ({ phone, page }) => {
  await openLanes(phone, '滚筒炒面', { program: {} })
  await addStep(phone, '用料')
  const tip = page.getByPlaceholder('添加内容')
  await tip.fill('沿锅边淋入')
  await button(page, '生抽、老抽、料酒').click()
  await switchOn(page.getByRole('group', { name: '抬起搅拌爪' }))
  // Choosing ingredients writes a tip of its own, but not over one that was typed.
  await expect(tip).toHaveValue('沿锅边淋入')
  await button(page, '恢复默认').click()
  await button(page, '确认').click()
  await expect(tip).toHaveValue('自动投放生抽 20克、老抽 5克、料酒 8克')

  // The way to the picture is passed as a function, so `pickPhoto` can take part while the steps
  // run.
  await pickPhoto(phone, async () => {
    await button(page, '图片').click()
    await page.getByText('从照片图库中选择').click()
    await button(page, '同意').click()
  })
  await expect(button(page, '移除图片')).toBeVisible()
  const { ingredientSteps } = await saveStep(phone)
  // The tip counts as the usual one again, since it was restored, and there is exactly one
  // picture.
  expect(ingredientSteps[0]?.data).toMatchObject({ customizeDescription: false, enableRaiseStirArm: 1, images: [expect.any(String)] })
})
