/*
 * Turns a drag into an offset from 0 to travel, kept in a shared value that the parent owns. The
 * gesture writes that value and the animated styles read it, so the knob follows the finger
 * without a React render. Only the touch and the release reach the parent's callbacks. The knob
 * stays where it was let go until the owner resets the offset.
 */
import { StyleSheet, View } from 'react-native'
import { Gesture, GestureDetector } from 'react-native-gesture-handler'
import Animated, { clamp, type SharedValue, useAnimatedStyle, useSharedValue } from 'react-native-reanimated'
import { scheduleOnRN } from 'react-native-worklets'

import { Icon } from '@/components/basics/Icon'
import { Text } from '@/components/basics/Text'
import { ACCENT_COLOR, FILL, SLATE_COLOR } from '@/components/basics/theme'
import { translate } from '@/i18n/translate'

type Props = {
  /** How far the knob stands from the start of its track. */
  offset: SharedValue<number>
  /**
   * The largest offset; the track is drawn wider than this by one knob.
   */
  travel: number
  disabled: boolean
  onTouch: () => void
  onRelease: (offset: number) => void
}

/**
 * The dialog around the slider also needs this size, to work out travel.
 */
export const KNOB = 44

/** A knob that is drawn along its track, and tells where it was let go. */
export function CaptchaSlider({ offset, travel, disabled, onTouch, onRelease }: Props) {
  const start = useSharedValue(0)
  // onFinalize also comes when a gesture is cancelled, so a touch that has begun still ends in
  // onRelease, with the offset reached by then.
  const drag = Gesture.Pan()
    .enabled(!disabled)
    .minDistance(0)
    .onBegin(({ absoluteX }) => {
      // Keeps where the finger would be at offset 0, so a second drag goes on from where the knob
      // stands. A touch at 150 with an offset of 50 keeps 100; moving to 180 then gives 80.
      start.set(absoluteX - offset.get())
      // The gesture's callbacks run on the UI thread, while onTouch sets React state and must run
      // on the JS thread.
      scheduleOnRN(onTouch)
    })
    .onUpdate(({ absoluteX }) => offset.set(clamp(absoluteX - start.get(), 0, travel)))
    .onFinalize(() => scheduleOnRN(onRelease, offset.get()))

  const knob = useAnimatedStyle(() => ({ transform: [{ translateX: offset.get() }] }))
  // Reaches the knob's far edge: an offset of 80 gives a width of 124.
  const way = useAnimatedStyle(() => ({ width: offset.get() + KNOB }))
  const hint = useAnimatedStyle(() => ({ opacity: offset.get() ? 0 : 1 }))
  return (
    <View style={[styles.track, { width: travel + KNOB }]}>
      <Animated.View style={[styles.way, way]} />
      <Animated.View style={[styles.hint, hint]}>
        <Text numberOfLines={3} style={styles.hintText}>
          {translate('拖动完成上方拼图')}
        </Text>
      </Animated.View>
      <GestureDetector gesture={drag}>
        <Animated.View
          role="slider"
          aria-label={translate('拖动滑块，使图片角度为正')}
          aria-disabled={disabled}
          style={[styles.knob, knob]}
        >
          <Icon name="chevron-right" size={18} color="#fff" />
        </Animated.View>
      </GestureDetector>
    </View>
  )
}

const styles = StyleSheet.create({
  track: { height: KNOB, borderRadius: KNOB / 2, backgroundColor: '#F0F2F4' },
  way: { position: 'absolute', left: 0, top: 0, bottom: 0, borderRadius: KNOB / 2, backgroundColor: '#FFD9C7' },
  hint: { ...FILL, left: KNOB, justifyContent: 'center', paddingHorizontal: 8, pointerEvents: 'none' },
  hintText: { color: SLATE_COLOR, fontSize: 12, lineHeight: 14, textAlign: 'center' },
  knob: {
    width: KNOB,
    height: KNOB,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: KNOB / 2,
    backgroundColor: ACCENT_COLOR,
  },
})
