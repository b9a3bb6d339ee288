import { isChinese, translate } from '@/i18n/translate'

/** The wheels of years and months for `datePicker`, up to the current year. */
export function getDatePickerData(startYear = 2021): Record<string, string[]>[] {
  const [yearUnit, monthUnit] = isChinese() ? [translate('年'), translate('月')] : ['', '']
  const months = Array.from({ length: 12 }, (_, month) => `${month + 1}${monthUnit}`)
  const years = Math.max(0, new Date().getFullYear() - startYear + 1)
  return Array.from({ length: years }, (_, year) => ({ [`${startYear + year}${yearUnit}`]: months }))
}
