import type { Files } from '../contracts'
import { NativeCustom } from '../vendors/nativeCustom'
import { OS } from './os'

const DOCUMENTS = 'default://documents/'
const SPREADSHEET = 'application/vnd.openxmlformats-officedocument.spreadsheetml.sheet'
const GRANT_READ_PERMISSION = 1

const fileSystem = () => import('expo-file-system')

const isInPickedFolder = (location: string) => location.startsWith('content://')

async function fileAt(location: string) {
  const { File, Paths } = await fileSystem()
  if (location.startsWith(DOCUMENTS)) return new File(Paths.document, location.slice(DOCUMENTS.length))
  return location.startsWith('/') ? new File('file:///', location.slice(1)) : new File(location)
}

async function cacheFile(name: string) {
  const { File, Paths } = await fileSystem()
  return new File(Paths.cache, name)
}

async function downloadFileToPath(source: string, path: string) {
  const { File } = await fileSystem()
  try {
    return (await File.downloadFileAsync(source, await fileAt(path), { idempotent: true })).uri
  } catch (failure) {
    // The library refuses a foreign folder before the system can, and in words of its own.
    throw /Missing 'WRITE' permission/.test(String(failure)) ? new Error('EACCES (Permission denied)') : failure
  }
}

/** A download can't go straight into a picked folder. */
async function downloadFileToUri(source: string, folderUri: string, fileName: string) {
  const { Directory, File } = await fileSystem()
  const downloaded = await File.downloadFileAsync(source, await cacheFile(fileName), { idempotent: true })
  const copy = new Directory(folderUri).createFile(fileName, SPREADSHEET)
  copy.write(await downloaded.bytes())
  return copy.uri
}

/** Other apps can't see the app's folders, so they are offered the file. The share sheet takes only "file://" addresses. */
async function share(location: string) {
  const { shareAsync } = await import('expo-sharing')
  const file = await fileAt(location)
  if (!isInPickedFolder(location)) return shareAsync(file.uri, { mimeType: SPREADSHEET })
  // Some folders know their files only by numbers, and the receiving app goes by the ending.
  const name = decodeURIComponent(location).split(/[/:]/).at(-1)!
  const copy = await cacheFile(name.endsWith('.xlsx') ? name : `${name}.xlsx`)
  copy.write(await file.bytes())
  return shareAsync(copy.uri, { mimeType: SPREADSHEET })
}

async function view(location: string) {
  const { startActivityAsync } = await import('expo-intent-launcher')
  const data = isInPickedFolder(location) ? location : (await fileAt(location)).contentUri
  await startActivityAsync('android.intent.action.VIEW', { data, type: SPREADSHEET, flags: GRANT_READ_PERMISSION })
}

async function writeTextToCacheFile(fileName: string, text: string) {
  const file = await cacheFile(fileName)
  file.write(text)
  return file.uri
}

export const files: Files = {
  downloadFileToPath: NativeCustom?.downloadFileToPath ?? downloadFileToPath,
  downloadFileToUri: NativeCustom?.downloadFileToUri ?? downloadFileToUri,
  // On iOS the share sheet is also the way to a viewer.
  openFile: NativeCustom?.openFile ?? (OS === 'android' ? view : share),
  openFileDirectory: NativeCustom?.openFileDirectory ?? share,
  writeTextToCacheFile: NativeCustom?.writeTextToCacheFile ?? writeTextToCacheFile,
  async pickDirectory() {
    const { uri, name } = await (await fileSystem()).Directory.pickDirectoryAsync()
    return { uri, name }
  },
  isDocumentPickerCancel: (error) => /cancel/i.test(String(error)),
}
