/** A browser measures its texts, so a gap below 0 would lay them over each other. */
export const legendGap = (wanted: number): number => (wanted < 0 ? 10 : wanted)
