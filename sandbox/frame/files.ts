import sharp from 'sharp'

import { type Call, type Handler, Reply, serves } from './answers'

export type StoredFile = { bytes: Buffer; type: string }

/** Sends a file as object storage does: a picture in the size that the query asks for, anything else whole or in part. */
export async function sendFile({ query, headers }: Call, file: StoredFile | undefined): Promise<Reply> {
  if (!file) return new Reply(404, { error: 'no such file' })
  const size = Object.keys(query)[0]?.match(/^imageView2\/([12])\/w\/(\d+)\/h\/(\d+)$/)
  if (!size || !file.type.startsWith('image/')) return partOf(file, headers.range)
  const [mode, width, height] = size.slice(1).map(Number)
  const picture = sharp(file.bytes, { animated: true }).rotate()
  // Mode 1 cuts the picture to exactly this size, mode 2 makes it fit inside.
  picture.resize(width || null, height || null, mode === 1 ? { fit: 'cover' } : { fit: 'inside', withoutEnlargement: true })
  return partOf({ bytes: await picture.toBuffer(), type: file.type })
}

/** The whole file or the bytes asked for, as players ask when they jump. */
function partOf({ bytes, type }: StoredFile, range?: string): Reply {
  const [, from, to] = range?.match(/^bytes=(\d+)-(\d*)$/) ?? []
  const common = { 'Content-Type': type, 'Accept-Ranges': 'bytes' }
  if (from === undefined) return new Reply(200, bytes, common)
  const end = to ? Math.min(Number(to), bytes.length - 1) : bytes.length - 1
  return new Reply(206, bytes.subarray(Number(from), end + 1), { ...common, 'Content-Range': `bytes ${from}-${end}/${bytes.length}` })
}

/** Serves as PNG the SVG that is drawn for the name behind a path's "*". Each is drawn once, when first asked for. */
export function drawings(draw: (name: string) => string | undefined): Handler {
  const drawn = new Map<string, Promise<Buffer>>()
  return serves(async (call) => {
    const name = call.wildcards[0] ?? ''
    const svg = drawn.has(name) ? undefined : draw(name)
    if (svg) drawn.set(name, sharp(Buffer.from(svg)).png().toBuffer())
    const bytes = await drawn.get(name)
    return sendFile(call, bytes && { bytes, type: 'image/png' })
  })
}
