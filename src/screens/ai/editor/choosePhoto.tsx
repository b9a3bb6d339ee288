/*
 * Lets the user take or pick a photo and passes its address to `onPhoto`. With a button's
 * rectangle it opens a popover whose two entries each go through their own consent check before
 * the camera or the library opens. Without one it leaves the choice to `chooseImage` and returns
 * undefined, so callers must expect no close function.
 */
import type { LayoutRectangle } from 'react-native'

import { Icon } from '@/components/basics/Icon'
import { WIDTH } from '@/components/basics/theme'
import { checkUploadIconCamera, checkUploadIconMedia } from '@/components/media/cameraConsent'
import { chooseImage, type LocalPicture, onChooseImage } from '@/components/media/chooseImage'
import { navigate } from '@/core/navigation'
import { clamp } from '@/core/numbers'
import { popover } from '@/core/popup'
import { track } from '@/core/track'
import { translate } from '@/i18n/translate'
import { keyboard } from '@/platform/device/keyboard'

/**
 * Shared by all three ways, so a photo gets the same cropping and size limits whichever is taken.
 */
const option = { cropping: true, freeStyleCropEnabled: true, compressImageMaxHeight: 1024, compressImageMaxWidth: 1024 }
const MARGIN = 12

/** Offers camera and library in a menu above a button, and gives its close function; in a sheet when the button's place is unknown. */
export function choosePhoto(onPhoto: (uri: string) => void, button?: LayoutRectangle): (() => void) | undefined {
  // The picker hands over a whole picture, of which only `uri` is passed on.
  const chooseCallback = ({ uri }: LocalPicture) => onPhoto(uri)
  if (!button) return void chooseImage({ ...option, chooseCallback }, () => {}, 'recipe')

  function takePhoto() {
    keyboard.dismiss()
    checkUploadIconCamera(() => navigate('VisionCameraImagePicker', { option, uploadImage: chooseCallback }), 'recipe')
  }
  function pickPhoto() {
    keyboard.dismiss()
    track({ eventName: '上传图片-图库' })
    checkUploadIconMedia(() => void onChooseImage({ ...option, noTakePhoto: true, chooseCallback }), 'recipe')
  }
  // The menu points at the button's middle but keeps 12 points from the screen's edges: a button
  // at x 0 with width 20 has its middle at 10, which becomes 12.
  return popover({
    center: { x: clamp(button.x + button.width / 2, MARGIN, WIDTH - MARGIN), y: button.y - MARGIN },
    forceUp: true,
    heightLimit: 2,
    transparentTrigger: true,
    triggerRect: button,
    buttons: [
      { title: translate('拍照'), customIcon: <Icon name="camera" size={20} />, onPress: takePhoto },
      { title: translate('从照片图库中选择'), icon: 'photo', onPress: pickPhoto },
    ],
  })
}
