/*
 * Edits the nickname in a single field and saves it from the header. After a successful save the
 * user's record is requested anew and the page closes.
 */
import { useState } from 'react'
import { ScrollView, StyleSheet } from 'react-native'

import { HINT_COLOR, PAGE_COLOR, TEXT_COLOR } from '@/components/basics/theme'
import { TextInput } from '@/components/forms/TextInput'
import { useHeaderAction } from '@/components/page/useHeaderAction'
import { goBack } from '@/core/navigation'
import { tipTop } from '@/core/popup'
import { dispatch } from '@/core/state'
import { translate } from '@/i18n/translate'
import { updateUser } from '@/services/users'
import { useStore } from '@/store/useStore'

import { useCoveredWork } from '../useCoveredWork'

export function ModifyUserName() {
  const nickname = useStore(({ user }) => user.userInfo.nickname?.trim() ?? '')
  // Until the first edit `name` follows the store, also when the nickname arrives late. Clearing
  // the field sets an empty string, not undefined, so the old nickname doesn't jump back in.
  const [name = nickname, setName] = useState<string>()
  const work = useCoveredWork()

  const save = () =>
    work(async () => {
      const { code, vsMsg } = await updateUser({ nickname: name })
      // A `vsMsg` counts as failure even with code 0. The page then stays open and keeps what was
      // typed.
      if (code !== 0 || vsMsg) return void tipTop(translate('修改失败'))
      void dispatch({ type: 'user/getUser' })
      goBack()
    })
  useHeaderAction(translate('保存'), save, !name)

  return (
    <ScrollView style={styles.page}>
      <TextInput
        autoFocus
        maxLength={15}
        placeholder={translate('请输入姓名…')}
        placeholderTextColor={HINT_COLOR}
        value={name}
        onChangeText={setName}
        style={styles.field}
      />
    </ScrollView>
  )
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: PAGE_COLOR },
  field: { height: 52, margin: 12, paddingHorizontal: 16, borderRadius: 12, backgroundColor: '#fff', color: TEXT_COLOR, fontSize: 16 },
})
