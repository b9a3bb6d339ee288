import { useRef } from 'react'
import { StyleSheet, View } from 'react-native'

import type { DialogButton } from '@/core/popup'
import { isChinese } from '@/i18n/translate'
import { opened } from '@/services/http/dataOf'

import { Text } from '../basics/Text'
import { DIVIDER_COLOR, ONE_PIXEL } from '../basics/theme'
import { TrackedTouchable } from '../basics/Tracked'
import { useAction } from '../hooks/useAction'

type Props = {
  buttons: DialogButton[]
  /** Of a label whose button names none. */
  color?: string
  backgroundColor?: string
  /** A press counts only when this time, in milliseconds, has passed since the last one. */
  pause?: number
  close: () => void
}

/** The button row of a dialog. A press runs its action and then closes the dialog, unless the action gives "nohide". */
export function DialogButtons({ buttons, color, backgroundColor, pause = 0, close }: Props) {
  const { run } = useAction()
  const lastPress = useRef(-Infinity)

  function press({ onPress }: DialogButton) {
    const sinceLast = Date.now() - lastPress.current
    lastPress.current = Date.now()
    if (sinceLast < pause) return
    // After a failure the dialog stays for another try.
    void run(async () => {
      if (opened(await onPress?.()) !== 'nohide') close()
    })
  }

  return (
    <View style={[styles.row, { backgroundColor }]}>
      {buttons.map((button, index) => (
        <TrackedTouchable
          key={index}
          hitSlop={{ top: 20, bottom: 20 }}
          onPress={() => press(button)}
          style={[styles.button, index < buttons.length - 1 && styles.divided]}
        >
          <Text numberOfLines={3} style={[styles.label, { color: button.color ?? color, fontSize: isChinese() ? 17 : 15 }]}>
            {button.title}
          </Text>
        </TrackedTouchable>
      ))}
    </View>
  )
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', minHeight: 50, marginTop: 20, borderTopWidth: ONE_PIXEL, borderTopColor: DIVIDER_COLOR },
  button: { flex: 1, alignItems: 'center', justifyContent: 'center', paddingVertical: 8, paddingHorizontal: 6 },
  divided: { borderRightWidth: 1, borderRightColor: DIVIDER_COLOR },
  label: { fontWeight: 'bold', textAlign: 'center' },
})
