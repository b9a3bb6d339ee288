import dayjs, { type Dayjs } from 'dayjs'
import customParseFormat from 'dayjs/plugin/customParseFormat'
import duration from 'dayjs/plugin/duration'

dayjs.extend(customParseFormat)
dayjs.extend(duration)

/** The one way to dates, with every extension that the app uses. */
export { dayjs, type Dayjs }

type Time = Dayjs | number | string | null | undefined

/** To the second. `missing` stands for a time that the server has left out. */
export const momentText = (time: Time, missing = '--') => (time ? dayjs(time).format('YYYY-MM-DD HH:mm:ss') : missing)

export const dayText = (time: Time, missing = '--') => (time ? dayjs(time).format('YYYY-MM-DD') : missing)
