/*
 * Follows a picture from the choice of source through the checks on its file to the upload and its
 * callback. The picker, the consent and the upload are replaced, and results are read from the
 * popups left open. Each test starts without popups and with an upload that succeeds as `k1`.
 */
import { type PopupOptions, popups } from '@/core/popup'
import { languageReady } from '@/i18n/languageChoice'
import { setLanguage } from '@/i18n/translate'
import type { Photo } from '@/platform/contracts'
import * as photos from '@/platform/device/photos'
import * as storage from '@/services/fileStorage'
import { beginSession } from '@/services/http/session'

import * as consent from './cameraConsent'
import { chooseImage, onChooseImage, type PickerOptions } from './chooseImage'

const onUploaded = jest.fn()
const upload = jest.spyOn(storage, 'qiniuUpload')
// Consent is given at once, so the library path goes straight on.
jest.spyOn(consent, 'checkUploadIconMedia').mockImplementation(async (onAllowed) => onAllowed())

/**
 * The defaults pass the checks; a test overrides just the field it is about.
 */
const pick = (photo: Partial<Photo>) =>
  jest
    .spyOn(photos, 'pickPhoto')
    .mockResolvedValue({ uri: 'file:///photo', name: 'photo.jpg', type: 'image/jpeg', width: 800, height: 600, bytes: 1000, ...photo })
const open = <K extends keyof PopupOptions>(kind: K) =>
  popups.open().find((popup) => popup.kind === kind)?.options as PopupOptions[K] | undefined
const shownTip = () => open('Tip')?.title

beforeAll(async () => {
  await languageReady
  await setLanguage('zh')
})
beforeEach(() => {
  popups.open().forEach(({ id }) => popups.remove(id))
  onUploaded.mockClear()
  // The reset also drops an implementation set by an earlier test, which clearing the calls would
  // leave in place.
  upload.mockReset().mockResolvedValue({ key: 'k1' })
})

test.each([
  [{}, ['拍照', '从照片图库中选择', '取消']],
  [{ noTakePhoto: true, isGif: true }, ['从照片图库中选择', '上传动图', '取消']],
])('%j offers %j', (options, titles) => {
  chooseImage(options, onUploaded, 'recipe')
  expect(open('ActionSheet')!.buttons!.map(({ title }) => title)).toEqual(titles)
})

// The upper-case extension matches `png`, 51 MB is just over the limit, and a size of 0 by 0
// counts as no picture.
test.each<[Partial<Photo>, PickerOptions, string]>([
  [{ name: 'A.PNG' }, { accept: ['png', 'jpg'] }, '图片上传成功'],
  [{ name: 'a.webp' }, { accept: ['png', 'jpg'] }, '请选择png、jpg格式的图片'],
  [{ bytes: 51 * 1024 * 1024 }, {}, '图片大小不能超过50MB'],
  [{ width: 0, height: 0 }, {}, '请选择图片类型的文件'],
])('a file %j for %j: %s', async (photo, options, text) => {
  pick(photo)
  await onChooseImage(options, onUploaded)
  expect(shownTip()).toBe(text)
  expect(onUploaded).toHaveBeenCalledTimes(text === '图片上传成功' ? 1 : 0)
})

// 2160 by 1034 is exactly twice the size asked for and passes; 1000 by 500 has other proportions.
test.each([
  [1080, 517, '图片上传成功'],
  [2160, 1034, '图片上传成功'],
  [1000, 500, '请选择宽1080, 高517的图片'],
])('an animated picture of %i by %i: %s', async (width, height, text) => {
  pick({ name: 'a.gif', width, height })
  chooseImage({ CropW: 1080, CropH: 517, isGif: true }, onUploaded, 'recipe')
  // The third button is the one for animated pictures, after the camera and the library.
  open('ActionSheet')!.buttons![2]!.onPress!()
  await new Promise(setImmediate)
  expect(shownTip()).toBe(text)
})

test('each upload reports to the callback it was begun with, and a failed one to none', async () => {
  pick({})
  const [first, second] = [jest.fn(), jest.fn()]
  // The promise below assigns its resolver here as soon as it is created, so the test decides when
  // the first upload ends.
  let finishFirst = (_stored: storage.StoredFile) => {}
  upload.mockReturnValueOnce(new Promise((resolve) => (finishFirst = resolve)))
  const slow = onChooseImage({}, first)
  // Lets the first call reach the upload and take the slow promise before the second begins.
  await new Promise(setImmediate)
  await onChooseImage({}, second)
  finishFirst({ key: 'k0' })
  await slow
  expect([first.mock.calls, second.mock.calls]).toEqual([[['k0']], [['k1']]])

  // `false` stands for a failed upload: a tip tells of it, and no toast may remain open.
  upload.mockResolvedValue(false)
  await onChooseImage({}, onUploaded)
  expect(onUploaded).not.toHaveBeenCalled()
  expect([shownTip(), open('Toast')]).toEqual(['上传图片失败！', undefined])
})

test('an upload that outlives its sign-in ends in silence', async () => {
  pick({})
  upload.mockImplementation(async () => {
    // The session changes during the upload. The upload itself still succeeds, so the silence
    // comes from the new session and not from a failure.
    beginSession()
    return { key: 'k1' }
  })
  await onChooseImage({}, onUploaded)
  expect(onUploaded).not.toHaveBeenCalled()
  expect(shownTip()).toBeUndefined()
})
