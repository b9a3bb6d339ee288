import { type CrashReportOptions, tagged, withoutSecrets } from './crashReports.rules'

let client: Promise<typeof import('@sentry/browser')> | undefined
let options: CrashReportOptions | undefined

/** The client is big: it is loaded with the first report, or once the first screens stand. */
export function startCrashReports(given: CrashReportOptions) {
  options = given
  setTimeout(() => void load(), 5000)
}

/** Settles at once: a page outlives its errors. */
export async function sendCrashReport(error: Error): Promise<void> {
  if (options) void load().then((sentry) => sentry?.captureException(error, { tags: { errorType: error.name } }))
}

function load() {
  client ??= import('@sentry/browser').then((sentry) => {
    sentry.init({
      ...options,
      sendDefaultPii: false,
      beforeBreadcrumb: withoutSecrets,
      beforeSend: tagged,
      // Uncaught errors are reported by the app itself.
      integrations: (defaults) => defaults.filter(({ name }) => name !== 'GlobalHandlers'),
    })
    return sentry
  })
  return client.catch(() => undefined)
}
