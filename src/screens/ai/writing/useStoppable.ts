import { useEffect, useRef } from 'react'

import { useAction } from '@/components/hooks/useAction'
import type { Telling } from '@/components/popups/showFailure'
import { EndedError } from '@/core/Failure'

/** An action that the user can stop, and that stops with its screen: at once, in silence, and without a result. */
export function useStoppable(telling: Telling) {
  const { run, running } = useAction(telling)
  const newest = useRef<AbortController>(undefined)
  useEffect(() => () => newest.current?.abort(), [])

  const start = <T>(work: (signal: AbortSignal) => Promise<T>, onDone: (result: T) => void) =>
    run(async () => {
      newest.current = new AbortController()
      const { signal } = newest.current
      const stopped = new Promise<never>((_, reject) => signal.addEventListener('abort', () => reject(new EndedError())))
      onDone(await Promise.race([work(signal), stopped]))
    })
  return { start, running, stop: () => newest.current?.abort() }
}
