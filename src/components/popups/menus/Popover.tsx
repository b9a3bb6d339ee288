/*
 * Draws a dimmed backdrop, an optional shield over the trigger and the menu itself, placed by
 * `placeMenu`. Closing takes two steps: a press or the back button calls `hide`, the owner turns
 * `showing` off, and `destroy` runs only after the leaving animation.
 */
import { ScrollView, StyleSheet, View } from 'react-native'

import { Animation, CONSTANTS } from '@/components/basics/Animation'
import { IconFont } from '@/components/basics/Icon'
import { Text } from '@/components/basics/Text'
import { BORDER_COLOR, FILL, ONE_PIXEL, TITLE_COLOR, WIDTH } from '@/components/basics/theme'
import { TrackedPressable, TrackedTouchable } from '@/components/basics/Tracked'
import { useBackButton } from '@/components/hooks/useBackButton'
import type { MenuButton, PopupControl, PopupOptions } from '@/core/popup'

import { ITEM_HEIGHT, placeMenu } from './menuPlace'

/**
 * Also sets how far the menu moves over: at x 100 the shift is 68, so the right edge stands at 188
 * and the left at 8.
 */
const MIN_WIDTH = 180

/** A small menu whose arrow points at the place where it was asked for. */
export function Popover({
  buttons,
  center,
  heightLimit,
  autoLimit,
  forceUp,
  transparentTrigger,
  triggerRect,
  showing,
  hide,
  destroy,
}: PopupOptions['Popover'] & PopupControl) {
  // Empty entries go before anything is counted, or each would add 50 points of blank height.
  const rows = buttons.filter((button) => !!button)
  // Near the left edge the menu moves over, and its arrow stays at the point.
  const shift = Math.max(0, MIN_WIDTH - center.x - 12)
  // The height is reckoned, not measured, so the zoom has it from the first render.
  const { top, height, isAbove } = placeMenu({ center, count: rows.length, heightLimit, autoLimit, forceUp })
  // A menu that is already leaving answers false and doesn't claim the press.
  useBackButton(() => {
    if (showing) hide()
    return showing
  })
  // `hide` comes before the action, so the menu is told to leave even if the action throws.
  const choose = ({ onPress }: MenuButton) => {
    // Rows stay mounted while the menu fades, and a second press must not act again.
    if (!showing) return
    hide()
    onPress?.()
  }

  // Later siblings lie on top: the shield keeps a press on the trigger from reaching the backdrop,
  // which would hide the menu. The animation's end is checked against `showing`, as entering ends
  // too.
  return (
    <View style={FILL}>
      <Animation showing={showing} style={FILL}>
        <TrackedPressable accessibilityRole="none" focusable={false} onPress={hide} style={[FILL, styles.dim]} />
      </Animation>
      {transparentTrigger && triggerRect && (
        <View
          onStartShouldSetResponder={() => true}
          style={{ position: 'absolute', left: triggerRect.x, top: triggerRect.y, width: triggerRect.width, height: triggerRect.height }}
        />
      )}
      <Animation
        showing={showing}
        enter={isAbove ? CONSTANTS.ZOOM_IN_UP_RIGHT(height) : CONSTANTS.ZOOM_IN_DOWN_RIGHT(height)}
        leave={CONSTANTS.FADE_OUT}
        onAnimationEnd={() => !showing && setTimeout(destroy, 10)}
        style={[styles.menu, { top, height, right: WIDTH - center.x - 20 - shift, maxWidth: Math.max(MIN_WIDTH, center.x + 8) }]}
      >
        <View style={[styles.arrow, { right: 14 + shift }, isAbove ? styles.arrowDown : styles.arrowUp]} />
        <ScrollView accessibilityViewIsModal role="menu" bounces={false} overScrollMode="never" keyboardShouldPersistTaps="handled">
          {rows.map((button, index) => (
            <MenuRow key={index} button={button} isLast={index === rows.length - 1} onPress={() => choose(button)} />
          ))}
        </ScrollView>
      </Animation>
    </View>
  )
}

/**
 * A custom icon wins over a named one. Three lines of 16 points make 48, which fits the fixed row.
 */
function MenuRow({ button, isLast, onPress }: { button: MenuButton; isLast: boolean; onPress: () => void }) {
  const { title, titleStyle, icon, iconColor, customIcon } = button
  return (
    <TrackedTouchable role="menuitem" onPress={onPress} style={[styles.row, !isLast && styles.divided]}>
      {(customIcon || icon) && <View style={styles.icon}>{customIcon || <IconFont name={icon!} size={20} color={iconColor} />}</View>}
      <Text numberOfLines={3} style={[styles.label, titleStyle]}>
        {title}
      </Text>
    </TrackedTouchable>
  )
}

/**
 * The arrow is 12 wide, so its middle is 14 + 6 = 20 points from the menu's edge, matching the 20
 * in the menu's `right`.
 */
const styles = StyleSheet.create({
  dim: { backgroundColor: 'rgba(0,0,0,0.3)' },
  menu: { position: 'absolute', minWidth: MIN_WIDTH, borderRadius: 8, backgroundColor: '#fff' },
  arrow: {
    position: 'absolute',
    borderLeftWidth: 6,
    borderRightWidth: 6,
    borderLeftColor: 'transparent',
    borderRightColor: 'transparent',
  },
  arrowUp: { top: -6, borderBottomWidth: 6, borderBottomColor: '#fff' },
  arrowDown: { bottom: -6, borderTopWidth: 6, borderTopColor: '#fff' },
  row: { flexDirection: 'row', alignItems: 'center', height: ITEM_HEIGHT, marginHorizontal: 18 },
  divided: { borderBottomWidth: ONE_PIXEL, borderBottomColor: BORDER_COLOR },
  icon: { width: 20, alignItems: 'center', marginRight: 10 },
  label: { flexShrink: 1, color: TITLE_COLOR, fontSize: 15, lineHeight: 16 },
})
