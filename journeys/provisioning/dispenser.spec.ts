/*
 * Plays the dispensing of seasonings from a stove and the calibration of its slots. The tests type
 * on the keypad, press the button and compare the lines on the screen with the bodies that the
 * sandbox received. Many of them turn on the time between press and answer, so answers are held
 * back or the page's clock is moved past the timeout. That clock is installed by openRoute, which
 * therefore comes first.
 */
import { expect, type Phone, test } from '../phone'
import { provisioningPage, STOVE } from './provisioningPage'

/**
 * The cast states that there are three strings; map alone gives an array of unknown length.
 */
const [DISPENSE, SHOT, CALIBRATE] = ['dvy', 'cbtSn', 'cbtDvy'].map((name) => `/recipe/iot/QXStove/${name}`) as [string, string, string]

test('seasonings are dispensed by the grams typed, within the limits of their slots', async ({ phone, page }) => {
  const { openRoute, button, key, text, line, sent } = provisioningPage(phone)
  await openRoute('Drop', { deviceCgid: STOVE })
  await button('盐').click()
  await expect(text('投料不能低于1g')).toBeVisible()
  await expect(button('投料')).toBeDisabled()
  // Choosing sugar while salt stands at 0g is refused, and salt stays the current line: the 12.5
  // typed next is sent as SALT.
  await button('糖').click()
  await expect(page.getByText('盐投料不能低于1g')).toBeVisible()

  for (const sign of '12.5') await key(sign).click()
  await button('投料').click()
  await expect(page.getByText('已投料')).toBeVisible()
  expect(sent(DISPENSE)).toEqual([{ deviceCgid: STOVE, igreList: [{ igreCode: 'SALT', vol: 12.5 }] }])
  await expect(line('g')).toHaveText(['0g'])
})

test('quick keys all count, a slow dispense is sent once, and a failed one keeps its lines', async ({ phone, page, sandbox }) => {
  const { openRoute, button, key, line, sent } = provisioningPage(phone)
  await openRoute('Drop', { deviceCgid: STOVE })
  await button('食用油').click()
  // Where the two keys meet: as near as the two taps of a double tap.
  const [one, zero] = [(await key('1').boundingBox())!, (await key('0').boundingBox())!]
  // Raw mouse clicks follow each other at one x, three pixels to either side of the border between
  // the keys. One hit on 1 and two on 0 must give 100, with no tap swallowed as a repeat.
  for (const y of [one.y + one.height - 3, zero.y + 3, zero.y + 3]) await page.mouse.click(one.x + 30, y)
  await expect(line('g')).toHaveText(['食用油100g'])

  const answer = sandbox.control.holdAnswer(DISPENSE, { status: 500, body: { msg: '设备离线' } })
  await button('投料').click()
  // The click returns before the request has reached the sandbox, so the count is polled. Only
  // then does the second press surely fall into the wait.
  await expect.poll(() => sent(DISPENSE)).toHaveLength(1)
  await button('投料').click()
  answer()
  await expect(page.getByText('设备离线')).toBeVisible()
  await expect(line('g')).toHaveText(['食用油100g'])
  expect(sent(DISPENSE)).toHaveLength(1)
})

test('what showed at the press is dispensed, and what is added meanwhile waits for the next one', async ({ phone, page, sandbox }) => {
  const { openRoute, button, key, line, sent } = provisioningPage(phone)
  await openRoute('Drop', { deviceCgid: STOVE })
  await button('食用油').click()
  for (const sign of '10') await key(sign).click()
  const answer = sandbox.control.holdAnswer(DISPENSE)
  // Both places are measured beforehand, so that nothing delays the second click. The line reads
  // 100g after it, but the request must carry the 10 that stood there at the press.
  const places = await Promise.all([button('投料').boundingBox(), key('0').boundingBox()])
  for (const place of places) await page.mouse.click(place!.x + place!.width / 2, place!.y + place!.height / 2)
  await expect(line('g')).toHaveText(['食用油100g'])
  await expect.poll(() => sent(DISPENSE)).toEqual([{ deviceCgid: STOVE, igreList: [expect.objectContaining({ vol: 10 })] }])

  await button('盐').click()
  await key('5').click()
  answer()
  await expect(page.getByText('已投料')).toBeVisible()
  // The oil line goes with the answer although it read 100g by then; the salt, begun after the
  // press, stays.
  await expect(line('g')).toHaveText(['盐5g'])

  // In both rounds the line being dispensed is replaced before the answer comes. The second round
  // sends 7g of salt and types 7 again, so a comparison of ingredient and amount couldn't tell the
  // new line from the sent one.
  for (const again of [
    ['清行', '盐', '7'],
    ['清数', '7'],
  ]) {
    const next = sandbox.control.holdAnswer(DISPENSE)
    await button('投料').click()
    await expect(button('投料')).toHaveAttribute('aria-busy', 'true')
    for (const name of again) await key(name).click()
    next()
    // The end of the busy state shows that the answer was handled. Without this wait the line
    // could be checked before anything had a chance to remove it.
    await expect(button('投料')).toHaveAttribute('aria-busy', 'false')
    await expect(line('g')).toHaveText(['盐7g'])
  }
})

test('what may have been dispensed is dispensed again only after a yes, also on another visit', async ({ phone, page, sandbox }) => {
  const { openRoute, button, key, line, sent, back } = provisioningPage(phone)
  const question = page.getByRole('dialog').filter({ hasText: '可能已经成功' })
  const fill = async () => {
    await button('食用油').click()
    for (const sign of '20') await key(sign).click()
  }
  await openRoute('Drop', { deviceCgid: STOVE })
  await fill()
  // This answer is never released. Ten seconds on the page's clock bring the timeout, after which
  // the app can't know whether the stove has dispensed.
  sandbox.control.holdAnswer(DISPENSE)
  await button('投料').click()
  await expect.poll(() => sent(DISPENSE)).toHaveLength(1)
  await page.clock.fastForward(10_000)
  await expect(page.getByText('请求超时!')).toBeVisible()
  await button('投料').click()
  await expect(question).toBeVisible()
  await button('取消').click()
  await expect(line('g')).toHaveText(['食用油20g'])

  await back()
  await phone.navigate('Drop', { deviceCgid: STOVE })
  await fill()
  await button('投料').click()
  await expect(question).toBeVisible()
  expect(sent(DISPENSE)).toHaveLength(1)
  await button('确认').click()
  await expect(page.getByText('已投料')).toBeVisible()
  expect(sent(DISPENSE)).toHaveLength(2)
})

test('who closes the app before the answer is asked after the restart', async ({ phone, page, sandbox }) => {
  const { openRoute, button, key, sent } = provisioningPage(phone)
  const dispense = async () => {
    await button('食用油').click()
    await key('5').click()
    await button('投料').click()
  }
  await openRoute('Drop', { deviceCgid: STOVE })
  sandbox.control.holdAnswer(DISPENSE)
  await dispense()
  await expect.poll(() => sent(DISPENSE)).toHaveLength(1)

  // Starting again loads the page anew, but the phone's storage outlives it. The question must
  // therefore come from something kept there, and after a success it must be gone: the third
  // dispense is sent without asking.
  await phone.open()
  await phone.navigate('Drop', { deviceCgid: STOVE })
  await dispense()
  await expect(page.getByRole('dialog')).toContainText('可能已经成功')
  expect(sent(DISPENSE)).toHaveLength(1)
  await button('确认').click()
  await expect(page.getByText('已投料')).toBeVisible()

  await phone.open()
  await phone.navigate('Drop', { deviceCgid: STOVE })
  await dispense()
  await expect.poll(() => sent(DISPENSE)).toHaveLength(3)
})

async function openCalibration(phone: Phone) {
  const screen = provisioningPage(phone)
  await screen.openRoute('IngredientSetting', { deviceCgid: STOVE })
  await screen.line('盐').getByRole('button').click()
  await phone.page.getByRole('checkbox', { name: '下次不再提醒' }).click()
  await screen.button('我知道了').click()
  // The callers look for dialogs of their own or for none, so the reminder has to be gone before
  // they go on.
  await expect(phone.page.getByRole('dialog')).toHaveCount(0)
  return { ...screen, weights: screen.field('输入克数...') }
}

test('a calibration is sent only with all its weights', async ({ phone, page }) => {
  const { button, weights, sent, line } = await openCalibration(phone)
  // The comma in 2,5 is taken as a decimal point and sent as 2.5. The -5 counts as not filled in,
  // so the first press sends nothing and the message asks for the missing weight.
  for (const [index, weight] of ['0', '2,5', '4', '8', '14.2', '-5'].entries()) await weights.nth(index).fill(weight)
  await button('提交').click()
  await expect(page.getByText('请完成所有重量填写')).toBeVisible()
  await weights.last().fill('20')
  await button('提交').click()
  await expect(page.getByText('校准成功')).toBeVisible()
  expect(sent(CALIBRATE)).toEqual([{ deviceCgid: STOVE, slot: 2, pulse: [50, 100, 200, 400, 700, 1000], vol: [0, 2.5, 4, 8, 14.2, 20] }])
  await expect.poll(phone.routes).toEqual(['Main', 'IngredientSetting'])

  await line('盐').getByRole('button').click()
  // Waits for the six fields before looking for a dialog, as a screen not yet drawn would have
  // none either. The ticked box must keep the reminder away.
  await expect(weights).toHaveCount(6)
  await expect(page.getByRole('dialog')).toHaveCount(0)
})

test('one shot falls at a time; a refused one empties the weights, and the default empties all', async ({ phone, page, sandbox }) => {
  const { button, weights, refuse } = await openCalibration(phone)
  const answer = sandbox.control.holdAnswer(SHOT)
  await button('开始投料').first().click()
  await expect(button('开始投料').last()).toBeDisabled()
  answer()
  await expect(button('重新投料')).toHaveCount(1)
  await weights.first().fill('1.2')
  refuse(SHOT, '出料失败')
  // The step already shot is now called 重新投料, so the first 开始投料 is that of the next step. Its
  // refusal empties the weights but leaves the earlier shot counted as done.
  await button('开始投料').first().click()
  await expect(page.getByRole('dialog', { name: '校准失败' })).toContainText('盐精度校准失败')
  await button('重新校准').click()
  await expect(weights.first()).toHaveValue('')
  await expect(button('重新投料')).toHaveCount(1)

  await button('恢复默认').click()
  await button('确定').click()
  await expect(button('开始投料')).toHaveCount(6)
})
