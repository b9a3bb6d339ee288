import { useState } from 'react'

import { isEqual } from '@/core/isEqual'

/** A record in a form: what the user has changed stands over it, and stays however often the record is read again. */
export function useEdited<R extends object>(record: R) {
  const [changed, setChanged] = useState<Partial<R>>({})
  const change = (fields: Partial<R>) => setChanged((before) => ({ ...before, ...fields }))
  const fields = { ...record, ...changed }
  return { fields, changed, isChanged: !isEqual(fields, record), change }
}
