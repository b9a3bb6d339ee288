/*
 * Draws the header that lies over a recipe's cover and works out the heights it shares with the
 * page. Two layers are stacked: round buttons at the bottom, and over them a bar with tabs whose
 * opacity follows the scroll offset. The bar repeats the button marks in a dark colour but leaves
 * their presses to the layer below, so each action has one handler. Which tab is selected and
 * which are ready is decided by the caller.
 */
import type { ReactNode } from 'react'
import { Animated, StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

import { Icon, IconFont } from '@/components/basics/Icon'
import { Text } from '@/components/basics/Text'
import {
  ACCENT_COLOR,
  DIVIDER_COLOR,
  FILL,
  HEADER_COLOR,
  MASK_COLOR,
  ONE_PIXEL,
  SLATE_COLOR,
  TEXT_COLOR,
  WIDTH,
} from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { goBack } from '@/core/navigation'
import { isChinese, translate } from '@/i18n/translate'
import { useWindowHeight } from '@/platform/views/windowHeight'

import type { SectionKey } from './sectionAt'

/**
 * The header is 44 below the top inset but at least 80 high: an inset of 47 gives 91, one of 20
 * gives 80 instead of 64. The cover is 16:9 across the full width, plus 44 on windows taller than
 * 16:9. With a width of 390, a height of 844 and an inset of 47, the cover is 219.375 + 44 =
 * 263.375 high and coveredAt is 172.375. At 360 by 640 the comparison is equal, so nothing is
 * added and the cover is 202.5 high.
 */
export function useDetailHeights() {
  const header = Math.max(80, useSafeAreaInsets().top + 44)
  const image = (WIDTH * 9) / 16 + (useWindowHeight() * 9 > WIDTH * 16 ? 44 : 0)
  /** The offset at which the cover has passed below the header. */
  const coveredAt = image - header
  return { header, image, coveredAt }
}

type Props = {
  /** How far the page is scrolled. */
  offset: Animated.Value
  /**
   * A tab that isn't ready is dimmed and can't be pressed.
   */
  tabs: { key: SectionKey; title: string; isReady: boolean }[]
  selected: SectionKey
  showHeaderDivider: boolean
  onTabPress: (key: SectionKey) => void
  /**
   * Without it both copies of the mark are left out, the white one and the dark one.
   */
  onMore?: () => void
}

/** Two buttons over the cover. As that passes below, a bar with tabs fades in on top of them; nothing else follows the scrolling. */
export function DetailHeader({ offset, tabs, selected, showHeaderDivider, onTabPress, onMore }: Props) {
  const { top: paddingTop } = useSafeAreaInsets()
  const { header: height, coveredAt } = useDetailHeights()
  // Runs from 0 at the top to 1 at coveredAt, so half the way gives 0.5. Clamping holds it at 0
  // when the page is pulled down past its top and at 1 however far it is scrolled.
  const opacity = offset.interpolate({ inputRange: [0, coveredAt], outputRange: [0, 1], extrapolate: 'clamp' })
  // Titles in other languages tend to be longer than the Chinese ones, so they get smaller type;
  // they may also wrap to two lines.
  const [chosenSize, otherSize] = isChinese() ? [15, 13] : [12, 10]

  return (
    <View style={[styles.header, { height, paddingTop }]}>
      <Disc label={translate('返回')} onPress={goBack}>
        <BackMark color="#fff" />
      </Disc>
      {onMore && (
        <Disc label={translate('更多')} onPress={onMore}>
          <MoreMark color="#fff" />
        </Disc>
      )}
      <Animated.View pointerEvents="box-none" style={[styles.bar, { paddingTop, opacity }]}>
        <View style={[styles.ground, showHeaderDivider && styles.divided]} />
        <View aria-hidden style={[styles.side, styles.untouchable]}>
          <BackMark color={SLATE_COLOR} />
        </View>
        <View role="tablist" style={styles.tabs}>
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
        </View>
        <View aria-hidden style={[styles.side, styles.untouchable]}>
          {onMore && <MoreMark color={SLATE_COLOR} />}
        </View>
      </Animated.View>
    </View>
  )
}

/**
 * Drawn twice, white on the button and dark in the bar, in columns of the same width, so that the
 * fade seems to recolour one mark.
 */
const BackMark = ({ color }: { color: string }) => <Icon name="angle-left" size={25} color={color} />

const MoreMark = ({ color }: { color: string }) => <IconFont name="more1" size={22} color={color} />

/** A round button over the cover. The bar that fades in above it lets presses through. */
const Disc = ({ label, onPress, children }: { label: string; onPress: () => void; children: ReactNode }) => (
  <TrackedTouchable accessibilityLabel={label} onPress={onPress} style={styles.side}>
    <View style={styles.disc}>{children}</View>
  </TrackedTouchable>
)

/**
 * `side` is shared by the buttons and the bar's outer columns; changing its width for one alone
 * would pull the marks apart. The right column stays in the bar even without a mark, which keeps
 * the tabs centred. The `untouchable` columns and the `ground` let presses fall through to the
 * buttons. `mark` is positioned absolutely, so selecting a tab doesn't shift its title.
 */
const styles = StyleSheet.create({
  header: {
    position: 'absolute',
    top: 0,
    left: 0,
    right: 0,
    flexDirection: 'row',
    justifyContent: 'space-between',
  },
  bar: { ...FILL, flexDirection: 'row' },
  ground: { ...FILL, backgroundColor: HEADER_COLOR, pointerEvents: 'none' },
  divided: { borderBottomWidth: ONE_PIXEL, borderBottomColor: DIVIDER_COLOR },
  side: { width: 60, alignItems: 'center', justifyContent: 'center' },
  untouchable: { pointerEvents: 'none' },
  disc: { width: 32, height: 32, alignItems: 'center', justifyContent: 'center', borderRadius: 16, backgroundColor: MASK_COLOR },
  tabs: { flex: 1, flexDirection: 'row' },
  tab: { flexGrow: 1, flexShrink: 1, minWidth: 48, alignItems: 'center', justifyContent: 'center' },
  title: { paddingHorizontal: 2, color: SLATE_COLOR, textAlign: 'center' },
  chosen: { color: TEXT_COLOR, fontWeight: '500' },
  waiting: { opacity: 0.5 },
  mark: { position: 'absolute', bottom: 6, width: 24, height: 2, borderRadius: 1, backgroundColor: ACCENT_COLOR },
})
