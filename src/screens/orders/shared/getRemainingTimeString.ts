import { joinPieces } from '@/i18n/joinPieces'
import { translate } from '@/i18n/translate'

/** What is left of a device's run duration at this moment; its end is in milliseconds. */
export function getRemainingTimeString(endTime?: number | null): string {
  if (!endTime) return translate('无')
  const rest = endTime - Date.now()
  if (rest < 0) return translate('已过期')
  const minutes = Math.floor(rest / 60_000)
  const hours = Math.floor(minutes / 60)
  const values = { diffDays: Math.floor(hours / 24), slot0: hours % 24, slot1: minutes % 60 }
  const span = values.diffDays ? translate('{{diffDays}}天{{slot0}}时{{slot1}}分', values) : translate('{{slot0}}时{{slot1}}分', values)
  return joinPieces(translate('剩余'), span)
}
