/*
 * Publishes a report as a standalone HTML page on object storage and hands the page's address to
 * WeChat. The data goes from two service queries into a payload, from there to HTML, a cache file
 * and an upload, and the share call comes last. A shorter path shares a fixed address under the
 * page host instead. Both paths check for WeChat first, so no query or upload is spent on a phone
 * without it.
 */
import { Image } from 'react-native'

import { Failure } from '@/core/Failure'
import { qiniuHostKey } from '@/core/pictureUrl'
import { settings } from '@/core/settings'
import { getState } from '@/core/state'
import { translate } from '@/i18n/translate'
import { files } from '@/platform/device/files'
import { wechat } from '@/platform/vendors/wechat'
import { qiniuUploadFile } from '@/services/fileStorage'
import { dataOf } from '@/services/http/dataOf'
import { type DataReportDetailRow, queryDataReportDetail, queryDataReportDetailList, type Report } from '@/services/reports'

import { resolveExportOrgsText } from '../export/resolveExportOrgsText'
import { toPeriodName } from '../periods'
import { defaultSorts, detailMetricConfig, ratioText, totalMetrics } from '../report/metrics'
import { trendLabel } from '../report/Trend'
import { buildDataReportShareHtml, type ReportSharePayload } from './buildDataReportShareHtml'

type SharedReport = Required<Report> & { reportId: string | number; displayTime?: string }

const REPORT_SHARE_TITLE = '分享微信好友'
const REPORT_SHARE_DESC = '商家信息'
const REPORT_SHARE_LINK = `${settings.pageHost}/report-share`
const TO_A_CHAT = 0

export const buildReportShareLink = () => REPORT_SHARE_LINK

async function requireWechat() {
  if (!(await wechat.isInstalled())) throw new Failure(translate('请先安装微信App'))
}

function sharePage(webpageUrl: string) {
  // A bundled picture is a number in React Native, so it is resolved to a `uri` here. Where that
  // can't be done, an empty string is passed.
  const thumbImageUrl = Image.resolveAssetSource?.(require('@/assets/pictures/space_default.png'))?.uri ?? ''
  return wechat.shareWebpage({ title: REPORT_SHARE_TITLE, description: REPORT_SHARE_DESC, webpageUrl, thumbImageUrl, scene: TO_A_CHAT })
}

/** Nothing calls it yet. */
export async function shareWebpageToWechat(): Promise<void> {
  await requireWechat()
  await sharePage(buildReportShareLink())
}

/** The report's totals over the list of its stores. */
async function payloadOf({ reportId, displayTime, ...report }: SharedReport): Promise<ReportSharePayload> {
  // `reportId` and `displayTime` were split off in the parameters, so neither reaches the queries.
  // The two queries run side by side, and a failure of either one rejects the whole payload.
  const [totals, stores] = await Promise.all([
    queryDataReportDetail(report).then(dataOf),
    queryDataReportDetailList({ ...report, ...defaultSorts.store, detailTab: 'store', viewMode: 'card' }).then(dataOf),
  ])
  // Missing totals end the share, whereas smaller gaps are filled: a metric without a value
  // becomes 0, and a store answer that isn't an array gives a table without rows.
  if (!totals) throw new Error('the report has no totals')
  return {
    reportId,
    reportName: toPeriodName(report.reportType),
    displayTime,
    orgName: resolveExportOrgsText(getState().org?.appTreeHandler, report.storeIds),
    metrics: totalMetrics.map(({ key, label }) => ({
      label: translate(label),
      value: totals[key] ?? 0,
      trendText: `${trendLabel('Seq')} ${ratioText(totals[`${key}SeqComparison`])}`,
    })),
    detailTabLabel: translate('门店明细'),
    tableColumns: [{ key: 'storeName', label: '门店名称' }, ...detailMetricConfig.store].map(({ key, label }) => ({
      key,
      label: translate(label),
    })),
    tableRows: Array.isArray(stores) ? (stores as DataReportDetailRow[]) : [],
  }
}

async function publish(html: string): Promise<string> {
  const fileName = `data_report_share_${Date.now()}.html`
  const location = await files.writeTextToCacheFile(fileName, html)
  const { key } = await qiniuUploadFile(location.trim(), { mimeType: 'text/html', fileName, keySuffix: '.html' })
  if (!key || !qiniuHostKey()) throw new Error('the page has no address')
  // One trailing slash is taken off the host before the key is joined on: `host/` and `a.html`
  // give `host/a.html`.
  return `${qiniuHostKey().replace(/\/$/, '')}/${key}`
}

/** Puts a report on object storage as a page of its own and shares that; gives the page's address. Nothing calls it yet. */
export async function shareDataReportToWechat(report: SharedReport): Promise<string> {
  // Stands outside the `try`, so its own message about installing WeChat isn't replaced by the
  // general one below.
  await requireWechat()
  try {
    const address = await publish(buildDataReportShareHtml(await payloadOf(report)))
    // Awaited inside the `try`, so a rejected share ends in the same `Failure` as a failed query
    // or upload.
    await sharePage(address)
    return address
  } catch {
    throw new Failure(translate('分享失败'))
  }
}
