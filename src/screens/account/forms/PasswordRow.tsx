import { useState } from 'react'

import { EyeToggle } from '@/components/forms/EyeToggle'

import { InputRow, type RowInputProps } from './InputRow'
import { PasswordInput } from './PasswordInput'

/** A password in a row of its own, with its own eye. */
export function PasswordRow({ error, ...input }: RowInputProps & { error?: string | false }) {
  const [showPassword, setShowPassword] = useState(false)
  return (
    <InputRow error={error}>
      <PasswordInput {...input} showPassword={showPassword} />
      <EyeToggle showPassword={showPassword} setShowPassword={setShowPassword} />
    </InputRow>
  )
}
