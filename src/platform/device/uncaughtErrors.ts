/*
 * Puts the app's handler before the global one already set, which then runs only when the app's
 * handler calls its third argument.
 */
import type { UncaughtHandler } from '../contracts'
type Handler = (error: unknown, isFatal?: boolean) => void
declare const ErrorUtils: { getGlobalHandler(): Handler | undefined; setGlobalHandler(handler: Handler): void }

export function handleUncaughtErrors(handler: UncaughtHandler) {
  const earlier = ErrorUtils.getGlobalHandler()
  ErrorUtils.setGlobalHandler((error, isFatal = false) => handler(error, isFatal, () => earlier?.(error, isFatal)))
}
