import type { SeasoningSlot } from '@/services/dispenser'

/** The stoves that have left the factory unbound and that the browser's radio plays: their addresses by CGID. */
export const factoryStoves: Record<string, string | undefined> = {
  CG00Q1000001: 'C4:7F:51:0B:00:01',
  CG00Q1000002: 'C4:7F:51:0B:00:02',
  CG00Q1000003: 'C4:7F:51:0B:00:03',
}

export type Slot = SeasoningSlot & { igreName: string; min: number; max: number }

const loads: [igreCode: string, igreName: string, min: number, max: number][] = [
  ['OIL', '食用油', 5, 200],
  ['SALT', '盐', 1, 50],
  ['LIGHT_SOY', '生抽', 2, 100],
  ['SUGAR', '糖', 1, 60],
  ['DARK_SOY', '老抽', 1, 50],
  ['VINEGAR', '醋', 2, 100],
  ['WINE', '料酒', 2, 100],
  ['OYSTER', '蚝油', 5, 80],
]

/** Every dispenser is loaded alike. */
export const slots: Slot[] = loads.map(([igreCode, igreName, min, max], index) => ({ igreCode, igreName, min, max, slot: index + 1 }))

/** Its sauce is too thick for the short pulses of a calibration. */
export const refusesShots = ({ igreCode }: Slot) => igreCode === 'OYSTER'

export const pulsesOf = ({ max }: Slot) => [1, 2, 4, 8, 14, 20].map((step) => step * max)

/** The grams that each pulse of a slot has given. */
export type Calibration = { pulse: number[]; vol: number[] }

export const calibrationKey = (cgid: string, slot: number) => `${cgid}/${slot}`
