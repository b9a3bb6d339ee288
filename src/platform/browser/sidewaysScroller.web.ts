/** What a sideways drag that begins at a part of the page would scroll. */
export function sidewaysScroller(from: Element | null): Element | undefined {
  for (let part = from; part; part = part.parentElement) {
    if (part.scrollWidth > part.clientWidth && /auto|scroll/.test(getComputedStyle(part).overflowX)) return part
  }
  return undefined
}
