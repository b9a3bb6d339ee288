import { appendFile } from '@/platform/device/formFile'

import { askData, changeData } from '../http/calls'
import { type StreamListeners, streamRequest } from '../http/streamRequest'
import type { ServerId } from './ServerId'

/** `weight` is in grams. */
export type AiMaterial = { name?: string | null; weight?: number | null }

/** A spec's recipe as the server has read it out of a text. Steps and preparations stand one to a line. */
export type AiRecipe = {
  stepText?: string | null
  prepareText?: string | null
  ingredientText?: string | null
  ingredients?: AiMaterial[] | null
  seasonings?: AiMaterial[] | null
  stepDetailsText?: string | null
  /** The server's own; it goes back unchanged. */
  stepCollect?: string | null
}

export type AiRecipeVersion = AiRecipe & { createTime?: string | number | null }

export type SavedAiRecipe = Omit<AiRecipe, 'ingredientText'> & {
  specId?: ServerId
  recommendText: string
  /** The whole text that the sections stand for. */
  originalText: string
  /** Has the server read `originalText` anew. */
  forceIdentify: boolean
}

const AI_RECIPE = '/recipe/ai/recipe'
const THINKING_TIME = 60000

export const getAiRecipe = (specId: ServerId) => askData<AiRecipe | null>(`${AI_RECIPE}/get`, { params: { specId } })

export const genRecipeRequest = (data: { specId: ServerId; content: string }, signal?: AbortSignal) =>
  askData<AiRecipe | null>(`${AI_RECIPE}/identify`, { data, signal, timeout: THINKING_TIME })

/** Newest first. */
export const getRecipeIdentityLog = (specId: ServerId) =>
  askData<AiRecipeVersion[] | null>(`${AI_RECIPE}/identify/getLog`, { params: { specId } })

/** The server rewrites the spec's lanes from it. */
export const saveAiRecipe = (data: SavedAiRecipe, signal?: AbortSignal) =>
  changeData<void>(`${AI_RECIPE}/save`, { data, signal, timeout: THINKING_TIME })

/** Streams a recipe for the dish on a photo. */
export async function identifyImage({ uri, ...listeners }: { uri: string } & StreamListeners) {
  const body = new FormData()
  await appendFile(body, 'file', { uri, name: uri.slice(uri.lastIndexOf('/') + 1) || 'file.jpg', type: 'image/png' })
  body.append('msg', '根据图片生成一个菜谱')
  return streamRequest('/recipe-ai/image/identify/stream', { body, ...listeners })
}

/** `deviceType` is the code of the recipe's device combination. */
export type Prompt = { chatContent: string; deviceType: string }

/** Streams a recipe for a taste or a cuisine. */
export const promptRequestStream = ({ chatContent, deviceType, ...listeners }: Prompt & StreamListeners) =>
  streamRequest('/recipe-ai/recipe/recommend/stream', {
    body: JSON.stringify({ chatContent, deviceType }),
    headers: { 'Content-Type': 'application/json;charset=UTF-8', 'X-Accel-Buffering': 'no' },
    ...listeners,
  })
