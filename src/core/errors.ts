import { device } from '@/platform/device/device'
import { handleUncaughtErrors } from '@/platform/device/uncaughtErrors'
import { sendCrashReport, startCrashReports } from '@/platform/vendors/crashReports'

import { delay } from './delay'
import { ENV } from './environment'
import { navigate } from './navigation'
import { settings } from './settings'

const kind = <N extends string>(name: N) =>
  class extends Error {
    override name = name
  }

export class RequestError extends kind('RequestError') {}
export class ModelEffectError extends kind('ModelEffectError') {}
export class ErrorBoundaryError extends kind('ErrorBoundaryError') {}

export type SerializedError = { name?: string; message: string; stack?: string }

function serializeError(error: unknown): SerializedError {
  if (error instanceof Error) return { name: error.name, message: error.message, stack: error.stack }
  return { message: error === undefined || error === null || error === '' ? 'Unknown error' : String(error) }
}

/** Sends an error to the crash reports, once `initErrorHandler` has run; never fails. */
export const reportError = (error: Error) => void sendCrashReport(error)

let handling = false

/** Starts the crash reports and takes over uncaught errors: each is reported, left to the platform and shown. */
export function initErrorHandler() {
  if (handling) return
  handling = true
  if (settings.crashReportDsn) {
    startCrashReports({ dsn: settings.crashReportDsn, environment: ENV, release: device.appVersion })
  }
  handleUncaughtErrors((error, isFatal, platformHandler) => {
    const text = (error instanceof Error && error.stack) || String(error)
    const reported = sendCrashReport(new ErrorBoundaryError(`[fatal:${isFatal}]${text}`))
    const handOn = () => {
      platformHandler()
      navigate('Error', { error: serializeError(error) })
    }
    // The platform ends the app for a fatal error, and would take the report with it.
    if (isFatal) void Promise.race([reported, delay(2000)]).then(handOn)
    else handOn()
  })
}
