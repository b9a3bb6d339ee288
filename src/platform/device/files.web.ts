/*
 * Plays the phone's file functions in a browser. A download is fetched into a blob, and a map
 * leads from the location a phone would use to the blob's object URL. Opening a file or its folder
 * looks up that location and starts a browser download, so it fails for a location that wasn't
 * downloaded since the page loaded.
 */
import { showFolderPicker } from '../browser/folderPickerPage.web'
import type { Files } from '../contracts'

declare global {
  /** Set by a test: the phone lets nothing be written but into a picked folder. */
  var refusesWrites: boolean | undefined
}

/** The addresses of what was downloaded, by where the phone would keep it. */
const written = new Map<string, string>()

/**
 * One shared object, so that isDocumentPickerCancel can tell a cancelled choice by identity.
 */
const cancelled = new Error('The folder picker was cancelled')

async function download(source: string, location: string) {
  const answer = await fetch(source)
  if (!answer.ok) throw new Error(`The download was answered with status ${answer.status}`)
  const content = await answer.blob()
  // Comes after the new content has arrived: a failed download leaves the earlier blob in place,
  // and a successful one frees it.
  URL.revokeObjectURL(written.get(location) ?? '')
  written.set(location, URL.createObjectURL(content))
  return location
}

async function handToBrowser(location: string) {
  const address = written.get(location)
  if (!address) throw new Error('There is no such file')
  Object.assign(document.createElement('a'), { href: address, download: location.split('/').at(-1) }).click()
}

export const files: Files = {
  async downloadFileToPath(source, path) {
    if (globalThis.refusesWrites) throw new Error('open failed: EACCES (Permission denied)')
    return download(source, path)
  },
  downloadFileToUri: (source, folderUri, fileName) => download(source, `${folderUri}/${fileName}`),
  openFile: handToBrowser,
  openFileDirectory: handToBrowser,
  writeTextToCacheFile: async (_fileName, text) => URL.createObjectURL(new Blob([text])),
  pickDirectory: () =>
    new Promise((resolve, reject) =>
      showFolderPicker((name) => (name ? resolve({ uri: `content://folders/${name}`, name }) : reject(cancelled))),
    ),
  isDocumentPickerCancel: (error) => error === cancelled,
}
