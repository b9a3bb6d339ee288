/** Turns of a wheel, and steps by a key, that follow each other within this time, in milliseconds, are one scroll. */
const PAUSE = 250

/**
 * Browsers don't say when the user begins to scroll. This tells of every finger, and of every step by wheel, key or scroll
 * bar, with true for the first of them; gives its stop function.
 */
export function onUserScroll(view: HTMLElement, begin: (isNew: boolean) => void): () => void {
  let finger: 'down' | 'moving' | 'gone' | undefined
  let last = -Infinity
  const step = ({ timeStamp }: Event) => {
    const isNew = timeStamp - last > PAUSE
    last = timeStamp
    // What the finger has set going is still its own scroll.
    if (finger && !(isNew && finger === 'gone')) return
    finger = undefined
    begin(isNew)
  }
  const listeners: { [E in 'touchstart' | 'touchmove' | 'touchend' | 'touchcancel' | 'wheel' | 'scroll']: (event: Event) => void } = {
    touchstart: () => {
      finger = 'down'
    },
    touchmove: () => {
      if (finger === 'down') begin(true)
      finger = 'moving'
    },
    touchend: ({ timeStamp }) => {
      finger = 'gone'
      last = timeStamp
    },
    touchcancel: () => {
      finger = 'gone'
    },
    wheel: (event) => {
      finger = undefined
      step(event)
    },
    scroll: step,
  }
  const entries = Object.entries(listeners)
  entries.forEach(([event, listener]) => view.addEventListener(event, listener, { passive: true }))
  return () => entries.forEach(([event, listener]) => view.removeEventListener(event, listener))
}
