import { useRef, useState } from 'react'

import { getSpaceList, type JoinedSpaces } from '@/services/spaces'
import { getTokenSpaceClaims } from '@/services/http/spaceClaims'
import { useStore } from '@/store/useStore'

type SpaceList = JoinedSpaces & { loading: boolean; spaceListError?: unknown }

/** The spaces that the user has joined, for one screen, which decides when to load them; and the id of the current one. */
export function useSpace() {
  const accessToken = useStore(({ app }) => app.accessToken ?? '')
  const [list, setList] = useState<SpaceList>({ merchantSpaces: [], personalSpaces: [], loading: false })
  const newest = useRef<Promise<JoinedSpaces>>(undefined)

  /** Settles when the list is there, or has failed to load: the old one then stays beside `spaceListError`. */
  const run = async () => {
    const load = getSpaceList()
    newest.current = load
    setList((old) => ({ ...old, loading: true }))
    const result = await load.then(
      (spaces) => ({ ...spaces, spaceListError: undefined }),
      (spaceListError: unknown) => ({ spaceListError }),
    )
    if (newest.current === load) setList((old) => ({ ...old, ...result, loading: false }))
  }

  return { ...list, run, currentSpace: getTokenSpaceClaims(accessToken).spaceId }
}
