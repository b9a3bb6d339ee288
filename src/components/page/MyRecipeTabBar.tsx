/*
 * Draws a row of tabs over a background picture, with a highlight that slides behind the selected
 * one. The tab view's `navigationState` is the only source of the selection: a press merely asks
 * for another tab through `jumpTo`, and the highlight moves once the new index comes back as a
 * prop.
 */
import { useEffect, useState } from 'react'
import { Animated, Easing, Image, StyleSheet, View } from 'react-native'
import type { NavigationState, Route, SceneRendererProps } from 'react-native-tab-view'

import { TrackedPressable } from '@/components/basics/Tracked'
import { useIsZH } from '@/i18n/translate'
import { NATIVE_ANIMATIONS } from '@/platform/device/os'

import { fitWords } from '../basics/fitWords'
import { Text } from '../basics/Text'
import { FILL, GREY_COLOR, WIDTH } from '../basics/theme'

type Props = Pick<SceneRendererProps, 'layout' | 'jumpTo'> & { navigationState: NavigationState<Route> }

/** The tab strip of "MyRecipe". The tab view calls it as a plain function, where neither state nor the compiler's cache may live. */
export function MyRecipeTabBar(props: Props) {
  'use no memo'
  // Rendered as an element, not called, so that the hooks belong to `Strip` and keep their state
  // between calls of the outer function.
  return <Strip {...props} />
}

function Strip({ navigationState: { routes, index }, layout, jumpTo }: Props) {
  const isZH = useIsZH()
  // A layout width of 0 falls back to the window's width, and at least one route is counted, so an
  // empty list doesn't divide by zero. With 360 points and 3 routes a slot is 120 wide.
  const width = (layout.width || WIDTH) / Math.max(routes.length, 1)
  // Created once, already at the selected tab, so the highlight doesn't slide in from the left at
  // first.
  const [offset] = useState(() => new Animated.Value(index * width))
  // Runs on a new width as well, since the same index then lies at another offset. The cleanup
  // stops a slide under way, and the next one goes on from where the highlight is.
  useEffect(() => {
    const slide = Animated.timing(offset, {
      toValue: index * width,
      duration: 180,
      easing: Easing.out(Easing.cubic),
      useNativeDriver: NATIVE_ANIMATIONS,
    })
    slide.start()
    return () => slide.stop()
  }, [offset, index, width])

  return (
    <View role="tablist" style={styles.strip}>
      <Image source={require('@/assets/pictures/my_recipe_tab_bar.png')} style={styles.bar} />
      <Animated.View style={[styles.slot, { width, transform: [{ translateX: offset }] }]}>
        <Image source={require('@/assets/pictures/my_recipe_tab_selected.png')} style={[styles.shape, { width: (width * 175) / 127 }]} />
      </Animated.View>
      {routes.map((route, at) => (
        <TrackedPressable
          track={false}
          key={route.key}
          role="tab"
          aria-selected={at === index}
          onPress={() => at !== index && jumpTo(route.key)}
          style={styles.tab}
        >
          <Text {...fitWords(route.title ?? '')} style={[styles.title, at === index && styles.selected, !isZH && styles.small]}>
            {route.title}
          </Text>
        </TrackedPressable>
      ))}
    </View>
  )
}

/**
 * The selected shape is higher than the strip and, at 175 / 127 of a slot, wider than its tab;
 * `slot` centres it, so it juts out evenly on both sides.
 */
const styles = StyleSheet.create({
  strip: { height: 52, marginTop: 8, flexDirection: 'row' },
  bar: { position: 'absolute', bottom: 0, width: '100%', height: 44, resizeMode: 'stretch' },
  slot: { ...FILL, right: undefined, alignItems: 'center', justifyContent: 'center' },
  shape: { height: 68, resizeMode: 'stretch' },
  tab: { flex: 1, alignItems: 'center', justifyContent: 'center', paddingTop: 8, paddingBottom: 6, paddingHorizontal: 2 },
  title: { color: GREY_COLOR, fontSize: 15, textAlign: 'center' },
  selected: { color: '#222222', fontSize: 16, fontWeight: '500' },
  /** Other languages have long words for narrow tabs. */
  small: { fontSize: 12, lineHeight: 13 },
})
