import { ask, change } from '../http/calls'
import { MACHINES } from './combinations'
import type { ServerId } from './ServerId'

/** Whose technique it is: one recipe's, the merchant's, or the platform's, which can only be read. */
export type GlossaryLevel = 'recipe' | 'merchant' | 'sys'

export type TermVarCategory = 'Fire' | 'Ingres' | 'Device' | 'Time'

/** `weight` is in grams. Further fields of the server pass through. */
export type TermIngredient = { name?: string | null; weight?: number | null }

/** One setting of a step. */
export type TermVar = {
  category: TermVarCategory
  id: 'power' | 'temperature' | 'ingredient' | 'seasoning' | 'position' | 'pot' | 'mix' | 'swing' | 'timeLen'
  value?: number | TermIngredient[] | null
  /** In place of `value` where two or more are chosen. */
  select?: number[] | null
  /** How it reads: in Chinese and in grams, whatever the user's language. */
  format?: string | null
}

export type TermStep = {
  notes?: string | null
  /** The machine runs with exactly these. */
  fixVars?: TermVar[] | null
  /** The machine chooses the best values itself; the app never edits them. */
  inputVars?: TermVar[] | null
}

export type GlossaryTerm = {
  id: ServerId
  name?: string | null
  level?: GlossaryLevel | null
  categoryId?: ServerId | null
  categoryName?: string | null
  description?: string | null
  steps?: TermStep[] | null
  /** The server's own; they go back unchanged. */
  params?: unknown[] | null
}

type Owner = { merchantId?: string; recipeId?: ServerId }

/** A new technique has the empty text as its `id`. */
export type SavedTerm = GlossaryTerm & Owner & { combinationCode: string; constType: false }

export type GlossaryQuery = Owner & { glossaryLevel: GlossaryLevel; page: number; size: number; categoryId?: ServerId }
export type TermRow = Pick<GlossaryTerm, 'id' | 'name'>
export type GlossaryPage = { list?: TermRow[] | null; isLastPage?: boolean | null }

export type CategoryType = 'merchant' | 'sys'
export type GlossaryCategory = { id: ServerId; name?: string | null }

export type ParamOption = { value: number; name?: string | null }
export type GlossaryParam = { id: string; select?: ParamOption[] | null; range?: [min: number, max: number] | null }

/** The machine that all techniques are written for, whatever recipe is open. */
export const TECHNIQUE_COMBINATION_CODE = MACHINES.studio

const GLOSSARY = '/recipe/nlp/glossary'
const remove = (url: string, params: object) => change<void>(url, { method: 'DELETE', params })

/** Pages count from 0. */
export const requestGlossaryList = (query: GlossaryQuery) => ask<GlossaryPage | null>(`${GLOSSARY}/query`, { data: query })
export const requestGlossaryDetails = (glossaryId: ServerId) =>
  ask<GlossaryTerm | null>(`${GLOSSARY}/getDetails`, { params: { glossaryId } })
export const requestSaveGlossary = (term: SavedTerm) => change(`${GLOSSARY}/save`, { data: term })
export const requestDeleteGlossary = (glossaryId: ServerId) => remove(`${GLOSSARY}/del`, { glossaryId })
export const requestCopyGlossary = (copy: { id: ServerId; targetLevel: GlossaryLevel; targetId: ServerId }) =>
  change(`${GLOSSARY}/copy`, { data: copy })
export const requestGlossaryCategory = (query: { merchantId?: string; type: CategoryType }) =>
  ask<GlossaryCategory[] | null>(`${GLOSSARY}/category/query`, { data: query })
export const requestSaveGlossaryCategory = (category: GlossaryCategory | { name: string; type: 'merchant'; merchantId: string }) =>
  change(`${GLOSSARY}/category/save`, { data: category })
export const requestDeleteGlossaryCategory = (id: ServerId) => remove(`${GLOSSARY}/category/del`, { id })
export const requestGlossaryParams = (combinationCode: string) =>
  ask<GlossaryParam[] | null>(`${GLOSSARY}/getParams`, { params: { combinationCode } })
