import type { Breadcrumb, ErrorEvent } from '@sentry/browser'

export type CrashReportOptions = { dsn: string; environment: string; release: string }

/** Console lines may hold anything, and addresses carry values in their query. */
export function withoutSecrets(breadcrumb: Breadcrumb): Breadcrumb | null {
  if (breadcrumb.category === 'console') return null
  const { url, method, status_code } = breadcrumb.data ?? {}
  if (typeof url !== 'string') return breadcrumb
  return { ...breadcrumb, data: { method, status_code, url: url.split(/[?#]/)[0] } }
}

/** A phone's own client adds notes that `withoutSecrets` hasn't seen. */
export const tagged = (event: ErrorEvent): ErrorEvent => ({
  ...event,
  breadcrumbs: event.breadcrumbs?.flatMap((breadcrumb) => withoutSecrets(breadcrumb) ?? []),
  tags: { ...event.tags, isDev: false },
})
