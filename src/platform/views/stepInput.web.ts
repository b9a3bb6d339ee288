const keys: Record<string, number> = { ArrowUp: -1, ArrowDown: 1, PageUp: -10, PageDown: 10, Home: -Infinity, End: Infinity }
/** What a mouse reports for one notch of its wheel. */
const NOTCH = 100

/** Tells by how many rows the mouse wheel and the keys turn a view; the page stays still meanwhile, also under a finger. */
export function onSteps(view: unknown, step: (rows: number) => void): () => void {
  const element = view as HTMLElement
  // Trackpads report a notch in many small parts.
  let left = 0
  const onWheel = (event: WheelEvent) => {
    event.preventDefault()
    left += event.deltaMode === WheelEvent.DOM_DELTA_PIXEL ? event.deltaY / NOTCH : Math.sign(event.deltaY)
    const rows = Math.trunc(left)
    left -= rows
    if (rows) step(rows)
  }
  const onKeyDown = (event: KeyboardEvent) => {
    const rows = keys[event.key]
    if (!rows) return
    event.preventDefault()
    step(rows)
  }
  const onTouchStart = (event: TouchEvent) => event.preventDefault()
  element.addEventListener('wheel', onWheel, { passive: false })
  element.addEventListener('keydown', onKeyDown)
  element.addEventListener('touchstart', onTouchStart, { passive: false })
  return () => {
    element.removeEventListener('wheel', onWheel)
    element.removeEventListener('keydown', onKeyDown)
    element.removeEventListener('touchstart', onTouchStart)
  }
}
