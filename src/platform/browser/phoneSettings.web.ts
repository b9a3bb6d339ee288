import { onBackButton } from '../device/backButton.web'
import type { PermissionName, PermissionStatus } from '../contracts'

type Texts = Record<PermissionName | 'title' | 'browser', string>

const chinese: Texts = {
  title: 'Zerapan 的权限',
  camera: '相机',
  photoLibrary: '照片',
  bluetooth: '蓝牙',
  preciseLocation: '精确位置',
  browser: '相机权限请在浏览器地址栏的网站设置中更改。',
}
const english: Texts = {
  title: 'Permissions of Zerapan',
  camera: 'Camera',
  photoLibrary: 'Photos',
  bluetooth: 'Bluetooth',
  preciseLocation: 'Precise location',
  browser: 'Change the camera permission in the site settings of your browser.',
}

/** The app's page in the phone's settings, where permissions are given and taken. */
export function showPhoneSettings(
  camera: PermissionStatus,
  others: Partial<Record<PermissionName, PermissionStatus>>,
  change: (name: PermissionName, status: PermissionStatus) => void,
) {
  const texts = navigator.language.startsWith('zh') ? chinese : english
  const page = document.createElement('dialog')
  page.style.cssText =
    'position:fixed;inset:0;z-index:99999;width:100%;height:100%;max-width:none;max-height:none;margin:0;border:0;padding:44px 20px;box-sizing:border-box;background:#f4f4f6;color:#202124;font:16px/1.5 sans-serif'
  const close = () => {
    stopListening()
    page.remove()
  }
  const stopListening = onBackButton(() => {
    close()
    return true
  })

  const back = document.createElement('button')
  back.textContent = `‹  ${texts.title}`
  back.style.cssText = 'display:block;border:0;padding:12px 0 20px;background:none;color:inherit;font:600 20px sans-serif'
  back.onclick = close
  const rows = (['camera', 'photoLibrary', 'bluetooth', 'preciseLocation'] as const).map((name) => {
    const row = document.createElement('label')
    row.style.cssText = 'display:flex;justify-content:space-between;align-items:center;min-height:56px;border-bottom:1px solid #ddd'
    const box = document.createElement('input')
    box.type = 'checkbox'
    box.style.cssText = 'width:24px;height:24px;accent-color:#1a73e8'
    box.checked = (name === 'camera' ? camera : others[name]) === 'granted'
    box.disabled = name === 'camera'
    box.onchange = () => change(name, box.checked ? 'granted' : 'blocked')
    row.append(texts[name], box)
    return row
  })
  const note = document.createElement('p')
  note.textContent = texts.browser
  page.append(back, ...rows, note)
  page.open = true
  document.body.append(page)
}
