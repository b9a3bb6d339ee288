/*
 * Lays out the account field and the password field, with the eye that reveals the password and a
 * link for a forgotten one. The texts belong to the parent and come back through the setters; only
 * the visibility of the password is kept here. The link is built once and placed by language,
 * either inside the password row or below it.
 */
import { useRef, useState } from 'react'
import { StyleSheet, type TextInput, View } from 'react-native'

import { Text } from '@/components/basics/Text'
import { SECONDARY_COLOR } from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { EyeToggle } from '@/components/forms/EyeToggle'
import { navigate } from '@/core/navigation'
import { isChinese, translate } from '@/i18n/translate'

import { InputRow, RowInput } from '../forms/InputRow'
import { PasswordInput } from '../forms/PasswordInput'

/**
 * The parent holds both texts, so they survive when this form is unmounted for the other tab.
 */
type Props = {
  account: string
  setAccount: (account: string) => void
  password: string
  setPassword: (password: string) => void
  /** The keyboard's own "done" in the password. */
  onSubmit: () => void
}

/** Account and password, with the way out for who has forgotten it. */
export function PasswordLogin({ account, setAccount, password, setPassword, onSubmit }: Props) {
  // Starts hidden, and is hidden again whenever the form is mounted anew, since the state goes
  // with the component.
  const [showPassword, setShowPassword] = useState(false)
  // Lets the account field pass the focus on to the password as its `nextField`.
  const passwordField = useRef<TextInput>(null)
  // Only in Chinese is the link short enough to share the field's row.
  const isLinkInRow = isChinese()
  // One element for both places, of which exactly one is rendered. In the row it fills the full
  // height and needs no slop; 10 more points to the left would reach over the eye beside it. Below
  // the row the small text gets those 10 points to be easier to hit.
  const forgotten = (
    <TrackedTouchable
      hitSlop={isLinkInRow ? 0 : 10}
      onPress={() => navigate('ForgetPassword')}
      style={isLinkInRow ? styles.linkInRow : styles.linkBelow}
    >
      <Text style={styles.forgottenText}>{`${translate('忘记密码')}?`}</Text>
    </TrackedTouchable>
  )
  return (
    <View style={styles.fields}>
      <InputRow>
        <RowInput
          autoComplete="username"
          placeholder={translate('请输入账号')}
          nextField={passwordField}
          value={account}
          onChange={setAccount}
        />
      </InputRow>
      <InputRow>
        <PasswordInput ref={passwordField} showPassword={showPassword} value={password} onChange={setPassword} onSubmitEditing={onSubmit} />
        <EyeToggle showPassword={showPassword} setShowPassword={setShowPassword} />
        {isLinkInRow && forgotten}
      </InputRow>
      {!isLinkInRow && forgotten}
    </View>
  )
}

const styles = StyleSheet.create({
  fields: { gap: 12 },
  linkBelow: { alignSelf: 'flex-end', paddingRight: 4 },
  linkInRow: { height: '100%', justifyContent: 'center', paddingLeft: 6, paddingRight: 14 },
  forgottenText: { color: SECONDARY_COLOR, fontSize: 13, lineHeight: 17, textAlign: 'right' },
})
