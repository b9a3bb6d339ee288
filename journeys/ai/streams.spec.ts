/*
 * Checks how streamed AI answers, from a photo or from a typed wish, reach the recipe text editor
 * and how they are broken off. The sandbox's aiStream settings choose the pause, the text and the
 * ending, and a stalled stream stays open after some text so that stopping can be tested. Photo
 * text goes straight into the free text field when complete, whereas a suggestion has to be
 * accepted first. Stopping, failing or going back must bring back the text typed before.
 */
import type { Page } from '@playwright/test'

import { combinations } from '../../sandbox/recipes/combinations'
import { button } from '../controls'
import { expect, test } from '../phone'
import { freeText, openEditor, sendPhoto } from './writing'

const PHOTO = '/recipe-ai/image/identify/stream'
const PROMPT = '/recipe-ai/recipe/recommend/stream'
const HINT = '输入菜谱口味、菜系，生成菜谱'

test('a photo is uploaded, and its text grows while the answer is open', async ({ phone, page, sandbox }) => {
  // The emoji takes several bytes, and blank lines and leading spaces matter to stream framing, so
  // a careless reader would damage them. Twelve repeats with a pause keep the answer open long
  // enough to see it grow.
  const text = '热锅至180度 🌶\n\n 放油30克\n'.repeat(12)
  sandbox.world.aiStream = { pause: 100, outcome: 'whole', text }
  await openEditor(phone, '宫保鸡丁')
  const devtools = await page.context().newCDPSession(page)
  await devtools.send('Network.enable')
  // Upload is slowed to 20,000 bytes a second so that the uploading notice can be seen; -1 lifts
  // the limit again below. This protocol session works in Chromium only.
  await devtools.send('Network.emulateNetworkConditions', { offline: false, latency: 0, downloadThroughput: -1, uploadThroughput: 20_000 })
  await sendPhoto(phone)
  await expect(page.getByText('图片上传中')).toBeVisible()
  await devtools.send('Network.emulateNetworkConditions', { offline: false, latency: 0, downloadThroughput: -1, uploadThroughput: -1 })
  await expect(page.getByText('热锅至180度 🌶').first()).toBeVisible()
  // The first line is already shown while recognition is still running, which proves the text is
  // drawn before the answer ends.
  await expect(page.getByText('图片识别中')).toBeVisible()
  await expect(freeText(page)).toHaveValue(text)
  expect(String(phone.sandbox.control.bodies(PHOTO)[0])).toMatch(
    /name="file"[^\n]*\nContent-Type: image\/png[^]*name="msg"\s+根据图片生成一个菜谱/,
  )
})

test('a photo that is stopped or fails leaves what was typed', async ({ phone, page, sandbox }) => {
  await openEditor(phone, '麻婆豆腐')
  await freeText(page).fill('我的做法')
  const failure = page.getByText('菜谱识别失败')

  sandbox.world.aiStream.outcome = 'stalled'
  await sendPhoto(phone)
  await expect(page.getByText('1）用料清单')).toBeVisible()
  await button(page, '生成中').tap()
  await expect(freeText(page)).toHaveValue('我的做法')
  // A stop by the user must not be reported as a failure.
  await expect(failure).toHaveCount(0)

  for (const outcome of ['whole', 'empty', 'broken'] as const) {
    sandbox.world.aiStream = { pause: 10, outcome }
    // The whole outcome would succeed, so it gets a 500 whose body looks like a stream event. The
    // status has to decide, and 出错了 must not end up in the text.
    if (outcome === 'whole') sandbox.control.addFault({ path: PHOTO, status: 500, body: 'data: 出错了\n\n', times: 1 })
    await sendPhoto(phone, false)
    await expect(failure).toBeVisible()
    // Waiting for the notice to go keeps the next round from passing on the old one.
    await expect(failure).toBeHidden()
    await expect(freeText(page)).toHaveValue('我的做法')
  }
})

/**
 * The hint names the button that opens the search and is then the placeholder of its field, so one
 * constant finds both.
 */
async function search(page: Page, wish: string) {
  await button(page, HINT).tap()
  await expect(button(page, '搜索')).toBeDisabled()
  await page.getByPlaceholder(HINT).fill(wish)
  await button(page, '搜索').tap()
}

test('a suggestion that is stopped can be accepted as far as it came', async ({ phone, page, sandbox }) => {
  sandbox.world.aiStream.outcome = 'stalled'
  await openEditor(phone, '宫保鸡丁')
  await search(page, '川味 微辣')
  await expect(page.getByText('正在搜索')).toBeVisible()
  await expect(page.getByText('牛柳500克')).toBeVisible()
  // Listening starts before the tap, or the event could be missed. A failed request shows that
  // stopping really closes the connection.
  const hungUp = page.waitForEvent('requestfailed', (request) => request.url().endsWith(PROMPT))
  await button(page, '停止').tap()
  await hungUp
  // The path climbs to the parent and takes its children, one per line of text. They are read
  // after the hang-up, so nothing can arrive between this reading and the acceptance.
  const lines = await page.getByText('1）用料清单').locator('../*').allTextContents()
  await button(page, '接受').tap()
  await expect(freeText(page)).toHaveValue(lines.join('\n'))
  expect(phone.sandbox.control.bodies(PROMPT)).toEqual([{ chatContent: '川味 微辣', deviceType: combinations.studio.code }])
})

test('back closes what the AI shows, and only the next back asks about the text below it', async ({ phone, page, sandbox }) => {
  const typed = '下牛柳500克，翻炒30秒'
  await openEditor(phone, '麻婆豆腐')
  await freeText(page).fill(typed)
  const isBack = async () => {
    await expect(button(page, '生成')).toBeEnabled()
    await expect(freeText(page)).toHaveValue(typed)
  }

  sandbox.world.aiStream.outcome = 'stalled'
  // The two ways of asking are wrapped in functions so that each starts in its own round, not when
  // the array is built.
  for (const ask of [() => search(page, '清淡'), () => sendPhoto(phone)]) {
    await ask()
    await expect(page.getByText('1）用料清单')).toBeVisible()
    await page.keyboard.press('Escape')
    await isBack()
  }
  sandbox.world.aiStream = { pause: 1, outcome: 'whole' }
  await search(page, '清淡')
  await expect(button(page, '接受')).toBeVisible()
  await button(page, '返回').tap()
  await isBack()

  // With the AI's output closed, this back reaches the editor and raises the exit question. The
  // saved text must be just what was typed.
  await button(page, '返回').tap()
  await button(page, '保存并退出').tap()
  await button(page, '确认保存').tap()
  await expect.poll(phone.routes).toEqual(['Main'])
  expect(sandbox.control.bodies('/recipe/ai/recipe/save')).toMatchObject([{ originalText: typed }])
})

test('a search that fails says so and gives the editing area back', async ({ phone, page, sandbox }) => {
  sandbox.control.addFault({ path: PROMPT, status: 500 })
  await openEditor(phone, '麻婆豆腐')
  await freeText(page).fill('我的做法')
  await search(page, '清淡')
  await expect(page.getByText('请求失败')).toBeVisible()
  // The wish stays in the field, ready for another try.
  await expect(page.getByPlaceholder(HINT)).toHaveValue('清淡')
  await freeText(page).tap()
  await expect(freeText(page)).toHaveValue('我的做法')
  await expect(button(page, '生成')).toBeEnabled()
})

test('a search that is stopped while the token is fetched is never sent', async ({ phone, page, sandbox }) => {
  await openEditor(phone, '麻婆豆腐')
  await expect(freeText(page)).toBeEditable()
  let letThrough = () => {}
  // The promise executor runs at once, so letThrough is the real release before the route below
  // can use it.
  const held = new Promise<void>((resolve) => (letThrough = resolve))
  await page.route('**/uaa/**', (route) => held.then(() => route.continue()))
  // An expiry of 0 makes the token count as expired, so the next search has to fetch a new one and
  // waits at the held route.
  await phone.dispatch({ type: 'app/updateState', payload: { expiresTime: 0 } })
  await search(page, '清淡')
  await button(page, '停止').tap()
  await page.getByPlaceholder(HINT).fill('酸甜')
  letThrough()
  sandbox.world.aiStream.pause = 1
  await button(page, '搜索').tap()
  await expect(button(page, '接受')).toBeVisible()
  // The length is compared too: the stopped wish 清淡 must not go out once the token arrives.
  expect(phone.sandbox.control.bodies(PROMPT)).toMatchObject([{ chatContent: '酸甜' }])
})
