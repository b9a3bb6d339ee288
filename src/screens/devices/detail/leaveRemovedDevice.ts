import { goBack } from '@/core/navigation'
import { tip } from '@/core/popup'
import { Storage } from '@/core/storage'
import type { Translated } from '@/core/translated'

/** Closes the detail of a device that is no longer the merchant's; the list finds its id in `Storage` and drops the row at once. */
export async function leaveRemovedDevice(deviceCgid: string, text: Translated) {
  tip(text)
  await Storage.set('delDeviceCgid', deviceCgid).catch(() => {})
  goBack()
}
