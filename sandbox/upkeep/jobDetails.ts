/*
 * Works out what the detail page of a seasoning job shows. A test lists three weighed shots from
 * one slot; any other job lists the slots it handles, each with its outcome. Both draw from dice
 * made from the job's id, so the details belong to the job and need no storage.
 */
import type { UpkeepRecordDetail } from '@/services/upkeep'

import type { Call } from '../frame/answers'
import { rounded } from '../history/figures'
import { diceFor, idOf, SEASONING_JOB, type SeasoningJob } from '../history/machineDay'
import { type Slot, slots } from '../stoves/records'

type Say = Call['say']

const OUTCOME = { failed: 1, done: 2, cancelled: 3 }
const [SHOT, TOLERANCE] = [12.5, 0.5]

const isSolid = ({ igreCode }: Slot) => igreCode === 'SALT' || igreCode === 'SUGAR'

/**
 * Solids and the rest are cleaned separately, and filling concerns only the slots that aren't
 * solid. Any other type takes all slots.
 */
function slotsFor({ type }: SeasoningJob): Slot[] {
  if (type === SEASONING_JOB.solidPipeCleaning) return slots.filter(isSolid)
  return type === SEASONING_JOB.pipeCleaning || type === SEASONING_JOB.pipeFilling ? slots.filter((slot) => !isSolid(slot)) : slots
}

/** A job goes through its slots in order, and one that is not completed stops at one of them. */
function seasoningsOf(job: SeasoningJob, say: Say): UpkeepRecordDetail {
  const handled = slotsFor(job)
  // The index of the slot where the job stopped. With 8 slots and a draw of 0.3 it is 2: slots 0
  // and 1 are done, slot 2 failed if the end was abnormal, and the rest are cancelled. A completed
  // job stops past the last slot, so all are done.
  const stop = job.end === 'completed' ? handled.length : Math.floor(diceFor(idOf(job))() * handled.length)
  const stoves = job.device.model === 'range' ? ['1号炉头', '2号炉头'].map((name) => ({ stoveCodeName: say(name) })) : null
  return {
    ingredientList: handled.map(({ igreCode, igreName, slot }, index) => ({
      ingredientId: igreCode,
      ingredientName: say(igreName),
      potTypeNoName: say(`${slot}号料位`),
      stoves,
      state: index < stop ? OUTCOME.done : index === stop && job.end === 'abnormal' ? OUTCOME.failed : OUTCOME.cancelled,
    })),
  }
}

/** Three shots; a test that was broken off got nothing from its last. */
function shotsOf(job: SeasoningJob, say: Say): UpkeepRecordDetail {
  const dice = diceFor(idOf(job))
  const { igreCode, igreName, slot } = slots[Math.floor(dice() * slots.length)]!
  // Strays up to 0.65 either way before rounding, a little beyond the tolerance of 0.5, so even a
  // completed test can have a failed shot.
  const weigh = () => rounded(SHOT + (dice() - 0.5) * 2.6 * TOLERANCE, 1)
  // The 0 of a broken-off test is 12.5 away from the target and therefore counts as failed.
  return {
    ingredientName: say(igreName),
    potTypeNoName: say(`${slot}号料位`),
    systemFeedWeight: SHOT,
    systemFeedErrorRange: TOLERANCE,
    ingredientList: [weigh(), weigh(), job.end === 'completed' ? weigh() : 0].map((grams) => ({
      ingredientId: igreCode,
      userFeedWeight: grams,
      feedTestResult: Math.abs(grams - SHOT) <= TOLERANCE ? 1 : 0,
    })),
  }
}

export const detailsOf = (job: SeasoningJob, say: Say) => (job.type === SEASONING_JOB.test ? shotsOf : seasoningsOf)(job, say)
