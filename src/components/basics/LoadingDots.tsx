import { StyleSheet, View } from 'react-native'

import { KeyframeView } from './KeyframeView'
import { ACCENT_COLOR } from './theme'

const level = { translateY: 0 }

/** One loop in ninths: a dot rises, drops below the row and comes back in two each, one after its left neighbour. */
const waves = [0, 1, 2, 3].map((dot) => ({
  animation: {
    0: level,
    [dot / 9]: level,
    [(dot + 2) / 9]: { translateY: -5 },
    [(dot + 4) / 9]: { translateY: 5 },
    [(dot + 6) / 9]: level,
    1: level,
  },
  duration: 1500,
}))

/** Four orange dots through which a wave runs: the app's sign for waiting. */
export const LoadingDots = () => (
  <View style={styles.area}>
    {waves.map((wave, dot) => (
      <KeyframeView key={dot} preset={wave} loop style={styles.dot} />
    ))}
  </View>
)

const styles = StyleSheet.create({
  area: { width: 100, height: 80, flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 5 },
  dot: { width: 8, height: 8, borderRadius: 4, backgroundColor: ACCENT_COLOR },
})
