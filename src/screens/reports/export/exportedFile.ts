/*
 * Downloads an exported file to wherever its target points, and opens the file or its directory
 * afterwards. `downloadFileByTarget` chooses between two ways, writing to a path or into a folder
 * URI, and both give a `DownloadResult` whose `location` can be handed to the open functions. The
 * folder picker comes in when the target can't be used directly, or when Android refuses the
 * write. Failures with a translated message are thrown as `Failure`; other errors of the device
 * module pass through from the downloads.
 */
import { Failure } from '@/core/Failure'
import { translate } from '@/i18n/translate'
import { files } from '@/platform/device/files'
import { OS } from '@/platform/device/os'

import { getDirectoryPath, normalizeAndroidDestinationPath, type ReportExportTarget } from './exportTarget'

/** A file lies at a path, or in a picked folder; `location` is that by which it is opened. */
export type DownloadResult = { location: string; label: string } & (
  { path: string; directoryPath: string; uri?: undefined } | { uri: string; path?: undefined }
)

type Folder = { uri: string; label?: string }

/** The app's own module may answer with nothing, or with what is no text. */
const textOf = (answer: unknown) => (typeof answer === 'string' ? answer.trim() : '')

/**
 * Takes an error or a bare value, as what is thrown need not have a message. "EACCES: open failed"
 * and "Permission denied" both count.
 */
const isRefusedWrite = (failure: unknown) => /eacces|permission denied/i.test(String((failure as Error | undefined)?.message ?? failure))

/** Nothing when the user cancels. */
export async function pickExportDestination(): Promise<Folder | undefined> {
  try {
    const { uri, name } = await files.pickDirectory()
    // An answer without a URI is treated like a cancel. A folder without a name is labelled by its
    // URI.
    return uri ? { uri, label: name || uri } : undefined
  } catch (failure) {
    // On a cancel the function runs to its end and gives `undefined`; other failures go on to the
    // caller.
    if (!files.isDocumentPickerCancel(failure)) throw failure
  }
}

async function downloadToAndroidPath(url: string, given: string, fileName: string): Promise<DownloadResult> {
  const destination = normalizeAndroidDestinationPath(given, fileName)
  if (!destination) throw new Failure(translate('请选择导出路径'))
  // The path that the module reports wins over the one asked for, which stands in when no usable
  // text comes back.
  const path = textOf(await files.downloadFileToPath(url, destination)) || destination
  return { location: path, label: path, path, directoryPath: getDirectoryPath(path) }
}

async function downloadToFolder(url: string, { uri, label }: Folder, fileName: string): Promise<DownloadResult> {
  // Without an answer the folder's own URI serves as the location. `uri` stays the folder's in
  // either case.
  const location = textOf(await files.downloadFileToUri(url, uri, fileName)) || uri
  return { location, label: label || location, uri }
}

/** Where Android refuses the write, the user picks another folder. */
async function downloadOnAndroid(url: string, path: string, fileName: string): Promise<DownloadResult> {
  try {
    // The `await` is needed: without it a rejected download would leave this function without
    // passing the `catch`.
    return await downloadToAndroidPath(url, path, fileName)
  } catch (failure) {
    // An unusable path or a broken connection is not cured by another folder, so just a refused
    // write leads to the picker.
    if (!isRefusedWrite(failure)) throw failure
    const folder = await pickExportDestination()
    if (!folder) throw new Failure(translate('当前系统限制写入该目录，请重新选择导出位置'))
    return downloadToFolder(url, folder, fileName)
  }
}

/**
 * On Android a path goes before a URI, and elsewhere just the default target is written by path.
 * What remains goes into a folder, and a cancelled pick then counts as a failure.
 */
export async function downloadFileByTarget(url: string, target: ReportExportTarget, fileName: string): Promise<DownloadResult> {
  const { path, uri, label, source } = target
  if (!url) throw new Failure(translate('下载链接为空'))
  // A path with source `picker` gets one attempt; with another source, or none, a refused write
  // leads to the picker.
  if (OS === 'android' && path) return (source === 'picker' ? downloadToAndroidPath : downloadOnAndroid)(url, path, fileName)
  if (OS !== 'android' && source === 'default') {
    if (!path) throw new Failure(translate('默认导出路径无效'))
    return downloadToAndroidPath(url, path, fileName)
  }
  // iOS grants a folder only for the time after it was picked.
  const folder = OS === 'android' && uri ? { uri, label } : await pickExportDestination()
  if (!folder) throw new Failure(translate('请选择导出路径'))
  return downloadToFolder(url, folder, fileName)
}

export async function openExportedFile(location: string): Promise<void> {
  if (!location) throw new Failure(translate('文件路径无效'))
  // Whatever the reason, the user gets one translated message; the original error is not passed
  // on.
  await files.openFile(location).catch(() => Promise.reject(new Failure(translate('打开文件失败'))))
}

export async function openExportedDirectory(location: string): Promise<void> {
  if (!location) throw new Failure(translate('目录路径无效'))
  await files.openFileDirectory(location).catch(() => Promise.reject(new Failure(translate('当前系统暂不支持该打开方式'))))
}
