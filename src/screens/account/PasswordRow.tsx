import { type ComponentProps, useState } from 'react'

import { EyeToggle } from './EyeToggle'
import { InputRow, type RowInputProps } from './InputRow'
import { PasswordInput } from './PasswordInput'

type Props = RowInputProps &
  Pick<ComponentProps<typeof InputRow>, 'isMissing' | 'error'> & {
    /** Where one eye opens for several fields. */
    eye?: ComponentProps<typeof EyeToggle>
  }

/** A password in a row of its own; once something is typed, it can be read. */
export function PasswordRow({ isMissing, error, eye, ...input }: Props) {
  const [showPassword, setShowPassword] = useState(false)
  const ownEye = eye ?? { showPassword, setShowPassword }
  return (
    <InputRow isMissing={isMissing} error={error}>
      <PasswordInput {...input} showPassword={ownEye.showPassword} />
      {input.value !== '' && <EyeToggle {...ownEye} />}
    </InputRow>
  )
}
