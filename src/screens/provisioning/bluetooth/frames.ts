export const HEAD = 170
export const READ_DEVICE_ID = 1
export const SET_WIFI = 2

/** The length of a frame's content is one byte. */
const LONGEST_CONTENT = 255
const LAST_MESSAGE_ID = 127

export type BleFrame = { funCode: number; messageId: number; content: string[]; verificationMode: number }

/** A reply that was cut short lacks fields. */
type BleReply = Partial<Record<'head' | 'funCode' | 'messageId' | 'contentLen' | 'verificationMode', number>> & {
  content: { success?: number; code?: number; data: string[] }
}

/** The length of each text, then the texts, in UTF-8. */
function bytesOf(texts: string[]): number[] {
  const items = texts.map((text) => [...new TextEncoder().encode(text)])
  return [...items.map(({ length }) => length), ...items.flat()]
}

export const fitsFrame = (content: string[]) => bytesOf(content).length <= LONGEST_CONTENT

export function encode({ funCode, messageId, content, verificationMode }: BleFrame): number[] {
  const bytes = bytesOf(content)
  return [HEAD, funCode, messageId, bytes.length, ...bytes, verificationMode]
}

/** Reads whatever there is of a reply with `itemCount` texts; never fails. */
export function decode(bytes: number[], itemCount: number): BleReply {
  const [head, funCode, messageId, contentLen] = bytes
  const [success, code, ...rest] = bytes.slice(4, 4 + (contentLen ?? 0))
  const items = rest.slice(itemCount)
  const data = rest.slice(0, itemCount).map((length) => textOf(items.splice(0, length)))
  return { head, funCode, messageId, contentLen, verificationMode: bytes.at(-1), content: { success, code, data } }
}

function textOf(bytes: number[]): string {
  try {
    return new TextDecoder('utf-8', { fatal: true }).decode(Uint8Array.from(bytes))
  } catch {
    return ''
  }
}

export const 修改序号 = (messageId: number) => (messageId < LAST_MESSAGE_ID ? messageId + 1 : 0)
