import { navigate } from '@/core/navigation'
import { actionSheet, hideToast, type SheetButton, tip, tipTop, toast } from '@/core/popup'
import { track } from '@/core/track'
import type { Translated } from '@/core/translated'
import { translate } from '@/i18n/translate'
import type { Photo } from '@/platform/contracts'
import { pickPhoto } from '@/platform/device/photos'
import { qiniuUpload, type StoredFile } from '@/services/fileStorage'
import { currentSession } from '@/services/http/session'

import { checkUploadIconCamera, checkUploadIconMedia, type Scene } from './cameraConsent'
import { type CropOptions, cropPicture } from './cropPicture'

/** A picture on the phone. */
export type LocalPicture = { uri: string }

export type PickerOptions = CropOptions & {
  /** Lets the user cut a picture from the library; one from the camera always is. */
  cropping?: boolean
  /** Offers animated pictures as well, uncut and only in the proportions of `CropW` and `CropH`. */
  isGif?: boolean
  noTakePhoto?: boolean
  /** Takes the picture itself, which then isn't uploaded. */
  chooseCallback?: (picture: LocalPicture) => void
  /** The file extensions that may be picked, in lower case. */
  accept?: string[]
}

type OnUploaded = (key: string) => void

/**
 * Lets the user take or pick a picture, cuts it to size and uploads it; the caller gets its key in object storage. Going back
 * gives the upload up.
 */
export function chooseImage(options: PickerOptions, onUploaded: OnUploaded, scene: Scene) {
  const source = (title: Translated, eventName: string, open: () => unknown): SheetButton => ({
    title,
    onPress() {
      track({ eventName })
      open()
    },
  })
  const uploadImage = (picture: LocalPicture) => void upload(picture, onUploaded)
  const openCamera = () => navigate('VisionCameraImagePicker', { uploadImage, option: options })
  const openLibrary = () => void onChooseImage(options, onUploaded)
  const openAnimated = () => void chooseGif(options, onUploaded)

  const camera = source(translate('拍照'), '上传图片-拍照', () => checkUploadIconCamera(openCamera, scene))
  const library = source(translate('从照片图库中选择'), '上传图片-图库', () => checkUploadIconMedia(openLibrary, scene))
  const animated = source(translate('上传动图'), '上传图片-上传动图', () => checkUploadIconMedia(openAnimated, scene))
  actionSheet({
    buttons: [...(options.noTakePhoto ? [] : [camera]), library, ...(options.isGif ? [animated] : []), { title: translate('取消') }],
  })
}

/** The same from the photo library only, for callers that have the user's consent. */
export async function onChooseImage(options: PickerOptions, onUploaded?: OnUploaded): Promise<void> {
  const photo = await pick(options.accept)
  const picture = photo && options.cropping ? await cropPicture(photo, options) : photo
  if (!picture) return
  if (options.chooseCallback) options.chooseCallback({ uri: picture.uri })
  else await upload(picture, onUploaded)
}

async function chooseGif({ CropW: width = 0, CropH: height = 0 }: PickerOptions, onUploaded: OnUploaded) {
  const photo = await pick(['gif'])
  if (!photo) return
  if (photo.width / photo.height === width / height) await upload(photo, onUploaded)
  else tipTop(translate('请选择宽{{width}}, 高{{height}}的图片', { width, height }))
}

/** Has a picture picked, and tells what is wrong when it can't serve. */
async function pick(accept?: string[]): Promise<Photo | undefined> {
  const photo = await pickPhoto()
  const fault = photo && faultOf(photo, accept)
  if (!fault) return photo
  tipTop(fault)
}

const maxSizeMB = 50

function faultOf({ name, width, bytes }: Photo, accept?: string[]): Translated | undefined {
  const extension = name.slice(name.lastIndexOf('.') + 1).toLowerCase()
  if (bytes > maxSizeMB * 1024 * 1024) return translate('图片大小不能超过{{maxSizeMB}}MB', { maxSizeMB })
  if (accept && !accept.includes(extension)) return translate('请选择{{typeTip}}格式的图片', { typeTip: accept.join('、') })
  if (!width) return translate('请选择图片类型的文件')
}

async function upload({ uri }: LocalPicture, onUploaded?: OnUploaded) {
  const session = currentSession()
  const givenUp = new AbortController()
  const stored = await new Promise<StoredFile | false>((resolve) => {
    givenUp.signal.onabort = () => resolve(false)
    toast({ type: 'loading', title: translate('图片上传中...'), onBack: () => givenUp.abort() })
    void qiniuUpload(uri, givenUp.signal).then(resolve)
  })
  hideToast()
  // Whoever signed in meanwhile has not chosen this picture.
  if (givenUp.signal.aborted || session !== currentSession()) return
  if (stored) onUploaded?.(stored.key)
  tip(translate(stored ? '图片上传成功' : '上传图片失败！'))
}
