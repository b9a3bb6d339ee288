import { overHttps } from '@/core/pictureUrl'
import { translate } from '@/i18n/translate'

/** Where an exported file goes: to a path, or into a folder that the system's picker has handed out as a URI. */
export type ReportExportTarget = { label?: string; path?: string; uri?: string; source?: 'default' | 'picker' | 'history' }

export const buildReportExportFileName = (title: string = translate('数据报告')) => `${title.replace(/[\\/:*?"<>|]/g, '-')}.xlsx`

export const getDefaultReportExportTarget = (fileName: string): ReportExportTarget => ({
  label: 'App Documents',
  path: `default://documents/${fileName || buildReportExportFileName()}`,
  source: 'default',
})

/** The task service doesn't encode its links, so a "%" in one is a letter like any other. */
export const buildReportExportRemoteUrl = (url?: string | null) => overHttps(encodeURI(url?.trim() ?? ''))

/** The path of the file itself; empty when the given one leads nowhere. */
export function normalizeAndroidDestinationPath(given: string, fileName: string): string {
  const path = given.trim()
  if (path.startsWith('default://')) return path
  if (!path.startsWith('/')) return ''
  return /\.[a-z\d]+$/i.test(path) ? path : `${path.replace(/\/$/, '')}/${fileName}`
}

export const getDirectoryPath = (path: string) => path.split(/[\\/]/).slice(0, -1).join('/')
