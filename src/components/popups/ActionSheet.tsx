/*
 * Draws a list of buttons in a `PopupSheet`, either as rows of actions with the last one set
 * apart, or, with `isList`, as radio choices under a header with its own cancel button. Both forms
 * send a press through the same `choose`, which closes the sheet and then runs the button's
 * action. The sheet keeps no state: whether it is open comes from `showing`, and which button is
 * selected comes from the buttons themselves.
 */
import { ScrollView, StyleSheet, View } from 'react-native'

import type { PopupControl, PopupOptions, SheetButton } from '@/core/popup'
import type { Translated } from '@/core/translated'
import { translate } from '@/i18n/translate'
import { useWindowHeight } from '@/platform/views/windowHeight'

import { IconFont } from '../basics/Icon'
import { Text } from '../basics/Text'
import { ACCENT_COLOR, BORDER_COLOR, DEEP_ORANGE_COLOR, MUTED_COLOR, ONE_PIXEL, RED_COLOR, TEXT_COLOR, TITLE_COLOR } from '../basics/theme'
import { TrackedTouchable } from '../basics/Tracked'
import { PopupSheet } from './PopupSheet'

/** Choices that slide up from the bottom. */
export function ActionSheet({ title, buttons = [], hideMask, isList = false, ...control }: PopupOptions['ActionSheet'] & PopupControl) {
  // Rows can still be pressed while the sheet slides away, so `showing` is what keeps a second
  // press from running an action twice.
  const choose = ({ onPress }: SheetButton) => {
    if (!control.showing) return
    // Before `onPress`, so that the sheet is already leaving when the action runs, and goes even
    // if the action throws.
    control.hide()
    onPress?.()
  }
  // At most 85% of the window's height, 680 of 800 for example; longer lists scroll inside. The
  // hook stands in the JSX but outside any condition, as it must run on every render.
  return (
    <PopupSheet
      title={title}
      hideMask={hideMask}
      style={[styles.panel, { maxHeight: useWindowHeight() * 0.85 }, isList && styles.listPanel]}
      {...control}
    >
      {isList ? (
        <ChoiceList title={title} buttons={buttons} choose={choose} cancel={control.hide} />
      ) : (
        <ActionRows title={title} buttons={buttons} choose={choose} />
      )}
    </PopupSheet>
  )
}

type RowsProps = { title?: Translated; buttons: SheetButton[]; choose: (button: SheetButton) => void }

/**
 * Treats the last button as the one that cancels, by its place and not by its content: it stays
 * below the scrolling rows, always in sight. Callers must therefore put it last. A single button
 * is drawn that way too, over an empty scroll area, and without buttons no row appears.
 */
function ActionRows({ title, buttons, choose }: RowsProps) {
  // `index` is the place among all buttons, also for the last one, which gets its index by hand
  // below. It decides the style and keeps the keys apart.
  const row = (button: SheetButton, index: number) => (
    <TrackedTouchable
      key={index}
      aria-selected={button.selected}
      disabled={button.disable}
      onPress={() => choose(button)}
      style={index < buttons.length - 1 ? styles.action : styles.cancelAction}
    >
      <Text style={[styles.actionLabel, { color: actionColor(button) }]}>{button.title}</Text>
    </TrackedTouchable>
  )
  return (
    <>
      {title ? (
        <View style={styles.titleBand}>
          <Text style={styles.title}>{title}</Text>
        </View>
      ) : null}
      <ScrollView bounces={false}>{buttons.slice(0, -1).map(row)}</ScrollView>
      {buttons.slice(-1).map((button) => row(button, buttons.length - 1))}
    </>
  )
}

/**
 * The order matters: a disabled button is muted even if it is selected or destructive, and a
 * selected one loses its red.
 */
function actionColor({ disable, selected, destructive }: SheetButton) {
  if (disable) return MUTED_COLOR
  if (selected) return DEEP_ORANGE_COLOR
  return destructive ? RED_COLOR : TITLE_COLOR
}

/**
 * Here the last button is a choice like the others, and `cancel` closes the sheet without running
 * an action. The title may be missing; the header keeps its place.
 */
function ChoiceList({ title, buttons, choose, cancel }: RowsProps & { cancel: () => void }) {
  return (
    <>
      <View style={styles.header}>
        <TrackedTouchable onPress={cancel} style={styles.cancel}>
          <Text style={styles.cancelLabel}>{translate('取消')}</Text>
        </TrackedTouchable>
        <Text numberOfLines={2} style={styles.listTitle}>
          {title}
        </Text>
        <View style={styles.besideTitle} />
      </View>
      <ScrollView bounces={false} contentContainerStyle={styles.list}>
        {buttons.map((button, index) => (
          <TrackedTouchable
            key={index}
            accessibilityRole="radio"
            aria-checked={Boolean(button.selected)}
            disabled={button.disable}
            onPress={() => choose(button)}
            style={styles.choice}
          >
            <IconFont name={button.selected ? 'dot' : 'circle'} size={12} color={button.selected ? ACCENT_COLOR : '#828489'} />
            <Text style={[styles.choiceLabel, button.selected && styles.chosen]}>{button.title}</Text>
          </TrackedTouchable>
        ))}
      </ScrollView>
    </>
  )
}

/**
 * `as const` keeps words such as 'center' as literal types, which the styles that spread this
 * object need.
 */
const action = { alignItems: 'center', justifyContent: 'center', paddingVertical: 6, paddingHorizontal: 18 } as const

/**
 * `cancel` and `besideTitle` must stay equally wide, or the list's title is no longer centred. The
 * top border of `cancelAction` is the gap above it and counts in its height: of 70 points, 60 are
 * left for the label.
 */
const styles = StyleSheet.create({
  panel: { borderTopLeftRadius: 24, borderTopRightRadius: 24 },
  /** Its rows end in free space of their own. */
  listPanel: { paddingBottom: 0 },

  titleBand: { minHeight: 50, alignItems: 'center', justifyContent: 'center', paddingHorizontal: 24, backgroundColor: '#F7F7FA' },
  title: { color: TITLE_COLOR, fontSize: 15, fontWeight: 'bold', textAlign: 'center' },
  action: { ...action, minHeight: 50, borderBottomWidth: ONE_PIXEL, borderBottomColor: BORDER_COLOR },
  cancelAction: { ...action, minHeight: 70, borderTopWidth: 10, borderTopColor: '#F7F7FA' },
  actionLabel: { fontSize: 15, fontWeight: 'bold', textAlign: 'center' },

  header: { flexDirection: 'row', minHeight: 48, alignItems: 'stretch', borderBottomWidth: ONE_PIXEL, borderBottomColor: '#EFEFEF' },
  cancel: { width: 100, justifyContent: 'center', paddingLeft: 18 },
  cancelLabel: { color: MUTED_COLOR, fontSize: 14 },
  listTitle: { flex: 1, alignSelf: 'center', color: TEXT_COLOR, fontSize: 16, textAlign: 'center' },
  besideTitle: { width: 100 },
  list: { paddingBottom: 62 },
  choice: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    minHeight: 50,
    paddingVertical: 6,
    paddingHorizontal: 18,
    borderBottomWidth: ONE_PIXEL,
    borderBottomColor: '#EFEFEF',
  },
  choiceLabel: { flexShrink: 1, color: TEXT_COLOR, fontSize: 16, fontWeight: 'bold' },
  chosen: { color: ACCENT_COLOR },
})
