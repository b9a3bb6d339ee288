/*
 * Reads a step's condition strings to tell what it waits for, and words that for the user.
 */
import { translate } from '@/i18n/translate'
import type { LaneStep } from '@/services/recipes/laneSteps'

/** The condition that the device's confirm key meets. */
export const ENTER = 'enter=1'

/**
 * Only the beginning counts, so `T2=80` matches.
 */
export const isTemperature = (condition?: string | null): boolean => /^(temperature|T[123])/.test(condition ?? '')

/**
 * An end condition wins over a start condition.
 */
export function getConfirmConditionText({ startCondition, endCondition }: LaneStep): string {
  if (isTemperature(endCondition)) return translate('温度到达后进行下一步')
  if (endCondition === ENTER) return translate('按确认结束步骤')
  return startCondition === ENTER ? translate('按确认开始步骤') : ''
}
