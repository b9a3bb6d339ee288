/*
 * Lays a scrolling form above a fixed footer whose button runs the caller's save. A press passes
 * the one-at-a-time guard into `save`, which awaits `onSave` and then goes back; a rejection
 * becomes a message and the page stays open. The keyboard's height both pads the bottom of the
 * page and triggers revealing the field.
 */
import { useNavigation } from '@react-navigation/native'
import { type ReactNode, useEffect } from 'react'
import { ScrollView, StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

import { Button } from '../buttons/Button'
import { useKeyboardHeight } from '../hooks/useKeyboardHeight'
import { useOneAtATime } from '../hooks/useOneAtATime'
import { tipTop } from '@/core/popup'
import { EndedError } from '@/core/signIn'
import { translate } from '@/i18n/translate'
import { keyboard } from '@/platform/device/keyboard'

/** A form with "保存" below it. Once saved it is left; what `onSave` fails with is told, and all stays as it was typed. */
export function SavePage({ onSave, children }: { onSave: () => Promise<void>; children: ReactNode }) {
  const navigation = useNavigation()
  const { run, running } = useOneAtATime()
  const { bottom } = useSafeAreaInsets()
  const keyboardHeight = useKeyboardHeight()
  // An effect, so the field is revealed only after the page has been rendered with its new
  // padding. A height of 0 asks for nothing.
  useEffect(() => {
    if (keyboardHeight) keyboard.revealField()
  }, [keyboardHeight])

  const save = async () => {
    try {
      await onSave()
      // The user may have moved on while the save was pending; going back then would act on
      // another screen.
      if (navigation.isFocused()) navigation.goBack()
    } catch (failure) {
      // An `EndedError` gets no message here, and neither does a failure that arrives after the
      // page has lost focus.
      if (!(failure instanceof EndedError) && navigation.isFocused()) tipTop((failure as Error).message)
    }
  }
  return (
    <View style={[styles.page, { paddingBottom: keyboardHeight + bottom }]}>
      <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.content}>
        {children}
      </ScrollView>
      <View style={styles.footer}>
        <Button type="linearGradient" title={translate('保存')} loading={running} onPress={() => run(save)} />
      </View>
    </View>
  )
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: '#F5F6F8' },
  content: { gap: 12, padding: 12 },
  footer: { paddingVertical: 10, paddingHorizontal: 16, backgroundColor: '#fff' },
})
