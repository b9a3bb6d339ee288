/*
 * Runs `translate` and the helpers built on it against the real tables. The current language is
 * state shared by the whole module, so each test sets its own before it reads a text.
 */
import { dayjs } from '@/core/dates'

import { getUTCTimeZone } from './timeZoneText'
import { i18nProxy, setLanguage, translate } from './translate'

// "pt" has no table and falls back to English. "$&12" must come out unchanged, which a plain
// replacement string would not allow.
test.each([
  ['en', '元/每次', { slot0: '$&12' }, '￥$&12 / Time'],
  ['en', '7', undefined, 'seventh'],
  ['de', '13', undefined, '13'],
  ['fr', '当前环境:{{slot0}}', { slot0: 'PROD' }, 'Environnement actuel : PROD'],
  ['fr', '第', undefined, ''],
  ['en', '加载中...', undefined, 'Loading...'],
  ['pt', '取消', undefined, 'Cancel'],
  ['ja', 'Français', undefined, 'Français'],
])('%s: %s with %j', async (language, key, values, text) => {
  await setLanguage(language)
  expect(translate(key, values)).toBe(text)
})

test('a date is written as the language writes it', async () => {
  await setLanguage('de')
  expect(dayjs('2024-03-05').format(translate('YYYY年MM月DD日'))).toBe('05.03.2024')
})

test('the labels of a constant record follow the language, its codes stay', async () => {
  // Made before the language is set: the spread reads each field through the proxy, so labels are
  // translated only then.
  const mode = i18nProxy({ name: '公制', value: '1', order: 2 })
  await setLanguage('zh')
  expect({ ...mode }).toEqual({ name: '公制', value: '1', order: 2 })
  await setLanguage('en')
  expect({ ...mode }).toEqual({ name: 'Metric', value: '1', order: 2 })
})

test.each([
  ['en', 8, 'East eighth Zone UTC+8'],
  ['en', 13, 'East 13 Zone UTC+13'],
  ['zh', 8, '东八区 UTC+8'],
  ['zh', 13, '东13区 UTC+13'],
  ['zh', -3.5, '西三区 UTC-3.5'],
  ['zh', 0, '零时区 UTC+0'],
])('the time zone in %s at %p hours', async (language, hours, text) => {
  // The offset counts minutes behind UTC, hence the turned sign: 8 hours give -480.
  jest.spyOn(Date.prototype, 'getTimezoneOffset').mockReturnValue(-hours * 60)
  await setLanguage(language)
  expect(getUTCTimeZone()).toBe(text)
})
