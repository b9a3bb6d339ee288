/*
 * Checks the edits of the lanes through the real store. A program is written as a short line of
 * text, loaded by a dispatch, changed by the edit functions and read back as text. Because the
 * store outlives a test, the cases that edit a program load their own first, and edits are passed
 * as functions so that they look up their steps only after that. A last test makes long runs of
 * random edits and checks rules that must hold after each one.
 */
import '@/app/store'

import { dispatch } from '@/core/state'
import { type LaneStep, type StepData, type StepKind, TYPES } from '@/services/recipes/laneSteps'

import { brokenRules } from '../../../../tests/brokenRules'
import { type Machine, potDevice } from '../../../../tests/potDevice'
import type { Defines } from '../pot/deviceDefine'
import { settingsAfter } from '../pot/potValues'
import { ENTER } from '../program/conditions'
import { ALL_KINDS, atSecond, bySecond, LANE_KINDS, laneStepsOf, programOf } from '../shared/laneProgram'
import { currentProgram, deleteStep, followEdits, onAddBlock, onBlockSort, onChangeEndTime, potDataAt, setEnd } from './programEdits'

const kinds: Record<string, StepKind> = { P: TYPES.PROMPT, I: TYPES.ING, F: TYPES.FEEDBOX, D: TYPES.DEVICE, E: TYPES.COMPLETE }

/** "Da5" is the pot step "a" at second 5; with "!" it waits, with "?" it starts on the key. */
function stepOf(text: string): LaneStep {
  // "Db30!" splits into D, b, 30 and "!". The name may be empty, as in "E40". Text that does not
  // fit the pattern throws here, so a mistyped case fails at once.
  const [, kind, name, second, mark] = /^([A-Z])([a-z]*)(\d+)([!?]?)$/.exec(text)!
  const index = Number(second)
  const startCondition = mark === '?' ? ENTER : undefined
  return { id: name, type: kinds[kind!]!, index, pointTime: index, block: mark === '!', startCondition, data: { description: name } }
}

/**
 * The name lives in the description, which an edit carries along, so a step can be found again
 * after it has moved. Names must therefore be unique within a case.
 */
const nameOf = ({ data }: LaneStep) => data?.description ?? ''
const named = (name: string) => laneStepsOf(currentProgram()).find((step) => nameOf(step) === name)!
/**
 * An end has no name, so it shows as a bare number: "E40" is read back as "40".
 */
const shown = () => bySecond(ALL_KINDS.flatMap((kind) => currentProgram()[kind])).map((step) => nameOf(step) + step.index)

function load(text: string) {
  // Without the filter, the empty program '' would yield one empty word, which stepOf cannot
  // parse.
  const steps = text.split(' ').filter(Boolean).map(stepOf)
  dispatch({ type: 'record/save', payload: programOf((kind) => steps.filter(({ type }) => type === kind)) })
}

/**
 * add, put and shift differ in what moves: add brings in a new step, put replaces the step of that
 * name alone, and shift takes the later steps along.
 */
const add = (text: string) => () => onAddBlock(stepOf(text))
const put = (text: string) => () => onBlockSort(named(nameOf(stepOf(text))), stepOf(text), false)
const shift = (text: string) => () => onBlockSort(named(nameOf(stepOf(text))), stepOf(text), true)
const end = (second: number) => () => onChangeEndTime(currentProgram().completeSteps[0]!, second)
/**
 * Each edit looks up its steps when its turn comes, so it sees what the one before it has left.
 */
const inTurn =
  (...edits: (() => void)[]) =>
  () =>
    edits.forEach((edit) => edit())

// Columns are the name, the program before, the edit, and the program after. When "Da0 Ib40 Ic50
// E90" gets a waiting a, b moves up from 40 to 1, and c and the end move by the same 39 seconds,
// to 11 and 51. In the group that stops at the step before it, b may go from 20 only to 13, right
// behind a at 12, so c and the end also move by 7.
test.each([
  ['a taken slot moves all that follows', 'Pa0 Ib5 Dc5! Pd6 E40', add('Ix5'), 'a0 x5 b6 c6 d7 40'],
  ['boxes and ingredients share a slot', 'Ia10', add('Fx10'), 'x10 a11'],
  ['two steps that hold the program never share a second', 'Ia10?', add('Dx10!'), 'x10 a11'],
  ['a plain step may join a waiting one', 'Ia10! Pb30', add('Dx10'), 'a10 x10 b11'],
  ['the step behind a waiting one returns there', 'Da5! Pb6 Pc20', put('Pb15'), 'a5 b6 c20'],
  ['or the next one takes its place', 'Da5! Pb6 Pc20', put('Pb25'), 'a5 c6 b25'],
  ['waiting steps form a chain', 'Pa5 Pb9! Pc30 E60', put('Pa5!'), 'a5 b6 c7 57'],
  ['behind a step that begins to wait all moves up', 'Da0 Ib40 Ic50 E90', put('Da0!'), 'a0 b1 c11 51'],
  ['and behind a new one', 'Ia40 Ib50 E90', add('Dx10!'), 'x10 a11 b21 61'],
  ['but not if it has pushed a step off its second', 'Da0 Ib40 Ic50', add('Dx0!'), 'x0 a1 b41 c51'],
  ['a wait that is taken back at once has moved nothing', 'Da0 Ib40 Ic50 E90', inTurn(put('Da0!'), put('Da0')), 'a0 b40 c50 90'],
  ['nor has one that goes with its step', 'Ia40 E90', inTurn(add('Dx10!'), () => deleteStep(named('x'))), 'a40 90'],
  ['after another edit all stays', 'Da0 Ib40 Ic50', inTurn(put('Da0!'), put('Ic60'), put('Da0')), 'a0 b1 c60'],
  ['deleting a waiting step leaves the rest', 'Da5! Pb6 E9', () => deleteStep(named('a')), 'b6 9'],
  ['a late step pushes the end', 'Pa0 Pb20 E30', add('Px35'), 'a0 b20 x35 36'],
  ['the end stays behind the last step', 'Pa0 Pb20 E30', end(10), 'a0 b20 21'],
  ['and right behind one that waits', 'Pa30 Db30! E31', end(50), 'a30 b30 31'],
  ['an empty program lasts a second at least', '', () => setEnd(0), '1'],
  ['a group takes the end along', 'Pa0 Pb10 Pc20 Dd30 E40', shift('Pc25'), 'a0 b10 c25 d35 45'],
  ['a group stops at the step before it', 'Pa12 Pb20 Ic20 E40', shift('Pb5'), 'a12 b13 c13 33'],
  ['a group stays behind any waiting step of that second', 'Pa12 Db12! Pc13 Pd20', shift('Pc30'), 'a12 b12 c13 d20'],
  ['a step of a group that starts to wait closes the gap', 'Pa10 Pb20 E40', shift('Pa15!'), 'a15 b16 36'],
  ['one that changes its kind gets its slot', 'Pa10 Ib10 E40', shift('Ia15'), 'a15 b16 45'],
  ['of two loaded steps in one slot none is lost', 'Ia5 Fb5 Ic6 E7', () => {}, 'a5 b6 c7 8'],
])('%s', (_, before, edit, after) => {
  load(before)
  edit()
  expect(shown().join(' ')).toBe(after)
})

// Here the number after the program is the second on which the line stands, and the last one is
// where the edit must carry it. At 60 the line is 10 behind c; when c goes from 50 to 11, the line
// goes to 21.
test.each([
  ['goes with a mark to where that lands', 'Da0!', 40, add('Ix40'), 1],
  ['stays on the newest mark of its second', 'Ia5', 5, add('Ix5'), 5],
  ['goes with the steps before it', 'Da0 Ib40 Ic50', 60, put('Da0!'), 21],
  ['and back with them', 'Da0 Ib40 Ic50', 60, inTurn(put('Da0!'), put('Da0')), 60],
  ['stays before the steps behind it', 'Da0 Ib40', 20, put('Da0!'), 1],
  ['stays when the step before it is moved away', 'Pa10 Pb20', 30, put('Pb5'), 30],
])('the line of a recording %s', (_, before, second, edit, after) => {
  load(before)
  // The follower writes each carried second back into the parameter. It is removed after the edit,
  // or it would go on receiving the edits of later cases.
  const stop = followEdits((carry) => (second = carry(second)))
  edit()
  stop()
  expect(second).toBe(after)
})

test('heat, motion and position are each in force from the step that sets them, unless the machine has no control for it', () => {
  const pot = (text: string, data: StepData) => ({ ...stepOf(text), data })
  // The step named "mark" holds a description and no setting, so second 19 must still show what
  // was set at 10.
  const deviceSteps = [
    pot('Da10', { power: '3000', direction: '1', speed: '3', position: '1' }),
    stepOf('Dmark12'),
    pot('Db20', { temperature: '180', direction: '3' }),
    pot('Dc30', { power: '0', position: '2' }),
  ]
  dispatch({ type: 'record/saveAll', payload: { deviceSteps } })
  // Temperature is missing from these controls, so the 180 set at second 20 has no effect and the
  // power of 3000 stays in force.
  const deviceDefine = { data: (['power', 'direction', 'speed', 'position'] as const).map((name) => ({ name })) }
  dispatch({ type: 'record/updateState', payload: { deviceDefine } })
  // At 20 the new direction comes without a speed, and the old speed is dropped with it, as the
  // two are replaced together. Position is separate and stays 1 until 30.
  expect([9, 10, 19, 20, 30].map(potDataAt)).toEqual([
    {},
    { power: '3000', direction: '1', speed: '3', position: '1' },
    { power: '3000', direction: '1', speed: '3', position: '1' },
    { power: '3000', direction: '3', position: '1' },
    { power: '0', direction: '3', position: '2' },
  ])
  // Clears the steps and the controls, which would otherwise remain in the store for the tests
  // below.
  dispatch({ type: 'record/clear' })
})

const { temperature } = potDevice('r28').defines

test.each<[Machine, StepData[], StepData, Defines]>([
  ['r28', [{ power: '3000' }, { cookScene: '2', oilTemperature: '150' }], { power: '3000' }, {}],
  ['dispenserStove', [{ power: '0' }, { cookScene: '1', temperature: '180' }], { power: '0' }, {}],
  ['dispenserStove', [{ power: '0' }, { cookScene: '4', temperatureLevel: '2' }], { cookScene: '4', temperatureLevel: '2' }, {}],
  ['dispenserStove', [{ power: '0' }, { cookScene: '4' }], { cookScene: '4' }, { temperatureLevel: undefined }],
  ['dispenserStove', [{ power: '3000' }, { cookScene: '2', oilTemperature: '150' }], { power: '3000' }, { temperature }],
])('on %s a cook scene counts as heat only with the value that it wants there: %j leave %j', (machine, steps, inForce, changes) => {
  // The changes are laid over the machine's own controls: an undefined entry takes a control away,
  // and the last row lends the stove the temperature control of the other machine.
  const { defines, supportStirMode } = potDevice(machine)
  expect(settingsAfter({ defines: { ...defines, ...changes }, supportStirMode }, steps)).toEqual(inForce)
})

test.each([1, 2, 3, 4, 5])('random edits keep every rule of the lanes and every other step (seed %i)', (seed) => {
  // A small generator that updates the seed itself, so a failing seed can be run again with the
  // same edits. The product stays far below the largest exact integer. The seed must not be 0,
  // which would yield nothing but 0.
  const below = (limit: number) => (seed = (seed * 48271) % 2147483647) % limit
  // Second and point time are left out of the comparison, since an edit may move other steps but
  // must not change anything else in them.
  const contents = (steps: LaneStep[]) =>
    new Map(steps.map(({ index: _, pointTime: __, ...content }) => [content.data?.description, content]))
  load('')
  for (let turn = 0; turn < 300; turn++) {
    const before = laneStepsOf(currentProgram())
    // The draw may fall one past the last step, which gives undefined and leads to an add. In an
    // empty program that is the sole outcome.
    const old = before[below(before.length + 1)]
    const second = below(30)
    // The letter P is only there to satisfy the parser, as the type is replaced below. A quarter
    // of the steps wait, a quarter start on the key and half are plain.
    const made = (name: string) => ({
      ...stepOf(`P${second}${['!', '?', '', ''][below(4)]}`),
      id: undefined,
      type: LANE_KINDS[below(4)]!,
      data: { description: name },
    })
    // 0 adds, 1 and 2 move a step alone or with the later ones, 3 and 4 do the same with new
    // content, 5 deletes and 6 sets the end. The draws must keep their order, or a seed stands for
    // other edits.
    const edit = old && below(4) ? below(7) : 0
    // For the end there is no changed name, so every lane step counts among the others and must
    // keep its content and order.
    const changed = edit === 0 ? `step ${turn}` : edit < 6 ? nameOf(old!) : undefined
    if (edit === 0) onAddBlock(made(changed!))
    else if (edit < 3) onBlockSort(old!, atSecond(old!, second), edit === 2)
    else if (edit < 5) onBlockSort(old!, { ...made(changed!), newItemId: `edit ${turn}` }, edit === 4)
    else if (edit === 5) deleteStep(old!)
    else if (currentProgram().completeSteps.length) end(second)()
    else setEnd(second)

    const after = laneStepsOf(currentProgram())
    const others = (steps: LaneStep[]) => steps.filter((step) => nameOf(step) !== changed)
    expect(brokenRules(currentProgram())).toEqual([])
    expect(after.length).toBe(before.length + (edit === 0 ? 1 : edit === 5 ? -1 : 0))
    expect(contents(others(after))).toEqual(contents(others(before)))
    const now = new Map(after.map((step) => [nameOf(step), step.index]))
    // Comparing signs also covers equal seconds: two steps that shared one must still share one,
    // and neither may overtake the other.
    const keepsOrder = (one: LaneStep, other: LaneStep) =>
      Math.sign(one.index - other.index) === Math.sign(now.get(nameOf(one))! - now.get(nameOf(other))!)
    expect(others(before).every((one) => others(before).every((other) => keepsOrder(one, other)))).toBe(true)
  }
})
