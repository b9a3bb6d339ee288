/*
 * Tells the story of a single run as a list of timed messages. It walks through the recipe's steps
 * until the run's end, adds mishaps decided by dice made from the run's id, closes with a message
 * that depends on the status, and finally hides what lies after now.
 */
import type { CookProcessStep } from '@/services/cookRecords'

import { stepsOf } from '../recipes/records'
import { diceFor, idOf, RUN, type Run } from './machineDay'

/**
 * Values for processType; plain is the default in message.
 */
const STEP = { plain: 0, byHand: 1, alert: 2, cookedAgain: 4 }
/**
 * Values for autoFlag: how an ingredient got into the wok.
 */
const FED = { automatically: 1, byHand: 2, byHandAfterAll: 3 }

/**
 * Fills the ingredient fields with neutral values; steps that feed something spread this first and
 * then overwrite them.
 */
const message = (startTime: number, processOperationMessage: string, processType = STEP.plain): CookProcessStep => ({
  ...{ startTime, processOperationMessage, processType },
  ...{ standardPortion: null, auto: null, autoFlag: 0, ingredientType: null },
})

/** Half of the runs that break off were cancelled at the machine. */
export const isCancelledByUser = (run: Run) => run.status === RUN.cancelled || (run.status === RUN.terminated && run.index % 2 === 0)

/** What happened in a run up to `now`: the recipe's steps as far as it came, and what went otherwise. */
export function timelineOf(run: Run, now: number, say: (text: string) => string): CookProcessStep[] {
  if (run.status === RUN.waiting) return []
  const { startedAt, dish, status } = run
  const endedAt = startedAt + run.milliseconds
  const dice = diceFor(idOf(run))
  const steps = [message(startedAt, say('开始烹饪'))]

  // A step's index counts seconds from the start: 90 means 90,000 ms later. The sorting lets the
  // loop stop at the first step past the end.
  for (const { index, data } of stepsOf(dish.spec).sort((one, other) => (one.index ?? 0) - (other.index ?? 0))) {
    const startTime = startedAt + (index ?? 0) * 1000
    if (startTime > endedAt) break
    // Ingredients may sit in the step itself or in its feed boxes. The description is shown only
    // when there are none.
    const added = [...(data?.ingredients ?? []), ...(data?.feedBoxs ?? []).flatMap((box) => box.ingredients ?? [])]
    if (!added.length && data?.description) steps.push(message(startTime, data.description))
    for (const { ingredientName, ingredientQuantity, ingredientType, auto } of added) {
      // The dice are rolled for automatic ingredients only. An extra roll here would shift the
      // results of the later ones.
      const hasRunOut = Boolean(auto) && dice() < 0.12
      if (hasRunOut) steps.push(message(startTime, say('调料余量不足，请手动添加'), STEP.alert))
      steps.push({
        ...message(startTime, ingredientName ?? ''),
        standardPortion: Number(ingredientQuantity ?? 0),
        ingredientType,
        auto: Boolean(auto) && !hasRunOut,
        autoFlag: hasRunOut ? FED.byHandAfterAll : auto ? FED.automatically : FED.byHand,
      })
    }
  }

  // Both extra steps share the end time, so they must be pushed before the closing message to
  // appear above it.
  if (status === RUN.done && dice() < 0.15) {
    const salt = { standardPortion: 2, ingredientType: 1, auto: false, autoFlag: FED.byHand }
    steps.push({ ...message(endedAt, '盐', STEP.byHand), ...salt }, message(endedAt, say('继续加热'), STEP.cookedAgain))
  }
  // The check for a cancelled run has to precede the one for terminated, as it claims terminated
  // runs with an even index.
  if (status === RUN.done) steps.push(message(endedAt, say('烹饪完成')))
  else if (isCancelledByUser(run)) steps.push(message(endedAt, say('用户取消了烹饪')))
  else if (status === RUN.terminated) steps.push(message(endedAt, say('锅底温度过高，已停止加热'), STEP.alert))
  else if (status === RUN.endedByHand) steps.push(message(endedAt, say('提前出锅')))
  // Cut off last, so that now has no influence on the rolls.
  return steps.filter(({ startTime }) => startTime! <= now)
}
