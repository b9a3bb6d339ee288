/*
 * Runs the export pieces together with the device module and the task service mocked, so the
 * naming of scopes, link encoding, choice of destination, history and polling are the real code.
 * The first tests call single functions; those under "an export" go through `exportReport` from
 * task to saved file. They share the store, the storage and the unfinished work that is kept
 * between exports, so some of the call counts depend on what ran before. Expected failures are
 * compared by their Chinese text.
 */
import { store } from '@/app/store'
import { Storage } from '@/core/storage'
import { setLanguage } from '@/i18n/translate'
import { files } from '@/platform/device/files'
import { createDataReportExportTask, queryDataReportExportTask } from '@/services/tasks'
import { type OrgNode, TreeHandler } from '@/store/TreeHandler'

import { downloadFileByTarget } from './exportedFile'
import { exportReport } from './exportReport'
import { buildReportExportRemoteUrl } from './exportTarget'
import { getExportPathHistory, saveExportPathHistory } from './pathHistory'
import { resolveExportOrgsText } from './resolveExportOrgsText'

jest.mock('@/platform/device/files')
jest.mock('@/services/tasks')

/**
 * The same object as `files`, typed as a mock so that single downloads can be made to fail or
 * hang.
 */
const phone = jest.mocked(files)

// The expected messages below are the Chinese ones, so the language is fixed before the first
// test.
beforeAll(() => setLanguage('zh'))
// Fake timers and the spy on `Storage.set` must not reach the next test: one below waits on a real
// `setImmediate`.
afterEach(() => {
  jest.useRealTimers()
  jest.restoreAllMocks()
})

/**
 * Each key with its parent: R on top, A and B beneath it, s1 and s2 in A, s3 and s4 in B. A key
 * that begins with "s" is a store.
 */
const parents = { R: undefined, A: 'R', B: 'R', s1: 'A', s2: 'A', s3: 'B', s4: 'B' }
/**
 * The label equals the key, so the expected texts below read as keys.
 */
const nodes = Object.entries(parents).map(
  ([key, parent]) => ({ key, label: key, parent, isLeaf: key.startsWith('s'), accountAuth: true }) as OrgNode,
)
/** A region's manager sees what stands above it, but has no authority there. */
const ofRegion = nodes.filter(({ key }) => /[RA12]/.test(key)).map((node) => ({ ...node, accountAuth: node.key !== 'R' }))

// With s1, s2 and s3 chosen, A is whole but B is not, so B yields the leaf s3; one leaf is enough
// to have the stores named singly, in the order of the tree's data and not of the choice. Without
// R, A and B are both tops and are both named. In the last case R's visible stores are all chosen,
// yet R is passed over for want of authority, and A is named.
test.each([
  [nodes, 's1 s2', 'A'],
  [nodes, 's4 s3 s2 s1', 'R'],
  [nodes, 's3 s1 s2', 's1,s2,s3'],
  [nodes, 'A gone', ''],
  [nodes.slice(1), 's1 s2 s3 s4', 'A,B'],
  [ofRegion, 's1 s2', 'A'],
])('the name of a scope: %#', (dataSource, stores, text) => {
  expect(resolveExportOrgsText(new TreeHandler({ dataSource }), stores.split(' '))).toBe(text)
})

// The outer spaces are trimmed, the inner one becomes %20, and the "%" of the given "%20" becomes
// %25, hence "%2520". The "?" and "=" stay, as `encodeURI` leaves them alone.
test('a link is encoded whole, its "%" too', () => {
  expect(buildReportExportRemoteUrl(' https://h/月 a%20b.xlsx?e=1 ')).toBe('https://h/%E6%9C%88%20a%2520b.xlsx?e=1')
})

// A path without an extension counts as a folder and gets the file name; one with an extension, in
// either case of letters, is the file itself. A relative path leads nowhere and ends in the
// failure's message.
test.each([
  ['/sd/Download/', '/sd/Download/a.xlsx'],
  ['/x/report.XLSX', '/x/report.XLSX'],
  ['default://documents/b.xlsx', 'default://documents/b.xlsx'],
  ['relative/dir', '请选择导出路径'],
])('a download to %s ends in %s', async (path, end) => {
  // Success and failure are both turned into a string, so one expectation serves every row.
  const outcome = downloadFileByTarget('https://h/a', { path }, 'a.xlsx').then(
    ({ location }) => location,
    ({ message }) => message,
  )
  expect(await outcome).toBe(end)
})

// With `source: 'picker'` the error comes out as it was thrown. Without that source, EACCES would
// open the folder picker.
test('a refused write to a picked target is not tried through the picker again', async () => {
  phone.downloadFileToPath.mockRejectedValueOnce(new Error('EACCES'))
  await expect(downloadFileByTarget('https://h/a', { path: '/x', source: 'picker' }, 'a.xlsx')).rejects.toThrow('EACCES')
})

test('the history keeps the ten newest places, each once', async () => {
  // Twelve saves of eleven places: "a" falls off the end when "k" comes, and the second "e" moves
  // to the front instead of standing twice. Each save reads the whole list and writes it back, so
  // they must run one after another.
  for (const path of 'abcdefghijke') await saveExportPathHistory({ path })
  expect((await getExportPathHistory()).map(({ path }) => path).join('')).toBe('ekjihgfdcb')
})

describe('an export', () => {
  const order = { merchantId: '1', reportId: 1, reportType: 'week', startDate: 1, endDate: 2, fileName: 'a.xlsx' } as const
  // Sets the server's answers and begins one export. The query mock is cleared here, so its count
  // covers the latest export; the create mock is not, so its count runs on across exports.
  const start = (task: object, isShown = () => true) => {
    store.dispatch({ type: 'org/resetState' })
    jest.mocked(createDataReportExportTask).mockResolvedValue({ code: 0, data: { taskId: 'T' }, headers: {} })
    jest.mocked(queryDataReportExportTask).mockClear().mockResolvedValue({ code: 0, data: task, headers: {} })
    return exportReport(order, { isShown, onDownload() {} })
  }

  // JSON within JSON: `extend` is itself a text that holds the link.
  const done = { taskState: 'TASK_STATUS_DONE', taskResponse: JSON.stringify({ extend: '{"url":"https://h/a"}' }) }

  test('asks every three seconds, gives up after five minutes, and is then begun anew', async () => {
    // Must come before the start, as the deadline is taken from `Date.now()`.
    jest.useFakeTimers()
    // The `catch` is attached at once, since the rejection happens while the clock is being
    // advanced below.
    const outcome = start({ taskState: 'TASK_STATUS_DEALING' }).catch(({ message }) => message)
    await jest.advanceTimersByTimeAsync(300_000)
    expect(await outcome).toBe('导出超时，请重试')
    // Queries go out at 0, 3, 6 and so on up to 297 seconds, which makes 100. At 300 the deadline
    // is checked before asking, so there is no further one.
    expect(queryDataReportExportTask).toHaveBeenCalledTimes(100)
    await start(done)
    // The timeout ended the kept work while the screen was still shown, so the same order creates
    // a second task.
    expect(createDataReportExportTask).toHaveBeenCalledTimes(2)
  })

  test('that was left goes on while its task runs, and is begun anew once that has ended', async () => {
    jest.useFakeTimers()
    // The test before has already created tasks, and the mock's count would carry on from there.
    jest.mocked(createDataReportExportTask).mockClear()
    // The screen is left at one second, within the first wait. When that wait is over at three,
    // the loop sees it and stops with an `EndedError`, which is swallowed here, and the work stays
    // kept.
    const leave = async () => {
      let isShown = true
      const outcome = start({ taskState: 'TASK_STATUS_DEALING' }, () => isShown).catch(() => {})
      await jest.advanceTimersByTimeAsync(1000)
      isShown = false
      await jest.advanceTimersByTimeAsync(3000)
      await outcome
    }
    await leave()
    await leave()
    // The second visit took up the task of the first.
    expect(createDataReportExportTask).toHaveBeenCalledTimes(1)
    // The kept task now turns out to be finished, so its result is dropped and a new task is
    // created, whose own answer gives the link.
    await start(done)
    expect(createDataReportExportTask).toHaveBeenCalledTimes(2)
  })

  test('whose file comes late leaves that of a newer one in its place', async () => {
    // Holds the first download open until `arrive` is called.
    let arrive = (_path: string) => {}
    phone.downloadFileToPath.mockReturnValueOnce(new Promise((resolve) => (arrive = resolve)))
    const late = start(done)
    // Lets the pending promise steps run, so that the first export has claimed "a.xlsx" and waits
    // in its download before the newer one looks for a name.
    await new Promise(setImmediate)
    const newer = await start(done)
    arrive('')
    expect([newer.location, (await late).location]).toEqual(['default://documents/a(2).xlsx', 'default://documents/a.xlsx'])
    // Both downloads have settled and given their names back, so the plain name is free again.
    expect(await start(done)).toMatchObject({ location: 'default://documents/a.xlsx' })
  })

  test("completes when the history can't be written", async () => {
    // The history is written after the download, and its failure is caught there, so the result
    // still comes through.
    jest.spyOn(Storage, 'set').mockRejectedValue(new Error('the disk is full'))
    expect(await start(done)).toMatchObject({ location: 'default://documents/a.xlsx' })
  })
})
