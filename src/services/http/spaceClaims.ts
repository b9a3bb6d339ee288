/*
 * Reads the space and the expiry out of a token's text. For the space it tries the middle part of
 * a three-part token, then the whole text as Base64, then as plain JSON, and the first form with a
 * usable claim wins. The expiry is taken from a three-part token only.
 */
import { decodeBase64 } from '@/core/decodeBase64'

/** Which space a token stands for; 1 is a personal space, which has no organisation tree. */
export type TokenSpaceClaims = { spaceId?: string; spaceType?: 0 | 1 }

type Json = Record<string, unknown>

function readRecord(text: string): Json | undefined {
  try {
    const value = JSON.parse(text)
    return typeof value === 'object' && value !== null ? value : undefined
  } catch {
    return undefined
  }
}

function readPayload(token: string): Json | undefined {
  const parts = token.split('.')
  if (parts.length !== 3) return undefined
  // Turns Base64url into plain Base64 and pads it to a multiple of four: 10 characters become 12.
  const text = parts[1]!.replace(/-/g, '+').replace(/_/g, '/')
  return readRecord(decodeBase64(text.padEnd(Math.ceil(text.length / 4) * 4, '=')))
}

function pickClaims(record: Json | undefined): TokenSpaceClaims | undefined {
  const id = record?.spaceId
  // `Number` makes 0 of '' and null, which would pass for a real `spaceType` of 0.
  const type = record?.spaceType === '' || record?.spaceType === null ? NaN : Number(record?.spaceType)
  const claims: TokenSpaceClaims = {
    ...((typeof id === 'number' || (typeof id === 'string' && id !== '')) && { spaceId: String(id) }),
    ...((type === 0 || type === 1) && { spaceType: type }),
  }
  // Undefined, not an empty object, lets `??` go on to the next form.
  return 'spaceId' in claims || 'spaceType' in claims ? claims : undefined
}

export const getTokenSpaceClaims = (token: string): TokenSpaceClaims =>
  pickClaims(readPayload(token)) ?? pickClaims(readRecord(decodeBase64(token))) ?? pickClaims(readRecord(token)) ?? {}

/** When a three-part token expires, in milliseconds. */
export function getTokenExpireTime(token: string): number | undefined {
  const seconds = Number(readPayload(token)?.exp)
  return Number.isFinite(seconds) && seconds > 0 ? seconds * 1000 : undefined
}
