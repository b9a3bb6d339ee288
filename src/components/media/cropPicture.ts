import { type PopupClass, showPopup } from '@/core/popup'
import type { Photo } from '@/platform/contracts'

import { latePopup } from '../popups/host/latePopup'

export type CropOptions = {
  /** The result's size in pixels, which also shapes the frame; the picture's own where it is left out. */
  CropW?: number
  CropH?: number
  /** The user shapes the frame, and the result keeps the size of what it holds. */
  freeStyleCropEnabled?: boolean
  compressImageMaxWidth?: number
  compressImageMaxHeight?: number
}

export type PictureToCrop = Pick<Photo, 'uri' | 'type' | 'width' | 'height'>
export type CropperOptions = { picture: PictureToCrop; options: CropOptions; onCropped: (picture: { uri: string }) => void }

const Cropper: PopupClass<CropperOptions> = {
  kind: 'Cropper',
  component: latePopup(() => import('./Cropper').then((file) => file.Cropper)),
}

/** Lets the user cut a picture; nothing when the user gives up. */
export const cropPicture = (picture: PictureToCrop, options: CropOptions) =>
  new Promise<{ uri: string } | undefined>((resolve) => {
    showPopup(Cropper, { picture, options, onCropped: resolve, onGone: () => resolve(undefined) })
  })
