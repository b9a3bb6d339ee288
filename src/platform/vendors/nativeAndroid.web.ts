/*
 * Plays the Android module in a browser, where a download really fetches the address and tells its
 * progress and its end to the listeners in one shared set.
 */
import { record } from '../browser/phoneRecord.web'
import { showRadioSettings } from '../browser/phoneSettings.web'
import { isSwitchedOn } from '../browser/phoneSwitches.web'
import type { DownloadEvent, NativeAndroidModule } from '../contracts'

const listeners = new Set<(event: DownloadEvent) => void>()
const tell = (event: DownloadEvent) => listeners.forEach((listener) => listener(event))

async function download(address: string) {
  try {
    const answer = await fetch(address)
    if (!answer.ok || !answer.body) throw new Error(String(answer.status))
    // Without the header this is 0, as `Number(null)` is, so no progress is told, only the end.
    const total = Number(answer.headers.get('content-length'))
    const reader = answer.body.getReader()
    let received = 0
    for (let part = await reader.read(); !part.done; part = await reader.read()) {
      received += part.value.length
      // With 500 of 2000 bytes received, the progress is 25.
      if (total) tell({ progress: Math.floor((received / total) * 100) })
    }
    tell({ onDownloadSuccess: true })
  } catch {
    tell({ onDownloadFailed: true })
  }
}

export const NativeAndroid: NativeAndroidModule | undefined = {
  startDownloadApk: (address) => {
    record('update.download', address)
    // Nobody waits for the download: a failed fetch is caught inside and told as an event.
    void download(address)
  },
  installApk: () => record('update.install'),
  onEventReminderListener: (listener) => {
    listeners.add(listener)
    return { remove: () => listeners.delete(listener) }
  },
  enableTDReportUncaughtExceptions: () => record('analytics.reportUncaught'),
  isGpsEnable: async () => isSwitchedOn('location'),
  navigateLocationSetting: () => {
    record('settings.location')
    showRadioSettings()
  },
}
