/** Whether an address leads to a picture: a record without one gives the storage host alone, or with "null" behind it. */
export function hasPicture(url: string | null | undefined): url is string {
  const file = url?.split(/[?#]/)[0]!.split('/').pop()
  return Boolean(file) && file !== 'null'
}
