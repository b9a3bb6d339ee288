import { useLayoutEffect, useRef } from 'react'

/** One function that always calls the newest handler, so that the rows which are given it aren't drawn again for a new one. */
export function useSteady<Given extends unknown[]>(handler: (...given: Given) => void) {
  const newest = useRef(handler)
  useLayoutEffect(() => {
    newest.current = handler
  })
  return (...given: Given) => newest.current(...given)
}
