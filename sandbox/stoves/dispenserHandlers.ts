/*
 * Lists the slots of a stove's dispenser, checks the seasonings to be dropped and keeps
 * calibrations. The slots are reached through `slotsOf`, so that the stove must be the caller's,
 * online and in combination mode. Dropping only validates; the calibration calls `cbtDvy` and
 * `resumeCbt` are the ones that write, to `world.calibrations`.
 */
import type * as calls from '@/services/dispenser'

import { answers, type Caller, type Handlers, Refusal } from '../frame/answers'
import { ownStove } from './bindingHandlers'
import { calibrationKey, pulsesOf, refusesShots, type Slot, slots } from './records'

/**
 * Returns the one list shared by all stoves, so callers must not alter its rows; the listing
 * copies each before it translates the name.
 */
function slotsOf(call: Caller, cgid: string): Slot[] {
  if (ownStove(call, cgid).feederState !== 1) throw new Refusal(4094, '投料机未处于组合模式')
  return slots
}

function findSlot(call: Caller, cgid: string, isWanted: (slot: Slot) => boolean): Slot {
  const slot = slotsOf(call, cgid).find(isWanted)
  if (!slot) throw new Refusal(4040, '料位不存在')
  return slot
}

/**
 * A slot comes as text in a query and as a number in a body, hence the conversion.
 */
const slotNamed = (call: Caller, { deviceCgid, slot: number }: { deviceCgid: string; slot: number | string }) =>
  findSlot(call, deviceCgid, ({ slot }) => slot === Number(number))

const isWeight = (grams: unknown) => typeof grams === 'number' && grams >= 0

export const dispenser: Handlers = {
  'GET /recipe/iot/QXStove/getIgre': answers<typeof calls.getIngredientList, { deviceCgid: string }>((call) =>
    slotsOf(call, call.query.deviceCgid).map((slot) => ({ ...slot, igreName: call.say(slot.igreName) })),
  ),
  'POST /recipe/iot/QXStove/dvy': answers<typeof calls.drop>((call) => {
    const { deviceCgid, igreList } = call.body
    if (!igreList?.length) throw new Refusal(400, '请至少选择一种调料')
    // Both limits are allowed, so salt may weigh 1 to 50 grams. One bad entry refuses the whole
    // list.
    for (const { igreCode, vol } of igreList) {
      const { min, max } = findSlot(call, deviceCgid, (slot) => slot.igreCode === igreCode)
      if (!isWeight(vol) || vol < min || vol > max) throw new Refusal(400, `投料量须在${min}至${max}克之间`)
    }
  }),
  'GET /recipe/iot/QXStove/snPulse': answers<typeof calls.getPulseArray>((call) => pulsesOf(slotNamed(call, call.query))),
  'POST /recipe/iot/QXStove/cbtSn': answers<typeof calls.cbtSn>((call) => {
    const slot = slotNamed(call, call.body)
    if (refusesShots(slot) || !pulsesOf(slot).includes(call.body.pulse)) throw new Refusal(4095, '出料失败')
  }),
  'POST /recipe/iot/QXStove/cbtDvy': answers<typeof calls.cbtDvy>((call) => {
    const { deviceCgid, slot, pulse, vol } = call.body
    const pulses = pulsesOf(slotNamed(call, call.body))
    // Arrays turn into text joined by commas, so the pulses must match in value and order. For
    // salt that is `50,100,200,400,700,1000`, with one weight for each; a weight of 0 is accepted.
    if (String(pulse) !== String(pulses) || vol?.length !== pulses.length || !vol.every(isWeight)) throw new Refusal(400, '校准数据不完整')
    call.world.calibrations.set(calibrationKey(deviceCgid, slot), { pulse, vol })
  }),
  'POST /recipe/iot/QXStove/resumeCbt': answers<typeof calls.resumeCbt>((call) => {
    const { deviceCgid } = call.body
    // All slots are resolved before the first deletion, so one unknown slot refuses the call with
    // nothing reset.
    const named = call.body.slots.map((slot) => slotNamed(call, { deviceCgid, slot }))
    for (const { slot } of named) call.world.calibrations.delete(calibrationKey(deviceCgid, slot))
  }),
}
