import dayjs from 'dayjs'
import customParseFormat from 'dayjs/plugin/customParseFormat'
import duration from 'dayjs/plugin/duration'

dayjs.extend(customParseFormat)
dayjs.extend(duration)

/** The one way to dates, with every extension that the app uses. */
export { dayjs }
export type { Dayjs } from 'dayjs'

export const momentText = (time?: number | null) => (time ? dayjs(time).format('YYYY-MM-DD HH:mm:ss') : '--')
