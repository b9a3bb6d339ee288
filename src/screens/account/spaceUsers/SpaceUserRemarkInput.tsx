/*
 * Edits a remark of limited length and hands it to the "CreateSpaceUser" screen as a parameter
 * when the header's action is pressed. Until then the text lives in this screen's state alone, so
 * leaving without saving drops it.
 */
import { useState } from 'react'
import { ScrollView, StyleSheet, View } from 'react-native'

import { Text } from '@/components/basics/Text'
import { HINT_COLOR, PAGE_COLOR, TEXT_COLOR } from '@/components/basics/theme'
import { TextInput } from '@/components/forms/TextInput'
import { useHeaderAction } from '@/components/page/useHeaderAction'
import { useTitle } from '@/components/page/useTitle'
import { navigate, type ScreenProps } from '@/core/navigation'
import { translate } from '@/i18n/translate'

/**
 * Used for the input and the counter alike, so that both name the same limit.
 */
const LIMIT = 50

/** Remarks on a new account of the space; they go back to "CreateSpaceUser". */
export function SpaceUserRemarkInput({ route }: ScreenProps<'SpaceUserRemarkInput'>) {
  // The defaults stand in only for undefined; an empty title stays empty.
  const { initValue = '', title = translate('填写备注'), placeholder = translate('请填写备注内容') } = route.params
  const [remarks, setRemarks] = useState(initValue)

  useTitle(title)
  // The merge keeps the form's other parameters, such as processId and onAnswer, which would be
  // lost if remarks replaced them. The text goes as typed; rightsOf trims it later.
  useHeaderAction(translate('保存'), () => navigate({ name: 'CreateSpaceUser', params: { remarks }, merge: true }))

  return (
    <ScrollView keyboardShouldPersistTaps="handled" style={styles.page}>
      <View style={styles.box}>
        <TextInput
          autoFocus
          multiline
          maxLength={LIMIT}
          placeholder={placeholder}
          placeholderTextColor={HINT_COLOR}
          value={remarks}
          onChangeText={setRemarks}
          style={styles.input}
        />
        <Text style={styles.count}>
          {remarks.length}/{LIMIT}
        </Text>
      </View>
    </ScrollView>
  )
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: PAGE_COLOR },
  box: { margin: 12, padding: 16, borderRadius: 12, backgroundColor: '#fff' },
  input: { minHeight: 110, padding: 0, color: TEXT_COLOR, fontSize: 16, lineHeight: 22, textAlignVertical: 'top' },
  count: { marginTop: 8, color: HINT_COLOR, fontSize: 13, textAlign: 'right' },
})
