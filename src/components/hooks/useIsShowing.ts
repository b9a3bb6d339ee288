import { useEffect, useRef } from 'react'

/** Tells whether the component still shows: who has left it is neither asked nor told anything more. */
export function useIsShowing(): () => boolean {
  const isShowing = useRef(true)
  useEffect(() => () => void (isShowing.current = false), [])
  return () => isShowing.current
}
