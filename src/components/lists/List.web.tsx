import {
  type CSSProperties,
  Fragment,
  memo,
  type ReactElement,
  type RefObject,
  startTransition,
  useEffect,
  useEffectEvent,
  useImperativeHandle,
  useRef,
  useState,
} from 'react'
import { type NativeScrollEvent, type NativeSyntheticEvent, StyleSheet, View } from 'react-native'

import type { ListProps } from './ListProps'
import { onUserScroll } from './onUserScroll.web'
import { PullSpinner } from './PullSpinner.web'

/** Rows are drawn in blocks, for a few large pieces of work delay fewer frames than many small ones. The first shows at once. */
const FIRST_BLOCK = 12
const BLOCK = 24
/** A block is drawn when it comes this near to what is visible, in points. */
const REACH = 2000

/** A list of rows that are drawn as the user comes near them. React Native for Web's own is too slow under a finger. */
export function List<T>({
  ref,
  data,
  keyExtractor,
  renderItem,
  ListHeaderComponent,
  ListEmptyComponent,
  ListFooterComponent,
  ItemSeparatorComponent,
  style,
  contentContainerStyle,
  onRefresh,
  refreshing = false,
  onEndReached,
  onEndReachedThreshold = 0.5,
  onScrollBeginDrag,
  onScroll,
}: ListProps<T>) {
  const view = useRef<HTMLDivElement>(null)
  useImperativeHandle(ref, () => ({
    scrollToOffset: ({ offset, animated = true }) => view.current?.scrollTo({ top: offset, behavior: animated ? 'smooth' : 'instant' }),
  }))

  const isEndNear = useRef(false)
  const askForMore = () => {
    if (isEndNear.current && data.length) onEndReached?.()
  }
  const beginScroll = useEffectEvent((isNew: boolean) => {
    onScrollBeginDrag?.()
    if (isNew) askForMore()
  })
  useEffect(() => onUserScroll(view.current!, beginScroll), [])

  const tellScroll = () => {
    const { scrollTop, scrollHeight, clientHeight, clientWidth } = view.current!
    const nativeEvent = {
      contentOffset: { x: 0, y: scrollTop },
      contentSize: { width: clientWidth, height: scrollHeight },
      layoutMeasurement: { width: clientWidth, height: clientHeight },
    }
    onScroll?.({ nativeEvent } as NativeSyntheticEvent<NativeScrollEvent>)
  }

  const { gap, rowGap = gap } = StyleSheet.flatten(contentContainerStyle) ?? {}
  const starts = data.length ? [0] : []
  for (let start = FIRST_BLOCK; start < data.length; start += BLOCK) starts.push(start)
  return (
    <View ref={view as never} style={[viewStyle, style]} {...(onScroll && ({ onScroll: tellScroll } as object))}>
      {onRefresh && <PullSpinner refreshing={refreshing} onRefresh={onRefresh} />}
      <View style={[{ flexGrow: 1 }, contentContainerStyle]}>
        {ListHeaderComponent}
        {starts.map((start, block) => {
          const end = starts[block + 1] ?? data.length
          return (
            <Block key={start} view={view} size={end - start} isFirst={!start} gap={rowGap}>
              {() =>
                data.slice(start, end).map((item, at) => (
                  <Fragment key={keyExtractor(item, start + at) || start + at}>
                    {ItemSeparatorComponent && start + at > 0 && <ItemSeparatorComponent />}
                    <Row item={item} index={start + at} renderItem={renderItem as RowProps['renderItem']} />
                  </Fragment>
                ))
              }
            </Block>
          )
        })}
        {!data.length && ListEmptyComponent}
        {data.length && ListFooterComponent ? <div style={footerStyle}>{ListFooterComponent}</div> : ListFooterComponent}
        <End
          // Watched afresh for each length of the list.
          key={data.length}
          view={view}
          reach={`${onEndReachedThreshold * 100}%`}
          onNear={(isNear) => {
            isEndNear.current = isNear
            askForMore()
          }}
        />
      </View>
    </View>
  )
}

type RowProps = { item: unknown; index: number; renderItem: (row: { item: never; index: number }) => ReactElement | null }

/** A row whose item stays isn't drawn again when others come. */
const Row = memo(({ item, index, renderItem }: RowProps) => renderItem({ item: item as never, index }))
Row.displayName = 'Row'

type BlockProps = {
  view: RefObject<HTMLElement | null>
  size: number
  isFirst: boolean
  gap: unknown
  children: () => ReactElement[]
}

/** Keeps the place of its rows until they come into reach; once drawn they stay. */
function Block({ view, size, isFirst, gap, children }: BlockProps) {
  const place = useRef<HTMLDivElement>(null)
  const [isDrawn, setDrawn] = useState(isFirst)
  useEffect(() => {
    if (isDrawn) return
    return watch(place.current!, view.current!, `${REACH}px`, ({ isIntersecting, boundingClientRect: { top, bottom }, rootBounds }) => {
      if (!isIntersecting) return
      const isVisible = rootBounds && top < rootBounds.bottom - REACH && bottom > rootBounds.top + REACH
      if (isVisible) setDrawn(true)
      else startTransition(() => setDrawn(true))
    })
  }, [isDrawn, view])
  useEffect(() => {
    if (isFirst) view.current!.style.setProperty('--row', `${place.current!.offsetHeight / size}px`)
  }, [isFirst, size, view])
  return (
    <div ref={place} style={isDrawn ? { ...blockStyle, gap: gap as number } : { height: `calc(${size} * var(--row))` }}>
      {isDrawn && children()}
    </div>
  )
}

/** Tells whether the end of the list is in reach. */
function End({ view, reach, onNear }: { view: RefObject<HTMLElement | null>; reach: string; onNear: (isNear: boolean) => void }) {
  const place = useRef<HTMLDivElement>(null)
  const tell = useEffectEvent(onNear)
  useEffect(() => watch(place.current!, view.current!, reach, ({ isIntersecting }) => tell(isIntersecting)), [view, reach])
  return <div ref={place} style={endStyle} />
}

/** Tells when a part of a scroll view comes into reach of what is visible, and when it leaves; gives its stop function. */
function watch(part: HTMLElement, view: HTMLElement, reach: string, tell: (state: IntersectionObserverEntry) => void): () => void {
  const observer = new IntersectionObserver((states) => tell(states.at(-1)!), { root: view, rootMargin: `${reach} 0px` })
  observer.observe(part)
  return () => observer.disconnect()
}

const viewStyle: object = { flexGrow: 1, flexShrink: 1, overflowX: 'hidden', overflowY: 'auto' }
/** A layer of its own spares the browser from painting and searching all rows when one changes or is touched. */
const blockStyle: CSSProperties = { display: 'flex', flexDirection: 'column', contain: 'content', willChange: 'transform' }
/** Or the browser may hold on to the footer as rows come in above it: the view jumps to the new end, and asks for page after page. */
const footerStyle: CSSProperties = { display: 'flex', flexDirection: 'column', overflowAnchor: 'none' }
const endStyle: CSSProperties = { position: 'absolute', bottom: 0 }
