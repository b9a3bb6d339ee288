/*
 * Opens a dialog with a text field for a device's alias and passes the entered text to a callback.
 * The dialog's buttons live outside the field component, so the text is kept twice: as state for
 * display and as a local variable for the confirm button. Both are updated together on each edit.
 */
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { IconFont } from '@/components/basics/Icon'
import { CHEVRON_COLOR, HINT_COLOR, HITSLOP, MUTED_COLOR, PAGE_COLOR, PRIMARY_COLOR, TEXT_COLOR } from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { TextInput } from '@/components/forms/TextInput'
import { confirm, tip } from '@/core/popup'
import { translate } from '@/i18n/translate'
import { keyboard } from '@/platform/device/keyboard'

/** Asks for a device's new alias; an empty one is refused. */
export function askForAlias(alias: string, onConfirm: (alias: string) => void) {
  // The confirm button reads this variable when pressed. It starts with the old alias, so
  // confirming without typing passes that alias on.
  let text = alias
  confirm({
    title: translate('设备别名'),
    message: <AliasField defaultValue={alias} onChangeText={(typed) => (text = typed)} />,
    style: styles.aboveKeyboard,
    buttons: [
      { title: translate('取消'), color: HINT_COLOR },
      {
        title: translate('确认'),
        color: PRIMARY_COLOR,
        // Trimming serves only the check: ' Wok ' is passed on with its spaces, while ' ' gets the
        // tip and no callback.
        onPress: () => void (text.trim() ? onConfirm(text) : tip(translate('设备别名不能为空'))),
      },
    ],
  })
}

function AliasField({ defaultValue, onChangeText }: { defaultValue: string; onChangeText: (text: string) => void }) {
  const [text, setText] = useState(defaultValue)
  // Typing and the clear button both go through here. Clearing just the state would empty the
  // field on screen but still confirm the old text.
  const enter = (typed: string) => {
    setText(typed)
    onChangeText(typed)
  }
  return (
    <View style={styles.field}>
      <TextInput
        autoFocus
        value={text}
        onChangeText={enter}
        maxLength={36}
        placeholder={translate('请填写')}
        placeholderTextColor={MUTED_COLOR}
        style={styles.input}
      />
      {text !== '' && (
        <TrackedTouchable {...keyboard.keepOpen} accessibilityLabel={translate('清空')} hitSlop={HITSLOP} onPress={() => enter('')}>
          <IconFont name="remove" size={18} color={CHEVRON_COLOR} />
        </TrackedTouchable>
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  aboveKeyboard: { marginBottom: 200 },
  field: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 16,
    marginTop: 20,
    marginHorizontal: 18,
    paddingHorizontal: 12,
    borderRadius: 4,
    backgroundColor: PAGE_COLOR,
  },
  input: { flex: 1, minWidth: 0, height: 44, padding: 0, color: TEXT_COLOR, fontSize: 16 },
})
