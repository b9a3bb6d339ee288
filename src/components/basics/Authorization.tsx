import type { ReactNode } from 'react'

import { checkAuthority, type Permission } from '@/core/auth'
import { useStore } from '@/store/useStore'

type Props = {
  auth: Permission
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
