import { type LaneStep, type StepKind, TYPES } from '@/services/recipes/laneSteps'

import { combinations } from '../../../../sandbox/recipes/combinations'
import { type Machine, potDevice } from '../../../../tests/potDevice'
import { useKitchenUnits } from '../../../../tests/useKitchenUnits'
import { changePot, chooseLoop, type PotChange } from '../pot/potRules'
import { ENTER } from '../program/conditions'
import { finishStep, hasChanged, openDraft, type StepDraft, withKeyChoice, withKind, withoutKeyCondition, withPot } from './stepDraft'

useKitchenUnits()

/** The step editor without its screen; a step that has an id is a stored one. */
function editor(machine: Machine, type: StepKind, step: Partial<LaneStep> = {}) {
  const device = potDevice(machine)
  const opened = { item: { index: 5, pointTime: 5, ...step }, type, isNew: !step.id, device, autoSupportList: ['salt'] }
  let draft = openDraft(opened)
  const session = {
    edit(change: (draft: StepDraft) => StepDraft) {
      draft = change(draft)
      return session
    },
    pot: (change: PotChange) => session.edit((now) => withPot(now, changePot(device, now.pot, {}, change), device)),
    become: (kind: StepKind) => session.edit((now) => withKind(now, kind, opened)),
    isChanged: () => hasChanged(draft, opened),
    saved: (isImperial = false) => finishStep(draft, opened, isImperial),
  }
  return session
}

const untilHot = { controlType: 'temperature', checkTemperature: true } as const
const at180 = { ...untilHot, temperature: '180' }
const loop = (name: Parameters<typeof chooseLoop>[1]) => ({ ...chooseLoop(potDevice('stirrer').defines, name), ...untilHot })
const keyStart = (draft: StepDraft) => withKeyChoice(draft, 'startEnter')
const keyEnd = (draft: StepDraft) => withKeyChoice(draft, 'endEnter')
const pot = (machine: Machine = 'r28') => editor(machine, TYPES.DEVICE)

test.each([
  ['a key start goes with a temperature end', () => pot().pot(at180).edit(keyStart), ENTER, 'temperature=180'],
  ['a key end replaces a temperature end', () => pot().pot(at180).edit(keyEnd), undefined, ENTER],
  ['and the other way round', () => pot().edit(keyEnd).pot(at180), undefined, 'temperature=180'],
  ['heating by power waits for no temperature', () => pot().pot(at180).pot({ controlType: 'power' }), undefined, undefined],
  ['nor does a step whose pot was removed', () => pot().pot(at180).become(TYPES.PROMPT), undefined, undefined],
  [
    'fire off drops the key',
    () =>
      pot()
        .edit(keyStart)
        .pot({ ...untilHot, temperature: '0' }),
    undefined,
    'temperature=0',
  ],
  ['a scene waits for its own value', () => pot('dispenserStove').pot({ ...untilHot, cookScene: '2' }), undefined, 'temperature=120'],
  ['the preheating loop for its target', () => pot('stirrer').pot(loop('rgTempLoop')), undefined, 'T2=180'],
  ['the reducing loop for its sensor', () => pot('stirrer').pot(loop('szTempLoop')), undefined, 'T1=105'],
  ['the stir-fry loop for nothing', () => pot('stirrer').pot(loop('fcTempLoop')), undefined, undefined],
])('%s', (_, edited, startCondition, endCondition) => {
  const step = edited().saved()
  expect([step.startCondition, step.endCondition, step.block]).toEqual([startCondition, endCondition, Boolean(endCondition)])
})

test('a step stores only the chosen way of heating, and untouched what the controls show', () => {
  const motion = { direction: '1', speed: '1', position: '1', customizeDescription: false, images: [] }
  expect(pot().saved().data).toStrictEqual({ power: '0', ...motion, description: '锅设置为关火，顺时针，静止，烹饪' })
  expect(pot().pot(at180).saved(true).data).toStrictEqual({
    temperature: '180',
    cookScene: '1',
    ...motion,
    description: '锅设置为356华氏度，顺时针，静止，烹饪',
  })
})

test.each(Object.keys(combinations) as Machine[])('a pot step of the machine %s opens as it was saved', (machine) => {
  const { defines } = potDevice(machine)
  const ways = [{ power: '2000' }, ...(defines.temperature || defines.cookScene || defines.rgTempLoop ? [untilHot] : [])]
  for (const way of ways) {
    for (const isImperial of [false, true]) {
      const saved = { ...pot(machine).pot(way).saved(isImperial), id: 1 }
      const again = editor(machine, TYPES.DEVICE, saved)
      expect(again.isChanged()).toBe(false)
      expect(again.saved(isImperial)).toEqual(saved)
    }
  }
})

test('taking a key off is a change, and so is what the controls correct; a mark without settings is none', () => {
  const started = editor('r28', TYPES.PROMPT, { id: 1, startCondition: ENTER }).edit(withoutKeyCondition)
  expect(started.isChanged()).toBe(true)
  expect(started.saved()).not.toHaveProperty('startCondition')
  expect(editor('stirrer', TYPES.DEVICE, { id: 1, data: { power: '500', direction: '1', speed: '3' } }).isChanged()).toBe(true)

  const mark = editor('stove', TYPES.DEVICE, { id: 1, data: { power: null } })
  expect(mark.isChanged()).toBe(false)
  expect(mark.pot({ power: '0' }).isChanged()).toBe(true)
})

test('the tip follows the rows unless it was typed, and a step that loses its section loses its rows', () => {
  const salt = { ingredientCode: 'salt', ingredientName: '盐', ingredientQuantity: 5 }
  const stored = (customizeDescription: boolean) =>
    editor('r28', TYPES.ING, { id: 1, data: { description: '少许盐', customizeDescription, ingredients: [salt] } })
  const more = (draft: StepDraft) => ({ ...draft, rows: [{ ...draft.rows[0], ingredientQuantity: 8 }, {}] })
  expect(stored(false).edit(more).saved().data).toMatchObject({ description: '自动投放盐 8克', ingredients: [{ auto: true }] })
  expect(stored(true).edit(more).saved().data?.description).toBe('少许盐')
  expect(stored(true).become(TYPES.PROMPT).saved().data).toStrictEqual({ description: '', customizeDescription: false, images: [] })
})
