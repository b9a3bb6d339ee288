/** Keeps all scrolling from the user while `isHeld` says so. On a phone a gesture that has the finger does that by itself. */
export const holdScrolling =
  (_isHeld: () => boolean): (() => void) =>
  () => {}
