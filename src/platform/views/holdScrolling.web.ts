const MOVES = ['touchmove', 'wheel']

/** A browser starts to scroll under any finger that moves, unless a listener that was there before the touch forbids it. */
export function holdScrolling(isHeld: () => boolean): () => void {
  const forbid = (event: Event) => {
    if (isHeld() && event.cancelable) event.preventDefault()
  }
  MOVES.forEach((move) => document.addEventListener(move, forbid, { capture: true, passive: false }))
  return () => MOVES.forEach((move) => document.removeEventListener(move, forbid, { capture: true }))
}
