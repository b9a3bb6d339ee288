import { useEffect, useRef } from 'react'

/** Runs an action once its calls have paused for `delay` milliseconds: the latest action, with what the last call gave. */
export function useDebounce<Given extends unknown[]>(action: (...given: Given) => void, delay: number) {
  const latest = useRef(action)
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined)
  useEffect(() => {
    latest.current = action
  })
  useEffect(() => () => clearTimeout(timer.current), [])

  const cancel = () => clearTimeout(timer.current)
  const call = (...given: Given) => {
    cancel()
    timer.current = setTimeout(() => latest.current(...given), delay)
  }
  return { call, cancel }
}
