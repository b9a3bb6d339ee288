/** An id as the recipe server gives it. A number and its decimal text are the same id. */
export type ServerId = number | string

export const isSameId = (one?: ServerId | null, other?: ServerId | null) => one != null && String(one) === String(other)
