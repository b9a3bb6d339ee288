import { checkAuthority } from '@/core/auth'
import { useStore } from '@/store/useStore'

/** Whether the user has a permission, by its code; follows every change. */
export const useRight = (code: string): boolean => useStore(() => checkAuthority(code))
