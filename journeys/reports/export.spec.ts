/*
 * Takes the export of a monthly report from the menu to the file on the phone, and through the
 * ways it can fail. The app creates a task on the server, asks for its state until it is done,
 * then downloads the file and saves it. Tests steer this by moving the sandbox's clock or by
 * planting the task's answer, and count the created tasks to see whether a try reached the server.
 */
import { readFileSync } from 'node:fs'

import { strFromU8, unzipSync } from 'fflate'

import { originOf, ports } from '../../sandbox/settings'
import { button } from '../controls'
import { expect, type Phone, test } from '../phone'
import { chooseEast, month, openMonthlyReport, total } from './reports'

const TASK = '/task-backend/app/task'

async function startExport({ page }: Phone) {
  await button(page, '更多').tap()
  await page.getByRole('menuitem', { name: '导出数据' }).tap()
}

/** Lets the task that was created as the given one run to its end. */
async function finishTask(phone: Phone, number = 1) {
  // The number counts the export tasks created so far, not just the latest. Waiting for it ensures
  // that the task exists before the clock jumps 8 seconds ahead.
  await expect.poll(() => phone.sandbox.world.tasks.all.filter(({ work }) => work.taskType === 'EXPORT').length).toBe(number)
  phone.sandbox.world.moveClock(8000)
}

test("the exported file holds the screen's figures, whatever has become of the path history", async ({ phone, page }) => {
  await openMonthlyReport(phone)
  // A lone brace is not valid JSON, so the export has to get by without a readable history.
  await page.evaluate(() => localStorage.setItem('REPORT_EXPORT_PATH_HISTORY', '{'))
  await chooseEast(page)
  await expect(button(page, /^已选\d+家门店$/)).toBeVisible()
  await expect(total(page, '烹饪次数')).toContainText(/烹饪次数[1-9]/)
  // Read before the export starts, to be looked up in the file at the end.
  const [runs] = /\d+/.exec(await total(page, '烹饪次数').innerText())!
  await startExport(phone)
  await expect(page.getByText('导出中，请稍后....')).toBeVisible()
  // It goes on behind another screen.
  await phone.navigate('DataRankList')
  await finishTask(phone)
  await expect.poll(() => phone.sandbox.control.requests().some(({ path }) => path.startsWith('/exports/'))).toBe(true)
  await page.keyboard.press('Escape')

  const title = month.format('月数据报告(YYYY/MM月)')
  // Stores and range are taken from the report's own last request, so the file is held to what the
  // screen shows.
  const { merchantId, storeIds, from, to } = phone.sandbox.control.bodies('/catering-report/app/dataReport/get').at(-1)!
  // The parameters travel as a string and are compared as one, so the order of the keys counts
  // here.
  const taskParam = JSON.stringify({ merchantId, dateType: 2, storeIds, to, from, orgs: '华东区', title })
  expect(phone.sandbox.control.bodies(`${TASK}/create`)).toEqual([
    { taskName: 'report-app-data-report-export', taskTitle: title, taskType: 'EXPORT', taskParam },
  ])

  // The wait for the download starts together with the tap, otherwise a quick download could be
  // missed.
  const [file] = await Promise.all([page.waitForEvent('download'), button(page, '预览文件').tap()])
  // The title has a slash between year and month, which can't stand in a file name and becomes a
  // hyphen.
  expect(file.suggestedFilename()).toBe(month.format('月数据报告(YYYY-MM月)') + '.xlsx')
  // An xlsx file is a zip archive. The number of runs must be the value of a cell in its first
  // sheet.
  expect(strFromU8(unzipSync(readFileSync(await file.path()))['xl/worksheets/sheet1.xml']!)).toContain(`<v>${runs}</v>`)
  const download = phone.sandbox.control.requests().find(({ path }) => path.startsWith('/exports/'))!
  // The download goes out without the user's authorization header.
  expect(download.headers.authorization).toBeUndefined()
})

test('a running export is left after a question, and asks no more', async ({ phone, page }) => {
  // The task stays in progress for good, so the export can end only by being left.
  phone.sandbox.control.answerWith(`${TASK}/get`, { taskState: 'TASK_STATUS_DEALING' })
  // Installed before the report opens, so that the app's timers run on the clock that is moved
  // forward below.
  await page.clock.install()
  await openMonthlyReport(phone)
  await expect(page.getByText('面馆第1店')).toBeVisible()
  await startExport(phone)
  await expect(page.getByText('导出中，请稍后....')).toBeVisible()
  await button(page, '返回').last().tap()
  await expect(page.getByText('请确认是否要退出中断当前报告导出')).toBeVisible()
  await button(page, '确定').tap()
  await expect(page.getByText('报告导出', { exact: true })).toBeHidden()
  // Counted once the dialog is gone. Ten seconds on, the number must be the same, or the app would
  // still be asking about the task.
  const asked = phone.sandbox.control.bodies(`${TASK}/get`).length
  await page.clock.fastForward(10_000)
  await button(page, '图表').tap()
  await expect(page.getByText('平均烹饪次数')).toBeVisible()
  expect(phone.sandbox.control.bodies(`${TASK}/get`)).toHaveLength(asked)
})

test('each way of failing is told, and each new try makes a new task', async ({ phone, page }) => {
  const { control, world } = phone.sandbox
  await openMonthlyReport(phone)
  world.tasks.nextBreakdown = { after: 0, reason: '数据量过大' }
  await startExport(phone)
  await finishTask(phone)
  await expect(page.getByText('数据量过大')).toBeVisible()
  await expect(page.getByText('导出失败')).toBeVisible()

  // The link sits in JSON within JSON. The answer "oops" can't be parsed and yields no link,
  // whereas this one yields a link whose download fails.
  const lost = JSON.stringify({ extend: JSON.stringify({ url: `${originOf(ports.storage)}/exports/lost` }) })
  for (const [taskResponse, told] of [
    ['oops', '导出链接为空'],
    [lost, '导出失败'],
  ]) {
    control.clearFaults()
    phone.sandbox.control.answerWith(`${TASK}/get`, { taskState: 'TASK_STATUS_DONE', taskResponse })
    await button(page, '重新导出').tap()
    await expect(page.getByRole('alert').filter({ hasText: told })).toBeVisible()
  }
  // One task from the first try and one from each of the two retries.
  expect(phone.sandbox.control.bodies(`${TASK}/create`)).toHaveLength(3)
})

test('where the phone refuses the write, the user picks a folder', async ({ phone, page }) => {
  await openMonthlyReport(phone)
  // Given as text, since TypeScript knows no such variable here.
  await page.evaluate('refusesWrites = true')
  await startExport(phone)
  await finishTask(phone)
  await button(page, '取消').tap()
  await expect(page.getByText('当前系统限制写入该目录，请重新选择导出位置')).toBeVisible()
  await button(page, '重新导出').tap()
  // The retry has made a second task, so two must exist before the clock moves.
  await finishTask(phone, 2)
  await button(page, 'Download').tap()
  const [file] = await Promise.all([page.waitForEvent('download'), button(page, '更多打开方式').tap()])
  expect(file.suggestedFilename()).toMatch(/^月数据报告.*\.xlsx$/)
})

test("a message that doesn't tell its days opens, but can't be exported", async ({ phone, page }) => {
  // These parameters aren't JSON, so the report has no range to ask for, and the export has none
  // to send.
  phone.sandbox.world.addedMessages.push({ id: 'm1', bizType: 1, params: 'oops', pushTime: Date.now() })
  await phone.openSignedIn('noodle')
  await button(page, '消息中心').tap()
  await button(page, /^月数据报告/)
    .first()
    .tap()
  await expect(button(page, '加载失败,点击重新加载')).toHaveCount(2)
  await startExport(phone)
  await expect(page.getByText('导出参数错误')).toBeVisible()
  // The export stops on the phone, before a task is created.
  expect(phone.sandbox.control.bodies(`${TASK}/create`)).toEqual([])
})
