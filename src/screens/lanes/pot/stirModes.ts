/*
 * Holds the values that motion fields take and derives the stir mode from them. Callers compare
 * the result by identity with the constants here.
 */
import type { DeviceStepData } from '@/services/recipes/laneSteps'

/**
 * The same digit differs by field: "1" is clockwise as a direction but standstill as a speed.
 */
export const DirectionEnum = { Clockwise: '1', Anticlockwise: '2', Swing: '3' } as const
export const SpeedEnum = { Static: '1', Slow: '2', IntermediateSpeed: '3', HighSpeed: '4' } as const
/** Of `stirState`. */
export const STIRRING = '1'
export const NOT_STIRRING = '2'

export const COUNTER_STIR = { value: '0', name: '逆向搅拌' }
export const CO_STIR = { value: '1', name: '同向搅拌' }
export const NO_STIR = { value: '2', name: '不搅拌' }
export const SWING = { value: '3', name: '摇摆' }
export const FULL_STOP = { value: '4', name: '全停止' }
/** The names are source texts. */
export const StirMode = [COUNTER_STIR, CO_STIR, NO_STIR, SWING, FULL_STOP]

/** A mode is not stored: it is read from the values that it sets. */
export function getStirMode({ speed, stirSpeed, relativeDirection, direction, power }: DeviceStepData) {
  // The order decides overlaps: with direction "2" and relative direction "1", a stir speed of "1"
  // still counts as counter-stirring.
  if (relativeDirection === DirectionEnum.Clockwise && direction === DirectionEnum.Anticlockwise) return COUNTER_STIR
  if (relativeDirection === DirectionEnum.Clockwise && direction === DirectionEnum.Clockwise) return CO_STIR
  if (stirSpeed === SpeedEnum.Static && direction === DirectionEnum.Anticlockwise) return NO_STIR
  if (direction === DirectionEnum.Swing) return SWING
  // Reached only without an earlier match, so direction "2" with everything at rest is `NO_STIR`.
  if (power === '0' && stirSpeed === SpeedEnum.Static && speed === SpeedEnum.Static) return FULL_STOP
  return undefined
}
