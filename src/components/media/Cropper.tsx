/*
 * Shows a full-screen cropper and hands the cut picture to `onCropped`. The layout first gives the
 * area for a frame; the chosen frame then answers through one ref, whichever of the two kinds it
 * is. Confirming reads its selection, turns, cuts and scales the picture, saves the result and
 * hides the screen. Hiding only starts the closing animation, and `destroy` follows at its end.
 */
import { type ImageManipulatorContext, SaveFormat, useImageManipulator } from 'expo-image-manipulator'
import { useRef, useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { GestureHandlerRootView } from 'react-native-gesture-handler'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

import type { PopupControl } from '@/core/popup'
import { translate } from '@/i18n/translate'

import { Animation } from '../basics/Animation'
import { Icon } from '../basics/Icon'
import { Text } from '../basics/Text'
import { ACCENT_COLOR, FILL } from '../basics/theme'
import { TrackedTouchable } from '../basics/Tracked'
import { useAction } from '../hooks/useAction'
import { useBackButton } from '../hooks/useBackButton'
import { type CropFrameHandle, FixedFrame, FreeFrame, type Selection } from './CropFrame'
import type { CropOptions, CropperOptions, PictureToCrop } from './cropPicture'
import { resultSize } from './cropRules'
import type { Size } from './fitInto'

/**
 * Used as padding around the frame and taken off twice from the measured layout: a width of 390
 * leaves 350.
 */
const margin = 20

/** Cuts a picture to the region that the user frames. */
export function Cropper({ picture, options, onCropped, showing, hide, destroy }: CropperOptions & PopupControl) {
  // While the screen is already closing, the press isn't taken and `hide` isn't called again.
  useBackButton(() => {
    if (showing) hide()
    return showing
  })
  const { top, bottom } = useSafeAreaInsets()
  const work = useImageManipulator(picture.uri)
  const frame = useRef<CropFrameHandle>(null)
  // Undefined until the first layout. No frame is mounted before that and the choose button is
  // disabled, which is what lets `finish` rely on `frame.current`.
  const [area, setArea] = useState<Size>()
  const { run, running } = useAction()
  const finish = () =>
    run(async () => {
      // A picture that can't be cut ends like one that the user gives up.
      await cut(work, picture, frame.current!.selection(), options).then(onCropped, () => {})
      // Comes after `onCropped` has settled, so the screen stays while the result is being
      // handled. The empty handler above catches only a failed cut; an error from `onCropped`
      // skips this line.
      hide()
    })
  // A missing or zero crop size falls back to the picture's own: with neither given, 4000 by 3000
  // makes a frame of 4 to 3.
  const proportions = (options.CropW || picture.width) / (options.CropH || picture.height)

  return (
    <Animation showing={showing} onAnimationEnd={() => !showing && destroy()} style={styles.screen}>
      <GestureHandlerRootView style={{ flex: 1, paddingTop: top, paddingBottom: bottom }}>
        <View
          style={styles.area}
          onLayout={({ nativeEvent: { layout } }) => setArea({ width: layout.width - 2 * margin, height: layout.height - 2 * margin })}
        >
          {area && options.freeStyleCropEnabled && <FreeFrame ref={frame} picture={picture} area={area} />}
          {area && !options.freeStyleCropEnabled && <FixedFrame ref={frame} picture={picture} area={area} proportions={proportions} />}
        </View>
        <View style={styles.bar}>
          <TrackedTouchable onPress={hide} style={styles.button}>
            <Text style={styles.label}>{translate('取消')}</Text>
          </TrackedTouchable>
          <TrackedTouchable accessibilityLabel={translate('旋转')} onPress={() => frame.current?.turn()} style={styles.turn}>
            <Icon name="turn" size={24} color="#fff" />
          </TrackedTouchable>
          <TrackedTouchable disabled={running || !area} onPress={finish} style={[styles.button, styles.last]}>
            <Text style={[styles.label, styles.choose, running && styles.busy]}>{translate('选择')}</Text>
          </TrackedTouchable>
        </View>
      </GestureHandlerRootView>
    </Animation>
  )
}

/** Whole pixels, never one more than the picture has, whatever the fractions of the screen's points add up to. */
const wholePixels = (length: number) => Math.max(0, Math.floor(length + 0.01))

async function cut(work: ImageManipulatorContext, picture: PictureToCrop, { region, angle }: Selection, options: CropOptions) {
  // 1999.995 counts as 2000, while 499.6 becomes 499. A start slightly below zero, such as -0.02,
  // becomes 0.
  const [originX, originY] = [wholePixels(region.originX), wholePixels(region.originY)]
  const [width, height] = [wholePixels(region.width), wholePixels(region.height)]
  const size = resultSize({ width, height }, picture, options)
  // The turn must come before the crop, because the region was measured on the turned picture.
  if (angle % 360) work.rotate(angle)
  work.crop({ originX, originY, width, height })
  // Scaling comes last and works on the cropped part alone. It is left out when the size is
  // already right.
  if (size.width !== width || size.height !== height) work.resize(size)
  // The steps above are only queued; this carries them out in that order, and a failure rejects
  // here.
  const result = await work.renderAsync()
  // Photos have no transparent parts, the one thing that JPEG can't keep.
  const isPhoto = /jpe?g|hei[cf]/.test(picture.type)
  // A type such as image/heic is saved as JPEG; image/png and image/webp become PNG, which keeps
  // transparent parts.
  return result.saveAsync({ format: isPhoto ? SaveFormat.JPEG : SaveFormat.PNG, compress: 0.9 })
}

/**
 * `area` clips the dimmed panes and a zoomed picture, which reach far beyond it. The two outer
 * buttons share the bar's width equally, which keeps the turn button in the middle.
 */
const styles = StyleSheet.create({
  screen: { ...FILL, backgroundColor: '#000' },
  area: { flex: 1, padding: margin, overflow: 'hidden' },
  bar: { flexDirection: 'row', alignItems: 'center', height: 60, backgroundColor: '#000' },
  button: { flex: 1, height: 60, justifyContent: 'center', paddingHorizontal: 20 },
  last: { alignItems: 'flex-end' },
  turn: { width: 60, height: 60, alignItems: 'center', justifyContent: 'center' },
  label: { color: '#fff', fontSize: 16 },
  choose: { color: ACCENT_COLOR, fontWeight: 'bold' },
  busy: { opacity: 0.5 },
})
