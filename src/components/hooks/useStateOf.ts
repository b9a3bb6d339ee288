import { type SetStateAction, useState } from 'react'

/** State that belongs to a question, such as the folds of a tree: another question starts it anew, and a late change to the old one is dropped. */
export function useStateOf<T>(question: unknown, first: T) {
  const asked = JSON.stringify(question)
  const [held, setHeld] = useState({ asked, value: first })
  if (held.asked !== asked) setHeld({ asked, value: first })
  const value = held.asked === asked ? held.value : first
  const setValue = (next: SetStateAction<T>) =>
    setHeld((last) => {
      if (last.asked !== asked) return last
      return { asked, value: typeof next === 'function' ? (next as (before: T) => T)(last.value) : next }
    })
  return [value, setValue] as const
}
