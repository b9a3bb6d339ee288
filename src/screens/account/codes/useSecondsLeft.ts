import { useEffect, useState } from 'react'

/** A wait that belongs to one screen, in whole seconds, and how to begin it. */
export function useSecondsLeft(): [number, (seconds: number) => void] {
  const [wait, setWait] = useState({ end: 0, left: 0 })
  const { end } = wait
  useEffect(() => {
    if (!end) return
    const timer = setInterval(() => {
      const left = Math.max(0, Math.round((end - Date.now()) / 1000))
      setWait({ end: left && end, left })
    }, 1000)
    return () => clearInterval(timer)
  }, [end])
  return [wait.left, (seconds) => setWait({ end: Date.now() + seconds * 1000, left: seconds })]
}
