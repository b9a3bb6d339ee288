/*
 * Lays the pages side by side in a scroller that snaps to them, and keeps its place and the
 * navigation state in step. Scrolling reports the nearest page through `onIndexChange`, while an
 * `index` changed from outside scrolls to its page. `page` tells the two apart: an index that it
 * already holds came from the scrolling and moves nothing.
 */
import { type CSSProperties, useEffect, useLayoutEffect, useRef, useState } from 'react'
import { Animated, View } from 'react-native'
import type { Route } from 'react-native-tab-view'

import type { TabPages } from './contracts'
import { keyboard } from './keyboard'

/** The browser's own sideways scrolling turns the pages: it can tell a swipe from the scrolling of a list. */
export function TabView<R extends Route>({
  navigationState,
  onIndexChange,
  renderScene,
  renderTabBar,
  lazy = false,
  swipeEnabled = true,
  animationEnabled = true,
  style,
}: TabPages<R>) {
  const { routes, index } = navigationState
  const [layout, setLayout] = useState({ width: 0, height: 0 })
  // Counts in pages, not pixels: 1.5 is halfway between the second page and the third.
  const [position] = useState(() => new Animated.Value(index))
  const pager = useRef<HTMLDivElement>(null)
  /** The page that shows, or that a jump leads to: what it passes on its way counts for nothing. */
  const page = useRef(index)
  const jumping = useRef(false)

  const [seen, setSeen] = useState<string[]>([])
  const see = (...pages: number[]) => {
    const added = pages.flatMap((at) => routes[at]?.key ?? []).filter((key) => !seen.includes(key))
    if (added.length) setSeen([...seen, ...added])
  }
  // Sets state during rendering. React then renders again at once, and this ends there because the
  // key is already in `seen`.
  see(index)

  // Pages that were hidden, or have another width now, come back where they were.
  useLayoutEffect(() => {
    pager.current?.scrollTo({ left: page.current * layout.width, behavior: 'instant' })
  }, [layout.width])
  useEffect(() => {
    if (index === page.current) return
    page.current = index
    jumping.current = true
    pager.current?.scrollTo({ left: index * pager.current.clientWidth, behavior: animationEnabled ? 'smooth' : 'instant' })
  }, [index, animationEnabled])

  // A finger or the wheel ends a jump, so that the pages it reaches are reported again.
  const takeOver = () => {
    jumping.current = false
  }
  const follow = ({ currentTarget: { scrollLeft, clientWidth } }: React.UIEvent<HTMLDivElement>) => {
    // Without a width the division below would give no usable place.
    if (!clientWidth) return
    const at = scrollLeft / clientWidth
    position.setValue(at)
    // A jump from page 0 to 3 passes 1 and 2 without reporting them, and is over within a
    // hundredth of a page of its goal.
    if (jumping.current) {
      jumping.current = Math.abs(at - page.current) > 0.01
      return
    }
    // At 1.3 pages 1 and 2 are both in view and get drawn. The 0.01 keeps a place such as 2.005
    // from drawing page 3 too.
    see(Math.floor(at + 0.01), Math.ceil(at - 0.01))
    const nearest = Math.round(at)
    if (nearest === page.current) return
    page.current = nearest
    keyboard.dismiss()
    onIndexChange(nearest)
  }

  const shared = {
    layout,
    position,
    jumpTo: (key: string) => {
      const to = routes.findIndex((route) => route.key === key)
      if (to !== index) onIndexChange(to)
    },
  }
  return (
    <View onLayout={({ nativeEvent }) => setLayout(nativeEvent.layout)} style={[{ flex: 1, overflow: 'hidden' }, style]}>
      {renderTabBar({ ...shared, navigationState, options: undefined })}
      <div
        ref={pager}
        onScroll={follow}
        onTouchStart={takeOver}
        onWheel={takeOver}
        style={{ ...pagerStyle, overflowX: swipeEnabled ? 'auto' : 'hidden' }}
      >
        {routes.map((route, at) => (
          <div key={route.key} aria-hidden={at !== index} style={pageStyle}>
            {(!lazy || seen.includes(route.key)) && renderScene({ ...shared, route })}
          </div>
        ))}
      </div>
    </View>
  )
}

const pagerStyle: CSSProperties = {
  flex: 1,
  display: 'flex',
  minHeight: 0,
  overflowY: 'hidden',
  scrollSnapType: 'x mandatory',
  scrollbarWidth: 'none',
}
const pageStyle: CSSProperties = {
  flex: '0 0 100%',
  display: 'flex',
  flexDirection: 'column',
  minWidth: 0,
  overflow: 'hidden',
  scrollSnapAlign: 'start',
  scrollSnapStop: 'always',
}
