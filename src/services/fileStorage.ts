import { Image, PixelRatio } from 'react-native'

import { Failure } from '@/core/Failure'
import { qiniuHostKey } from '@/core/pictureUrl'
import { settings } from '@/core/settings'
import { appendFile } from '@/platform/device/formFile'

import { ask } from './http/calls'
import { isRecord, send } from './http/transport'

/** What object storage answers; records on the server keep the key. */
export type StoredFile = { key: string }

export const getUploadToken = () => ask<{ token?: string | null } | null>('/catering/image/getUploadToken')

const hour = 3_600_000

type UploadOptions = { keySuffix?: string; fileName?: string; mimeType?: string; signal?: AbortSignal }

/** Uploads a file of the phone to object storage, under a new key. */
export async function qiniuUploadFile(
  address: string,
  { keySuffix = '', fileName, mimeType = 'application/octet-stream', signal }: UploadOptions = {},
): Promise<StoredFile> {
  if (!address) throw new Error('there is no file to upload')
  const key = newKey() + (keySuffix && `.${keySuffix.replace(/^\./, '')}`)
  const { data } = await getUploadToken()
  if (!data?.token) throw new Error('qiniu token is empty')

  const form = new FormData()
  form.append('key', key)
  form.append('token', data.token)
  await appendFile(form, 'file', { uri: address.replace(/^\//, 'file:///'), name: fileName ?? key, type: mimeType })
  const answer = await send('', { url: settings.storageUploadUrl, data: form, timeout: hour, signal }, {})
  if (answer.status !== 200 || !isRecord(answer.data)) throw new Error('the storage service refused the file')
  return answer.data as StoredFile
}

/** Four random characters and the time. */
const newKey = () => Math.random().toString(36).slice(2, 6).padEnd(4, '0') + Date.now().toString(36)

/** Uploads a picture; false when that fails. */
export const qiniuUpload = (address: string, signal?: AbortSignal): Promise<StoredFile | false> =>
  qiniuUploadFile(address, { mimeType: 'image/png', signal }).catch(() => false)

/**
 * The address of a stored picture in the size of the view that shows it: mode 1 cuts it to exactly that size, mode 2
 * scales it to fit. Nothing without a key, or before the storage host is known.
 */
export function generateQiNiuFullUrl(key: string | null | undefined, { mode = 2, width = 0, height = 0 } = {}): string | undefined {
  const host = qiniuHostKey()
  if (!host || !key) return undefined
  const path = key.split('?')[0]!.replace(/^\//, '')
  const [w, h] = [width, height].map((size) => PixelRatio.getPixelSizeForLayoutSize(size))
  return `${host.replace(/\/$/, '')}/${path}?imageView2/${mode}/w/${w}/h/${h}`
}

/** A picture's size in pixels. */
export const getSize = (address: string): Promise<{ width: number; height: number }> =>
  new Promise((resolve, reject) => Image.getSize(address, (width, height) => resolve({ width, height }), reject))

/** The size of a picture that is drawn at a given width. */
export const getSizeByWidth = (width = 0, pictureWidth = 0, pictureHeight = 0) => ({
  width,
  height: pictureWidth ? (width / pictureWidth) * pictureHeight : 0,
})

/** The names of the users who have been let into the recipe studio, from a file on the given storage host. */
export async function getRecipeStudioUsers(host: string): Promise<string[]> {
  const answer = await send('', { url: `${host}recipe_studio_users.json` }, {}).catch(() => undefined)
  if (answer?.status !== 200 || !isRecord(answer.data)) throw new Failure()
  const users = answer.data.recipeStudioUsers
  return Array.isArray(users) ? users : []
}
