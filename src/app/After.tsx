import { type ReactNode, useEffect, useState } from 'react'

type Props = { ready: Promise<unknown>; fallback?: ReactNode; children: ReactNode }

/** Draws its content once something is ready, and the fallback only while that takes long. React's `Suspense` would hold the content back for another 300 ms. */
export function After({ ready, fallback, children }: Props) {
  const [state, setState] = useState<'waiting' | 'long' | 'ready'>('waiting')
  useEffect(() => {
    const timer = setTimeout(() => setState('long'), 300)
    void ready.then(() => {
      clearTimeout(timer)
      setState('ready')
    })
    return () => clearTimeout(timer)
  }, [ready])
  if (state === 'ready') return children
  return state === 'long' && fallback
}
