/*
 * Queries the three upkeep lists over HTTP as a signed-in user and checks that a week of sample
 * history covers all types and states, and that the filters narrow it.
 */
import { useSandbox } from '../../tests/useSandbox'
import { loopback } from '../settings'

const sandbox = useSandbox()

type Row = { upkeepType: unknown; state: number }

// The lists name the same filters differently, so each row brings its own field names and its
// number of states.
test.each([
  ['ingr/upkeep', ['upkeepStartTime', 'upkeepEndTime', 'states', 'stores'], 3],
  ['ingredient/remind', ['remindStartTime', 'remindEndTime', 'stateList', 'storeList'], 5],
  ['wok/upkeep', ['startTimeFrom', 'startTimeTo', 'states', 'storeIds'], 3],
] as const)('%s has records of every type and state, which its filters narrow', async (list, [from, to, states, stores], stateCount) => {
  const { ports, control } = sandbox()
  const find = async (filter: object): Promise<Row[]> => {
    // The large size keeps everything on one page, since the counts below compare whole results.
    // The given filter is spread last and so replaces the empty states.
    const answer = await fetch(`http://${loopback}:${ports.business}/catering-report/ods/${list}/merchantAppQuery`, {
      method: 'POST',
      headers: { 'Content-Type': 'application/json', Authorization: `Bearer ${control.signIn('noodle').accessToken}` },
      body: JSON.stringify({ page: 0, size: 5000, [from]: Date.now() - 7 * 86_400_000, [to]: Date.now(), [states]: [], ...filter }),
    })
    return (await answer.json()).data.content
  }
  const all = await find({})
  expect(new Set(all.map(({ upkeepType }) => upkeepType)).size).toBe(6)
  expect(new Set(all.map(({ state }) => state)).size).toBe(stateCount)
  expect(await find({ [states]: [1] })).toHaveLength(all.filter(({ state }) => state === 1).length)
  // No stores means no records, whereas the empty states in find restrict nothing.
  expect(await find({ [stores]: [] })).toEqual([])
})
