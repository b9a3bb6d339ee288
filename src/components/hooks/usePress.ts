import { useRef } from 'react'

import { type ActionOptions, useAction } from './useAction'

/** Milliseconds without a press that end a run of quick presses. */
const PAUSE = 300

/** `useAction` for what is pressed: it acts at once, on what the screen shows, and lets the quick presses that follow pass. */
export function usePress(usual?: ActionOptions) {
  const { run, running } = useAction(usual)
  const lastPress = useRef(-Infinity)
  const press = (action: () => unknown) => {
    const sinceLast = performance.now() - lastPress.current
    lastPress.current = performance.now()
    if (sinceLast >= PAUSE) void run(action)
  }
  return { press, running }
}
