/*
 * Derives a machine's reminders for one day from its jobs, with dice made from the machine and the
 * day. The whole day is always worked out first and cut to the wanted period last, so that ids
 * don't depend on the period asked for.
 */
import type { Device } from '../devices/records'
import { HOUR, MINUTE } from '../frame/spans'
import { diceFor, type MachineDay, SEASONING_JOB, seasoningJobsOf, wokJobsOf } from '../history/machineDay'

const STATE = { notStarted: 0, done: 1, timedOut: 2, reminded: 3, expired: 4 }

/** The number that means a precision test among the jobs. */
export const WOK_SEASONING = 4

export type Reminder = {
  id: string
  device: Device
  storeId: string | null
  type: number
  state: number
  remindedAt: number
  /**
   * Present only once the job has started.
   */
  job?: { startedAt: number; seconds: number }
}

const unheeded = [STATE.notStarted, STATE.reminded, STATE.timedOut, STATE.expired]

/** A machine reminds of each job that is due, and on some days of one more that nobody does. */
export function remindersOf(machineDay: MachineDay): Reminder[] {
  const { device, storeId, day, from, to, now } = machineDay
  const dice = diceFor(device.cgid, day.number, 'reminders')
  const wholeDay = { ...machineDay, from: day.from, to: day.to }
  // Tests are left out because their number stands for wok seasoning among reminders.
  const jobs = [
    ...seasoningJobsOf(wholeDay).filter(({ type }) => type !== SEASONING_JOB.test),
    ...wokJobsOf(wholeDay).flatMap((job) => (job.type === 'wokUpkeep' ? { ...job, type: WOK_SEASONING } : [])),
  ]
  // Each reminder precedes its job by 5 to 30 minutes; a draw of 0.5 makes it 17.5. A job still
  // ahead of now is merely reminded of.
  const reminders: Omit<Reminder, 'id' | 'device' | 'storeId'>[] = jobs.map((job) => ({
    type: job.type,
    remindedAt: job.startedAt - Math.round((5 + 25 * dice()) * MINUTE),
    ...(job.startedAt > now ? { state: STATE.reminded } : { state: job.end === 'completed' ? STATE.done : STATE.timedOut, job }),
  }))
  if (dice() < 0.4) {
    // On a full hour, 9 to 21 hours after the day's start.
    const remindedAt = day.from + Math.round(9 + 12 * dice()) * HOUR
    reminders.push({ type: Math.floor(dice() * 6), state: unheeded[Math.floor(dice() * unheeded.length)]!, remindedAt })
  }
  // The index enters the id, so numbering must come before filtering.
  return reminders
    .map((reminder, index) => ({ ...reminder, device, storeId, id: `R-${device.cgid}-${day.number}-${index}` }))
    .filter(({ remindedAt }) => remindedAt >= from && remindedAt <= to)
}
