import { clamp } from '@/core/numbers'

import type { CropOptions } from './cropPicture'
import type { Size } from './fitInto'

export type Region = Size & { originX: number; originY: number }

/** The size that a cut region is saved in. */
export function resultSize(region: Size, picture: Size, options: CropOptions): Size {
  const { CropW, CropH, freeStyleCropEnabled, compressImageMaxWidth = Infinity, compressImageMaxHeight = Infinity } = options
  const isFixed = !freeStyleCropEnabled && Boolean(CropW || CropH)
  const { width, height } = isFixed ? { width: CropW || picture.width, height: CropH || picture.height } : region
  const scale = Math.min(1, compressImageMaxWidth / width, compressImageMaxHeight / height)
  return { width: Math.round(width * scale), height: Math.round(height * scale) }
}

/** The smallest size in which a picture covers a frame. */
export function coverSize(picture: Size, frame: Size): Size {
  const scale = Math.max(frame.width / picture.width, frame.height / picture.height)
  return { width: picture.width * scale, height: picture.height * scale }
}

/** What a frame shows of the picture that covers it, zoomed and moved by x and y. */
export function framedRegion(picture: Size, frame: Size, { scale, x, y }: { scale: number; x: number; y: number }): Region {
  const shown = coverSize(picture, frame).width * scale
  const pixels = picture.width / shown
  const width = frame.width * pixels
  const height = frame.height * pixels
  return { originX: (picture.width - width) / 2 - x * pixels, originY: (picture.height - height) / 2 - y * pixels, width, height }
}

/** Which edges a finger holds: -1 the left or upper one, 1 the right or lower one; none of them moves the whole frame. */
export type Grip = { x: -1 | 0 | 1; y: -1 | 0 | 1 }

const smallest = 60

/** The frame after a finger has dragged it, kept inside the picture. */
export function dragFrame(frame: Region, grip: Grip, dx: number, dy: number, picture: Size): Region {
  const [originX, width] = dragSide(frame.originX, frame.width, grip.x, dx, picture.width, !grip.x && !grip.y)
  const [originY, height] = dragSide(frame.originY, frame.height, grip.y, dy, picture.height, !grip.x && !grip.y)
  return { originX, originY, width, height }
}

function dragSide(start: number, length: number, grip: number, by: number, limit: number, isMoved: boolean): [number, number] {
  if (isMoved) return [clamp(start + by, 0, limit - length), length]
  const end = start + length
  if (grip < 0) {
    const next = clamp(start + by, 0, end - smallest)
    return [next, end - next]
  }
  return [start, grip > 0 ? clamp(end + by, Math.min(start + smallest, limit), limit) - start : length]
}
