/*
 * Exercises the list of courses and the list of collected ones: paging, search, directories,
 * likes, withdrawn courses and the camera permission. Most tests start with openSchool, act on
 * rows found by their title, and compare the queries that the sandbox has recorded with those
 * expected. Several hold a request back with page.route to bring about a certain order of answer
 * and navigation.
 */
import type { Page } from '@playwright/test'

import { publishCourse } from '../../sandbox/courses/editing'
import { blockCamera, expect, type Phone, test } from '../phone'

/**
 * map gives a string[]; the cast makes it a tuple, so that the three names are plain strings even
 * under strict index checks.
 */
const [query, detail, collected] = ['query', 'get', 'queryCollect'].map((name) => `/online-course/course/${name}`) as [
  string,
  string,
  string,
]

const row = (page: Page, title: string) => page.getByRole('button', { name: title })
const asked = ({ sandbox }: Phone, path: string) => sandbox.control.requests(path).map((request) => request.query)

/** With the unread flag down, so that nothing reloads by itself. */
async function openSchool(phone: Phone) {
  phone.sandbox.control.answerWith('/online-course/course/existUnread', { exist: false })
  await phone.openSignedIn('noodle')
  await phone.navigate('School')
  await expect(row(phone.page, '每日洗锅与养锅')).toBeVisible()
}

/**
 * Rows further down don't exist until their page has loaded, so this wheels on until the row is
 * attached and then brings it into view.
 */
async function scrollTo(page: Page, title: string) {
  await page.mouse.move(195, 600)
  await expect(async () => {
    await page.mouse.wheel(0, 600)
    await expect(row(page, title)).toBeAttached({ timeout: 300 })
  }).toPass({ intervals: [0] })
  await row(page, title).scrollIntoViewIfNeeded()
}

test('courses are paged, searched and narrowed by directory', async ({ phone }) => {
  const { page } = phone
  await openSchool(phone)
  expect(asked(phone, query)).toEqual([{ page: '0', size: '20' }])
  await expect(page.getByRole('tab')).toHaveText([/全部/, /设备使用/, /清洁保养/, /菜谱制作/, /门店经营/, /平台公告/])
  await scrollTo(page, '店长投稿')

  const field = page.getByPlaceholder('输入教程名称…')
  await field.fill('洗锅')
  await field.press('Enter')
  await expect(row(page, '店长投稿')).toBeHidden()
  await page.getByRole('tab', { name: '设备使用' }).tap()
  await expect(page.getByRole('radio', { name: '炒菜机' })).toBeVisible()
  await page.getByRole('tab', { name: '清洁保养' }).tap()
  await page.getByRole('radio', { name: '调料管路' }).tap()
  await page.getByRole('button', { name: '确定' }).tap()
  await expect(page.getByText('无内容')).toBeVisible()
  await expect(page.getByRole('dialog')).toBeHidden()
  await page.getByText('取消').tap()
  await expect(row(page, '调料管路的每周冲洗')).toBeVisible()
  await expect(page.getByRole('tab', { name: '清洁保养' })).toHaveAttribute('aria-selected', 'true')
  // The first three requests belong to opening and scrolling. Of the steps after them three send a
  // request: the search, the confirmed directory and the cancelled search. Tapping a directory tab
  // alone sends none. Cancelling keeps the directory and sends an empty title rather than leaving
  // it out.
  expect(asked(phone, query).slice(3)).toEqual([
    { page: '0', size: '20', title: '洗锅' },
    { page: '0', size: '20', title: '洗锅', directoryIdPath: '2/21/212/' },
    { page: '0', size: '20', title: '', directoryIdPath: '2/21/212/' },
  ])

  await page.getByRole('tab', { name: '清洁保养' }).tap()
  await expect(page.getByRole('radio', { name: '调料管路' })).toBeChecked()
  await page.getByRole('tab', { name: '全部' }).tap()
  await expect(row(page, '每日洗锅与养锅')).toBeVisible()
})

test('a course is read and liked once, and its row follows without a reload; a new course shows by itself', async ({ phone }) => {
  const { page, sandbox } = phone
  // A known number of likes lets the test look for 70 on the button and 71 in the row.
  sandbox.world.courses[1]!.others.likes = 70
  await openSchool(phone)
  const course = row(page, '投料不准时如何校准')
  await expect(course).toContainText('New')
  await course.tap()
  await expect(page.getByText('操作步骤')).toBeVisible()
  // With the answer delayed, the second tap of the double click falls while the first like is
  // still under way; one body must be all that was sent.
  sandbox.control.addFault({ path: '/online-course/course/like', late: 1500 })
  await page.getByRole('button', { name: '点赞 70' }).dblclick()
  await expect(page.getByText('点赞成功')).toBeVisible()
  expect(sandbox.control.bodies('/online-course/course/like')).toEqual([{ courseId: 2 }])

  await page.getByRole('button', { name: '返回' }).tap()
  await expect(course.getByText('71', { exact: true })).toBeVisible()
  await expect(course).not.toContainText('New')
  // Still the request from opening the screen: the row took over the new like and lost its 'New'
  // without asking for the list again.
  expect(asked(phone, query)).toHaveLength(1)

  publishCourse(sandbox.world, { title: '冬季防冻' })
  await expect(row(page, '冬季防冻')).toContainText('New')
})

test('a course that has gone meanwhile is refused and fades; a late answer opens nothing over another screen', async ({ phone }) => {
  const { page, sandbox } = phone
  await openSchool(phone)
  // Changed after the list was loaded, so the row on the screen still looks open.
  sandbox.world.courses[0]!.state = 'withdrawn'
  await row(page, '每日洗锅与养锅').tap()
  await expect(page.getByText('课程已下架')).toBeVisible()
  await expect(row(page, '每日洗锅与养锅')).toBeDisabled()

  // Resolves when the app asks for the detail, with a function that lets the request go on. The
  // test thus decides when the answer comes.
  const held = new Promise<() => Promise<void>>((resolve) => page.route(`**${detail}?*`, (route) => resolve(() => route.continue())))
  await row(page, '番茄炒蛋').tap()
  const send = await held
  await page.getByText('我的收藏').tap()
  // The wait is set up before send() runs, otherwise a quick answer could slip past it.
  await Promise.all([page.waitForResponse(`**${detail}?*`), send()])
  await page.getByRole('tab', { name: '点赞' }).tap()
  expect(await phone.routes()).toEqual(['Main', 'School', 'Star'])
})

test('the collected courses follow what is done in their articles, and none is lost to paging', async ({ phone }) => {
  const { page } = phone
  const tab = (name: string) => page.getByRole('tab', { name })
  // The name must be followed by a space, as in '点赞 3', which keeps out buttons that merely begin
  // with the same word.
  const button = (name: string) => page.getByRole('button', { name: new RegExp(`^${name} `) })
  const toggle = async (name: string, isSet: boolean) => {
    await button(name).tap()
    await expect(button(name)).toHaveAttribute('aria-selected', String(isSet))
  }
  const back = () => page.getByRole('button', { name: '返回' }).tap()
  await phone.openSignedIn('noodle')
  await phone.navigate('Star')
  await expect(tab('收藏')).toHaveText('收藏21')
  await expect(tab('点赞')).toHaveText('点赞6')

  // Holds the first cancelCollect back; because of times: 1 later ones pass freely.
  const held = new Promise<() => Promise<void>>((resolve) =>
    page.route('**/cancelCollect', (route) => resolve(() => route.continue()), { times: 1 }),
  )
  await row(page, '第一次开机').first().tap()
  await expect(page.getByText('一、通电前检查')).toBeVisible()
  await button('收藏').tap()
  const send = await held
  await back()
  // The article has been left while its request is still held, so the list has to learn of the
  // result afterwards.
  await expect(button('收藏')).toHaveCount(0)
  await send()
  await expect(tab('收藏')).toHaveText('收藏20')
  expect(asked(phone, collected)).toHaveLength(1)
  // Of 21 courses 20 are left, so those behind the removed one move up a place. A next page
  // counted from the old position would skip one; this row must still turn up.
  await scrollTo(page, '烹饪中途暂停与补料')

  await row(page, '粉料受潮结块的处理').tap()
  await toggle('收藏', false)
  await page.getByText('售后服务指南').tap()
  await expect.poll(phone.routes).toContain('Webpage')
  await back()
  await toggle('收藏', true)
  await toggle('点赞', true)
  await back()
  // Taking a course out and collecting it again leaves 20, and the new like turns 6 into 7.
  await expect(tab('点赞')).toHaveText('点赞7')
  await expect(tab('收藏')).toHaveText('收藏20')

  await page.getByText('目录筛选').tap()
  await page.getByRole('radio', { name: '平台公告' }).tap()
  await page.getByRole('button', { name: '确定' }).tap()
  await expect(tab('收藏')).toHaveText('收藏1')
  // A row that can't be opened can still be removed through its menu, which takes the count from 1
  // to 0.
  await expect(row(page, '夏季限定菜单活动').first()).toBeDisabled()
  await page.getByRole('button', { name: '更多' }).first().tap()
  await page.getByRole('menuitem', { name: '取消收藏' }).tap()
  await expect(tab('收藏')).toHaveText('收藏0')
  await expect(page.getByText('无内容')).toBeVisible()
})

test('with the camera blocked, "看教程" leads to the settings', async ({ phone }) => {
  const { page } = phone
  // Blocked before the app starts, so that it meets the refusal from the outset.
  await blockCamera(page)
  await openSchool(phone)
  await page.getByText('看教程').tap()
  await expect(page.getByText('请先打开相机权限')).toBeVisible()
  await page.getByText('去设置').tap()
  await expect.poll(() => phone.record('settings.app')).toHaveLength(1)
})
