import { getTokenSpaceClaims } from '@/services/http/spaceClaims'

import { useStore } from './useStore'

/** Whether the user works in a space of their own, which has no organisations, and not in a merchant's. */
export function useIsPersonalSpace(): boolean {
  const accessToken = useStore(({ app }) => app.accessToken ?? '')
  return getTokenSpaceClaims(accessToken).spaceType === 1
}
