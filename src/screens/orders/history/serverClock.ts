let offset = 0

/** The time on the server's clock, as far as it is known; the phone's may be minutes off. */
export const serverTime = () => Date.now() + offset

/** Measures the offset by the `Date` header of an answer, once for the process. */
export function 时差计算(dateHeader: string | undefined) {
  offset ||= Date.parse(dateHeader ?? '') - Date.now() || 0
}
