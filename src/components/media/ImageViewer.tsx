/*
 * Shows a list of pictures as a popup, with a counter and description of the current one at the
 * bottom. The current index is held here and passed to the pages, which report a turn back through
 * `setCurrent`. Closing takes two steps: `hide` starts the fade, and its end calls `destroy`, so
 * the pictures stay mounted while they fade.
 */
import { Image } from 'expo-image'
import { LinearGradient } from 'expo-linear-gradient'
import { useLayoutEffect, useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

import type { PopupControl, PopupOptions } from '@/core/popup'
import { translate } from '@/i18n/translate'

import { Animation, CONSTANTS } from '../basics/Animation'
import { awaitSecondTap } from '../basics/doubleTap'
import { Icon } from '../basics/Icon'
import { Spin } from '../basics/Spin'
import { Text } from '../basics/Text'
import { DEEP_ORANGE_COLOR, FILL, HITSLOP, MUTED_COLOR, WIDTH } from '../basics/theme'
import { TrackedTouchable } from '../basics/Tracked'
import { useBackButton } from '../hooks/useBackButton'
import { hasPicture } from './hasPicture'
import { PhotoPages } from './PhotoPages'

/**
 * One entry without a url, so a viewer given no `photos` has a page to show: the empty one,
 * counted as 1 / 1. An empty array that is passed in doesn't get this default.
 */
const none = [{}]

/** Pictures over the whole screen, one at a time: swiped, zoomed with two fingers or a double tap, left by a tap. */
export function ImageViewer({ photos = none, index = 0, showing, hide, destroy }: PopupOptions['ImageViewer'] & PopupControl) {
  useBackButton(() => {
    if (showing) hide()
    return showing
  })
  // The function is itself the effect: it runs once, before the first paint, and a function it
  // returns would run on unmount.
  useLayoutEffect(awaitSecondTap, [])
  // `index` sets just the first picture; a later change of the prop doesn't turn the page.
  const [current, setCurrent] = useState(index)
  const { top, bottom } = useSafeAreaInsets()
  const description = photos[current]?.description
  return (
    <Animation
      showing={showing}
      enter={CONSTANTS.FADE_IN}
      leave={CONSTANTS.FADE_OUT}
      onAnimationEnd={() => !showing && destroy()}
      style={styles.screen}
    >
      <PhotoPages count={photos.length} index={current} onIndexChange={setCurrent} onClose={hide}>
        {(page, setProportions) => {
          // `page` may be a neighbour of `current`, since the pages beside it are drawn ahead.
          const url = photos[page]?.url
          return hasPicture(url) ? <Picture url={url} onSize={setProportions} /> : <EmptyPage />
        }}
      </PhotoPages>
      <TrackedTouchable accessibilityLabel={translate('关闭')} hitSlop={HITSLOP} onPress={hide} style={[styles.close, { top: top + 6 }]}>
        <Icon name="times" size={26} color="#fff" />
      </TrackedTouchable>
      <LinearGradient
        pointerEvents="none"
        colors={['transparent', 'rgba(0,0,0,0.8)']}
        style={[styles.footer, { paddingBottom: 12 + bottom }]}
      >
        <Text style={styles.total}>
          <Text style={styles.position}>{current + 1}</Text> / {photos.length}
        </Text>
        {description ? (
          <Text numberOfLines={3} style={styles.description}>
            {description}
          </Text>
        ) : null}
      </LinearGradient>
    </Animation>
  )
}

/**
 * The image stays mounted while it loads, with the spinner over it, because its own events end
 * that state. A failure replaces it with the placeholder.
 */
function Picture({ url, onSize }: { url: string; onSize: (proportions: number) => void }) {
  const [state, setState] = useState<'loading' | 'shown' | 'failed'>('loading')
  return (
    <View style={styles.page}>
      {state === 'failed' ? (
        <Image source={emptyPicture} style={styles.emptyPicture} />
      ) : (
        <Image
          source={url}
          draggable={false}
          contentFit="contain"
          onLoad={({ source }) => {
            setState('shown')
            // A picture of 800 by 600 gives 1.33. Until this call the page assumes the proportions
            // of the screen; afterwards the zoomed area is fitted to the picture itself.
            onSize(source.width / source.height)
          }}
          onError={() => setState('failed')}
          style={FILL}
        />
      )}
      {state === 'loading' && <Spin />}
    </View>
  )
}

const EmptyPage = () => (
  <View style={styles.page}>
    <Image source={emptyPicture} style={styles.emptyPicture} />
    <Text style={styles.emptyText}>{translate('本步骤没有图片')}</Text>
  </View>
)

const emptyPicture = require('@/assets/pictures/empty_picture.png')

/**
 * The placeholder grows with the window: 150 points on a width of 375, 300 on 750.
 */
const styles = StyleSheet.create({
  screen: { ...FILL, backgroundColor: '#000' },
  page: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  close: { position: 'absolute', left: 11, padding: 7, borderRadius: 20, backgroundColor: 'rgba(0,0,0,0.3)' },
  footer: { position: 'absolute', left: 0, right: 0, bottom: 0, minHeight: 80, justifyContent: 'flex-end', paddingHorizontal: 18 },
  total: { color: MUTED_COLOR, fontSize: 16 },
  position: { color: DEEP_ORANGE_COLOR, fontSize: 24, fontWeight: 'bold' },
  description: { marginTop: 4, color: '#fff', fontSize: 15, lineHeight: 21 },
  emptyPicture: { width: (150 / 375) * WIDTH, height: (150 / 375) * WIDTH },
  emptyText: { color: MUTED_COLOR, fontSize: 15 },
})
