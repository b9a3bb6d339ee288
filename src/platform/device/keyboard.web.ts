/** Browsers tell of their keyboard only by the part of the page that stays visible. */
export const keyboard = {
  height: () => (visualViewport ? Math.max(0, Math.round(innerHeight - visualViewport.height)) : 0),
  subscribe(listener: () => void) {
    visualViewport?.addEventListener('resize', listener)
    return () => visualViewport?.removeEventListener('resize', listener)
  },
  revealField: () => document.activeElement?.scrollIntoView({ block: 'nearest' }),
  dismiss: () => document.querySelector<HTMLElement>('input:focus, textarea:focus')?.blur(),
  keepOpen: { onMouseDown: (event: Event) => event.preventDefault() },
}
