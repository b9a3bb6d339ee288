import { StyleSheet, View } from 'react-native'

import { TEXT_COLOR } from '@/components/basics/theme'
import type { Dayjs } from '@/core/dates'
import type { Translated } from '@/core/translated'
import { getRequestCurrentLanguage } from '@/i18n/languageChoice'

import { Wheel } from './Wheel'

const FIRST_YEAR = 1900

type Props = {
  /** Read out before the day. */
  label: Translated
  date: Dayjs
  latest: Dayjs
  onChange: (date: Dayjs) => void
}

/** Year, month and day on three wheels, named and ordered as the language has them; no day after the latest is offered. */
export function DateWheel({ label, date, latest, onChange }: Props) {
  const shown = date.isAfter(latest) ? latest : date
  const { order, names } = writeDates(getRequestCurrentLanguage())
  const inLatestYear = shown.year() === latest.year()
  const inLatestMonth = shown.isSame(latest, 'month')

  const wheels = {
    year: {
      rows: names.year(latest.year()),
      index: shown.year() - FIRST_YEAR,
      turned: (row: number) => shown.year(FIRST_YEAR + row),
    },
    month: {
      rows: names.month(inLatestYear ? latest.month() + 1 : 12),
      index: shown.month(),
      turned: (row: number) => shown.month(row),
    },
    day: {
      rows: names.day(inLatestMonth ? latest.date() : shown.daysInMonth()),
      index: shown.date() - 1,
      turned: (row: number) => shown.date(row + 1),
    },
  }
  return (
    <View style={styles.wheels}>
      {order.map((field) => {
        const { rows, index, turned } = wheels[field]
        const change = (row: number) => {
          const chosen = turned(row)
          onChange(chosen.isAfter(latest) ? latest : chosen)
        }
        return <Wheel key={field} label={label} rows={rows} index={index} onChange={change} color={TEXT_COLOR} style={styles.wheel} />
      })}
    </View>
  )
}

/** How a language writes the rows of the three wheels, and their order from left to right. */
function writeDates(language: string) {
  const format = (options: Intl.DateTimeFormatOptions) => new Intl.DateTimeFormat(`${language}-u-ca-gregory`, options)
  const sample = new Date(2000, 0, 1)
  const order = format({ year: 'numeric', month: 'short', day: 'numeric' })
    .formatToParts(sample)
    .map(({ type }) => type)
    .filter((type) => type === 'year' || type === 'month' || type === 'day')
  const numbers = (from: number, to: number, field: 'year' | 'day') => {
    const words = format({ [field]: 'numeric' }).format(sample)
    // Thai writes an era before the year, and phones the Buddhist one whatever the calendar.
    return Array.from({ length: to - from + 1 }, (_, row) => words.replace(/^\D*\d+/, String(from + row)))
  }
  const months = format({ month: 'short' })
  const names = {
    year: (last: number) => numbers(FIRST_YEAR, last, 'year'),
    month: (last: number) => Array.from({ length: last }, (_, month) => months.format(new Date(2000, month))),
    day: (last: number) => numbers(1, last, 'day'),
  }
  return { order, names }
}

const styles = StyleSheet.create({
  wheels: { flexDirection: 'row', paddingHorizontal: 16 },
  wheel: { flex: 1 },
})
