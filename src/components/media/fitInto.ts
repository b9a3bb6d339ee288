export type Size = { width: number; height: number }

/** The largest size of given proportions inside an area. */
export function fitInto(area: Size, proportions: number): Size {
  const width = Math.min(area.width, area.height * proportions)
  return { width, height: width / proportions }
}
