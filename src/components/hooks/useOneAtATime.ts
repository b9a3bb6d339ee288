import { useRef, useState } from 'react'

/** Runs an action unless one of the same owner is still running, and tells whether one is. */
export function useOneAtATime() {
  const busy = useRef(false)
  const [running, setRunning] = useState(false)
  const run = async (action: () => unknown): Promise<void> => {
    if (busy.current) return
    busy.current = true
    setRunning(true)
    try {
      await action()
    } finally {
      busy.current = false
      setRunning(false)
    }
  }
  return { run, running }
}
