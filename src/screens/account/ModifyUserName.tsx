/*
 * Edits the user's nickname and saves it from a header button. The typed name lives in local
 * state; saving sends it with the rest of the user, has the store load the user again and then
 * leaves the screen. A failure is told and leaves the screen and its text as they are.
 */
import { useNavigation } from '@react-navigation/native'
import { useEffectEvent, useLayoutEffect, useState } from 'react'
import { ScrollView, StyleSheet } from 'react-native'

import { HeaderRightButton } from '@/components/HeaderRightButton'
import { showFailure } from '@/components/showFailure'
import { TextInput } from '@/components/Text'
import { useOneAtATime } from '@/components/useOneAtATime'
import { tipTop } from '@/core/popup'
import { dispatch } from '@/core/state'
import { translate } from '@/i18n/translate'
import type { ApiEnvelope } from '@/services/businessRequest'
import { updateUser } from '@/services/users'
import { useStore } from '@/store/useStore'

export function ModifyUserName() {
  const userInfo = useStore(({ user }) => user.userInfo)
  // Taken from the store only at the first render, so a later change of the user doesn't overwrite
  // what is typed.
  const [name, setName] = useState(userInfo.nickname?.trim() ?? '')
  const navigation = useNavigation()
  const { run, running } = useOneAtATime()

  const save = useEffectEvent(() =>
    run(async () => {
      try {
        const { code, vsMsg }: ApiEnvelope & { vsMsg?: string } = await updateUser({ ...userInfo, nickname: name })
        // A request that doesn't throw can still have failed: even with code 0, a vsMsg counts as
        // a failure.
        if (code !== 0 || vsMsg) return tipTop(translate('修改失败'))
        void dispatch({ type: 'user/getUser' })
        // The user may have left while the request ran, and going back then would close another
        // screen.
        if (navigation.isFocused()) navigation.goBack()
      } catch (failure) {
        showFailure(failure, translate('修改失败'))
      }
    }),
  )
  const isIdle = !name || running
  useLayoutEffect(() => {
    navigation.setOptions({
      headerRight: () => <HeaderRightButton text={translate('保存')} disable={isIdle} onPress={() => void save()} />,
    })
  }, [navigation, isIdle])

  return (
    <ScrollView style={styles.page}>
      <TextInput
        autoFocus
        maxLength={15}
        placeholder={translate('请输入姓名…')}
        placeholderTextColor="#A9B4C0"
        value={name}
        onChangeText={setName}
        style={styles.field}
      />
    </ScrollView>
  )
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: '#F5F6F8' },
  field: { height: 52, margin: 12, paddingHorizontal: 16, borderRadius: 12, backgroundColor: '#fff', color: '#2C2F34', fontSize: 16 },
})
