import { isValidElement, type ReactNode, type Ref, useId } from 'react'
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

import { isStrayTap } from './doubleTap'

/** With `track` false, analytics don't count the presses. */
type Tracked<P> = Omit<P, 'children'> & { track?: TrackDescription | false; children?: ReactNode; ref?: Ref<View> }
type Handler = ((event: GestureResponderEvent) => void) | null

/** The texts that the caller wrote inside an element, in order. */
function textsOf(node: ReactNode): (string | number)[] {
  if (typeof node === 'string' || typeof node === 'number') return [node]
  if (Array.isArray(node)) return node.flatMap(textsOf)
  return isValidElement<{ children?: ReactNode }>(node) ? textsOf(node.props.children) : []
}

function report(pressType: PressType, children: ReactNode, description: TrackDescription | false | undefined) {
  if (description === false) return
  const text = textsOf(children).join('，')
  if (!description) return track({ eventName: '点击', text, pressType })
  const parameters = Object.entries(description).map(([name, value]) => [name, Array.isArray(value) ? value.join(',') : value])
  const eventName = description.eventName ? `${description.eventName}【${getCurrentPage()}】` : '点击'
  track({ text, pressType, ...Object.fromEntries(parameters), eventName })
}

/** Runs the caller's handler and then reports the press; a long press is never also a press. */
function usePresses(
  { onPress, onLongPress, children, track: description }: Tracked<{ onPress?: Handler; onLongPress?: Handler }>,
  takesEveryTap = false,
) {
  const control = useId()
  return {
    onPress: (event: GestureResponderEvent) => {
      if (!takesEveryTap && isStrayTap(control, event)) return
      onPress?.(event)
      report('press', children, description)
    },
    onLongPress:
      description === false && !onLongPress
        ? undefined
        : (event: GestureResponderEvent) => {
            onLongPress?.(event)
            report('longPress', children, description)
          },
  }
}

/** As Android does in what scrolls, a row shows a press only when the finger has stayed this long, in milliseconds. */
const TAP_TIME = 100

export function TrackedTouchable({ track: description, ...props }: Tracked<TouchableOpacityProps>) {
  const presses = usePresses({ ...props, track: description })
  return (
    <TouchableOpacity accessibilityRole="button" activeOpacity={0.6} delayPressIn={TAP_TIME} {...props} {...presses}>
      <TouchSlop slop={props.hitSlop} />
      {props.children}
    </TouchableOpacity>
  )
}

/** `takesEveryTap` is for the keys of a keypad, where a quick tap on the neighbour is meant. */
export function TrackedPressable({ track: description, takesEveryTap, ...props }: Tracked<PressableProps> & { takesEveryTap?: boolean }) {
  const presses = usePresses({ ...props, track: description }, takesEveryTap)
  return (
    <Pressable accessibilityRole="button" {...props} {...presses}>
      <TouchSlop slop={props.hitSlop} />
      {props.children}
    </Pressable>
  )
}

/** Nothing uses it yet. */
export function TrackedPlainTouchable({ track: description, ref: _ref, ...props }: Tracked<TouchableWithoutFeedbackProps>) {
  const presses = usePresses({ ...props, track: description })
  return <TouchableWithoutFeedback accessibilityRole="button" {...props} {...presses} />
}
