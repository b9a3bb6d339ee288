import { isGooglePlayPackage } from '@/core/links'
import { confirm } from '@/core/popup'
import { Storage } from '@/core/storage'
import type { Translated } from '@/core/translated'
import { translate } from '@/i18n/translate'
import { permissions } from '@/platform/device/permissions'

import { IS_IOS } from '../basics/theme'
import { isAllowed } from './checkPermission'
import { openSetting } from './openSetting'

/** What a picture is for. */
export type Scene = 'recipe' | 'profile'

type Source = 'camera' | 'photoLibrary'
/** Where a consent is kept, and what it is asked for with. */
type Purpose = { key: string; message: string }

const purposes: Record<Source, Record<Scene, Purpose>> = {
  camera: {
    recipe: { key: 'RECIPE_ICON_UPLOAD_KEY', message: '请求菜谱上传权限' },
    profile: { key: 'PROFILE_ICON_UPLOAD_KEY', message: '请求头像上传权限' },
  },
  photoLibrary: {
    recipe: { key: 'RECIPE_ICON_MDEIA_UPLOAD_KEY', message: '请求菜谱上传相册权限' },
    profile: { key: 'PROFILE_ICON_MDEIA_UPLOAD_KEY', message: '请求头像上传相册权限' },
  },
}

export const checkUploadIconCamera = (onAllowed: () => void, scene: Scene) => askOnce('camera', purposes.camera[scene], onAllowed)

export const checkUploadIconMedia = (onAllowed: () => void, scene: Scene) =>
  askOnce('photoLibrary', purposes.photoLibrary[scene], onAllowed)

/** Before codes are scanned that lead to a course or into a space. */
export const checkScanStudy = (onAllowed: () => void) =>
  askOnce('camera', { key: 'SCAN_STUDY_KEY', message: '请求扫码课程权限' }, onAllowed)

/** Nothing calls it yet. */
export const requestCameraPermission = (onGranted: () => void, onBlocked: () => void) => request('camera', onGranted, onBlocked)

/** On Android the app says what it needs a permission for before the system asks, until that has once led to a grant. */
async function askOnce(source: Source, { key, message }: Purpose, onAllowed: () => void): Promise<void> {
  const ask = () =>
    request(
      source,
      async () => {
        await Storage.set(key, true).catch(() => {})
        onAllowed()
      },
      () => question(message, translate('去设置'), openSetting),
    )
  const [hasConsent, status] = await Promise.all([Storage.get(key, false), guardOf(source).check(source)])
  if (isAllowed(status) && (hasConsent || IS_IOS)) onAllowed()
  else if (IS_IOS) await ask()
  else question(message, translate('同意'), ask)
}

async function request(source: Source, onGranted: () => void, onBlocked: () => void): Promise<void> {
  const status = await guardOf(source).request(source)
  if (isAllowed(status)) onGranted()
  else if (status === 'blocked') onBlocked()
}

type Guard = Pick<typeof permissions, 'check' | 'request'>

/** Google Play allows no permission for all photos; the system's own picker needs none. */
const guardOf = (source: Source): Guard => (source === 'photoLibrary' && isGooglePlayPackage() ? unguarded : permissions)
const unguarded: Guard = { check: async () => 'granted', request: async () => 'granted' }

const question = (message: string, title: Translated, onPress: () => unknown) =>
  confirm({
    title: translate('提示'),
    message: translate(message),
    maskClosable: false,
    buttons: [{ title: translate('拒绝') }, { title, onPress: () => void onPress() }],
  })
