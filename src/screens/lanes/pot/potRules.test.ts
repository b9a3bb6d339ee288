/*
 * Checks what the choices of the pot controls make of a pot's values. Device fixtures supply the
 * options and `pot` the starting values, which go through `changePot` or straight to a single
 * rule. `changePot` ends any typing first, then applies the choice and completes the motion where
 * that is needed.
 */
import { potDevice } from '../../../../tests/potDevice'
import { changePot, chooseDirection, handleChangeSpeed, handleChangeStirMode, type PotChange, typeValue } from './potRules'
import { type PotValues, storedPotData } from './potValues'
import { getStirMode, StirMode } from './stirModes'

const drum = potDevice('drum')
const stirrer = potDevice('stirrer')
const pot = (values: PotChange): PotValues => ({ controlType: 'power', checkTemperature: false, ...values })

test.each(StirMode)('the stir mode $name can be reached from every other', (mode) => {
  const choose = (values: PotValues, { value }: typeof mode) =>
    changePot(stirrer, values, {}, (now) => handleChangeStirMode(stirrer.defines, now, value))
  // Going through `before` first matters: a full stop leaves both speeds at "1", and they must be
  // raised again for the next mode to be recognised.
  for (const before of StirMode) expect(getStirMode(choose(choose(pot({ power: '3000' }), before), mode))).toBe(mode)
})

test('a pot that has stopped starts to stir when it goes over to temperature control', () => {
  const stopped = pot({ power: '0', speed: '1', stirSpeed: '1' })
  // No motion field changes here. `changePot` completes the pot because it was at a full stop
  // before, and counter-stirring lifts both speeds from "1" to "2".
  expect(changePot(stirrer, stopped, {}, { controlType: 'temperature' })).toMatchObject({ direction: '2', speed: '2', stirSpeed: '2' })
})

test('with stir modes, an arm that is switched off stays off', () => {
  const device = { ...drum, supportStirMode: true }
  const off = changePot(device, pot({ direction: '2', relativeDirection: '1', stirSpeed: '60' }), {}, { stirState: '2' })
  // The second call makes no choice, so it shows that the result is stable and no stir mode creeps
  // back in.
  expect(storedPotData(changePot(device, off, {}))).toEqual({ direction: '2', stirState: '2' })
})

test.each([
  { cache: {}, stirring: { stirSpeed: '150', relativeDirection: '1' } },
  { cache: { stirSpeed: '60', relativeDirection: '2' }, stirring: { stirSpeed: '60', relativeDirection: '2' } },
])('stirring is switched on with $stirring', ({ cache, stirring }) => {
  // Cached values win over the device's defaults, which are the third stir speed, or the last of
  // fewer, and the first relative direction.
  expect(changePot(drum, pot({ stirState: '2' }), cache, { stirState: '1' })).toMatchObject(stirring)
})

test('swinging takes the speeds away and turning brings them back; only a pot that can swing loses its direction at rest', () => {
  const { defines } = potDevice('studio')
  const swinging = pot(chooseDirection(defines, pot({ speed: '4', stirSpeed: '4', relativeDirection: '2' }), '3'))
  expect(storedPotData(swinging)).toEqual({ direction: '3' })
  expect(chooseDirection(defines, swinging, '2')).toEqual({ direction: '2', speed: '2', stirSpeed: '1', relativeDirection: '1' })
  // Where speeds are bands, "slow" has a value of its own.
  expect(chooseDirection(drum.defines, swinging, '2')).toMatchObject({ direction: '2', speed: '60' })
  // Strict equality tells an undefined `direction`, which clears the field when spread, from a
  // missing one, which leaves it alone.
  expect(handleChangeSpeed(defines, pot({ direction: '2' }), '1')).toStrictEqual({ speed: '1', direction: undefined })
  expect(handleChangeSpeed(potDevice('k5').defines, pot({ direction: '2' }), '1')).toStrictEqual({ speed: '1' })
})

test.each([
  { keys: ['', '1', '12', '120'], speed: '120' },
  { keys: ['9999'], speed: '150' },
  { keys: ['abc'], speed: '150' },
  { keys: ['1e2'], speed: '150' },
  { keys: [''], speed: '150' },
])('typing $keys in the band from 100 to 200 gives $speed and leaves the direction', ({ keys, speed }) => {
  // The first keystroke records 180, which fixes the band; later ones keep that record. Text that
  // is refused gives the band's own value, 150.
  const typed = keys.reduce((values, text) => typeValue(values, 'speed', text), pot({ speed: '180', direction: '2' }))
  expect(changePot(drum, typed, {})).toMatchObject({ speed, direction: '2' })
})

test('the only setting of a pot can be cleared to type another, and brings no others along', () => {
  const cleared = typeValue(pot({ position: '80' }), 'position', '')
  expect(storedPotData(changePot(drum, cleared, {}))).toEqual({ position: '80' })
})
