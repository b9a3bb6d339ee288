import { StyleSheet, View } from 'react-native'

import { Text } from '@/components/basics/Text'
import { ALERT_COLOR } from '@/components/basics/theme'
import { fitText } from '@/platform/views/fitText'

export const TIME_COLUMN = '13%'
export const TIME_FONT_SIZE = 10
const HEIGHT = 14

type Props = {
  text: string
  timerTop: number
  /** A word may have to shrink. A time always fits, and changes too often to be measured. */
  isWord?: boolean
}

/** The red line that marks a second, with its text in the time column. */
export const FixedCurrentTimeLine = ({ text, timerTop, isWord = false }: Props) => (
  <View role="timer" style={[styles.row, { transform: [{ translateY: timerTop - HEIGHT / 2 }] }]}>
    <View style={styles.column}>
      <Text {...(isWord && fitText)} style={styles.text}>
        {text}
      </Text>
    </View>
    <View style={styles.dot} />
    <View style={styles.line} />
  </View>
)

const styles = StyleSheet.create({
  row: {
    position: 'absolute',
    top: 0,
    left: 0,
    right: 0,
    height: HEIGHT,
    flexDirection: 'row',
    alignItems: 'center',
    pointerEvents: 'none',
  },
  column: { width: TIME_COLUMN, backgroundColor: '#fff' },
  text: { color: ALERT_COLOR, fontSize: TIME_FONT_SIZE, lineHeight: HEIGHT, textAlign: 'center' },
  dot: { width: 5, height: 5, marginLeft: -3, borderRadius: 3, backgroundColor: ALERT_COLOR },
  line: { flex: 1, height: 1, backgroundColor: ALERT_COLOR },
})
