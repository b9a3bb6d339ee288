/*
 * Draws a path of tree steps as a horizontally scrolling line. Whenever the content changes its
 * width the line jumps to its end, so the current step comes into view. Layout, content size and
 * scroll offset are kept in state, and from these three the component decides whether to lay a
 * fade over the right edge.
 */
import { LinearGradient } from 'expo-linear-gradient'
import { useRef, useState } from 'react'
import { ScrollView, StyleSheet, View } from 'react-native'

import { Icon } from '@/components/basics/Icon'
import { Text } from '@/components/basics/Text'
import { ACCENT_COLOR, CHEVRON_COLOR, SLATE_COLOR } from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'

/**
 * Steps run from the top of the tree down, and their keys must be unique, since they also serve as
 * React keys.
 */
type Props = { steps: { key: string; label: string }[]; onPress: (key: string) => void }

/** The way down a tree on one line that always shows its end; each step but the last can be gone back to. */
export function OrgPath({ steps, onPress }: Props) {
  const line = useRef<ScrollView>(null)
  // These three numbers tell how much is hidden on the right. With content 600 wide, a line of 375
  // and an offset of 200, 25 remains and the fade shows; scrolled to 225, 0 remains and it goes.
  // The threshold of 20 keeps it away near the end.
  const [width, setWidth] = useState(0)
  const [contentWidth, setContentWidth] = useState(0)
  const [offset, setOffset] = useState(0)

  return (
    <View style={styles.line}>
      <ScrollView
        ref={line}
        horizontal
        showsHorizontalScrollIndicator={false}
        scrollEventThrottle={16}
        onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
        onContentSizeChange={(next) => {
          setContentWidth(next)
          // The jump belongs here because only now is the new content laid out; scrolling when
          // `steps` changes would still aim at the old end.
          line.current?.scrollToEnd({ animated: false })
        }}
        onScroll={({ nativeEvent }) => setOffset(nativeEvent.contentOffset.x)}
        contentContainerStyle={styles.steps}
      >
        {steps.map(({ key, label }, index) =>
          index === steps.length - 1 ? (
            <Text key={key} style={styles.last}>
              {label}
            </Text>
          ) : (
            <TrackedTouchable key={key} onPress={() => onPress(key)} style={styles.step}>
              <Text style={styles.label}>{label}</Text>
              <Icon name="chevron-right" size={12} color={CHEVRON_COLOR} />
            </TrackedTouchable>
          ),
        )}
      </ScrollView>
      {contentWidth - width - offset > 20 && (
        <LinearGradient
          pointerEvents="none"
          colors={['#FFFFFF00', '#FFFFFF']}
          start={{ x: 0, y: 0 }}
          end={{ x: 1, y: 0 }}
          style={styles.fade}
        />
      )}
    </View>
  )
}

/**
 * The fade lies over the last 32 points of the line and lets touches through, so steps beneath it
 * can still be pressed.
 */
const styles = StyleSheet.create({
  line: { height: 40 },
  steps: { alignItems: 'center', paddingLeft: 16, paddingRight: 12 },
  step: { flexDirection: 'row', height: 40, alignItems: 'center' },
  label: { paddingHorizontal: 4, color: SLATE_COLOR, fontSize: 14 },
  last: { paddingHorizontal: 4, color: ACCENT_COLOR, fontSize: 14, fontWeight: 'bold' },
  fade: { position: 'absolute', top: 0, right: 0, bottom: 0, width: 32 },
})
