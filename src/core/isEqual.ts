/**
 * Whether two plain values hold the same, in whatever order of fields; a field that is undefined counts as absent. Of anything else only
 * one and the same is equal.
 */
export function isEqual(one: unknown, other: unknown): boolean {
  if (Object.is(one, other)) return true
  if (typeof one !== 'object' || typeof other !== 'object' || !one || !other) return false
  if (one instanceof Date || other instanceof Date) return one instanceof Date && other instanceof Date && +one === +other
  if (Array.isArray(one) || Array.isArray(other)) {
    return Array.isArray(one) && Array.isArray(other) && one.length === other.length && one.every((item, at) => isEqual(item, other[at]))
  }
  if (!isPlain(one) || !isPlain(other)) return false
  return Object.keys({ ...one, ...other }).every((field) => isEqual(Reflect.get(one, field), Reflect.get(other, field)))
}

const isPlain = (value: object) => [Object.prototype, null].includes(Object.getPrototypeOf(value))
