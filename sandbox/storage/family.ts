/*
 * Plays the file storage and the call that comes before it: a client fetches a token, posts a form
 * with it to `/upload`, and reads the file back under the key it chose itself. Tokens and files
 * live in the world's records, which start empty. Sample pictures are drawn on request, sample
 * videos are read from disk, and other paths are looked up among the uploads.
 */
import { readFile } from 'node:fs/promises'

import type { getUploadToken, StoredFile as UploadAnswer } from '@/services/fileStorage'

import { answers, Reply, serves } from '../frame/answers'
import type { Family } from '../frame/family'
import { drawings, sendFile, type StoredFile } from '../frame/files'
import { cookPicture, dishPicture } from './samplePictures'

declare module '../frame/world' {
  interface Records {
    uploadTokens: Set<string>
    /** What was uploaded, by its key. */
    files: Map<string, StoredFile>
  }
}

const upload = serves<Buffer<ArrayBuffer>, UploadAnswer>(async ({ world, body, headers }) => {
  const form = await new Response(body, { headers: { 'Content-Type': headers['content-type'] ?? '' } }).formData()
  const parts = [...(form as unknown as Iterable<[string, string | Blob]>)]
  const [key, token, file] = parts.map(([, value]) => value)
  // The parts are taken by position, so their order counts too. A missing or repeated part fails,
  // as does a `file` part sent as plain text.
  if (parts.map(([name]) => name).join() !== 'key,token,file' || !(file instanceof Blob))
    return new Reply(400, { error: 'the parts must be key, token and file' })
  if (!world.uploadTokens.has(String(token))) return new Reply(401, { error: 'bad token' })
  world.files.set(String(key), { bytes: Buffer.from(await file.arrayBuffer()), type: file.type })
  return { key: String(key) }
})

const video = serves(async (call) => {
  const [name = ''] = call.wildcards
  // Letters, digits, underscores and hyphens alone reach the disk; any other name, like a file
  // that can't be read, ends as `undefined`.
  const bytes = /^[\w-]+$/.test(name) ? await readFile(`sandbox/storage/videos/${name}.webm`).catch(() => undefined) : undefined
  return sendFile(call, bytes && { bytes, type: 'video/webm' })
})

export const storage: Family = {
  records: { uploadTokens: () => new Set(), files: () => new Map() },
  business: {
    'GET /catering/image/getUploadToken': answers<typeof getUploadToken>(({ world }) => {
      const token = world.newId()
      world.uploadTokens.add(token)
      return { token }
    }),
  },
  storage: {
    'POST /upload': upload,
    'GET /samples/dishes/*': drawings(dishPicture),
    'GET /samples/cooks/*': drawings(cookPicture),
    'GET /samples/*.webm': video,
    'GET /*': serves((call) => sendFile(call, call.world.files.get(call.wildcards[0] ?? ''))),
  },
}
