/*
 * Merges handler tables into one lookup by method and path. Exact entries win; otherwise patterns
 * with "*" are tried, longest text first.
 */
import type { Handler, Handlers } from './answers'

export type Router = ReturnType<typeof createRouter>

/** Finds the handler of a request among many tables; fails when two of them answer one path. */
export function createRouter(tables: Handlers[]) {
  const handlers = new Map<string, Handler>()
  for (const [path, handler] of tables.flatMap((table) => Object.entries(table))) {
    if (handlers.has(path)) throw new Error(`"${path}" is answered twice`)
    handlers.set(path, handler)
  }
  const patterns = [...handlers]
    .filter(([path]) => path.includes('*'))
    .sort(([one], [other]) => other.length - one.length)
    .map(([path, handler]) => ({ handler, pattern: new RegExp(`^${path.replace(/[^\w*]/g, '\\$&').replaceAll('*', '(.*)')}$`) }))

  return {
    paths: [...handlers.keys()],
    find(method: string, path: string): { handler: Handler; wildcards: string[] } | undefined {
      const asked = `${method} ${path}`
      const exact = handlers.get(asked)
      if (exact) return { handler: exact, wildcards: [] }
      const found = patterns.find(({ pattern }) => pattern.test(asked))
      // Wildcards are decoded only after matching, so "%2F" reaches the handler as "/".
      return found && { handler: found.handler, wildcards: asked.match(found.pattern)!.slice(1).map(decodeURIComponent) }
    },
  }
}
