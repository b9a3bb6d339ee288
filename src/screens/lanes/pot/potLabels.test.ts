/*
 * Runs the same pot settings through the stored sentence, the tags of a block and the temperature
 * preview, and compares each with its expected wording. The texts are meant to agree on the
 * setting, not on the spelling: they differ in units, separators and in what they leave out.
 * Further cases cover a power named by a word and the spacing in other languages.
 */
import { setLanguage } from '@/i18n/translate'
import type { DeviceStepData } from '@/services/recipes/laneSteps'

import { type Machine, potDevice } from '../../../../tests/potDevice'
import { useKitchenUnits } from '../../../../tests/useKitchenUnits'
import { getDeviceShowText } from './getDeviceShowText'
import { deviceTags, getTemperaturePreviewText } from './potLabels'
import { controlTypeOf } from './potValues'

useKitchenUnits()

/**
 * Whole options are taken from the machine's definitions, because a step stores a loop as an
 * option with its name and parameters, not as a bare value.
 */
const stirFry = potDevice('stirrer').defines.fcTempLoop!.data![0]
const preheat = potDevice('stirrer').defines.rgTempLoop!.data![0]
/**
 * The two direction fields together make the stir mode 逆向搅拌 that the stirrer cases expect.
 */
const counterStir = { direction: '2', relativeDirection: '1', speed: '2', stirSpeed: '3', position: '1' }

/**
 * The sentence is given without its opening 锅设置为, which the test adds. An empty preview means that
 * the step sets no temperature, as with plain power.
 */
type Case = { on: Machine; data: DeviceStepData; isImperial?: boolean; sentence: string; tags: string[]; preview: string }

// The fixed 180 reads 摄氏度 in the sentence, °C in the tag and ℃ in the preview, since the preview
// takes the option's own name when nothing has to be converted. Its scene shows up only as a tag,
// because the sentence isn't asked for the scene.
test.each<Case>([
  { on: 'stove', data: { power: '750' }, sentence: '750瓦', tags: ['750w'], preview: '' },
  { on: 'r28', data: { temperature: '0' }, isImperial: true, sentence: '关火', tags: ['关火'], preview: '关火' },
  { on: 'r28', data: { temperature: '37' }, isImperial: true, sentence: '98.6华氏度', tags: ['98.6°F'], preview: '98.6°F' },
  {
    on: 'r28',
    data: { temperature: '180', cookScene: '2', direction: '1', speed: '3' },
    sentence: '180摄氏度，顺时针，中速',
    tags: ['180°C', '顺时针', '中速', '烹饪场景：滑炒'],
    preview: '180℃',
  },
  {
    on: 'dispenserStove',
    data: { cookScene: '2', oilTemperature: '135', potTemperature: '160', temperatureLevel: '1' },
    sentence: '135 摄氏度',
    tags: ['135°C', '烹饪场景：热油'],
    preview: '135 摄氏度',
  },
  {
    on: 'drum',
    data: { power: '3000', direction: '2', speed: '120', position: '40', relativeDirection: '1', stirSpeed: '60', stirState: '1' },
    sentence: '3000瓦，逆时针，中速，烹饪；搅拌为正转，慢速，搅拌',
    tags: ['3000W', '逆时针', '中速', '烹饪', '搅拌：正转、慢速、搅拌'],
    preview: '',
  },
  {
    on: 'stirrer',
    data: { rgTempLoop: preheat, ...counterStir },
    isImperial: true,
    sentence: '热锅 356°F，逆向搅拌，转锅慢速，搅拌中速，烹饪位置',
    tags: ['热锅', '356°F', '逆向搅拌、中速、慢速、烹饪'],
    preview: '356°F(目标356°F)',
  },
  {
    on: 'stirrer',
    data: { fcTempLoop: stirFry, direction: '2', speed: '2', stirSpeed: '1' },
    sentence: '翻炒 大火，不搅拌，转锅慢速，位置',
    tags: ['翻炒：大火', '不搅拌、静止、慢速'],
    preview: '大火(目标200°C)',
  },
])('text, block and preview agree on "$sentence"', ({ on, data, isImperial = false, sentence, tags, preview }) => {
  const device = potDevice(on)
  // powerCNUnit turns the w of a power into 瓦 here, while the tag for the same step keeps 750w.
  expect(getDeviceShowText(device, { ...data, controlType: controlTypeOf(data) }, { isImperial, powerCNUnit: true })).toBe(
    `锅设置为${sentence}`,
  )
  expect(deviceTags(device, data, isImperial)).toEqual(tags)
  expect(getTemperaturePreviewText(device, data, isImperial)).toBe(preview)
})

test('a power that is named by a word keeps its last letter', () => {
  const device = { defines: { power: { name: 'power' as const, data: [{ name: 'Low', value: '500' }] } }, supportStirMode: false }
  expect(getDeviceShowText(device, { power: '500', controlType: 'power' }, { isImperial: false, powerCNUnit: true })).toBe('锅设置为Low')
})

// Names of options come from the machine's definitions and aren't translated, so 搅拌 and 慢速 stay
// Chinese within the German and Italian sentences.
test.each<[string, Machine, DeviceStepData, string]>([
  ['de', 'drum', { power: '3000', stirState: '1' }, 'Topfeinstellung: 3000 W; Rühren: 搅拌'],
  [
    'it',
    'stirrer',
    { power: '500', ...counterStir },
    'Pentola: 500W，Mescolamento inverso，Rotazione pentola 慢速，Mescolamento 中速，烹饪 posizione',
  ],
])('in %s a blank parts the words of the machine %s', async (language, machine, data, sentence) => {
  // The sentence is worded during the call, so the language has to be set before it.
  await setLanguage(language)
  const values = { ...data, controlType: controlTypeOf(data) }
  expect(getDeviceShowText(potDevice(machine), values, { isImperial: false, powerCNUnit: true })).toBe(sentence)
})
