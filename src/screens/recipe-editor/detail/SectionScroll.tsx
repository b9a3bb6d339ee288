/*
 * Lays the sections of a recipe in one scroll view and keeps the header's tabs in step with it.
 * Each section reports its height, the heights are summed into places, and those serve both
 * directions: a pressed tab scrolls to a place, and a scroll looks up the section at its place.
 * The shared animated offset reaches the header without going through React state, while the
 * scroll listener sets the few values that need a new drawing.
 */
import { type ReactNode, type Ref, useRef, useState } from 'react'
import { Animated, type NativeScrollEvent, type NativeSyntheticEvent, ScrollView, StyleSheet, View } from 'react-native'

import { Icon } from '@/components/basics/Icon'
import { SLATE_COLOR } from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { useDebounce } from '@/components/hooks/useDebounce'
import { translate } from '@/i18n/translate'
import { NATIVE_ANIMATIONS } from '@/platform/device/os'

import { DetailHeader, useDetailHeights } from './DetailHeader'
import { sectionAt, type SectionKey, topOf } from './sectionAt'

export type Section = { key: SectionKey; title: string; content: ReactNode }

type Props = {
  /**
   * Their order here is the order on the page, and the places are computed from it.
   */
  sections: Section[]
  /** The recipe isn't loading any more, so the sections have their final heights. */
  isSettled: boolean
  onMore?: () => void
}

/** The sections of a recipe below a header whose tabs lead to them and follow them. Scrolling draws none of them again. */
export function SectionScroll({ sections, isSettled, onMore }: Props) {
  const scroll = useRef<ScrollView>(null)
  const sizes = useDetailHeights()
  // Created once and kept for the life of the component. The scroll view writes it and the header
  // reads it, so a new value on a later drawing would part the two.
  const [offset] = useState(() => new Animated.Value(0))
  const [selected, setSelected] = useState<SectionKey>('recipe')
  const [showToTop, setShowToTop] = useState(false)
  const [showHeaderDivider, setShowHeaderDivider] = useState(false)

  // Places are sums of heights: a section that is only moved reports no layout, and a height holds until it changes.
  const [heights, setHeights] = useState<Partial<Record<SectionKey, number>>>({})
  // A section that has not been measured counts as 0 high, so those after it move down once it
  // reports.
  const extents = sections.map(({ key }) => ({ key, height: heights[key] ?? 0 }))
  // A height of 0 is ignored and the last real one stays.
  const setSectionLayout = (key: SectionKey, height: number) => height > 0 && setHeights((last) => ({ ...last, [key]: height }))

  /** The tabs don't follow a scroll that one of them has started. */
  const isLed = useRef(false)
  // Gives the tabs back to the scroll position after a second, by which time the animated scroll
  // should be over.
  const release = useDebounce(() => void (isLed.current = false), 1000)
  const onTabPress = (key: SectionKey) => {
    setSelected(key)
    isLed.current = true
    release.call()
    // The header covers the top of the page, so its height is taken off: a section at 600 under a
    // header of 90 scrolls to 510. The first section would come out negative and is held at 0.
    scroll.current?.scrollTo({ y: Math.max(topOf(key, extents) - sizes.header, 0), animated: true })
  }
  const onScrollEvent = ({ nativeEvent: { contentOffset, contentSize, layoutMeasurement } }: NativeSyntheticEvent<NativeScrollEvent>) => {
    setShowToTop(contentOffset.y > 200)
    setShowHeaderDivider(contentOffset.y > sizes.coveredAt)
    // A short last section never comes up to the header.
    const isAtEnd = contentOffset.y > 0 && contentOffset.y + layoutMeasurement.height >= contentSize.height - 1
    // The extra 20 switches the tab slightly before a section reaches the header: with a header of
    // 90, an offset of 400 looks up place 510, so a section starting at 500 is already selected.
    // At the end, Infinity picks the last section that has a height.
    if (!isLed.current) setSelected(sectionAt(isAtEnd ? Infinity : contentOffset.y + sizes.header + 20, extents))
  }

  // The content elements come from the parent, so a state change here hands React the same
  // elements and it skips them. Tabs other than the first become ready once loading has settled
  // and their section is measured, as their places would still shift before that.
  return (
    <View style={styles.fill}>
      <Scroller ref={scroll} offset={offset} onScroll={onScrollEvent}>
        {sections.map(({ key, content }) => (
          <View key={key} onLayout={({ nativeEvent }) => setSectionLayout(key, nativeEvent.layout.height)}>
            {content}
          </View>
        ))}
      </Scroller>
      <DetailHeader
        offset={offset}
        tabs={sections.map(({ key, title }) => ({ key, title, isReady: key === 'recipe' || (isSettled && Boolean(heights[key])) }))}
        selected={selected}
        showHeaderDivider={showHeaderDivider}
        onTabPress={onTabPress}
        onMore={onMore}
      />
      {showToTop && (
        <TrackedTouchable accessibilityLabel={translate('回到顶部')} onPress={() => onTabPress('recipe')} style={styles.toTop}>
          <Icon name="arrow-up" size={20} color={SLATE_COLOR} />
        </TrackedTouchable>
      )}
    </View>
  )
}

type ScrollerProps = {
  ref: Ref<ScrollView>
  offset: Animated.Value
  onScroll: (event: NativeSyntheticEvent<NativeScrollEvent>) => void
  children: ReactNode
}

/**
 * Animated.event writes the vertical offset straight into the shared value, and the listener gets
 * the same event for the JavaScript side. A throttle of 16 ms is about one event per frame at 60
 * frames a second.
 */
const Scroller = ({ ref, offset, onScroll, children }: ScrollerProps) => (
  <Animated.ScrollView
    ref={ref}
    scrollEventThrottle={16}
    onScroll={Animated.event([{ nativeEvent: { contentOffset: { y: offset } } }], {
      useNativeDriver: NATIVE_ANIMATIONS,
      listener: onScroll,
    })}
  >
    {children}
  </Animated.ScrollView>
)

const styles = StyleSheet.create({
  fill: { flex: 1 },
  toTop: {
    position: 'absolute',
    right: 20,
    bottom: 40,
    width: 48,
    height: 48,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 24,
    backgroundColor: '#fff',
    boxShadow: '0 2px 10px rgba(0, 0, 0, 0.16)',
  },
})
