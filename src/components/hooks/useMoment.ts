import { useEffect, useState } from 'react'

/** A value that is gone again once it has been drawn. */
export function useMoment<T>() {
  const [value, setValue] = useState<T>()
  useEffect(() => {
    const timer = value === undefined ? undefined : setTimeout(() => setValue(undefined))
    return () => clearTimeout(timer)
  }, [value])
  return [value, setValue] as const
}
