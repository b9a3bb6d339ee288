import { record } from '../browser/phoneRecord.web'
import { showPhoneSettings } from '../browser/phoneSettings.web'
import type { PermissionName, PermissionReason, PermissionStatus } from '../contracts'

/** What the browser doesn't guard itself: the phone's answers are kept, so that a test can choose them before the start. */
const key = 'phone:permissions'
const played = (): Partial<Record<PermissionName, PermissionStatus>> => JSON.parse(localStorage.getItem(key) ?? '{}')
const keep = (name: PermissionName, status: PermissionStatus) => localStorage.setItem(key, JSON.stringify({ ...played(), [name]: status }))

const browserStates: Record<PermissionState, PermissionStatus> = { granted: 'granted', prompt: 'denied', denied: 'blocked' }

async function checkCamera(): Promise<PermissionStatus> {
  // Some browsers don't tell, and have to be asked each time.
  const answer = await navigator.permissions?.query({ name: 'camera' }).catch(() => undefined)
  return browserStates[answer?.state ?? 'prompt']
}

async function requestCamera(): Promise<PermissionStatus> {
  try {
    const stream = await navigator.mediaDevices.getUserMedia({ video: true })
    stream.getTracks().forEach((track) => track.stop())
    return 'granted'
  } catch (failure) {
    // Without a camera the permission stands, as on a phone: whoever opens the camera tells that there is none.
    return (failure as Error).name === 'NotAllowedError' ? 'blocked' : 'granted'
  }
}

export const permissions = {
  check: async (name: PermissionName): Promise<PermissionStatus> => (name === 'camera' ? checkCamera() : (played()[name] ?? 'denied')),
  async request(name: PermissionName, reason?: PermissionReason): Promise<PermissionStatus> {
    if (name === 'camera') return requestCamera()
    record('permissions.request', name, reason)
    const status = played()[name] ?? 'granted'
    keep(name, status)
    return status
  },
  async openSettings(): Promise<void> {
    record('settings.app')
    showPhoneSettings(await checkCamera(), played(), keep)
  },
}
