import { type CrashReportOptions, tagged, withoutSecrets } from './crashReports.rules'

let client: Promise<typeof import('@sentry/browser')> | undefined

/** The client is loaded only here, and its own handler of uncaught errors stays off: the app reports those itself. */
export function startCrashReports(options: CrashReportOptions) {
  client = import('@sentry/browser').then((sentry) => {
    sentry.init({
      ...options,
      sendDefaultPii: false,
      beforeBreadcrumb: withoutSecrets,
      beforeSend: tagged,
      integrations: (defaults) => defaults.filter(({ name }) => name !== 'GlobalHandlers'),
    })
    return sentry
  })
  client.catch(() => {})
}

export function sendCrashReport(error: Error) {
  client?.then((sentry) => sentry.captureException(error, { tags: { errorType: error.name } })).catch(() => {})
}
