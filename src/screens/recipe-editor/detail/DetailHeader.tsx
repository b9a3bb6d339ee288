import type { ReactNode } from 'react'
import { Animated, StyleSheet, View } from 'react-native'

import { Icon, IconFont } from '@/components/basics/Icon'
import { Text } from '@/components/basics/Text'
import {
  ACCENT_COLOR,
  DIVIDER_COLOR,
  FILL,
  HEIGHT,
  ONE_PIXEL,
  SLATE_COLOR,
  StatusBarHeight,
  TEXT_COLOR,
  WIDTH,
} from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { goBack } from '@/core/navigation'
import { isChinese, translate } from '@/i18n/translate'

import type { SectionKey } from './sectionAt'

export const HEADER_HEIGHT = Math.max(80, StatusBarHeight + 44)
export const IMAGE_HEIGHT = (WIDTH * 9) / 16 + (HEIGHT * 9 > WIDTH * 16 ? 44 : 0)

const COVERED_AT = IMAGE_HEIGHT - HEADER_HEIGHT

type Props = {
  /** How far the page is scrolled. */
  offset: Animated.Value
  tabs: { key: SectionKey; title: string; isReady: boolean }[]
  selected: SectionKey
  onTabPress: (key: SectionKey) => void
  onMore?: () => void
}

/** Two buttons over the cover, which turn into a bar with tabs as the cover passes below. Only opacities change. */
export function DetailHeader({ offset, tabs, selected, onTabPress, onMore }: Props) {
  const fade = (from: number, to: number) => offset.interpolate({ inputRange: [from, to], outputRange: [0, 1], extrapolate: 'clamp' })
  const asBar = { opacity: fade(0, COVERED_AT) }
  const overCover = { opacity: Animated.subtract(1, asBar.opacity) }
  const [chosenSize, otherSize] = isChinese() ? [15, 13] : [12, 10]

  const button = (label: string, onPress: () => void, glyph: (color: string) => ReactNode) => (
    <TrackedTouchable accessibilityLabel={label} onPress={onPress} style={styles.side}>
      <Animated.View style={[styles.disc, styles.dark, overCover]}>{glyph('#fff')}</Animated.View>
      <Animated.View style={[styles.disc, asBar]}>{glyph(SLATE_COLOR)}</Animated.View>
    </TrackedTouchable>
  )

  return (
    <View style={styles.header}>
      <Animated.View style={[styles.ground, asBar]} />
      <Animated.View style={[styles.divider, { opacity: fade(COVERED_AT, COVERED_AT + 1) }]} />
      {button(translate('返回'), goBack, (color) => (
        <Icon name="angle-left" size={25} color={color} />
      ))}
      <Animated.View role="tablist" style={[styles.tabs, asBar]}>
        {tabs.map(({ key, title, isReady }) => (
          <TrackedTouchable
            key={key}
            accessibilityRole="tab"
            aria-selected={key === selected}
            disabled={!isReady}
            onPress={() => onTabPress(key)}
            style={styles.tab}
          >
            <Text
              numberOfLines={2}
              style={[
                styles.title,
                key === selected && styles.chosen,
                !isReady && styles.waiting,
                { fontSize: key === selected ? chosenSize : otherSize },
              ]}
            >
              {title}
            </Text>
            {key === selected && <View style={styles.mark} />}
          </TrackedTouchable>
        ))}
      </Animated.View>
      {onMore ? (
        button(translate('更多'), onMore, (color) => <IconFont name="more1" size={22} color={color} />)
      ) : (
        <View style={styles.side} />
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  header: { position: 'absolute', top: 0, left: 0, right: 0, height: HEADER_HEIGHT, flexDirection: 'row', paddingTop: StatusBarHeight },
  ground: { ...FILL, backgroundColor: '#FAFAFA' },
  divider: { position: 'absolute', left: 0, right: 0, bottom: 0, height: ONE_PIXEL, backgroundColor: DIVIDER_COLOR },
  side: { width: 60, alignItems: 'center', justifyContent: 'center' },
  disc: { position: 'absolute', width: 32, height: 32, alignItems: 'center', justifyContent: 'center', borderRadius: 16 },
  dark: { backgroundColor: 'rgba(0, 0, 0, 0.5)' },
  tabs: { flex: 1, flexDirection: 'row' },
  tab: { flexGrow: 1, flexShrink: 1, minWidth: 48, alignItems: 'center', justifyContent: 'center' },
  title: { paddingHorizontal: 2, color: SLATE_COLOR, textAlign: 'center' },
  chosen: { color: TEXT_COLOR, fontWeight: '500' },
  waiting: { opacity: 0.5 },
  mark: { position: 'absolute', bottom: 6, width: 24, height: 2, borderRadius: 1, backgroundColor: ACCENT_COLOR },
})
