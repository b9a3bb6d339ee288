/*
 * Shows the reason for a failed test in a dialog. If a phone number is given, a row below the
 * reason closes the dialog and then starts the call.
 */
import { StyleSheet, View } from 'react-native'

import { IconFont } from '@/components/basics/Icon'
import { Text } from '@/components/basics/Text'
import { LINK_COLOR } from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { callPhone } from '@/components/popups/callPhone'
import { DialogMessage } from '@/components/popups/Confirm'
import { confirm } from '@/core/popup'
import { asIs, translate } from '@/i18n/translate'

/** Tells why a recipe has failed its test, with a number to call where the user can't mend it alone. */
export function showTestFailure(reason: string, phone?: string) {
  // `close` is declared further down, which works because this runs only on a press, after
  // `confirm` has returned. The dialog is closed first so that it doesn't wait behind the call.
  const call = (number: string) => {
    close()
    void callPhone(number)
  }
  // `confirm` hands back the function that closes this dialog, which `call` needs.
  const close = confirm({
    title: translate('测试未通过'),
    message: (
      <View>
        <DialogMessage message={asIs(reason)} />
        {phone ? (
          <TrackedTouchable onPress={() => call(phone)} style={styles.phone}>
            <IconFont name="phone" size={18} color={LINK_COLOR} />
            <Text style={styles.number}>{phone}</Text>
          </TrackedTouchable>
        ) : null}
      </View>
    ),
    buttons: [{ title: translate('我知道了'), color: LINK_COLOR }],
    waits: true,
  })
}

const styles = StyleSheet.create({
  phone: { flexDirection: 'row', alignSelf: 'center', alignItems: 'center', gap: 6, marginTop: 8, padding: 8 },
  number: { color: LINK_COLOR, fontSize: 16 },
})
