/** Where a row stands in its list, before anything is moved. */
export type Place = { y: number; height: number }

/**
 * The index at which a dragged row would land. A neighbour gives way once the row has covered two thirds of it, and comes back
 * when less than half is covered, so the last landing counts between the two.
 */
export function landingIndex(places: Place[], from: number, travel: number, last: number): number {
  'worklet'
  const top = places[from]!.y + travel
  for (let index = places.length - 1; index > from; index--) {
    const { y, height } = places[index]!
    if (top > y - height / 3 || (index <= last && top >= y - height / 2)) return index
  }
  for (let index = 0; index < from; index++) {
    const { y, height } = places[index]!
    if (top < y + height / 3 || (index >= last && top <= y + height / 2)) return index
  }
  return from
}

/** How far from its own place a row lands. */
export function landingTravel(places: Place[], from: number, to: number): number {
  'worklet'
  const passed = to > from ? places.slice(from + 1, to + 1) : places.slice(to, from)
  return passed.reduce((sum, { height }) => sum + height, 0) * Math.sign(to - from)
}
