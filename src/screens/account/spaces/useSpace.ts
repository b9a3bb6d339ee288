import { useLoad } from '@/components/hooks/useLoad'
import { getTokenSpaceClaims } from '@/services/http/spaceClaims'
import { getSpaceList, type JoinedSpaces } from '@/services/spaces'
import { useStore } from '@/store/useStore'

const none: JoinedSpaces = { merchantSpaces: [], personalSpaces: [] }

/** The spaces that the user has joined, for one screen, which decides when to load them; and the id of the current one. */
export function useSpace() {
  const accessToken = useStore(({ app }) => app.accessToken ?? '')
  const { data, loading, failed, reload } = useLoad(getSpaceList, undefined, { ready: false, tell: 'quiet' })
  const { merchantSpaces, personalSpaces } = data ?? none
  const currentSpace = getTokenSpaceClaims(accessToken).spaceId
  const isKnown = data !== undefined && !loading && !failed
  return { merchantSpaces, personalSpaces, loading, spaceListError: failed, isKnown, run: reload, currentSpace }
}
