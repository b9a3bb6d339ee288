import { isValidElement, type ReactNode, type Ref } from 'react'
import {
  type GestureResponderEvent,
  Pressable,
  type PressableProps,
  TouchableOpacity,
  type TouchableOpacityProps,
  TouchableWithoutFeedback,
  type TouchableWithoutFeedbackProps,
  type View,
} from 'react-native'

import { getCurrentPage, type PressType, track, type TrackDescription } from '@/core/track'
import { TouchSlop } from '@/platform/views/TouchSlop'

type Tracked<P> = Omit<P, 'children'> & { track?: TrackDescription; children?: ReactNode; ref?: Ref<View> }
type Handler = ((event: GestureResponderEvent) => void) | null

/** The texts that the caller wrote inside an element, in order. */
function textsOf(node: ReactNode): (string | number)[] {
  if (typeof node === 'string' || typeof node === 'number') return [node]
  if (Array.isArray(node)) return node.flatMap(textsOf)
  return isValidElement<{ children?: ReactNode }>(node) ? textsOf(node.props.children) : []
}

function report(pressType: PressType, children: ReactNode, description: TrackDescription | undefined) {
  const text = textsOf(children).join('，')
  if (!description) return track({ eventName: '点击', text, pressType })
  const parameters = Object.entries(description).map(([name, value]) => [name, Array.isArray(value) ? value.join(',') : value])
  const eventName = description.eventName ? `${description.eventName}【${getCurrentPage()}】` : '点击'
  track({ text, pressType, ...Object.fromEntries(parameters), eventName })
}

/** Runs the caller's handler and then reports the press; a long press is never also a press. */
const tracked = (props: { onPress?: Handler; onLongPress?: Handler; children?: ReactNode }, description?: TrackDescription) => ({
  onPress: (event: GestureResponderEvent) => {
    props.onPress?.(event)
    report('press', props.children, description)
  },
  onLongPress: (event: GestureResponderEvent) => {
    props.onLongPress?.(event)
    report('longPress', props.children, description)
  },
})

/** As Android does in what scrolls, a row shows a press only when the finger has stayed this long, in milliseconds. */
const TAP_TIME = 100

export const TrackedTouchable = ({ track: description, ...props }: Tracked<TouchableOpacityProps>) => (
  <TouchableOpacity accessibilityRole="button" activeOpacity={0.6} delayPressIn={TAP_TIME} {...props} {...tracked(props, description)}>
    <TouchSlop slop={props.hitSlop} />
    {props.children}
  </TouchableOpacity>
)

export const TrackedPressable = ({ track: description, ...props }: Tracked<PressableProps>) => (
  <Pressable accessibilityRole="button" {...props} {...tracked(props, description)}>
    <TouchSlop slop={props.hitSlop} />
    {props.children}
  </Pressable>
)

export const TrackedPlainTouchable = ({ track: description, ref: _ref, ...props }: Tracked<TouchableWithoutFeedbackProps>) => (
  <TouchableWithoutFeedback accessibilityRole="button" {...props} {...tracked(props, description)} />
)
