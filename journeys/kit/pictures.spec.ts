/*
 * Takes a picture from the library or the camera through cutting and uploading, against a sandbox
 * that keeps the uploaded files in memory. The tests read both ends: the messages and images on
 * the screen, and the pixel sizes of what arrived. The helpers share one path, from the picture's
 * button to the sheet of sources to the consent, which is asked for only the first time.
 */
import type { Page } from '@playwright/test'
import sharp from 'sharp'

import type { Sandbox } from '../../sandbox/sandbox'
import { blockCamera, expect, test } from '../phone'

test.use({ deviceScaleFactor: 3 })

const sampleDish = async (sandbox: Sandbox) => {
  const answer = await fetch(`http://localhost:${sandbox.ports.storage}/samples/dishes/prawns`)
  return { name: 'dish.png', mimeType: 'image/png', buffer: Buffer.from(await answer.arrayBuffer()) }
}
/**
 * Measures the bytes that were stored, so the sizes do not depend on what the app says about them.
 */
const sizesOfUploads = async ({ world }: Sandbox) =>
  Promise.all([...world.files.values()].map(async ({ bytes }) => sharp(bytes).metadata())).then((files) =>
    files.map(({ width, height }) => [width, height]),
  )

/** Asks for another picture from one of the sources. */
async function replace(page: Page, picture: string, source: string) {
  await page.getByRole('button', { name: picture }).tap()
  const sheet = page.getByRole('dialog')
  // While the sheet slides in, a finger meets another row than it aimed at.
  await expect.poll(async () => Math.round((await sheet.boundingBox())!.y + (await sheet.boundingBox())!.height)).toBe(844)
  await page.getByText(source).tap()
}

/** Opens the phone's photos for one of the pictures; the app asks for consent the first time. */
async function openLibrary(page: Page, picture: string, asksFirst = true) {
  // Waiting starts before the taps, since an event that came earlier would be missed.
  const chooser = page.waitForEvent('filechooser')
  await replace(page, picture, '从照片图库中选择')
  if (asksFirst) await page.getByText('同意').tap()
  return chooser
}

test('a picture from the library is cut to size, uploaded and shown as large as it is drawn', async ({ page, sandbox, openPiece }) => {
  await openPiece('ImageChoosing')
  // Holds the upload's answer back, so that the message about the running upload stays long enough
  // to be seen. It is released further down.
  const answer = sandbox.control.holdAnswer('/upload')
  await (await openLibrary(page, 'avatar')).setFiles(await sampleDish(sandbox))
  await page.getByText('选择', { exact: true }).tap()
  await expect(page.getByText('图片上传中...')).toBeVisible()
  answer()
  await expect(page.getByText('图片上传成功')).toBeVisible()
  const [key] = sandbox.world.files.keys()
  // The address asks for 120 pixels, which is 40 on the page at the scale of 3 set above.
  await expect(page.locator(`img[src$="/${key}?imageView2/1/w/120/h/120"]`)).toBeAttached()
  expect(await sizesOfUploads(sandbox)).toEqual([[100, 100]])
  // Passes only if the file chooser comes without a second question for consent.
  await openLibrary(page, 'avatar', false)
})

test('what can not be uploaded is told, and the old picture stays', async ({ page, sandbox, openPiece }) => {
  await openPiece('ImageChoosing')
  const library = await openLibrary(page, 'avatar')
  // Name and type claim a PNG, so only a look at the content can tell that this is no picture.
  await library.setFiles({ name: 'list.png', mimeType: 'image/png', buffer: Buffer.from('no picture') })
  await expect(page.getByText('请选择图片类型的文件')).toBeVisible()

  sandbox.control.addFault({ path: '/upload', drop: true })
  await (await openLibrary(page, 'avatar', false)).setFiles(await sampleDish(sandbox))
  await page.getByText('选择', { exact: true }).tap()
  await expect(page.getByText('上传图片失败！')).toBeVisible()
  await expect(page.getByText('图片上传中...')).toBeHidden()
  await expect(page.getByRole('button', { name: 'avatar' }).locator('img')).toHaveAttribute('src', /samples\/cooks\/0/)
})

test('a blocked camera leads to the settings', async ({ page, openPiece }) => {
  await blockCamera(page)
  await openPiece('ImageChoosing')
  await replace(page, 'avatar', '拍照')
  await page.getByText('同意').tap()
  await page.getByText('去设置').tap()
  await expect(page.getByText('Zerapan 的权限')).toBeVisible()
  await page.keyboard.press('Escape')
  await expect(page.getByRole('button', { name: 'avatar' })).toBeVisible()
})

test('a photo is taken, cut and uploaded', async ({ page, context, sandbox, openPiece }) => {
  await context.grantPermissions(['camera'])
  // The browser's test camera has no light.
  await page.addInitScript(() => {
    // Has to be in place before the piece is opened, as init scripts run ahead of the page's own.
    // The original is kept to be called on the same track, so the other capabilities stay real.
    const { getCapabilities } = MediaStreamTrack.prototype
    MediaStreamTrack.prototype.getCapabilities = function () {
      return { ...getCapabilities.call(this), torch: true } as MediaTrackCapabilities
    }
    MediaStreamTrack.prototype.applyConstraints = async function (constraints) {
      const { torch } = (constraints?.advanced?.[0] ?? {}) as { torch?: boolean }
      // The title serves as the lamp: the test can read there what the app last asked of the
      // light.
      if (torch !== undefined) document.title = torch ? 'light' : 'dark'
    }
  })
  await openPiece('ImageChoosing')
  await replace(page, 'cover', '拍照')
  await page.getByText('同意').tap()

  // The label names the present state, and each tap moves on: off, automatic, on.
  await page.getByLabel('关闭').tap()
  await page.getByLabel('自动').tap()
  await page.getByLabel('开启').tap()
  await expect(page).toHaveTitle('light')
  await page.getByLabel('转向').tap()
  await expect(page).toHaveTitle('dark')
  // Turning the camera round puts the light out and sets its button back to off, where it stays
  // locked until the camera is turned again.
  await expect(page.getByLabel('关闭')).toBeDisabled()
  await page.getByLabel('转向').tap()
  await expect(page.getByLabel('关闭')).toBeEnabled()

  await page.getByLabel('拍照').tap()
  // Throws the first photo away, which must lead back to the camera.
  await page.getByText('取消').tap()
  await page.getByLabel('拍照').tap()
  await page.getByText('选择', { exact: true }).tap()
  await expect(page.getByText('图片上传成功')).toBeVisible()
  await expect(page.getByLabel('拍照')).toBeHidden()
  // One entry only: the discarded photo was never uploaded.
  expect(await sizesOfUploads(sandbox)).toEqual([[1080, 517]])
})
