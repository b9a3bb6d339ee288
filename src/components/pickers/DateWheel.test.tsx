/*
 * Checks that the wheels follow the order and wording of the current language.
 */
import { render, screen } from '@testing-library/react-native'

import { dayjs } from '@/core/dates'
import { asIs, setLanguage } from '@/i18n/translate'

import { DateWheel } from './DateWheel'

// The Thai row guards the year: it must read 2026, not the Buddhist 2569.
test.each([
  ['zh', ['2026年', '3月', '9日']],
  ['en', ['Mar', '9', '2026']],
  ['th', ['9', 'มี.ค.', '2026']],
])('a day on the wheels in %s', async (language, rows) => {
  await setLanguage(language)
  const day = dayjs('2026-03-09')
  render(<DateWheel label={asIs('day')} date={day} latest={day} onChange={() => {}} />)
  // The wheels come in drawing order, so this compares their order as well as their texts.
  expect(screen.getAllByLabelText('day').map(({ props }) => props['aria-valuetext'] ?? props.accessibilityValue.text)).toEqual(rows)
})
