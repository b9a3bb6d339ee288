/*
 * Keeps a short list of export destinations in storage, newest first and without repeats. Each
 * save reads the list, puts the new entry before it, drops older entries for the same place and
 * writes the whole back.
 */
import { Storage } from '@/core/storage'
import { isRecord } from '@/services/http/transport'

import type { ReportExportTarget } from './exportTarget'

export const REPORT_EXPORT_PATH_HISTORY = 'REPORT_EXPORT_PATH_HISTORY'
const MOST_ENTRIES = 10

/** Where the last exports went, the newest first. What can't be read counts as nothing. */
export async function getExportPathHistory(): Promise<ReportExportTarget[]> {
  const stored = await Storage.get<unknown>(REPORT_EXPORT_PATH_HISTORY).catch(() => [])
  // Entries that are not records are dropped, but the fields of the others are not checked.
  return Array.isArray(stored) ? stored.filter(isRecord) : []
}

/**
 * Compares by path if both have one, else by URI if both have one, else by label.
 */
function isSame(one: ReportExportTarget, other: ReportExportTarget) {
  if (one.path && other.path) return one.path === other.path
  return one.uri && other.uri ? one.uri === other.uri : one.label === other.label
}

export async function saveExportPathHistory(entry: ReportExportTarget): Promise<void> {
  const kept: ReportExportTarget[] = []
  // The new entry goes first, so an older one for the same place is the one dropped: saving B over
  // [A, B] gives [B, A].
  for (const target of [entry, ...(await getExportPathHistory())]) if (!kept.some((newer) => isSame(newer, target))) kept.push(target)
  // Cut after the repeats are gone, so a repeated place doesn't push another out.
  await Storage.set(REPORT_EXPORT_PATH_HISTORY, kept.slice(0, MOST_ENTRIES))
}

type PathSuggestion = { key: string; label: string; path?: string; uri?: string; type: string }

/** Nothing calls it yet. */
export const getHistoryExportPathSuggestions = async (): Promise<PathSuggestion[]> =>
  (await getExportPathHistory()).map(({ label, path, uri }, index) => ({
    key: `history-${path || uri || index}`,
    label: label || path || uri || '',
    path,
    uri,
    type: 'history',
  }))

/** Nothing calls it yet. */
export const buildTargetFromSuggestion = ({ label, path, uri, type }: PathSuggestion): ReportExportTarget => ({
  label,
  path,
  uri,
  source: type === 'history' ? 'history' : 'picker',
})
