import { type CrashReportOptions, tagged, withoutSecrets } from './crashReports.rules'

let client: Promise<typeof import('@sentry/react-native')> | undefined

/** The client is loaded only here, and its own handler of uncaught errors stays off: the app reports those itself. */
export function startCrashReports(options: CrashReportOptions) {
  client = import('@sentry/react-native').then((sentry) => {
    sentry.init({
      ...options,
      enableAutoSessionTracking: true,
      sendDefaultPii: false,
      // An iPhone's own client would note each request with its query; the types leave its settings out.
      ...{ enableNetworkBreadcrumbs: false },
      beforeBreadcrumb: withoutSecrets,
      beforeSend: tagged,
      integrations: (defaults) => defaults.filter(({ name }) => name !== 'ReactNativeErrorHandlers'),
    })
    return sentry
  })
  client.catch(() => {})
}

/** Settles once the report would outlive the app. */
export async function sendCrashReport(error: Error): Promise<void> {
  try {
    const sentry = await client
    sentry?.captureException(error, { tags: { errorType: error.name } })
    await sentry?.flush()
  } catch {
    // Nobody is left to tell.
  }
}
