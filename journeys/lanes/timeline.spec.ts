/*
 * Drives the lane editor in a browser, from opening a stored program through dragging, recording
 * and editing to what is kept. A test usually seeds a program, acts on blocks found by their text,
 * and then compares the timeline as "second name" entries, where the end of cooking is a bare
 * second. The canvas draws ten pixels to a second, so a distance moved can be read as a change of
 * time. Two rules return in many tests: the end stays at least one second behind the last step,
 * and the first step behind one that waits sits one second after it.
 */
import { DOUBLE_TAP } from '../../src/components/basics/doubleTap'
import { atOnce } from '../controls'
import { drag } from '../finger'
import { expect, test } from '../phone'
import { block, button, canvas, endAt, enterLanes, hold, openLanes, SAVE, stored, timeline, turnWheel } from './lanesPage'

const WOK = '控温宫保鸡丁'
/**
 * The step ends at a temperature and not after a set time, so the steps behind it have no fixed
 * distance to it.
 */
const waitingPot = (second: number) => stored(second, '热锅', { endCondition: 'temperature=180', data: { temperature: '180' } })
/**
 * Names follow the order of the arguments, not the seconds: prompts(6, 20) gives 甲 at 6 and 乙 at
 * 20. There are four names, so a fifth second would get none.
 */
const prompts = (...seconds: number[]) => seconds.map((second, at) => stored(second, '甲乙丙丁'[at]!))

for (const pointer of ['finger', 'mouse'] as const) {
  test(`a block that the ${pointer} holds lands where the line shows, unless another screen comes between`, async ({ phone, page }) => {
    await openLanes(phone, WOK, { program: { deviceSteps: [waitingPot(5)], promptSteps: prompts(6, 20) } })
    const near = await hold(page, block(page, '甲'), pointer)
    // Ninety pixels would mean 6 + 9 = 15, still before 乙 at 20. 甲 thus remains the first step
    // behind the waiting pot and snaps back to 5 + 1 = 6, which leaves nothing to save.
    await near.moveBy(90)
    await expect(near.line).toHaveText('00:06')
    await near.lift()
    await expect(button(page, '保存')).toBeDisabled()

    const far = await hold(page, block(page, '甲'), pointer)
    // Now 6 + 19 = 25 passes 乙. 乙 becomes the first step behind the pot and is drawn from 20 to 6,
    // while 甲 keeps the 25 that the line showed.
    await far.moveBy(190)
    await expect(far.line).toHaveText('00:25')
    await far.lift()
    expect(await timeline(phone)).toEqual(['5 热锅', '6 乙', '25 甲'])
    expect(await phone.routes()).toEqual(['Main', 'RecipeRecord'])

    const interrupted = await hold(page, block(page, '甲'), pointer)
    await interrupted.moveBy(100)
    // The screen changes while the block is still held, so the later lift must not drop it: the
    // timeline has to equal the one before this hold.
    await phone.navigate('About')
    await interrupted.lift()
    expect(await timeline(phone)).toEqual(['5 热锅', '6 乙', '25 甲'])
  })
}

test('a finger that moves at once scrolls; one that rests on an empty lane brings a step of that lane', async ({ phone, page }) => {
  await openLanes(phone, WOK, { program: { promptSteps: prompts(30), deviceSteps: [stored(0, '开火', { data: { power: '2000' } })] } })
  // The x lies beside the prompt, in the empty part of another lane, and the y is that of second
  // 30. Fifty pixels further down give 35.
  const pulled = await hold(page, { x: 330, y: (await block(page, '甲').boundingBox())!.y })
  await pulled.moveBy(50)
  await expect(pulled.line).toHaveText('00:35')
  await pulled.lift()
  // The new step starts with the power of the step before it in the lane, here the 2000 of the
  // step at 0.
  await expect(page.getByRole('radio', { name: '2000W' })).toBeChecked()
  await button(page, '保存').click()
  await expect.poll(() => timeline(phone)).toEqual(['0 开火', '30 甲', '35 锅设置为2000瓦，顺时针，静止，烹饪'])

  await block(page, '甲').hover()
  const { x, y } = (await block(page, '甲').boundingBox())!
  // Without a rest first, the same finger path over a block is a scroll. 甲 must still be at 30
  // afterwards, or the gesture has been taken for a drag.
  await drag(page, { x: x + 20, y: y + 10 }, { x: x + 20, y: y - 200 })
  await expect.poll(() => canvas(page).evaluate(({ scrollTop }) => scrollTop)).toBeGreaterThan(100)
  expect(await timeline(phone)).toContain('30 甲')
})

test('a group moves as one, by dragging and through the step editor', async ({ phone, page }) => {
  await openLanes(phone, WOK, { program: { promptSteps: prompts(0, 10, 20, 30), completeSteps: endAt(40) } })
  await button(page, '计时器').click()
  await button(page, '开始计时').click()
  await button(page, '同步调整').click()
  const group = await hold(page, block(page, '丙'))
  // Measured after the hold has begun and before the move, so that the 50 pixels checked below
  // come from the drag alone.
  const before = (await block(page, '丁').boundingBox())!.y
  await group.moveBy(50)
  await expect(page.getByText('分割线')).toBeVisible()
  await expect.poll(async () => (await block(page, '丁').boundingBox())!.y).toBe(before + 50)
  await expect(block(page, '烹饪结束(预计0分45秒)')).toBeVisible()
  await group.lift()
  // Everything from the held block on moves by five seconds, the end included: 20, 30 and 40
  // become 25, 35 and 45. 甲 and 乙 lie before it and stay.
  expect(await timeline(phone)).toEqual(['0 甲', '10 乙', '25 丙', '35 丁', '45'])

  await block(page, '丙').click()
  await button(page, /^时间/).click()
  // The step editor has to shift the same group: five seconds less for 丙 also takes 丁 from 35 to
  // 30 and the end from 45 to 40.
  await turnWheel(page, '秒', -5)
  await button(page, '确定').click()
  await button(page, '返回').click()
  await button(page, '保存并退出').click()
  await expect.poll(() => timeline(phone)).toEqual(['0 甲', '10 乙', '20 丙', '30 丁', '40'])
  await button(page, '完成').click()
  await expect(button(page, '计时器')).toBeVisible()
})

test('the end stays behind the last step, and a block held at the edge rides into the next page', async ({ phone, page }) => {
  await openLanes(phone, WOK, { program: { promptSteps: prompts(0, 540, 560), completeSteps: endAt(570) } })
  // At ten pixels a second this brings the stretch from about second 520 into view, where the last
  // two prompts and the end lie.
  await canvas(page).evaluate((view) => (view.scrollTop = 5200))
  const end = await hold(page, block(page, '烹饪结束(预计9分30秒)'))
  // Twenty seconds up would put the end at 550, before 丙 at 560. It stops at 561, which is 9
  // minutes 21.
  await end.moveBy(-200)
  await expect(block(page, '烹饪结束(预计9分21秒)')).toBeVisible()
  await end.lift()

  const held = await hold(page, block(page, '乙'))
  // Brings the finger to y 800, near the lower edge, wherever the hold began. The canvas then
  // scrolls under the resting finger until the line passes ten minutes.
  await held.moveBy(800 - held.at().y)
  await expect(held.line).toHaveText(/^1\d:/)
  await held.moveBy(-300)
  // Away from the edge the scrolling ends. The poll waits until the block hangs eight pixels above
  // the finger again, since a time read earlier could still change.
  await expect.poll(async () => Math.round((await block(page, '乙').boundingBox())!.y)).toBe(Math.round(held.at().y) - 8)
  const [minutes, seconds] = (await held.line.innerText()).split(':').map(Number)
  await held.lift()
  // How far the canvas ran depends on timing, so the expected second is read from the line: 10:05
  // would give 605 for 乙 and 606 for the end, which is pushed along.
  const landed = minutes! * 60 + seconds!
  expect(await timeline(phone)).toEqual(['0 甲', '560 丙', `${landed} 乙`, `${landed + 1}`])
})

test('near an edge only a finger that pulls scrolls the canvas, and a second finger moves nothing', async ({ phone, page }) => {
  const program = { promptSteps: prompts(10, 62), completeSteps: endAt(67) }
  await openLanes(phone, WOK, { program })
  for (const resting of [block(page, '乙'), block(page, '烹饪结束(预计1分7秒)')]) {
    const held = await hold(page, resting)
    // The offsets add up to -3, 3, -3 and 3, so the finger never strays more than three pixels
    // from where it took hold. That must count as resting, even close to the edge.
    for (const tremble of [-3, 6, -6, 6]) await held.moveBy(tremble, 1)
    // Leaves time for a scroll to start, since its absence proves nothing right after the last
    // move.
    await page.waitForTimeout(200)
    await held.lift()
    expect(await timeline(phone)).toEqual(['10 甲', '62 乙', '67'])
  }

  const dragged = await hold(page, block(page, '甲'))
  await dragged.moveBy(50)
  // The second finger travels 100 pixels during the drag. Only the two moves of the first may
  // count: 10 + 5 + 5 = 20.
  await dragged.brush({ x: 200, y: 500 }, { x: 200, y: 600 })
  await dragged.moveBy(50)
  await expect(dragged.line).toHaveText('00:20')
  await dragged.lift()

  const pulled = await hold(page, block(page, '乙'))
  // Twelve pixels alone are about one second, from 1:02 to 1:03. Reaching two minutes is possible
  // only if the canvas scrolls on by itself.
  await pulled.moveBy(12)
  await expect(pulled.line).toHaveText(/^0[2-9]:/)
  await pulled.lift()
})

test('marks and planned ingredients drop at the second of the running timer', async ({ phone, page }) => {
  const spec = await openLanes(phone, '滚筒炒面', { program: { deviceSteps: [waitingPot(15)], promptSteps: prompts(16) } })
  // Uses up 9.8 g of the planned salt in a stored step, so that just 0.2 g is left for the
  // recording to drop.
  const salt = { ...spec.lines.find(({ ingredientName }) => ingredientName === '盐'), ingredientQuantity: 9.8 }
  spec.program.ingredientSteps = [stored(0, '盐', { data: { ingredients: [salt] } })]
  // The lanes are entered a second time because the salt step was added to the program after the
  // first opening.
  await enterLanes(phone, '滚筒炒面')
  const start = Date.now()
  // A fixed time holds the date still while the page's own timers go on, so the recording stands
  // at an exact second however long the test takes.
  await page.clock.setFixedTime(start)
  await button(page, '计时器').click()
  await button(page, '开始计时').click()
  // 20.6 seconds must read 21: the timer rounds and does not cut off.
  await page.clock.setFixedTime(start + 20_600)
  const line = page.getByRole('timer')
  await expect(line).toHaveText('00:21')
  await button(page, '标记用料').click()
  const { y, height } = (await line.boundingBox())!
  // The top of a dropped block lies on the middle of the timer line, to within half a pixel.
  expect((await block(page, '空标记').boundingBox())!.y).toBeCloseTo(y + height / 2, 0)

  await page.clock.setFixedTime(start + 30_000)
  await expect(line).toHaveText('00:30')
  await button(page, '盐').click()
  await expect(button(page, '盐')).toBeHidden()
  await button(page, '结束录制').click()
  await button(page, '确定').click()
  await expect.poll(() => timeline(phone)).toEqual(['0 盐', '15 热锅', '16 甲', '21', '30 自动投放盐0.2g', '31'])
})

test('behind a step that waits, a recording counts on from where its marks land, and pushes on the end', async ({ phone, page }) => {
  await openLanes(phone, WOK, { program: { deviceSteps: [waitingPot(0)], completeSteps: endAt(1) } })
  const start = Date.now()
  await page.clock.setFixedTime(start)
  await button(page, '计时器').click()
  await button(page, '开始计时').click()
  const line = page.getByRole('timer')
  // How long the pot waits is unknown, so the oil pressed at 40 lands at 0 + 1. The count goes on
  // from there: 20 seconds later the line shows 1 + 20 = 21, and the chicken lands on it.
  for (const [after, shown, name, landed] of [
    [40, '00:40', '食用油', '00:01'],
    [60, '00:21', '鸡腿肉', '00:21'],
  ] as const) {
    await page.clock.setFixedTime(start + after * 1000)
    await expect(line).toHaveText(shown)
    await button(page, name).click()
    await expect(line).toHaveText(landed)
  }
  await button(page, '暂停计时').click()
  expect(await timeline(phone)).toEqual(['0 热锅', '1 自动投放食用油40g', '21 手动投放鸡腿肉350g', '22'])

  // Thirty more seconds pass while the timer is paused, and they must not show up in the line.
  await page.clock.setSystemTime(start + 90_000)
  await block(page, '食用油').click()
  await button(page, '条件').click()
  // The oil at 1 now waits for a confirmation, so the chicken behind it is drawn from 21 to 2. The
  // line has to follow it there.
  await page.getByRole('radio', { name: '按【确认】结束步骤' }).click()
  await button(page, '保存').click()
  await expect(line).toHaveText('00:02')
  const { y, height } = (await line.boundingBox())!
  expect((await block(page, '鸡腿肉').boundingBox())!.y).toBeCloseTo(y + height / 2, 0)
})

test('each quick press takes the planned ingredient that it aims at, and a recording goes on while the phone sleeps', async ({
  phone,
  page,
}) => {
  await openLanes(phone, WOK, { program: {} })
  const start = Date.now()
  await page.clock.setFixedTime(start)
  await button(page, '计时器').click()
  await button(page, '开始计时').click()
  // All places are measured before the first tap. If the list closed up after a press, the next
  // tap would hit a different ingredient.
  const aims = await Promise.all(['食用油', '干辣椒', '花椒'].map((name) => button(page, name).boundingBox()))
  for (const aim of aims) await page.touchscreen.tap(aim!.x + 20, aim!.y + 15)
  // Time stands still, so all three aim at second 0. The latest takes it and pushes the earlier
  // ones back by a second each, which turns the order of the presses around.
  await expect.poll(() => timeline(phone)).toEqual(['0 手动投放花椒2g', '1 手动投放干辣椒8g', '2 自动投放食用油40g'])

  await page.clock.setFixedTime(start + 754_000)
  // 754 seconds are 12 × 60 + 34. The time jumps there in one step, as it does when a phone wakes
  // up.
  await expect(page.getByRole('timer')).toHaveText('12:34')
  await button(page, '暂停计时').click()
  await button(page, '标记提示').click()
  expect(await timeline(phone)).toContain('754')
})

test('the planned ingredients that lie below the others come into view once those are used up', async ({ phone, page }) => {
  // Twenty characters each make the buttons large enough that the fourth does not fit into the
  // view.
  const names = ['甲', '乙', '丙', '丁'].map((name) => name.repeat(20))
  const itemOf = (name: string, ingredientQuantity: number) => ({ ingredientCode: name, ingredientName: name, ingredientQuantity })
  // An ingredient with quantity 0 has nothing to weigh out and must not be offered.
  const ingredientList = [itemOf('不称重', 0), ...names.map((name) => itemOf(name, 5))]
  phone.sandbox.control.answerWith('/recipe/v2/recipe/step/getPresetMateriel', [{ groupName: 'others', ingredientList }])
  await page.clock.install()
  await openLanes(phone, WOK, { program: {} })
  await button(page, '计时器').click()
  await expect(button(page, names[3]!)).not.toBeInViewport()
  await expect(button(page, '不称重')).toBeHidden()
  const aims = await Promise.all(names.slice(0, 3).map((name) => button(page, name).boundingBox()))
  await atOnce(page, async () => {
    for (const aim of aims) await page.touchscreen.tap(aim!.x + 20, aim!.y + 8)
  })
  await expect(button(page, names[3]!)).toBeInViewport()

  // Where a finger leaves the list it stays, though only empty places show there: others may lie beyond them.
  await button(page, names[3]!).hover()
  await page.mouse.wheel(0, -500)
  // Twice the double tap time, so that a list which jumps back with a delay would have done so
  // before the check.
  await page.waitForTimeout(2 * DOUBLE_TAP.time)
  await expect(button(page, names[3]!)).not.toBeInViewport()
})

test('a program without an end asks for one, survives a refusal, is sent once and comes back as it was left', async ({ phone, page }) => {
  const { control } = phone.sandbox
  await openLanes(phone, WOK, { program: { promptSteps: prompts(40) } })
  // 300 pixels above 甲 at 40 is second 10, where the new prompt is stored.
  await page.mouse.click(200, (await block(page, '甲').boundingBox())!.y - 300)
  await page.getByPlaceholder('添加内容').fill('下锅')
  await button(page, '保存').click()
  await expect.poll(phone.routes).toEqual(['Main', 'RecipeRecord'])
  await button(page, '保存').click()
  await expect(page.getByText('确定烹饪结束时间')).toBeVisible()
  await button(page, '取消').click()
  await button(page, '保存').click()
  // Cancelling the question about the end must send nothing, and the next save has to ask again.
  expect(control.requests(SAVE)).toEqual([])

  // Refused just once: the first request fails and the program stays open with its changes, so
  // that leaving with a save can send it again.
  control.refuse(SAVE, '菜谱正在测试', 1)
  await button(page, '确定').click()
  await expect(page.getByText('菜谱正在测试')).toBeVisible()
  await button(page, '返回').click()
  await button(page, '保存并退出').click()
  await expect(page.getByText('保存成功')).toBeVisible()
  await expect.poll(phone.routes).toEqual(['Main'])
  const completeSteps = [{ type: 'completeSteps', index: 41, pointTime: 41, data: null }]
  // The array must match in length too, so there are exactly two requests, the refused one and the
  // accepted one, both with the end at 40 + 1.
  expect(control.bodies(SAVE)).toMatchObject([{ steps: { completeSteps } }, { steps: { completeSteps } }])

  await enterLanes(phone, WOK)
  expect(await timeline(phone)).toEqual(['10 下锅', '40 甲', '41'])
  await button(page, '更多').click()
  await page.getByRole('menuitem', { name: '清空' }).click()
  await button(page, '确认清空').click()
  await expect(block(page, '甲')).toBeHidden()
  await expect(button(page, '保存')).toBeEnabled()
})

test('a program opens as it is stored, even with an end that is too early, which the first change puts right', async ({ phone, page }) => {
  // The end at 30 lies before the pot at 40. Opening must leave it there; the first added step
  // moves it to 41.
  await openLanes(phone, WOK, { program: { deviceSteps: [waitingPot(40)], completeSteps: endAt(30) } })
  await expect(block(page, '烹饪结束(预计0分30秒)')).toBeVisible()
  await button(page, '添加步骤').click()
  await button(page, '保存').click()
  await expect(block(page, '烹饪结束(预计0分41秒)')).toBeVisible()
  await button(page, '更多').click()
  await expect(page.getByRole('menu')).toBeVisible()
  // The first Escape closes only the menu. The second one leaves the lanes and brings the question
  // whether to save.
  await page.keyboard.press('Escape')
  await expect(page.getByRole('menu')).toBeHidden()
  await page.keyboard.press('Escape')
  await button(page, '直接退出').click()
  await expect.poll(async () => (await phone.state()).record.deviceSteps).toEqual([])

  // Opened this way the lanes can be looked at but not saved. The pot is still there, though the
  // step added before was given up on leaving.
  await enterLanes(phone, WOK, true)
  await expect(button(page, '保存')).toBeHidden()
  await block(page, '热锅').click()
  await expect(page.getByLabel('锅设置')).toContainText(/温控180℃.*温度到达后进行下一步/)
  await button(page, '确认').click()
  await button(page, '返回').click()
  await expect.poll(phone.routes).toEqual(['Main'])
})
