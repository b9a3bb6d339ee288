import { useState } from 'react'

/** What lets a page be pulled down. Other reloads, such as those of a timer, show no indicator. */
export function usePull(reload: () => Promise<unknown>) {
  const [pulls, setPulls] = useState(0)
  const onRefresh = () => {
    setPulls((count) => count + 1)
    void reload().then(() => setPulls((count) => count - 1))
  }
  return { refreshing: pulls > 0, onRefresh }
}
