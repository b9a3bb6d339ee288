/*
 * Lets the user frame a part of a picture, either by moving and zooming the picture behind a fixed
 * frame or by dragging a frame over the whole picture. The parent holds a ref through which it
 * turns the picture by quarter turns and reads the selection. On screen everything is measured in
 * points. `selection` gives a region of the picture as it stands after the turn, so whoever cuts
 * it must turn it by the same angle first.
 */
import { Image } from 'expo-image'
import { type ReactNode, type Ref, useImperativeHandle, useRef, useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { GestureDetector } from 'react-native-gesture-handler'
import Animated from 'react-native-reanimated'

import { FILL } from '../basics/theme'
import type { PictureToCrop } from './cropPicture'
import { coverSize, dragFrame, framedRegion, type Grip, type Region } from './cropRules'
import { fitInto, type Size } from './fitInto'
import { useZoom } from './useZoom'

/** What the user has framed: a region of the picture after it was turned by an angle in degrees. */
export type Selection = { region: Region; angle: number }
export type CropFrameHandle = { turn(): void; selection(): Selection }

type Props = { picture: PictureToCrop; area: Size; ref: Ref<CropFrameHandle> }

/** A frame that stands still; the picture behind it is moved and zoomed. */
export function FixedFrame({ picture, area, proportions, ref }: Props & { proportions: number }) {
  const [angle, setAngle] = useState(0)
  const turned = turnedSize(picture, angle)
  const frame = fitInto(area, proportions)
  const content = coverSize(turned, frame)
  const zoom = useZoom({ area, frame, content })
  // Without a dependency list the handle is made anew after each render, so `turn` and `selection`
  // work with the current angle and sizes.
  useImperativeHandle(ref, () => ({
    turn() {
      // The turned picture covers the frame with another size, so the old shift and zoom must not
      // carry over.
      zoom.reset()
      // Four turns come back to the start: 270 + 90 gives 0.
      setAngle((angle + 90) % 360)
    },
    selection: () => ({ region: framedRegion(turned, frame, zoom.read()), angle }),
  }))
  return (
    <GestureDetector gesture={zoom.gesture}>
      <View {...zoom.wheel} style={[area, styles.middle]}>
        <Animated.View style={zoom.style}>
          <TurnedPicture picture={picture} angle={angle} size={content} />
        </Animated.View>
        <Outline style={[frame, styles.still]} />
      </View>
    </GestureDetector>
  )
}

/** A frame over the whole picture, which the user moves and shapes. */
export function FreeFrame({ picture, area, ref }: Props) {
  const [angle, setAngle] = useState(0)
  const turned = turnedSize(picture, angle)
  const shown = fitInto(area, turned.width / turned.height)
  // Stays undefined until the user drags, so the frame follows the whole shown picture even when
  // `area` changes.
  const [changed, setFrame] = useState<Region>()
  const frame = changed ?? { originX: 0, originY: 0, ...shown }
  useImperativeHandle(ref, () => ({
    turn() {
      setAngle((angle + 90) % 360)
      // The old frame was measured on the picture before this turn; the new one starts out around
      // the whole picture.
      setFrame(undefined)
    },
    selection() {
      // Picture pixels for each point on screen. A picture 4000 wide shown at 400 gives 10, so a
      // frame at 50 with a width of 200 becomes 500 and 2000. One factor serves both directions
      // because `shown` is fitted with the turned picture's proportions.
      const pixels = turned.width / shown.width
      const { originX, originY, width, height } = frame
      return { region: { originX: originX * pixels, originY: originY * pixels, width: width * pixels, height: height * pixels }, angle }
    },
  }))
  // `held` tells which grip is dragged: 0, 0 is the one that fills the frame, the others are
  // corners. It also makes the key, so each grip keeps its touch state while the frame changes.
  const grip = (held: Grip, style?: object) => (
    <Handle key={`${held.x}${held.y}`} frame={frame} drag={(from, x, y) => setFrame(dragFrame(from, held, x, y, shown))} style={style} />
  )
  // The grip that fills the frame comes before the corners, which therefore lie on top of it and
  // get the touches where they overlap.
  return (
    <View style={[area, styles.middle]}>
      <View style={shown}>
        <TurnedPicture picture={picture} angle={angle} size={shown} />
        <Outline style={{ position: 'absolute', left: frame.originX, top: frame.originY, width: frame.width, height: frame.height }}>
          {grip({ x: 0, y: 0 }, FILL)}
          {corners.map(({ x, y }) =>
            grip({ x, y }, [styles.corner, x < 0 ? styles.left : styles.right, y < 0 ? styles.top : styles.bottom]),
          )}
        </Outline>
      </View>
    </View>
  )
}

/**
 * Only 90 and 270 swap the sides: 400 by 300 becomes 300 by 400. `TurnedPicture` swaps its already
 * turned size back, because a rotation changes how the image is drawn but not its layout box.
 */
const turnedSize = ({ width, height }: Size, angle: number): Size => (angle % 180 ? { width: height, height: width } : { width, height })

/** A picture that fills a size after it was turned. */
const TurnedPicture = ({ picture, angle, size }: { picture: PictureToCrop; angle: number; size: Size }) => (
  <View style={[size, styles.middle]}>
    <Image source={picture.uri} draggable={false} style={[turnedSize(size, angle), { transform: [{ rotate: `${angle}deg` }] }]} />
  </View>
)

/**
 * -1 stands for left or top, 1 for right or bottom.
 */
const corners = [
  { x: -1, y: -1 },
  { x: 1, y: -1 },
  { x: -1, y: 1 },
  { x: 1, y: 1 },
] as const

/**
 * `drag` gets the frame as it was when the touch began and the whole distance since then, not the
 * last small step.
 */
type HandleProps = { frame: Region; drag: (from: Region, x: number, y: number) => void; style?: object }

function Handle({ frame, drag, style }: HandleProps) {
  // A ref, since the start of a touch is needed by the next move and changes nothing on screen.
  const start = useRef({ x: 0, y: 0, frame })
  // Refusing to hand over the responder keeps the drag going when another view asks for the touch.
  return (
    <View
      onStartShouldSetResponder={() => true}
      onResponderTerminationRequest={() => false}
      onResponderGrant={({ nativeEvent: { pageX: x, pageY: y } }) => {
        start.current = { x, y, frame }
      }}
      onResponderMove={({ nativeEvent: { pageX, pageY } }) => {
        // `frame` has already changed during the drag, so the distance is added to the one kept at
        // the start. From 100 to 110 and then 130 gives 10 and then 30, both from the same frame.
        const { x, y, frame: from } = start.current
        drag(from, pageX - x, pageY - y)
      }}
      style={style}
    />
  )
}

/** A white frame with lines at its thirds; all around it is dimmed. */
const Outline = ({ style, children }: { style: object; children?: ReactNode }) => (
  <View style={[styles.outline, style]}>
    <View style={[styles.thirds, styles.columns]} />
    <View style={[styles.thirds, styles.rows]} />
    {[styles.above, styles.below, styles.before, styles.after].map((side, index) => (
      <View key={index} style={[styles.dim, side]} />
    ))}
    {children}
  </View>
)

/** Beyond any screen's edge. */
const FAR = 2000
const line = 'rgba(255,255,255,0.4)'
/**
 * The panes above and below reach far to both sides, while those beside the frame are only as tall
 * as the frame with its line. They must not overlap, or the dimming would be doubled there. None
 * of the four takes touches.
 */
const styles = StyleSheet.create({
  middle: { alignItems: 'center', justifyContent: 'center' },
  still: { position: 'absolute', pointerEvents: 'none' },
  outline: { borderWidth: 1, borderColor: '#fff' },
  // Beside the frame's line, which is 1 wide. Android draws no shadow without blur before version 9.
  dim: { position: 'absolute', backgroundColor: 'rgba(0,0,0,0.6)', pointerEvents: 'none' },
  above: { bottom: '100%', left: -FAR, right: -FAR, height: FAR, marginBottom: 1 },
  below: { top: '100%', left: -FAR, right: -FAR, height: FAR, marginTop: 1 },
  before: { top: -1, bottom: -1, right: '100%', width: FAR, marginRight: 1 },
  after: { top: -1, bottom: -1, left: '100%', width: FAR, marginLeft: 1 },
  thirds: { ...FILL, borderColor: line },
  columns: { left: '33.3%', right: '33.3%', borderLeftWidth: 1, borderRightWidth: 1 },
  rows: { top: '33.3%', bottom: '33.3%', borderTopWidth: 1, borderBottomWidth: 1 },
  corner: { position: 'absolute', width: 44, height: 44, borderColor: '#fff' },
  left: { left: -4, borderLeftWidth: 4 },
  right: { right: -4, borderRightWidth: 4 },
  top: { top: -4, borderTopWidth: 4 },
  bottom: { bottom: -4, borderBottomWidth: 4 },
})
