import { useState } from 'react'

import { useSteady } from './useSteady'

/** A record that was read, with what the server has accepted since over it: that shows even if the record can't be read again. */
export function useAccepted<R extends object | null | undefined>(read: R) {
  const [accepted, setAccepted] = useState<{ over: R; fields: Partial<NonNullable<R>> }>()
  const accept = useSteady((fields: Partial<NonNullable<R>>) => setAccepted({ over: read, fields }))
  return { record: accepted && accepted.over === read ? { ...read, ...accepted.fields } : read, accept }
}
