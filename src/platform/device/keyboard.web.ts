let isPressed = false
addEventListener('mousedown', () => (isPressed = true), true)
addEventListener('mouseup', () => (isPressed = false), true)

/** Browsers tell of their keyboard only by the part of the page that stays visible. */
export const keyboard = {
  height: () => (visualViewport ? Math.max(0, Math.round(innerHeight - visualViewport.height)) : 0),
  subscribe(listener: () => void) {
    visualViewport?.addEventListener('resize', listener)
    return () => visualViewport?.removeEventListener('resize', listener)
  },
  revealField: () => document.activeElement?.scrollIntoView({ block: 'nearest' }),
  dismiss: () => document.querySelector<HTMLElement>('input:focus, textarea:focus')?.blur(),
  afterPress(action: () => void) {
    // The click follows the release at once.
    if (isPressed) addEventListener('mouseup', () => setTimeout(action), { once: true, capture: true })
    else action()
  },
  keepOpen: { onMouseDown: (event: Event) => event.preventDefault() },
}
