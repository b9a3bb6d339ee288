import type { ServerId } from '@/services/recipes/ServerId'

type Value = number | string | null | undefined
type Spec = { specId: ServerId; specName?: string | null; specCopies?: Value; specValue?: Value }

const isEmptyRequiredValue = (value: Value) => value == null || Number.isNaN(value) || !String(value).trim()

/** The first spec without servings, else the first without an output weight. What is being entered counts in place of what is saved. */
export function findMissingRecipeSpecRequiredValue(specs: Spec[] = [], editing?: Spec) {
  const all = specs.map((spec) => (spec.specId === editing?.specId ? { ...spec, ...editing } : spec))
  if (editing && !specs.some(({ specId }) => specId === editing.specId)) all.push(editing)
  for (const field of ['specCopies', 'specValue'] as const) {
    const spec = all.find((candidate) => isEmptyRequiredValue(candidate[field]))
    if (spec) return { field, spec }
  }
  return null
}
