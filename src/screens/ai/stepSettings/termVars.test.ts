/*
 * Checks how choices on the settings screen become stored variables and how these are read back.
 * The table looks only at the resulting texts, built from a sample catalogue with nothing stored
 * before. The last test compares whole variables after a round trip through `readSettings` with an
 * empty catalogue.
 */
import type { TermVar } from '@/services/recipes/glossary'

import { catalogue } from '../../../../sandbox/techniques/samples'
import { buildVars, CATEGORIES, readCatalogue, readSettings, type StepSettings } from './termVars'

const offered = readCatalogue(catalogue((text) => text))
/**
 * Starts from empty settings with all panels shown; `choice` is spread last, so a case can also
 * narrow the panels.
 */
const build = (choice: Partial<StepSettings>) => buildVars({ ...readSettings([]), panels: CATEGORIES, ...choice }, offered, [])
const formats = (vars: TermVar[]) => vars.map(({ format }) => format)

// Each row holds a title, the choice and the expected texts. In the merging case 0.1 + 0.2 must
// read 0.3, not 0.30000000000000004, and the rows with a blank name or no weight drop out.
test.each<[string, Partial<StepSettings>, string[]]>([
  ['the power tab prefers the power', { power: 3000, temperature: 180 }, ['功率：3000w']],
  ['the power tab falls back on the temperature', { temperature: 180 }, ['温度：180℃']],
  ['the temperature tab never falls back', { fireTab: 'temperature', power: 3000 }, []],
  ['no temperature is no power', { fireTab: 'temperature', temperature: 0 }, ['功率：关火']],
  [
    'only shown panels count, in their order',
    { panels: ['Time', 'Device'], power: 500, pot: [1], duration: 90 },
    ['时长：90秒', '转锅速度：低速转锅'],
  ],
  ['swing drops turning and stirring', { swing: true, position: [4, 0], pot: [1], mix: [2] }, ['锅位置：出菜位, 直立位', '摇摆：开启摇摆']],
  [
    'valid rows are merged by name',
    {
      materials: [
        { name: '盐', weight: 0.1 },
        { name: ' ', weight: 1 },
        { name: '糖', weight: 2 },
        { name: '油' },
        { name: '盐', weight: 0.2 },
      ],
    },
    ['用料：盐 0.3克, 糖 2克'],
  ],
  ['10.6 ounces have no made up digits', { materials: [{ name: '牛柳', weight: 10.6 * 28.3495 }] }, ['用料：牛柳 300.5047克']],
])('%s', (_, choice, expected) => expect(formats(build(choice))).toEqual(expected))

test('settings survive reopening without the catalogue and a look at the other fire tab, values of 0 too; a changed one keeps no old text', () => {
  const stored = build({ power: 3000, position: [0], pot: [0], mix: [2, 0], duration: 5, materials: [{ name: '盐', weight: 1 }] })
  const reopened = readSettings(stored)
  // The empty catalogue names nothing, so equality here proves that the stored texts were kept.
  expect(buildVars({ ...reopened, fireTab: 'temperature' }, readCatalogue(), stored)).toEqual(stored)
  expect(formats(buildVars({ ...reopened, power: 500 }, readCatalogue(), stored))[0]).toBe('功率：')
})
