/*
 * Gives a step its background and accent colours: prompts by their kind, the others by whether
 * slotOf puts them in ING's slot.
 */
import { type StepKind, TYPES } from '@/services/recipes/laneSteps'

import { slotOf } from './spaceProgram'

export const STEP_IMAGE_WIDTH = 1034
export const STEP_IMAGE_HEIGHT = 884

export function getColorByType(kind: StepKind): [background: string, accent: string] {
  if (kind === TYPES.PROMPT) return ['#D8F2ED', '#3CBCA3']
  return slotOf(kind) === TYPES.ING ? ['#E1EFFF', '#288BFD'] : ['#FFF0E7', '#FC9153']
}
