import type { ReactNode } from 'react'

import { checkAuthority } from '@/core/auth'
import { useStore } from '@/store/useStore'

type Props = {
  /** A code of `Auth`. */
  auth: string
  noMatch?: ReactNode
  /** Shows the content without the permission too. */
  disabled?: boolean
  children?: ReactNode
}

/** Shows its content only to users who hold a permission. */
export function Authorization({ auth, noMatch = null, disabled = false, children }: Props) {
  const isAllowed = useStore(() => checkAuthority(auth))
  return disabled || isAllowed ? children : noMatch
}
