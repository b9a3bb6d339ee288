/*
 * Shows the actions under the recipe editor and hands each press to the owner through callbacks;
 * the bar itself holds no draft and starts no generation. While the AI writes, a status line
 * appears above the row and a veil with the stop button is laid over it. The photo button manages
 * a menu of its own, anchored to its measured place on the screen.
 */
import { useEffect, useRef } from 'react'
import { StyleSheet, View } from 'react-native'

import { AccentGradient } from '@/components/basics/AccentGradient'
import { Icon, IconFont } from '@/components/basics/Icon'
import { Text } from '@/components/basics/Text'
import { BORDER2_COLOR, FILL, ONE_PIXEL, PAGE_COLOR, TEXT_COLOR } from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { useCoveredHeight } from '@/components/hooks/useCoveredHeight'
import { translate } from '@/i18n/translate'
import { keyboard } from '@/platform/device/keyboard'
import { fitText } from '@/platform/views/fitText'

import { StatusLine, StopButton } from '../writing/Working'
import { choosePhoto } from './choosePhoto'

type Props = {
  /**
   * Opens the techniques, prompt and generate buttons; false disables all three. It is separate
   * from isWriting, which chooses between the generate button and the stop button.
   */
  isIdle: boolean
  /** The AI is at work, on a text or on a photo. */
  isWriting: boolean
  onTechniques: () => void
  /**
   * Receives the uri from the photo menu, which may come long after the press on the button.
   */
  onPhoto: (uri: string) => void
  onPrompt: () => void
  onGenerate: () => void
  onStop: () => void
}

export function BottomBar({ isIdle, isWriting, onTechniques, onPhoto, onPrompt, onGenerate, onStop }: Props) {
  function generate() {
    // The keyboard goes first, so it no longer covers the editor when the owner starts the
    // generation.
    keyboard.dismiss()
    onGenerate()
  }
  // During writing an empty view with the pill's style takes the place of the generate button. Its
  // height and minimum width keep the row from collapsing under the veil, which is rendered last
  // in order to lie on top.
  return (
    <View style={styles.bar}>
      {isWriting && <StatusLine text={translate('正在生成')} />}
      <View style={styles.row}>
        <TrackedTouchable disabled={!isIdle} onPress={onTechniques} style={styles.techniques}>
          <Icon name="book" size={20} />
          <Text {...fitText} style={styles.label}>
            {translate('技法')}
          </Text>
        </TrackedTouchable>
        <PhotoButton onPhoto={onPhoto} />
        <TrackedTouchable
          accessibilityLabel={translate('输入菜谱口味、菜系，生成菜谱')}
          disabled={!isIdle}
          onPress={onPrompt}
          style={styles.round}
        >
          <IconFont name="search" size={20} />
        </TrackedTouchable>
        {isWriting ? (
          <View style={styles.pill} />
        ) : (
          <TrackedTouchable disabled={!isIdle} onPress={generate}>
            <AccentGradient style={styles.pill}>
              <Icon name="sparkles" size={18} color="#fff" />
              <Text {...fitText} style={[styles.label, styles.onPill]}>
                {translate('生成')}
              </Text>
            </AccentGradient>
          </TrackedTouchable>
        )}
        {isWriting && (
          <View style={styles.veil}>
            <StopButton onPress={onStop} />
          </View>
        )}
      </View>
    </View>
  )
}

function PhotoButton({ onPhoto }: Pick<Props, 'onPhoto'>) {
  const button = useRef<View>(null)
  // Holds the function that closes the menu opened last. It is a ref because storing it needs no
  // new render, and because the cleanup below must read the value of that moment.
  const closeMenu = useRef<() => void>(undefined)
  // The button moves with the keyboard, away from under its menu.
  const hasKeyboard = useCoveredHeight() > 0
  // The effect consists of its cleanup alone, which runs when the keyboard appears or disappears
  // and when the button unmounts. The flag rather than the height is the dependency, so a keyboard
  // that grows from 300 to 340 leaves the menu open.
  useEffect(() => () => closeMenu.current?.(), [hasKeyboard])

  const openMenu = () =>
    button.current?.measure((_left, _top, width, height, x, y) => {
      // The position is that on the page, not within the parent. A width of 0 means that there is
      // no usable measurement, and the menu then opens without an anchor.
      closeMenu.current = choosePhoto(onPhoto, width ? { x, y, width, height } : undefined)
    })
  return (
    <TrackedTouchable ref={button} accessibilityLabel={translate('图片')} {...keyboard.keepOpen} onPress={openMenu} style={styles.round}>
      <Icon name="camera" size={22} />
    </TrackedTouchable>
  )
}

/**
 * The round buttons are circles, as their radius of 22 is half of 44. The automatic right margin
 * of the techniques button pushes the others to the right edge.
 */
const styles = StyleSheet.create({
  bar: { borderTopWidth: ONE_PIXEL, borderTopColor: BORDER2_COLOR },
  row: { flexDirection: 'row', alignItems: 'center', gap: 10, paddingVertical: 12, paddingHorizontal: 16 },
  techniques: { flexShrink: 1, height: 44, flexDirection: 'row', alignItems: 'center', gap: 6, marginRight: 'auto' },
  label: { flexShrink: 1, color: TEXT_COLOR, fontSize: 15 },
  round: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center', borderRadius: 22, backgroundColor: PAGE_COLOR },
  pill: {
    minWidth: 100,
    maxWidth: 130,
    height: 44,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 4,
    paddingHorizontal: 14,
    borderRadius: 22,
  },
  onPill: { color: '#fff', fontWeight: '500' },
  veil: { ...FILL, alignItems: 'center', justifyContent: 'center', backgroundColor: 'rgba(255, 255, 255, 0.9)' },
})
