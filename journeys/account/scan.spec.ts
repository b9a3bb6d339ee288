/*
 * Films QR codes for the browser's fake camera and checks what the scanner does with them. `shoot`
 * writes a short film to a path that the browser got at its launch, and the app then opens the
 * camera, which plays it in a loop. So the film has to be written before the scanner opens. The
 * tests cover joining a space, refused codes, courses, a lost network and an answer that comes too
 * late.
 */
import { rm, writeFile } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'

import { encodeQR } from 'qr'
import sharp from 'sharp'

import { expect, test as base } from '../phone'

/** What the browser's camera films, from the moment when it is switched on; it is played again and again. */
const film = join(tmpdir(), `scan-${process.pid}.mjpeg`)

/**
 * The path is a launch argument, so it is fixed for the worker's whole browser, while the tests
 * replace the content of the file. It bears the process id, which keeps parallel workers from
 * overwriting each other's film.
 */
const test = base.extend({
  launchOptions: [
    async ({ launchOptions }, use) => {
      await use({ ...launchOptions, args: [...launchOptions.args!, `--use-file-for-fake-video-capture=${film}`] })
      // `force` keeps this from failing if no film was written.
      await rm(film, { force: true })
    },
    { scope: 'worker' },
  ],
})
test.use({ permissions: ['camera'] })

const qrCode = (content: unknown) => Buffer.from(encodeQR(JSON.stringify(content), 'svg', { scale: 8 }))

type Scene = { picture?: Buffer; seconds: number }

/** Each scene shows a picture, or an empty table, for some seconds. */
async function shoot(...scenes: Scene[]) {
  // A grey picture of 640 by 480, on which the code is laid in the middle.
  const table = sharp({ create: { width: 640, height: 480, channels: 3, background: '#ccc' } })
  const frames = scenes.map(async ({ picture, seconds }) => {
    // 280 pixels plus a margin of 30 on both sides make 340, which fits the height of 480. The
    // white margin is the quiet zone that readers need around a code.
    const sheet =
      picture &&
      (await sharp(picture).resize(280, 280).extend({ top: 30, bottom: 30, left: 30, right: 30, background: '#fff' }).png().toBuffer())
    const frame = await table
      .clone()
      .composite(sheet ? [{ input: sheet }] : [])
      .jpeg()
      .toBuffer()
    // 30 frames make a second, so a scene of 4 seconds repeats the same buffer 120 times.
    return Array<Buffer>(seconds * 30).fill(frame)
  })
  // JPEGs written one after another are a motion JPEG film. `Promise.all` keeps the scenes in
  // their order, whichever is ready first.
  await writeFile(film, Buffer.concat((await Promise.all(frames)).flat()))
}

const joinPath = '/catering-auth/employee/merchant/app/scan4UserApplyJoin'

test('who scans the code of a space asks to join it, is let in and finds it', async ({ phone }) => {
  const { page, sandbox } = phone
  const openAccountTab = async (username: string, spaceId?: string) => {
    await phone.openSignedIn(username, spaceId)
    await page.getByRole('tab', { name: '我的', exact: true }).tap()
  }
  await openAccountTab('noodle', '1002')
  await page.getByText('添加用户').tap()
  await page.getByText('申请加入商家空间用户').tap()
  // Films the code that the app itself shows, so both ends of the exchange are tested together.
  await shoot({ picture: await page.getByRole('dialog').locator('svg').screenshot(), seconds: 1 })

  // From here on another user holds the phone; later the first one returns to approve.
  await openAccountTab('chef')
  await page.getByRole('button', { name: '扫一扫' }).tap()
  await page.getByText('同意', { exact: true }).tap()
  await expect(page.getByText('申请已提交')).toBeVisible()
  await expect.poll(phone.routes).toEqual(['Main'])

  await openAccountTab('noodle', '1002')
  // The `1` is the count of waiting applications, which shows that the request has arrived.
  await page.getByRole('button', { name: '添加用户' }).filter({ hasText: '1' }).tap()
  await page.getByRole('button', { name: '同意' }).tap()
  await page.getByText('选择账号类型').tap()
  // The sheet slides in.
  await expect(page.getByRole('radio', { name: '门店账号' })).toBeInViewport({ ratio: 1 })
  await page.getByRole('radio', { name: '门店账号' }).tap()
  await page.getByText('选择角色').tap()
  await page.getByRole('radio', { name: '店长' }).tap()
  await page.getByText('账号管理门店').tap()
  await page.getByRole('radio', { name: '饺子铺车站店' }).tap()
  await page.getByText('请填写备注内容').tap()
  await page.getByPlaceholder('请填写备注内容').fill(' 周末上班 🥟 ')
  await page.getByText('保存').tap()
  await page.getByRole('button', { name: '确认添加' }).tap()
  await expect(page.getByText('添加成功')).toBeVisible()
  await expect(page.getByText('陈大厨')).toBeHidden()
  // The remark goes out without its outer spaces, and the one chosen store fills both lists of
  // stores.
  expect(sandbox.control.requests('/catering-auth/employee/merchant/app/merchantAgreeUserApply').at(-1)?.body).toEqual({
    processId: expect.any(String),
    employeeType: 11,
    orgIds: ['1002-2'],
    orgIds4RecipeEdit: ['1002-2'],
    roleId: 'r4',
    remarks: '周末上班 🥟',
    subDataReport: false,
  })

  await openAccountTab('chef')
  await page.getByText('切换空间').tap()
  await expect(page.getByText('饺子铺')).toBeVisible()
})

test('a foreign code is refused, and refused again when the camera still sees it', async ({ phone }) => {
  const { page, sandbox } = phone
  // The kind is right but the body is missing, so the app can refuse it without asking the server.
  await shoot({ picture: qrCode({ api: 'spaceJoin' }), seconds: 1 })
  await phone.openSignedIn('chef')
  await phone.navigate('Scan', { mode: 'spaceJoin' })
  // The film shows nothing but the code, so closing the message is enough to have it read again.
  for (let times = 0; times < 2; times++) {
    await expect(page.getByText('二维码无效')).toBeVisible()
    await page.getByText('好的').tap()
    await expect(page.getByText('二维码无效')).toBeHidden()
  }
  expect(sandbox.control.requests(joinPath)).toEqual([])
})

test('the school scans the code on a machine: an unknown course is refused, a known one takes the place of the camera', async ({
  phone,
}) => {
  const { page, sandbox } = phone
  await shoot({ picture: qrCode({ api: 'onlineCourse', body: { courseId: 12 } }), seconds: 1 })
  // Takes out the twelfth course, the one with the id 12 that the code names. Putting it back at
  // the end of the list works, as it is found by its id.
  const course = sandbox.world.courses.splice(11, 1)
  await phone.openSignedIn('chef')
  await phone.navigate('School')
  await page.getByText('看教程').tap()
  await expect(page.getByText('课程不存在')).toBeVisible()
  sandbox.world.courses.push(...course)
  await page.getByText('好的').tap()
  await expect(page.getByText('一、通电前检查')).toBeVisible()
  // Article stands where the camera was, so going back doesn't lead into the scanner.
  expect(await phone.routes()).toEqual(['Main', 'School', 'Article'])
})

test('without a network a code is sent once, and again after it has left the picture', async ({ phone }) => {
  const { page } = phone
  const picture = qrCode({ api: 'onlineCourse', body: { courseId: 12 } })
  // One round lasts 7 seconds: the code for 4, then an empty table for 3.
  await shoot({ picture, seconds: 4 }, { seconds: 3 })
  await phone.openSignedIn('chef')
  const sent: string[] = []
  await page.route('**/online-course/course/get*', async (route) => {
    sent.push(new URL(route.request().url()).search)
    // The first request is cut off, later ones go through.
    await (sent.length > 1 ? route.continue() : route.abort('internetdisconnected'))
  })
  await phone.navigate('Scan', { mode: 'course' })
  await expect(page.getByText('当前网络不可用')).toBeVisible()
  // The code is still in the picture for a while after the failure, and must not be sent again
  // during that time.
  await page.waitForTimeout(2000)
  expect(sent).toHaveLength(1)
  // The second request needs the empty scene and the start of the next round.
  await expect.poll(phone.routes).toEqual(['Main', 'Article'])
  expect(sent).toEqual(['?id=12', '?id=12'])
})

test('an answer that comes after the scanner was left changes nothing', async ({ phone }) => {
  const { page } = phone
  await shoot({ picture: qrCode({ api: 'spaceJoin', body: { qrCodeId: 'forgotten' } }), seconds: 1 })
  await phone.openSignedIn('chef')
  // Resolves once the request has been caught, with the function that lets it go on. The test thus
  // decides when the answer comes.
  const answer = new Promise<() => Promise<void>>((resolve) => page.route(`**${joinPath}`, (route) => resolve(() => route.continue())))
  await phone.navigate('Scan', { mode: 'spaceJoin' })
  const send = await answer
  await page.getByRole('button', { name: '返回' }).tap()
  await phone.navigate('About')
  // The wait for the response is set up before the request is released, so the answer can't be
  // missed.
  await Promise.all([page.waitForResponse(`**${joinPath}`), send()])
  // Gives the app time to react wrongly; the checks below would otherwise pass too early.
  await page.waitForTimeout(500)
  expect(await phone.routes()).toEqual(['Main', 'About'])
  await expect(page.getByText('申请失败')).toBeHidden()
})
