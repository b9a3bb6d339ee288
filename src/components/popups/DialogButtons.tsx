import type { ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'

import type { DialogButton } from '@/core/popup'
import { isChinese } from '@/i18n/translate'
import { opened } from '@/services/http/dataOf'

import { Text } from '../basics/Text'
import { DIVIDER_COLOR, ONE_PIXEL } from '../basics/theme'
import { TrackedTouchable } from '../basics/Tracked'
import { useLock } from '../hooks/useLock'
import { usePress } from '../hooks/usePress'

type Props = {
  buttons: DialogButton[]
  /** Of a label whose button names none. */
  color?: string
  backgroundColor?: string
  close: () => void
  /** What the dialog asks, which is locked while an action runs. */
  children?: ReactNode
}

/** What a dialog asks, over its row of buttons. A press runs its action, and once that has ended well the dialog closes. */
export function DialogButtons({ buttons, color, backgroundColor, close, children }: Props) {
  const { press, running } = usePress({ sends: true })
  const lock = useLock(running)

  const answer = ({ onPress }: DialogButton) =>
    press(async () => {
      const outcome = opened(await onPress?.())
      if (outcome !== 'nohide' && outcome !== false) close()
    })

  return (
    <>
      <View style={lock}>{children}</View>
      <View style={[styles.row, { backgroundColor }]}>
        {buttons.map((button, index) => (
          <TrackedTouchable
            key={index}
            hitSlop={{ top: 20, bottom: 20 }}
            // Whoever doesn't want to wait for an action can still leave.
            onPress={() => (button.onPress ? answer(button) : close())}
            style={[styles.button, index < buttons.length - 1 && styles.divided]}
          >
            <Text
              numberOfLines={3}
              style={[
                styles.label,
                { color: button.color ?? color, fontSize: isChinese() ? 17 : 15 },
                running && button.onPress && styles.busy,
              ]}
            >
              {button.title}
            </Text>
          </TrackedTouchable>
        ))}
      </View>
    </>
  )
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', minHeight: 50, marginTop: 20, borderTopWidth: ONE_PIXEL, borderTopColor: DIVIDER_COLOR },
  button: { flex: 1, alignItems: 'center', justifyContent: 'center', paddingVertical: 8, paddingHorizontal: 6 },
  divided: { borderRightWidth: 1, borderRightColor: DIVIDER_COLOR },
  label: { fontWeight: 'bold', textAlign: 'center' },
  busy: { opacity: 0.4 },
})
