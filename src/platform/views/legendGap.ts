/** The gap to ask of the chart library. On phones it only estimates the widths of texts, and a gap below 0 makes up for that. */
export const legendGap = (wanted: number): number => wanted
