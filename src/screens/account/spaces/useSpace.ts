import { useLoad } from '@/components/hooks/useLoad'
import { getSpaceList, type JoinedSpaces } from '@/services/spaces'
import { getTokenSpaceClaims } from '@/services/http/spaceClaims'
import { useStore } from '@/store/useStore'

const none: JoinedSpaces = { merchantSpaces: [], personalSpaces: [] }

/** The spaces that the user has joined, for one screen, which decides when to load them; and the id of the current one. */
export function useSpace() {
  const accessToken = useStore(({ app }) => app.accessToken ?? '')
  const { data = none, loading, failed, reload } = useLoad(getSpaceList, undefined, { ready: false, tell: 'quiet' })
  return { ...data, loading, spaceListError: failed, run: reload, currentSpace: getTokenSpaceClaims(accessToken).spaceId }
}
