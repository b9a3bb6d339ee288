import { BottomTabBarHeightContext } from '@react-navigation/bottom-tabs'
import { type ReactNode, type Ref, use, useEffect } from 'react'
import { ScrollView, type ScrollViewProps, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

import { keyboard } from '@/platform/device/keyboard'

import { BORDER2_COLOR, ONE_PIXEL, PAGE_COLOR } from '../basics/theme'
import { useCoveredHeight } from '../hooks/useCoveredHeight'
import { useLock } from '../hooks/useLock'
import { RefreshControl } from '../lists/RefreshControl'

type Props = {
  /** On white above the content, for a screen that hides the stack's header. */
  header?: ReactNode
  /** On white below the content; it stays above the keyboard. */
  footer?: ReactNode
  footerStyle?: StyleProp<ViewStyle>
  background?: string
  /** The content takes no input, as while a form is being sent. */
  locked?: boolean
  /** The content scrolls; without it, it fills the room, as a list does. */
  scrolls?: boolean
  scrollRef?: Ref<ScrollView>
  onScroll?: ScrollViewProps['onScroll']
  /** With it content that scrolls can be pulled down. */
  onRefresh?: () => void
  refreshing?: boolean
  contentStyle?: StyleProp<ViewStyle>
  children?: ReactNode
}

/** The body of a screen: clear of the phone's bar at the bottom and of the keyboard. */
export function Page({ header, footer, footerStyle, background = PAGE_COLOR, scrolls, contentStyle, children, ...rest }: Props) {
  const { locked = false, scrollRef, onScroll, onRefresh, refreshing = false } = rest
  const lock = useLock(locked)
  const inset = useSafeAreaInsets().bottom
  const tabBar = use(BottomTabBarHeightContext) ?? 0
  const keyboardHeight = useCoveredHeight()
  useEffect(() => {
    if (keyboardHeight) keyboard.revealField()
  }, [keyboardHeight])
  const bottom = Math.max(0, keyboardHeight + inset - tabBar)

  return (
    <View style={[styles.fill, { backgroundColor: background, paddingBottom: footer ? 0 : bottom }]}>
      {header ? <View style={styles.header}>{header}</View> : null}
      {scrolls ? (
        <ScrollView
          ref={scrollRef}
          onScroll={onScroll}
          scrollEventThrottle={100}
          keyboardShouldPersistTaps="handled"
          refreshControl={onRefresh && <RefreshControl refreshing={refreshing} onRefresh={onRefresh} />}
          contentContainerStyle={[styles.scrolled, contentStyle, lock]}
        >
          {children}
        </ScrollView>
      ) : (
        <View style={[styles.fill, contentStyle, lock]}>{children}</View>
      )}
      {footer ? <View style={[styles.footer, footerStyle, { paddingBottom: 10 + bottom }]}>{footer}</View> : null}
    </View>
  )
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  header: { zIndex: 1, backgroundColor: '#fff' },
  scrolled: { flexGrow: 1 },
  footer: { paddingTop: 10, paddingHorizontal: 16, borderTopWidth: ONE_PIXEL, borderTopColor: BORDER2_COLOR, backgroundColor: '#fff' },
})
