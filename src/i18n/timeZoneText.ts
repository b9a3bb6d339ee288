import { translate } from './translate'

/** The phone's time zone in words and as an offset, such as "东八区 UTC+8". */
export function getUTCTimeZone(): string {
  const hours = -new Date().getTimezoneOffset() / 60
  const size = Math.abs(hours)
  const slot0 = translate(String(Math.floor(size)))
  const zone = hours === 0 ? translate('零时区') : translate(hours > 0 ? '东{{slot0}}区' : '西{{slot0}}区', { slot0 })
  return `${zone} UTC${hours >= 0 ? '+' : '-'}${size}`
}
