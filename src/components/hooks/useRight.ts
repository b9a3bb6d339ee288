import { checkAuthority, type Permission } from '@/core/auth'
import { useStore } from '@/store/useStore'

/** Whether the user has a permission; follows every change. */
export const useRight = (code: Permission): boolean => useStore(() => checkAuthority(code))
