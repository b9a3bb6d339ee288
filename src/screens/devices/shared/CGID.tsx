/*
 * Shows a small tag that opens a bubble with the full id just below itself; pressing the bubble
 * copies the id. The tag is measured at each opening, because its place on the screen changes with
 * scrolling and layout.
 */
import * as Clipboard from 'expo-clipboard'
import { useRef, useState } from 'react'
import { StyleSheet, type View } from 'react-native'

import { Icon } from '@/components/basics/Icon'
import { Text } from '@/components/basics/Text'
import { ACCENT_COLOR, CARD, HINT_COLOR, HITSLOP, TEXT_COLOR, WIDTH } from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { useAction } from '@/components/hooks/useAction'
import { ModelContainer } from '@/components/popups/ModelContainer'
import { tipShort } from '@/core/popup'
import { translate } from '@/i18n/translate'

/** A tag that shows a device's CGID, for copying. */
export function CGID({ value }: { value: string }) {
  const trigger = useRef<View>(null)
  const [popover, setPopover] = useState({ visible: false, top: 0 })
  // The last two arguments of `measure` are the position on the page, not within the parent. A tag
  // 16 high at 200 puts the bubble at 200 + 16 + 6 = 222.
  const open = () => trigger.current?.measure((_x, _y, _width, height, _left, top) => setPopover({ visible: true, top: top + height + 6 }))
  // Keeps `top`, so closing changes the visibility and not the place.
  const close = () => setPopover({ ...popover, visible: false })
  const { run } = useAction()
  const copy = () =>
    run(async () => {
      // Closes first, whatever becomes of the copying. The message waits for the clipboard and
      // doesn't appear if writing fails.
      close()
      await Clipboard.setStringAsync(value)
      tipShort(translate('复制成功'))
    })

  return (
    <>
      <TrackedTouchable ref={trigger} hitSlop={HITSLOP} onPress={open} style={styles.tag}>
        <Icon name="question-circle" size={10} color={ACCENT_COLOR} />
        <Text style={styles.mark}>CGID</Text>
      </TrackedTouchable>
      <ModelContainer visible={popover.visible} maskClosable onClose={close} maskStyle={[styles.mask, { paddingTop: popover.top }]}>
        <TrackedTouchable onPress={copy} style={styles.bubble}>
          <Text style={styles.label}>
            CGID: <Text style={styles.value}>{value}</Text>
          </Text>
        </TrackedTouchable>
      </ModelContainer>
    </>
  )
}

/**
 * The bubble starts 24 from the left and is at most `WIDTH - 48` wide, which leaves 24 on the
 * right.
 */
const styles = StyleSheet.create({
  tag: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 2,
    paddingHorizontal: 4,
    borderWidth: 1,
    borderColor: ACCENT_COLOR,
    borderRadius: 4,
  },
  mark: { color: ACCENT_COLOR, fontSize: 10, lineHeight: 14 },
  mask: { alignItems: 'flex-start', justifyContent: 'flex-start', paddingLeft: 24 },
  bubble: { ...CARD, maxWidth: WIDTH - 48, padding: 14 },
  label: { color: HINT_COLOR, fontSize: 14 },
  value: { color: TEXT_COLOR, fontSize: 14 },
})
