/** Numbers from 0 up to 1 that look random and are the same at each start. The seed is a whole number above 0. */
export function chance(seed: number): () => number {
  let state = seed
  return () => (state = (state * 16807) % 2147483647) / 2147483647
}
