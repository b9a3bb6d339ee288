/*
 * Checks the life of a step in the editor: it is opened for a machine, changed through a draft,
 * compared with how it was opened, and finished for storing. The editor helper chains these calls
 * the way a screen would, without rendering anything. Pot changes pass through the pot rules
 * first, so the cases cover those rules and the draft together. Much of the weight lies on what
 * must not change: settings nobody touched, conditions the machine can still meet, and texts that
 * the user typed.
 */
import { type LaneStep, type StepData, type StepKind, TYPES } from '@/services/recipes/laneSteps'

import { combinations } from '../../../../sandbox/recipes/combinations'
import { type Machine, potDevice } from '../../../../tests/potDevice'
import { useKitchenUnits } from '../../../../tests/useKitchenUnits'
import { changePot, chooseDirection, chooseLoop, handleChangeStirMode, type PotChange } from '../pot/potRules'
import type { PotDevice, PotValues } from '../pot/potValues'
import { ENTER } from '../program/conditions'
import {
  finishStep,
  hasChanged,
  openStep,
  type ShownStep,
  type StepDraft,
  withKeyChoice,
  withKind,
  withoutKeyCondition,
  withPot,
  withStart,
} from './stepDraft'

useKitchenUnits()

/** The step editor without its screen; a step that has an id is a stored one. */
function editor(
  machine: Machine | PotDevice,
  type: StepKind,
  step: Partial<LaneStep> = {},
  inForce: StepData | ((second: number) => StepData) = {},
) {
  // A name is looked up among the machines, whereas a ready device is used as it is and counts as
  // having the key.
  const device = typeof machine === 'string' ? potDevice(machine) : machine
  const lacksKey = typeof machine === 'string' && !combinations[machine].supports.supportEnterKey
  // Steps open at second 5 unless the case says otherwise, which is why moving to 9 is a change
  // and going back to 5 undoes it.
  const item = { index: 5, pointTime: 5, ...step }
  // A fixed set of settings becomes a function that ignores the second, so cases without a
  // timeline can pass a plain object.
  const settingsAt = typeof inForce === 'function' ? inForce : () => inForce
  const opened = openStep({ item, type, isNew: !step.id, device, lacksKey, autoSupportList: ['salt'], settingsAt })
  // Holds just the edited fields. The opened step is never replaced, so hasChanged and finishStep
  // keep their point of comparison.
  let draft: StepDraft = {}
  const session = {
    // The change sees the opened step with earlier edits laid over it, and its result is merged
    // into the draft. The session returns itself and keeps its draft, so cases that need a fresh
    // start must open a new editor.
    edit(change: (now: ShownStep) => StepDraft) {
      draft = { ...draft, ...change({ ...opened.shown, ...draft }) }
      return session
    },
    // The pot rules work out the new pot values from the current ones, and withPot turns them into
    // draft fields.
    pot: (change: PotChange | ((now: PotValues) => PotChange)) =>
      session.edit((now) => withPot(now, changePot(device, now.pot, {}, change), device)),
    become: (kind: StepKind) => session.edit((now) => withKind(kind, now, opened)),
    start: (second: number) => session.edit((now) => withStart(second, now, opened)),
    isChanged: () => hasChanged(draft, opened),
    saved: (isImperial = false) => finishStep(draft, opened, isImperial),
  }
  return session
}

/** A machine that has a loop beside a temperature of its own. */
const both: PotDevice = {
  defines: { ...potDevice('r28').defines, rgTempLoop: potDevice('stirrer').defines.rgTempLoop },
  supportStirMode: false,
}

const untilHot = { controlType: 'temperature', checkTemperature: true } as const
const at180 = { ...untilHot, temperature: '180' }
/**
 * The spread of untilHot comes last, so its control type and its waiting win over whatever
 * chooseLoop returns.
 */
const loop = (name: Parameters<typeof chooseLoop>[1]) => ({ ...chooseLoop(potDevice('stirrer').defines, name), ...untilHot })
const keyStart = (now: ShownStep) => withKeyChoice(now, 'startEnter')
const keyEnd = (now: ShownStep) => withKeyChoice(now, 'endEnter')
const pot = (machine: Machine | PotDevice = 'r28') => editor(machine, TYPES.DEVICE)

// Rows carry functions, so an editor opens when its test runs and not while the table is built. A
// step has one start and one end condition: a key start can stand beside a temperature end, but a
// key end and a temperature end push each other out.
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
  ['where a temperature rules, no loop is waited for', () => pot(both).pot(at180), undefined, 'temperature=180'],
  ['the stir-fry loop for nothing', () => pot('stirrer').pot(loop('fcTempLoop')), undefined, undefined],
])('%s', (_, edited, startCondition, endCondition) => {
  const step = edited().saved()
  // The block flag has to be true exactly when there is an end condition.
  expect([step.startCondition, step.endCondition, step.block]).toEqual([startCondition, endCondition, Boolean(endCondition)])
})

test('a step stores only the chosen way of heating, and untouched what the controls show', () => {
  const motion = { direction: '1', speed: '1', position: '1', customizeDescription: false, images: [] }
  // The strict comparison also rejects keys that are present but undefined, so the unused way of
  // heating must be absent altogether.
  expect(pot().saved().data).toStrictEqual({ power: '0', ...motion, description: '锅设置为关火，顺时针，静止，烹饪' })
  // Imperial units affect the wording alone: 180 times 9 / 5 plus 32 gives 356 in the text, while
  // the stored temperature stays 180.
  expect(pot().pot(at180).saved(true).data).toStrictEqual({
    temperature: '180',
    cookScene: '1',
    ...motion,
    description: '锅设置为356华氏度，顺时针，静止，烹饪',
  })
})

test.each(Object.keys(combinations) as Machine[])('a pot step of the machine %s opens as it was saved', (machine) => {
  const { defines } = potDevice(machine)
  // Heating by power is tried on every machine, and heating by temperature only where the device
  // defines a temperature, a scene or a loop.
  const ways = [{ power: '2000' }, ...(defines.temperature || defines.cookScene || defines.rgTempLoop ? [untilHot] : [])]
  for (const way of ways) {
    for (const isImperial of [false, true]) {
      // The added id makes the editor treat the result as a stored step. Opening it must not count
      // as a change, and saving it again must give the same step, in both unit systems.
      const saved = { ...pot(machine).pot(way).saved(isImperial), id: 1 }
      const again = editor(machine, TYPES.DEVICE, saved)
      expect(again.isChanged()).toBe(false)
      expect(again.saved(isImperial)).toEqual(saved)
    }
  }
})

test('taking a key off is a change', () => {
  // Here withoutKeyCondition is a ready piece of draft, not a function of the step, hence the
  // wrapper.
  const started = editor('r28', TYPES.PROMPT, { id: 1, startCondition: ENTER }).edit(() => withoutKeyCondition)
  expect(started.isChanged()).toBe(true)
  expect(started.saved()).not.toHaveProperty('startCondition')
})

test.each(Object.keys(combinations) as Machine[])(
  'on the machine %s a mark opens, and is saved, as a pot step that is added there',
  (machine) => {
    const { defines, supportStirMode } = potDevice(machine)
    // Machines with a stir mode are turned by that mode, the others by a direction, so each gets a
    // choice that it offers.
    const turn = (now: PotValues) => (supportStirMode ? handleChangeStirMode(defines, now, '1') : chooseDirection(defines, now, '2'))
    // A stored pot step whose settings are null: it has an id, but nothing was chosen for it.
    const mark = { id: 1, data: { images: [], customizeDescription: false, power: null, direction: null, speed: null, position: null } }
    const hot = pot(machine).pot({ power: '3000' }).saved().data!
    // Each edit is run on the mark and on a newly added step, and both must save the same data.
    // The list covers no edit, a key end, leaving the pot kind and coming back, and four pot
    // choices.
    const edits: ((step: ReturnType<typeof editor>) => typeof step)[] = [
      (step) => step,
      (step) => step.edit(keyEnd),
      (step) => step.become(TYPES.PROMPT).become(TYPES.DEVICE),
      ...[{ power: '2000' }, { position: '1' }, { stirState: '2' }, turn].map(
        (choice) => (step: ReturnType<typeof editor>) => step.pot(choice),
      ),
    ]
    // Three backgrounds are tried: no settings, heating by power, and a loop. Undefined falls back
    // to the empty default of editor, and the power is cleared in the last one so that the loop
    // does the heating.
    for (const inForce of [undefined, hot, { ...hot, power: undefined, ...loop('rgTempLoop') }]) {
      for (const edit of edits) {
        const [recorded, added] = [editor(machine, TYPES.DEVICE, mark, inForce), editor(machine, TYPES.DEVICE, {}, inForce)]
        expect(recorded.isChanged()).toBe(false)
        expect(edit(recorded).saved().data).toStrictEqual(edit(added).saved().data)
      }
    }
    // Choosing a position also stores the power in force, 3000, which the mark itself did not
    // have.
    expect(editor(machine, TYPES.DEVICE, mark, hot).pot({ position: '2' }).saved().data?.power).toBe('3000')
    // The words of a mark survive even though they are not flagged as customized, while the
    // missing power is still filled in.
    const inWords = { id: 1, data: { ...mark.data, description: '小火慢慢烧' } }
    expect(editor(machine, TYPES.DEVICE, inWords, hot).edit(keyEnd).saved().data).toMatchObject({
      description: '小火慢慢烧',
      power: '3000',
    })
  },
)

test('what nobody has touched in a new pot step follows the settings in force at its second; a stored one keeps its own', () => {
  const early = { power: '3000', direction: '1', speed: '3', position: '1' }
  const late = { power: '500', direction: '2', speed: '2', position: '3' }
  // Steps open at second 5 and so see the early settings; moving them to 90 brings them under the
  // late ones.
  const inForce = (second: number) => (second < 60 ? early : late)
  const section = (step: Partial<LaneStep>, type: StepKind = TYPES.PROMPT) => editor('r28', type, step, inForce).become(TYPES.DEVICE)
  const mark = () => editor('r28', TYPES.DEVICE, { id: 1, data: { power: null } }, inForce)
  // Four ways to reach a pot step without settings of its own: a new text step, a stored text step
  // and a new ingredient step that each become one, and a mark.
  for (const open of [() => section({}), () => section({ id: 1, data: { description: '大火' } }), () => section({}, TYPES.ING), mark]) {
    expect(open().saved().data).toMatchObject(early)
    expect(open().start(90).saved().data).toMatchObject(late)
    // Choosing the speed pins the direction too: it stays 1 from the early settings, though the
    // late ones have 2. Power and position still follow the new second.
    expect(open().pot({ speed: '4' }).start(90).saved().data).toMatchObject({ ...late, direction: '1', speed: '4' })
    // A press on the chip that is lit already counts as a choice too.
    expect(open().pot({ power: '3000' }).start(90).saved().data).toMatchObject({ ...late, power: '3000' })
    // A look at the other way of heating chooses nothing, unless it is left there.
    const looked = () => open().pot({ controlType: 'temperature' })
    expect(looked().pot({ controlType: 'power' }).start(90).saved().data).toMatchObject(late)
    // Left on temperature, the choice of heating counts and is saved as 0, while the untouched
    // speed follows the late settings.
    expect(looked().start(90).saved().data).toMatchObject({ temperature: '0', speed: '2' })
    // The section is dropped and built again at second 90, so it must take the settings of that
    // second and not those of the opening.
    expect(open().start(90).become(TYPES.PROMPT).become(TYPES.DEVICE).saved().data).toMatchObject(late)
  }
  // Moving there and back restores the settings of second 5, so no change may remain.
  expect(mark().start(90).start(5).isChanged()).toBe(false)
  // A stored step with a setting of its own keeps just that one: neither the move nor the settings
  // in force add anything.
  expect(
    editor('r28', TYPES.DEVICE, { id: 1, data: { power: '2000' } }, inForce)
      .start(90)
      .saved().data,
  ).toEqual({ power: '2000' })
  // Taking the pot section off and putting it back fills the gaps from the settings in force, but
  // the stored speed of 4 wins over their 3.
  const turned = editor('r28', TYPES.DEVICE, { id: 1, data: { speed: '4' } }, inForce)
  expect(turned.become(TYPES.PROMPT).become(TYPES.DEVICE).saved().data).toMatchObject({ power: '3000', speed: '4', position: '1' })
})

test('the tip follows the rows unless it was typed, and a step that loses its section loses its rows', () => {
  const salt = { ingredientCode: 'salt', ingredientName: '盐', ingredientQuantity: 5 }
  const stored = (customizeDescription: boolean) =>
    editor('r28', TYPES.ING, { id: 1, data: { description: '少许盐', customizeDescription, ingredients: [salt] } })
  // The extra empty row must not be stored: the match below compares the length of the list and
  // expects one ingredient. That one is marked auto because the helper lists salt as supported.
  const more = ({ rows }: ShownStep) => ({ rows: [{ ...rows[0], ingredientQuantity: 8 }, {}] })
  expect(stored(false).edit(more).saved().data).toMatchObject({ description: '自动投放盐 8克', ingredients: [{ auto: true }] })
  expect(stored(true).edit(more).saved().data?.description).toBe('少许盐')
  // Becoming a text step drops even a typed text together with the rows, and the strict comparison
  // allows no leftover ingredients key.
  expect(stored(true).become(TYPES.PROMPT).saved().data).toStrictEqual({ description: '', customizeDescription: false, images: [] })
})

const plain = { customizeDescription: false, images: [], description: '大火把锅烧到冒烟' }
/**
 * Has a temperature and a loop at once, with the end waiting for the loop at 120 and not for the
 * temperature of 180.
 */
const hiddenLoop = { data: { ...plain, temperature: '180', rgTempLoop: { value: '2' } }, endCondition: 'T2=120' }

test.each<{ what: string; machine: Machine | PotDevice; step: Partial<LaneStep> }>([
  { what: 'a power and nothing else', machine: 'r28', step: { data: { ...plain, power: '3000' } } },
  { what: 'power until it is hot', machine: 'r28', step: { data: { ...plain, power: '3000' }, endCondition: 'temperature=180' } },
  { what: 'a motion without a stir mode', machine: 'stirrer', step: { data: { ...plain, power: '500', direction: '1', speed: '3' } } },
  { what: 'a loop that no control shows', machine: both, step: hiddenLoop },
])('$what stays as it was stored while only the time, the text, the picture or the key changes', ({ machine, step }) => {
  // Opens a new editor for each check, because edits pile up in a session.
  const open = () => editor(machine, TYPES.DEVICE, { id: 1, ...step })
  const later = () => ({ index: 9 })
  expect(open().edit(later).isChanged()).toBe(true)
  expect(
    open()
      .edit(later)
      .edit(() => ({ index: 5 }))
      .isChanged(),
  ).toBe(false)
  // The edit sets just the index, so saving has to carry pointTime along to 9.
  expect(open().edit(later).saved()).toMatchObject({ ...step, index: 9, pointTime: 9 })
  expect(open().edit(keyStart).saved()).toMatchObject({ ...step, startCondition: ENTER })
  expect(
    open()
      .edit(() => ({ images: ['a'] }))
      .saved().data,
  ).toEqual({ ...step.data, images: ['a'] })
  const typed = { text: '转小火', customized: true }
  expect(
    open()
      .edit(() => typed)
      .saved().data,
  ).toEqual({ ...step.data, description: '转小火', customizeDescription: true })
})

test('a look at the other way of heating changes nothing', () => {
  const step = editor('r28', TYPES.DEVICE, { id: 1, data: { ...plain, temperature: '180' } })
  // Both checks use one session, so the second undoes the first. What counts is whether the result
  // differs from the opened step, not whether something was pressed.
  expect(step.pot({ controlType: 'power' }).isChanged()).toBe(true)
  expect(step.pot({ controlType: 'temperature' }).isChanged()).toBe(false)
})

test('of a stored pot step only the setting that is chosen changes, and a hidden loop goes with it', () => {
  const step = { id: 1, data: { ...plain, power: '3000', direction: null } }
  const position = editor('r28', TYPES.DEVICE, step).pot({ position: '2' }).saved().data
  // The direction stays null and the power stays 3000, but the text is written anew because nobody
  // had typed it.
  expect(position).toEqual({ ...step.data, position: '2', description: '锅设置为3000瓦，投料' })
  const freed = editor(both, TYPES.DEVICE, { id: 1, ...hiddenLoop })
    .pot({ position: '2' })
    .saved()
  // With the loop gone, the end can no longer wait for T2=120 and turns to the temperature that
  // the step holds, 180.
  expect(freed).toMatchObject({ endCondition: 'temperature=180', data: { temperature: '180' } })
  expect(freed.data).not.toHaveProperty('rgTempLoop')
})

/**
 * Flagged as typed, so the text stays fixed and the cases below compare settings alone.
 */
const inOwnWords = { ...plain, customizeDescription: true }
const turning = { direction: '1', speed: '3', position: '1' }
const rgTempLoop = { value: '1', valueExtend: { targetTemperature: 180 } }
const heats = { startCondition: ENTER, endCondition: 'temperature=180', data: { ...inOwnWords, temperature: '180', ...turning } }
const preheats = { endCondition: 'T2=180', data: { ...inOwnWords, rgTempLoop, stirSpeed: '2', ...turning } }
const untilPressed = { endCondition: ENTER, stopHeating: true, data: { ...inOwnWords, power: '3000' } }
const powerUntilHot = { endCondition: 'temperature=180', data: { ...inOwnWords, power: '3000' } }

// The third column lists the settings that survive, the fourth the start and end condition. On k5
// the temperature goes and takes its end condition with it, but the motion and the key start stay.
// The stirrer keeps the whole loop step, while r28 loses the loop, its stir speed and the wait for
// T2.
test.each<[Machine, Partial<LaneStep>, StepData, (string | undefined)[]]>([
  ['boxes', heats, { temperature: '180', direction: '1', speed: '3' }, [ENTER, 'temperature=180']],
  ['k5', heats, turning, [ENTER, undefined]],
  ['dispenserStove', heats, {}, [undefined, undefined]],
  ['stirrer', preheats, { rgTempLoop, stirSpeed: '2', ...turning }, [undefined, 'T2=180']],
  ['r28', preheats, turning, [undefined, undefined]],
  ['stove', untilPressed, { power: '3000' }, [undefined, undefined]],
  ['stove', powerUntilHot, { power: '3000' }, [undefined, undefined]],
])('on the machine %s, the next save leaves of %j what that machine has a control for', (machine, step, settings, conditions) => {
  const opened = editor(machine, TYPES.DEVICE, { id: 1, ...step })
  // Opening alone is no change, even where settings will be cut. It takes another edit, here the
  // time, before the user has something to save.
  expect(opened.isChanged()).toBe(false)
  const saved = opened.edit(() => ({ index: 9 })).saved()
  expect(saved.data).toEqual({ ...inOwnWords, ...settings })
  expect([saved.startCondition, saved.endCondition]).toEqual(conditions)
  expect(saved).toMatchObject({ block: Boolean(conditions[1]) })
  // Both stove cases lose their end condition, and stopHeating must not be left behind without it.
  if (machine === 'stove') expect(saved).not.toHaveProperty('stopHeating')
})

test('a text that nobody typed no longer tells of a heat that goes', () => {
  const data = { ...heats.data, customizeDescription: false, description: '锅设置为180摄氏度，顺时针，中速，烹饪' }
  // The step is saved without an edit, so dropping the temperature is enough to have the text
  // written anew.
  const step = editor('k5', TYPES.DEVICE, { id: 1, data })
  expect(step.saved().data?.description).toBe('锅设置为顺时针，中速，烹饪')
})

test('a step from another machine goes on waiting for the heat that it is given here, and a new step takes none over', () => {
  // Has no checkTemperature, so the wait seen below must come from the stored step: its end at 180
  // becomes one at 120, the oil temperature chosen here.
  const oil = { controlType: 'temperature', cookScene: '2', oilTemperature: '120' } as const
  const step = editor('dispenserStove', TYPES.DEVICE, { id: 1, ...heats })
    .pot(oil)
    .saved()
  expect(step).toMatchObject({ endCondition: 'temperature=120', data: { cookScene: '2', oilTemperature: '120' } })
  expect(step.data).not.toHaveProperty('temperature')
  // The settings in force contain a temperature and a motion, yet the new step saves just its
  // power, the text for it and no end condition in its data.
  expect(editor('stove', TYPES.DEVICE, {}, heats.data).pot({ power: '500' }).saved().data).toEqual({
    ...{ power: '500', description: '锅设置为500瓦' },
    ...{ customizeDescription: false, images: [] },
  })
})
