import { type ReactNode, useLayoutEffect, useRef, useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

import { useWindowHeight } from '@/platform/views/windowHeight'

import { FILL } from '../basics/theme'
import { TrackedPressable } from '../basics/Tracked'
import { SiblingsWrapper } from '../popups/host/SiblingsWrapper'
import { ModelContainer } from '../popups/ModelContainer'

type Props = {
  visible: boolean
  onClose: () => void
  /** The panel's upper edge in the window. */
  top: number
  /** A finger that only touches what lies above the panel closes it. */
  closeOnTouch?: boolean
  children: ReactNode
}

/** Shows the names of three choices over their buttons. With less room below its bar, a panel covers the bar. */
const LEAST_HEIGHT = 196

/** A panel that drops down from a bar; the screen is dimmed from there on, and a press anywhere else closes the panel. */
export function DropPanel({ visible, onClose, top: belowBar, closeOnTouch = false, children }: Props) {
  const { bottom } = useSafeAreaInsets()
  const top = Math.min(belowBar, useWindowHeight() - bottom - LEAST_HEIGHT)
  return (
    <>
      <ModelContainer
        visible={visible}
        maskClosable
        onClose={onClose}
        maskStyle={styles.layer}
        wrapStyle={FILL}
        wrapAnimationViewProps={{ enter: 'fadeIn', leave: 'fadeOut' }}
      >
        <View pointerEvents="box-none" style={[FILL, styles.dim, { top, paddingBottom: bottom }]}>
          {children}
        </View>
      </ModelContainer>
      {closeOnTouch && <TouchArea isActive={visible} height={top} onTouch={onClose} />}
    </>
  )
}

type SlidingProps = Omit<Props, 'closeOnTouch'> & {
  height: number
  /** How much of the bar above the panel stays pressable. */
  freeStrip: number
}

/** A panel of a known height that slides out from under its bar. */
export function SlidingPanel({ visible, onClose, top, height, freeStrip, children }: SlidingProps) {
  const [hidden, shown] = [{ translateY: -height }, { translateY: 0 }]
  return (
    <>
      <ModelContainer
        visible={visible}
        maskClosable
        onClose={onClose}
        top={top}
        maskStyle={styles.underBar}
        wrapStyle={{ height }}
        wrapAnimationViewProps={{
          enter: { animation: { 0: hidden, 1: shown }, duration: 300 },
          leave: { animation: { 0: shown, 1: hidden }, duration: 300 },
        }}
      >
        {children}
      </ModelContainer>
      <TouchArea isActive={visible} height={top - freeStrip} onTouch={onClose} />
    </>
  )
}

/** Acts as soon as a finger comes down, and stays until it is lifted: browsers would else press what lies below. */
function TouchArea({ isActive, height, onTouch }: { isActive: boolean; height: number; onTouch: () => void }) {
  const [isTouched, setTouched] = useState(false)
  const touch = () => {
    setTouched(true)
    onTouch()
  }
  if (!isActive && !isTouched) return null
  return (
    <SiblingsWrapper>
      <TrackedPressable
        accessibilityRole="none"
        focusable={false}
        onPressIn={touch}
        onPressOut={() => setTouched(false)}
        onTouchEnd={(event) => event.preventDefault()}
        style={[styles.above, { height }]}
      />
    </SiblingsWrapper>
  )
}

/** Measures where a bar stands in the window each time that its panel opens. */
export function useBarPlace(isOpen: boolean) {
  const bar = useRef<View>(null)
  const [place, setPlace] = useState({ y: 0, height: 0 })
  useLayoutEffect(() => {
    if (isOpen) bar.current?.measure((_left, _top, _width, height, _x, y) => setPlace({ y, height }))
  }, [isOpen])
  return { bar, ...place }
}

const styles = StyleSheet.create({
  layer: { backgroundColor: 'transparent' },
  dim: { backgroundColor: 'rgba(0, 0, 0, 0.45)' },
  underBar: { alignItems: 'stretch', justifyContent: 'flex-start', overflow: 'hidden' },
  above: { position: 'absolute', top: 0, left: 0, right: 0 },
})
