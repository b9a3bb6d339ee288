import { ask, change } from '../http/calls'
import type { StoredLaneSteps } from './laneSteps'
import type { ServerId } from './ServerId'

export type PreviewStep = { stepNo: number; content?: string | null }

/** The server's reading of a text: the steps that it recognised, and the pieces that it did not. */
export type TextPreview = { stepList?: PreviewStep[] | null; messageList?: (string | null)[] | null }

export type NaturalTextContent = { content?: string | null; preview?: TextPreview | null }

/** Lists of words by their class; a key with "_v" names actions, one with "_n" things. */
export type NaturalKeyWords = Record<string, unknown>

type SpecOfRecipe = { recipeId: ServerId; specId?: ServerId }

export type StepsToText = { recipeId?: ServerId; specId?: ServerId; steps: StoredLaneSteps }

const NATURAL = '/recipe/natural-language'

export const getTextContent = (params: SpecOfRecipe) => ask<NaturalTextContent | null>(`${NATURAL}/recipe/getContent`, { params })
export const changeToText = (data: StepsToText) => ask<string | null>(`${NATURAL}/recipe/lane/objectToText`, { data })
export const getPreview = (data: { content: string }) => ask<TextPreview | null>(`${NATURAL}/textPreview`, { data })
export const getKeyWords = (data: { content: string }) => ask<NaturalKeyWords | null>(`${NATURAL}/getKeyWords`, { data })
export const saveText = (data: SpecOfRecipe & NaturalTextContent) => change(`${NATURAL}/recipe/save`, { data })
/** The sample text, as the Base64 of its UTF-8 bytes. */
export const getTemplate = () => ask<string | null>(`${NATURAL}/recipe/text/getTemplate`)
export const toLaneSteps = (data: SpecOfRecipe & { steps: PreviewStep[] }) =>
  ask<StoredLaneSteps | null>(`${NATURAL}/recipe/text/toLaneStep`, { data })
