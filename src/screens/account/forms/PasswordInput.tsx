import { translate } from '@/i18n/translate'

import { RowInput, type RowInputProps } from './InputRow'

/** A password as it is typed: masked, unless the user wants to see it. */
export const PasswordInput = ({ showPassword = false, ...input }: RowInputProps & { showPassword?: boolean }) => (
  <RowInput
    autoComplete="current-password"
    placeholder={translate('请输入密码')}
    returnKeyType="done"
    submitBehavior="submit"
    {...input}
    secureTextEntry={!showPassword}
  />
)
