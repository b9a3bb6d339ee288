import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native'

import { Turning } from '@/platform/views/Turning'

import { Animation, type AnimationPreset } from './Animation'
import { Icon } from './Icon'

type Props = {
  spinning?: boolean
  size?: number
  /** Milliseconds before it grows or shrinks. */
  delay?: number
  color?: string
  light?: boolean
  style?: StyleProp<ViewStyle>
}

/** A busy ring for the middle of other content: it grows in when work starts and shrinks away when it ends. */
export function Spin({ spinning = true, size = 24, delay = 0, color = 'white', light = false, style }: Props) {
  const arc = { name: light ? 'spinner-third-light' : 'spinner-third', size, color } as const
  return (
    <Animation showing={spinning} enter={{ ...grow, delay }} leave={{ ...shrink, delay }} style={style}>
      <Turning>
        <Icon {...arc} />
        <Icon {...arc} style={styles.mirrored} />
      </Turning>
    </Animation>
  )
}

const gone = { opacity: 0, scale: 0.1 }
const shown = { opacity: 1, scale: 1 }
const grow: AnimationPreset = { animation: { 0: gone, 1: shown }, duration: 300 }
const shrink: AnimationPreset = { animation: { 0: shown, 1: gone }, duration: 300 }

const styles = StyleSheet.create({
  mirrored: { position: 'absolute', transform: [{ scaleX: -1 }] },
})
