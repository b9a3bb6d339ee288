import { ask, change } from './http/calls'

/** One slot of a stove's dispenser; `min` and `max` are the grams that one dispense may ask for. */
export type SeasoningSlot = { igreCode: string; igreName?: string | null; slot: number; min?: number | null; max?: number | null }

type OfSlot = { deviceCgid: string; slot: number }

export const getIngredientList = (deviceCgid: string) =>
  ask<SeasoningSlot[] | null>('/recipe/iot/QXStove/getIgre', { params: { deviceCgid } })

/** Dispenses; `vol` is in grams. */
export const drop = (data: { deviceCgid: string; igreList: { igreCode: string; vol: number }[] }) =>
  change('/recipe/iot/QXStove/dvy', { data })

/** One value for each shot of a calibration. */
export const getPulseArray = (params: OfSlot) => ask<number[] | null>('/recipe/iot/QXStove/snPulse', { params })

/** Delivers one shot. */
export const cbtSn = (data: OfSlot & { pulse: number }) => change('/recipe/iot/QXStove/cbtSn', { data })

/** Calibrates a slot by the grams that each pulse gave. */
export const cbtDvy = (data: OfSlot & { pulse: number[]; vol: number[] }) => change('/recipe/iot/QXStove/cbtDvy', { data })

/** Restores the default calibration. */
export const resumeCbt = (data: { deviceCgid: string; slots: number[] }) => change('/recipe/iot/QXStove/resumeCbt', { data })
