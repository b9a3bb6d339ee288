import { useState } from 'react'

import { isEqual } from '@/core/isEqual'

/** What a record holds: a field that is empty, null or 0 says no more than one that is absent. */
const filledOf = (record: object) => Object.fromEntries(Object.entries(record).filter(([, value]) => value))

/** A record in a form: what the user has changed stands over it, and stays however often the record is read again. */
export function useEdited<R extends object>(record: R) {
  const [changed, setChanged] = useState<Partial<R>>({})
  const change = (fields: Partial<R>) => setChanged((before) => ({ ...before, ...fields }))
  const fields = { ...record, ...changed }
  return { fields, changed, isChanged: !isEqual(filledOf(fields), filledOf(record)), change }
}
