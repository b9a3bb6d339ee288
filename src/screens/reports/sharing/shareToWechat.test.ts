/*
 * Runs the sharing of a report against the sandbox server, from the figures to the uploaded page.
 * WeChat and the device's files are replaced by mocks, while the requests go to the sandbox. One
 * test reads the shared page back from its address, and the others make sure that a failed share
 * leaves no file behind.
 */
import { store } from '@/app/store'
import { dayjs } from '@/core/dates'
import { setLanguage } from '@/i18n/translate'
import type { LocalFile } from '@/platform/contracts'
import { wechat } from '@/platform/vendors/wechat'
import { setToken } from '@/services/http/tokens'
import { queryDataReportDetail } from '@/services/reports'

import { originOf, ports } from '../../../../sandbox/settings'
import { useSandbox } from '../../../../tests/useSandbox'
import { shareDataReportToWechat } from './shareToWechat'

/**
 * Stands for the device's cache folder. Jest moves its mock calls above the other code and lets
 * their factories use outer variables only if the names start with mock.
 */
const mockCache = new Map<string, string>()
jest.mock('@/platform/vendors/wechat')
jest.mock('@/platform/device/files', () => ({
  files: {
    // Stores the text under a file URI but returns the bare path, so the upload finds it only when
    // the sharing code has put the scheme in front.
    async writeTextToCacheFile(name: string, text: string) {
      mockCache.set(`file:///cache/${name}`, text)
      return `/cache/${name}`
    },
  },
}))
// Node's FormData takes a File rather than a description with a URI, so the cached text is wrapped
// in one.
jest.mock('@/platform/device/formFile', () => ({
  appendFile: async (form: FormData, part: string, { uri, name, type }: LocalFile) =>
    form.append(part, new File([mockCache.get(uri)!], name, { type }) as never),
}))

const sandbox = useSandbox()
/**
 * The whole of last month, which is over whenever the test runs.
 */
const month = dayjs().subtract(1, 'month')
const [startDate, endDate] = [month.startOf('month').valueOf(), month.endOf('month').valueOf()]
const report = { reportId: 1, merchantId: '1001', storeIds: ['1001-1'], reportType: 'month' as const, startDate, endDate }

beforeEach(async () => {
  await setLanguage('zh')
  setToken(sandbox().control.signIn('noodle'))
  // Points the storage host at the sandbox, where the shared page can then be fetched.
  store.dispatch({ type: 'app/updateState', payload: { qiniuHostKey: originOf(ports.storage) } })
  jest.mocked(wechat.isInstalled).mockResolvedValue(true)
})

test("the shared address leads to a page with the report's figures, on which no name is markup", async () => {
  sandbox().world.merchants[0]!.orgs.find(({ orgId }) => orgId === '1001-1')!.orgName = 'A&B <1>'
  const address = await shareDataReportToWechat(report)
  expect(wechat.shareWebpage).toHaveBeenCalledWith(expect.objectContaining({ webpageUrl: address, scene: 0 }))

  // Asked from the same service, so the test doesn't depend on fixed sandbox figures.
  const runs = (await queryDataReportDetail(report)).data!.totalCookTimes
  const page = await fetch(address)
  expect(page.headers.get('content-type')).toBe('text/html')
  const html = await page.text()
  expect(html).toContain(`<span>烹饪次数</span><strong>${runs}</strong>`)
  expect(html).toContain(`<td>A&amp;B &lt;1&gt;</td><td>${runs}</td>`)
})

test.each([
  ['请先安装微信App', () => void jest.mocked(wechat.isInstalled).mockResolvedValue(false)],
  ['分享失败', () => sandbox().control.refuse('/catering-report/app/dataReport/get')],
])('a share that ends in %s uploads nothing', async (text, arrange) => {
  // Runs after the common setup and so overrides its answer that WeChat is installed.
  arrange()
  await expect(shareDataReportToWechat(report)).rejects.toThrow(text)
  expect(sandbox().world.files.size).toBe(0)
})
