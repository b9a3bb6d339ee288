/*
 * Pins the arithmetic of the crop rules with plain numbers: the size a cut is saved in, the region
 * a zoomed frame shows, and the limits of a dragged frame. Regions are in picture pixels, measured
 * from the upper left corner.
 */
import type { CropOptions } from './cropPicture'
import { dragFrame, framedRegion, type Grip, resultSize } from './cropRules'

// With `CropW` alone the height comes from the picture's 3000, not from the region's 500. In the
// last row one factor, 1024 / 2000 = 0.512, shrinks both sides, so 500 becomes 256.
test.each<[CropOptions, object]>([
  [
    { CropW: 1080, CropH: 516.52 },
    { width: 1080, height: 517 },
  ],
  [{ CropW: 100 }, { width: 100, height: 3000 }],
  [{}, { width: 2000, height: 500 }],
  [
    { freeStyleCropEnabled: true, compressImageMaxWidth: 1024, compressImageMaxHeight: 1024 },
    { width: 1024, height: 256 },
  ],
])('a region of 2000 by 500, cut with %j, becomes %j', (options, size) => {
  expect(resultSize({ width: 2000, height: 500 }, { width: 4000, height: 3000 }, options)).toEqual(size)
})

// At scale 1 the picture covers the frame as 400 by 300, so a point is 10 pixels and moving by 50
// shifts the region by 500. At scale 2 a point is 5 pixels.
test.each([
  [
    { scale: 1, x: 0, y: 0 },
    { originX: 500, originY: 0, width: 3000, height: 3000 },
  ],
  // To the picture's left edge.
  [
    { scale: 1, x: 50, y: 0 },
    { originX: 0, originY: 0, width: 3000, height: 3000 },
  ],
  [
    { scale: 2, x: 0, y: -150 },
    { originX: 1250, originY: 1500, width: 1500, height: 1500 },
  ],
])('a square frame over a picture seen at %j shows %j', (view, region) => {
  expect(framedRegion({ width: 4000, height: 3000 }, { width: 300, height: 300 }, view)).toEqual(region)
})

const frame = { originX: 50, originY: 50, width: 200, height: 100 }
// In the last row the right edge stops at 300, while the lower one stops at 110, which keeps the
// least height of 60.
test.each<[Grip, number, number, object]>([
  [{ x: 0, y: 0 }, 500, -500, { originX: 100, originY: 0, width: 200, height: 100 }],
  [{ x: -1, y: -1 }, -20, 10, { originX: 30, originY: 60, width: 220, height: 90 }],
  [{ x: 1, y: 1 }, 500, -500, { originX: 50, originY: 50, width: 250, height: 60 }],
])('a frame held at %j and dragged by %i, %i stays inside the picture', (grip, dx, dy, moved) => {
  expect(dragFrame(frame, grip, dx, dy, { width: 300, height: 200 })).toEqual(moved)
})

// The width of 36 is below the minimum of 60, so the right edge stays at the picture's own limit.
test('a frame stays inside a picture that is narrower than a frame may be', () => {
  const picture = { width: 36, height: 720 }
  const whole = { originX: 0, originY: 0, ...picture }
  expect(dragFrame(whole, { x: 1, y: 1 }, -100, -100, picture)).toEqual({ ...whole, height: 620 })
})
