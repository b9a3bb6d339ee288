type Entry = { what: string; with: unknown[] }

declare global {
  var phoneRecord: Entry[] | undefined
}

/** What the played parts of the phone were asked to do, for whoever tests the app in a browser. */
export function record(what: string, ...values: unknown[]) {
  const entries = (globalThis.phoneRecord ??= [])
  entries.push({ what, with: values })
  if (entries.length > 2000) entries.splice(0, 1000)
}
