import type { UncaughtHandler } from '../contracts'

export function handleUncaughtErrors(handler: UncaughtHandler) {
  window.addEventListener('error', (event) => {
    // Browsers also announce notices without an error here, such as late layout observers.
    if (event.error !== undefined && event.error !== null) handler(event.error, true, () => {})
  })
}
