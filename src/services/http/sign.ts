import { md5 } from 'js-md5'

import { settings } from '@/core/settings'

/** The "x-api-sign" value: the time in seconds and a digest of it that only holders of the salt can make. */
export function sign({ timeNow }: { timeNow: number }): string {
  const seconds = Math.floor(timeNow / 1000)
  return btoa(`${seconds}/${md5(`timestamp=${seconds}&salt=${settings.signatureSalt}`).slice(0, 16)}`)
}

export const signatureHeaders = () => ({ 'x-api-sign': sign({ timeNow: Date.now() }) })
