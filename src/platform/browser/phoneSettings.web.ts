/*
 * Builds full-screen pages that stand in for a phone's settings: one with the radio switches
 * alone, and one that lists permissions above those same switches. Rows read their state once,
 * while the page is being built, so a change made elsewhere doesn't move the ticks of an open
 * page. A tick takes effect at once, with no saving step: radio rows call `turnSwitch`, permission
 * rows the caller's `change`.
 */
import type { PermissionName, PermissionStatus } from '../contracts'
import { showOtherApp } from './otherApp.web'
import { isSwitchedOn, type PhoneSwitch, turnSwitch } from './phoneSwitches.web'

/**
 * Both languages must fill this type, so a new permission or switch doesn't compile until each has
 * a text for it.
 */
type Texts = Record<PermissionName | 'title' | 'browser' | 'radios', string> & { switches: Record<PhoneSwitch, string> }

const chinese: Texts = {
  title: 'Zerapan 的权限',
  camera: '相机',
  photoLibrary: '照片',
  bluetooth: '附近的设备',
  preciseLocation: '精确位置',
  browser: '相机权限请在浏览器地址栏的网站设置中更改。',
  radios: '连接与位置',
  switches: { bluetooth: '开启蓝牙', wifi: '开启 WLAN', location: '开启定位服务' },
}
const english: Texts = {
  title: 'Permissions of Zerapan',
  camera: 'Camera',
  photoLibrary: 'Photos',
  bluetooth: 'Nearby devices',
  preciseLocation: 'Precise location',
  browser: 'Change the camera permission in the site settings of your browser.',
  radios: 'Connections and location',
  switches: { bluetooth: 'Use Bluetooth', wifi: 'Use Wi-Fi', location: 'Use location' },
}

const textsOfPhone = () => (navigator.language.startsWith('zh') ? chinese : english)

function showPage(title: string, content: HTMLElement[]) {
  const page = document.createElement('dialog')
  page.style.cssText =
    'position:fixed;inset:0;z-index:99999;width:100%;height:100%;max-width:none;max-height:none;margin:0;border:0;padding:44px 20px;box-sizing:border-box;background:#f4f4f6;color:#202124;font:16px/1.5 sans-serif'
  const back = document.createElement('button')
  back.textContent = `‹  ${title}`
  back.style.cssText = 'display:block;border:0;padding:12px 0 20px;background:none;color:inherit;font:600 20px sans-serif'
  page.append(back, ...content)
  // A dialog stays hidden until it is open. Opened this way it isn't modal and gets no top layer,
  // so the z-index above has to lift it over the app.
  page.open = true
  back.onclick = showOtherApp(page)
}

/** Without `change` the row only tells. */
function tickRow(label: string, isTicked: boolean, change?: (isTicked: boolean) => void) {
  // The label encloses its box, so a tap anywhere on the row toggles it.
  const row = document.createElement('label')
  row.style.cssText = 'display:flex;justify-content:space-between;align-items:center;min-height:56px;border-bottom:1px solid #ddd'
  const box = document.createElement('input')
  box.type = 'checkbox'
  box.style.cssText = 'width:24px;height:24px;accent-color:#1a73e8'
  box.checked = isTicked
  box.disabled = !change
  box.onchange = () => change?.(box.checked)
  row.append(label, box)
  return row
}

/**
 * A function rather than a constant, so that each opening reads the switches and the language
 * afresh.
 */
const switchRows = () =>
  (['bluetooth', 'wifi', 'location'] as const).map((name) =>
    tickRow(textsOfPhone().switches[name], isSwitchedOn(name), (isOn) => turnSwitch(name, isOn)),
  )

/** The page of the phone's settings where Bluetooth, Wi-Fi and location are switched. */
export const showRadioSettings = () => showPage(textsOfPhone().radios, switchRows())

/** The app's page in the phone's settings, where permissions are given and taken. */
export function showPhoneSettings(
  camera: PermissionStatus,
  others: Partial<Record<PermissionName, PermissionStatus>>,
  change: (name: PermissionName, status: PermissionStatus) => void,
) {
  const texts = textsOfPhone()
  // Only "granted" shows a tick; "limited", "denied" or a missing entry leave the box empty.
  // Clearing a tick reports "blocked", not "denied", so the app may not simply ask again.
  const rows = (['photoLibrary', 'bluetooth', 'preciseLocation'] as const).map((name) =>
    tickRow(texts[name], others[name] === 'granted', (isGiven) => change(name, isGiven ? 'granted' : 'blocked')),
  )
  const note = document.createElement('p')
  note.textContent = texts.browser
  // The camera row gets no `change` and is disabled, since the browser itself holds that
  // permission.
  showPage(texts.title, [tickRow(texts.camera, camera === 'granted'), ...rows, note, ...switchRows()])
}
