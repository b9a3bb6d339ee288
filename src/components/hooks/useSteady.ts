import { useLayoutEffect, useRef, useState } from 'react'

/** One function that always calls the newest handler, so that what is given it once, such as a row or a listener, needs no other. */
export function useSteady<Given extends unknown[], Result>(handler: (...given: Given) => Result) {
  const newest = useRef(handler)
  useLayoutEffect(() => {
    newest.current = handler
  })
  const [steady] = useState(
    () =>
      (...given: Given) =>
        newest.current(...given),
  )
  return steady
}
