/*
 * Checks when the app's own question, the system's question and the stored consent each come into
 * play before the camera or the photos are used. Permissions are replaced by fixed answers, while
 * popups and storage are used directly. Nothing here clears the storage, so the tests keep apart
 * by using different keys.
 */
import * as links from '@/core/links'
import { type PopupOptions, popups } from '@/core/popup'
import { Storage } from '@/core/storage'
import { languageReady } from '@/i18n/languageChoice'
import { setLanguage, translate } from '@/i18n/translate'
import type { PermissionStatus } from '@/platform/contracts'
import { permissions } from '@/platform/device/permissions'

import * as theme from '../basics/theme'
import { checkScanStudy, checkUploadIconCamera, checkUploadIconMedia } from './cameraConsent'

const onAllowed = jest.fn()
/** What the system says now, and what it says when it is asked to ask. */
const phone = (now: PermissionStatus, asked: PermissionStatus) => ({
  check: jest.spyOn(permissions, 'check').mockResolvedValue(now),
  request: jest.spyOn(permissions, 'request').mockResolvedValue(asked),
})

const dialog = () => popups.open().find(({ kind }) => kind === 'Confirm')?.options as PopupOptions['Confirm'] | undefined
/**
 * Lets promise callbacks already due run first, since a button's handler doesn't return its
 * promise.
 */
const settled = () => new Promise(setImmediate)
const closeAll = () => popups.open().forEach(({ id }) => popups.remove(id))
/**
 * The button is looked up before the popups close, and they close before it is pressed, so that a
 * dialog opened by the press is still there to be checked.
 */
async function press(title: string) {
  const button = dialog()?.buttons?.find((candidate) => candidate.title === title)
  closeAll()
  button!.onPress!()
  await settled()
}

beforeAll(async () => {
  await languageReady
  // Buttons are found by their Chinese titles.
  await setLanguage('zh')
})
beforeEach(() => {
  jest.restoreAllMocks()
  onAllowed.mockClear()
  closeAll()
})

test('on Android the app asks first, and never again once the camera was granted', async () => {
  phone('granted', 'granted')
  await checkScanStudy(onAllowed)
  // The system has already granted the camera, yet the app still asks, because no consent is
  // stored under this key.
  expect(dialog()).toMatchObject({ message: translate('请求扫码课程权限'), maskClosable: false })
  expect(onAllowed).not.toHaveBeenCalled()
  await press('同意')
  await checkScanStudy(onAllowed)
  expect(dialog()).toBeUndefined()
  // Once from the press and once from the second check, which found the stored consent.
  expect(onAllowed).toHaveBeenCalledTimes(2)
})

test('on iOS only the system asks', async () => {
  jest.replaceProperty(theme, 'IS_IOS', true)
  // `limited` counts as allowed, so the callback runs.
  phone('denied', 'limited')
  await checkUploadIconMedia(onAllowed, 'recipe')
  await settled()
  expect(dialog()).toBeUndefined()
  expect(onAllowed).toHaveBeenCalledTimes(1)
})

test('a blocked permission leads to the settings, and no consent is kept', async () => {
  phone('denied', 'blocked')
  await checkUploadIconCamera(onAllowed, 'profile')
  await press('同意')
  expect(dialog()).toMatchObject({
    title: '提示',
    message: translate('请求头像上传权限'),
    buttons: [{ title: '拒绝' }, { title: '去设置' }],
  })
  // Agreeing in the app's dialog isn't enough: the key is written only after the system grants.
  expect(await Storage.get('PROFILE_ICON_UPLOAD_KEY')).toBeNull()
  expect(onAllowed).not.toHaveBeenCalled()
})

test('the Google Play package asks for its own consent to the photos only, once', async () => {
  jest.spyOn(links, 'isGooglePlayPackage').mockReturnValue(true)
  // The system would refuse, so reaching the callback shows that it is bypassed for photos.
  const { request } = phone('denied', 'denied')
  await checkUploadIconMedia(onAllowed, 'profile')
  await press('同意')
  await checkUploadIconMedia(onAllowed, 'profile')
  expect(onAllowed).toHaveBeenCalledTimes(2)
  expect(request).not.toHaveBeenCalled()
})
