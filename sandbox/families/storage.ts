/*
 * Answers requests to file storage: fixed HTML pages, a constant package, an upload endpoint and a
 * catch-all download. An upload is put into `world.files` under the key its form names, and a
 * later download looks there first, then among samples that are made on demand and cached. Stored
 * files leave through `partOf`, after an optional resize of pictures.
 */
import { readFileSync } from 'node:fs'
import sharp from 'sharp'

import { type Call, type Family, Reply } from '../answers'
import { samplePicture } from '../samplePictures'
import type { StoredFile } from '../world'

const page = (title: string, paragraphs: string[]) =>
  new Reply(
    200,
    `<!doctype html><html lang="zh-CN"><meta charset="utf-8"><meta name="viewport" content="width=device-width"><title>${title}</title>
<body style="margin:20px;font:15px/1.8 sans-serif;color:#2c2f34"><h1 style="font-size:20px">${title}</h1>${paragraphs.map((text) => `<p>${text}</p>`).join('')}</body></html>`,
    { 'Content-Type': 'text/html; charset=utf-8' },
  )

export const storage: Family = {
  'GET /pages/agreement': () =>
    page('Zerapan 服务协议', [
      '欢迎使用 Zerapan。使用本应用即表示你同意本协议。',
      '你应妥善保管账号与密码，并对账号下的操作负责。',
      '通过本应用购买的运行授权仅限购买它的商家使用。',
    ]),
  'GET /pages/privacy': () =>
    page('Zerapan 隐私政策', ['我们只收集提供服务所必需的信息。', '你可以随时在“设置”中查看、变更或删除个人信息。']),
  'GET /pages/b8eq2t5kruo': () => page('隐私政策', ['本页适用于从应用商店安装的版本。']),
  'GET /packages/*': () => new Reply(200, Buffer.alloc(300_000, 'package'), { 'Content-Length': '300000' }),
  'POST /upload': keep,
  'GET /*': serve,
}

async function keep({ world, body, headers }: Call) {
  // The platform's own form parser does the work; it needs the original content type, because that
  // carries the boundary between the parts.
  const form = await new Response(body, { headers: { 'Content-Type': headers['content-type'] ?? '' } }).formData()
  const parts = [...(form as unknown as Iterable<[string, string | Blob]>)]
  const [key, token, file] = parts.map(([, value]) => value)
  // The names are compared in order, so the right parts in another order are refused too.
  if (parts.map(([name]) => name).join() !== 'key,token,file' || !(file instanceof Blob))
    return new Reply(400, { error: 'the parts must be key, token and file' })
  if (!world.uploadTokens.has(String(token))) return new Reply(401, { error: 'bad token' })
  world.files.set(String(key), { bytes: Buffer.from(await file.arrayBuffer()), type: file.type })
  return { key }
}

async function serve({ world, path, query, headers }: Call) {
  const key = decodeURIComponent(path.slice(1))
  const file = world.files.get(key) ?? (await sampleOf(key))
  if (!file) return new Reply(404, { error: 'no such file' })
  // The size stands in the name of the first query parameter: `?imageView2/2/w/200/h/0` gives mode
  // 2, width 200 and a free height, so a picture of 400 by 300 becomes 200 by 150.
  const size = Object.keys(query)[0]?.match(/^imageView2\/([12])\/w\/(\d+)\/h\/(\d+)$/)
  if (!size || !file.type.startsWith('image/')) return partOf(file, headers.range)
  const [mode, width, height] = size.slice(1).map(Number)
  // Without an angle, `rotate` applies the EXIF orientation, so width and height refer to the
  // upright picture.
  const picture = sharp(file.bytes, { animated: true }).rotate()
  // Mode 1 cuts the picture to exactly this size, mode 2 makes it fit inside.
  picture.resize(width || null, height || null, mode === 1 ? { fit: 'cover' } : { fit: 'inside', withoutEnlargement: true })
  return partOf({ bytes: await picture.toBuffer(), type: file.type })
}

/** The whole file or the bytes asked for, as players ask when they jump. */
function partOf({ bytes, type }: StoredFile, range?: string): Reply {
  // Other forms, such as "bytes=-500" or several ranges, don't match and get the whole file with
  // status 200.
  const [, from, to] = range?.match(/^bytes=(\d+)-(\d*)$/) ?? []
  const common = { 'Content-Type': type, 'Accept-Ranges': 'bytes' }
  if (from === undefined) return new Reply(200, bytes, common)
  // Of 1000 bytes, "bytes=900-5000" and "bytes=900-" both end at 999; `subarray` excludes its end,
  // hence the 1 added below.
  const end = to ? Math.min(Number(to), bytes.length - 1) : bytes.length - 1
  return new Reply(206, bytes.subarray(Number(from), end + 1), { ...common, 'Content-Range': `bytes ${from}-${end}/${bytes.length}` })
}

const samples = new Map<string, StoredFile>()

async function sampleOf(key: string): Promise<StoredFile | undefined> {
  if (samples.has(key)) return samples.get(key)
  const drawing = samplePicture(key)
  if (drawing) samples.set(key, { bytes: await sharp(Buffer.from(drawing)).png().toBuffer(), type: 'image/png' })
  else if (/^samples\/[\w-]+\.webm$/.test(key)) samples.set(key, { bytes: readFileSync(`sandbox/${key}`), type: 'video/webm' })
  return samples.get(key)
}
