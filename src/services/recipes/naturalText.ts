import { get, post, type ServerId } from './calls'
import type { StoredLaneSteps } from './laneSteps'

/** The server's reading of a text: the steps that it recognised, and the pieces that it did not. */
export type TextPreview = { stepList?: { stepNo: number; content: string }[] | null; messageList?: string[] | null }

export type NaturalTextContent = { content?: string | null; preview?: TextPreview | null }

export type StepsToText = { recipeId?: ServerId; specId?: ServerId; steps: StoredLaneSteps }

const NATURAL = '/recipe/natural-language'

export const getTextContent = (params: { recipeId: ServerId; specId: ServerId }) =>
  get<NaturalTextContent | null>(`${NATURAL}/recipe/getContent`, params)
export const changeToText = (data: StepsToText) => post<string | null>(`${NATURAL}/recipe/lane/objectToText`, data)
