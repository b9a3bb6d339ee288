import { useEffect, useEffectEvent } from 'react'

/** Lets a popup leave after its duration in seconds; 0 keeps it. */
export function usePopupTimer(duration: number, hide: () => void) {
  const leave = useEffectEvent(hide)
  useEffect(() => {
    if (duration <= 0) return
    const timer = setTimeout(() => leave(), duration * 1000)
    return () => clearTimeout(timer)
  }, [duration])
}
