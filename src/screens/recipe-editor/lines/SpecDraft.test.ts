/*
 * Plays random user actions on a SpecDraft against a sandbox server whose answers may be late,
 * refused or lost, and checks that screen and server end with the same lines. Each seed gives its
 * own sequence of actions and troubles. A store subscription does the editor's part: it reads a
 * stale recipe again and lets the draft follow each new spec. Before anything is compared, the
 * queue is settled, the faults are cleared and a last read is made if needed.
 */
import { restored, store } from '@/app/store'
import { askUser } from '@/components/popups/askUser'
import { dispatch } from '@/core/state'
import { setToken } from '@/services/http/tokens'
import type { RecipeIngredient } from '@/services/recipes/specs'

import { recipeNamed } from '../../../../sandbox/recipes/kitchens'
import { officialIngredients } from '../../../../sandbox/recipes/pantry'
import { useSandbox } from '../../../../tests/useSandbox'
import { payOwedWeights } from '../shared/owedWeights'
import { settled } from '../shared/recipeQueue'
import { smartWeight } from './readEntries'
import { SpecDraft } from './SpecDraft'

// No dialog is on screen to answer, so a real question would never end.
jest.mock('@/components/popups/askUser', () => ({ askUser: jest.fn() }))

const sandbox = useSandbox()
const LINE = '/recipe/v2/recipe/ingredient'
const PATHS = [
  `${LINE}/create`,
  `${LINE}/update`,
  `${LINE}/updateBatchDelAndSort`,
  '/recipe/recipe/spec/update',
  '/recipe/recipe/spec/getDetail',
]
const DETAIL = '/recipe/merchant/recipe/getDetail'

/** The same numbers for the same seed. */
function chanceFrom(seed: number) {
  let state = seed
  // The state stays below 2147483647, so the quotient is below 1 and `of` never runs past its
  // list. The product stays small enough to be exact. A seed of 0 would give 0 for ever, which is
  // why the seeds start at 1: that one gives 48271 / 2147483647, about 0.00002, and so the first
  // choice.
  const next = () => (state = (state * 48271) % 2147483647) / 2147483647
  return { next, of: <T>(choices: T[]): T => choices[Math.floor(next() * choices.length)]! }
}

beforeAll(() => restored)

test.each(Array.from({ length: 25 }, (_, at) => at + 1))(
  'whatever answers are late, refused or lost, screen and server end alike: %i',
  async (seed) => {
    const chance = chanceFrom(seed)
    // About seven questions in ten get a yes. The answers draw from the same sequence as the
    // actions.
    jest.mocked(askUser).mockImplementation(async () => chance.next() < 0.7)
    setToken(sandbox().control.signIn('noodle'))
    await Promise.all([dispatch({ type: 'app/getUnits' }), dispatch({ type: 'app/getUnitFuns' })])
    const { recipeId, specs } = recipeNamed(sandbox().world, '番茄炒蛋')
    const [spec] = specs
    spec!.specValueSource = 2
    // The weight follows the steps' foods where there are any.
    if (seed % 2) spec!.program.ingredientSteps = []
    // The store is shared by all seeds, so what the last one left must go before the recipe is
    // read.
    dispatch({ type: 'recipe/resetData' })
    await dispatch({ type: 'recipe/getDetail', payload: { recipeId } })

    const reads: Promise<unknown>[] = []
    // A refused read is part of the test. Its failure is swallowed here, or waiting for `reads`
    // would end the case.
    const read = () => void reads.push(dispatch({ type: 'recipe/getDetail', payload: { recipeId, from: 'Refresh' } }).catch(() => {}))
    const held = () => store.getState().recipe
    const current = () => ({ ...held().currentSpec, specId: spec!.specId })
    const draft = new SpecDraft(current(), { recipeId, handelChangeIng() {} })
    // As the editor does.
    let [lastSpec, wasStale] = [held().currentSpec, false]
    const stop = store.subscribe(() => {
      const { currentSpec, isStale, recipeData } = held()
      const [isNewlyStale, isNewSpec] = [isStale && !wasStale, currentSpec !== lastSpec]
      // Both notes are brought up to date before read() or follow() runs. Either may change the
      // store and call this listener again, and with old notes the same change would be handled
      // twice.
      wasStale = isStale
      lastSpec = currentSpec
      if (isNewlyStale) read()
      if (isNewSpec) draft.follow(current(), recipeData.specValueScope)
    })

    // `known` gathers the ids of lines seen on the server, `deleted` those the user removed.
    // Together they show at the end whether a line vanished without being deleted.
    const [known, deleted] = [new Set<unknown>(), new Set<unknown>()]
    const lines = (kind: 0 | 1) => draft.getShown().lines[kind]
    const foods = officialIngredients.filter(({ ingredientType }) => ingredientType === 0)
    const seasonings = officialIngredients.filter(({ ingredientType }) => ingredientType === 1)
    async function act() {
      const kind = chance.of([0, 1] as const)
      const line = chance.of(lines(kind))
      const actions = [
        () => draft.addLine(kind),
        () => draft.pick(kind, line.key, chance.of(kind ? seasonings : foods)),
        () =>
          draft.enterQuantity(line.key, {
            text: String(300 + Math.floor(chance.next() * 200)),
            unit: { unitName: '克', unitSymbol: 'g' },
            unitSystem: '公制',
          }),
        () => draft.startAdjusting(),
        async () => {
          if (!draft.getShown().isAdjusting || !(await draft.mayDelete(line))) return
          deleted.add(line.id)
          // The lines are read again after the wait for mayDelete, so changes that arrived
          // meanwhile are kept.
          draft.arrange(
            kind,
            lines(kind).filter(({ key }) => key !== line.key),
          )
        },
        () => draft.getShown().isAdjusting && draft.arrange(kind, [...lines(kind)].reverse()),
        () => draft.finishAdjusting(),
        read,
      ]
      await chance.of(actions)()
    }
    for (let step = 0; step < 20; step++) {
      const path = chance.of([...PATHS, DETAIL])
      const trouble = chance.next()
      // Of the steps, about 20% plan a late answer, 10% a refusal, 10% a lost answer and 60%
      // nothing; 0.25, for example, refuses. The path is drawn apart from the action, so a fault
      // may wait for a later request.
      if (trouble < 0.2) sandbox().control.addFault({ path, times: 1, late: 150 })
      else if (trouble < 0.3) sandbox().control.refuse(path, 'no', 1)
      else if (trouble < 0.4) sandbox().control.addFault({ path, times: 1, lost: true })
      // The promise is kept without awaiting it, so that the next step can start while this one is
      // still being sent.
      const acting = act()
      for (const { id } of spec!.lines) known.add(id)
      // The user doesn't always wait.
      if (chance.next() < 0.5) await acting
    }
    // The order matters: work under way ends with its faults, and only then are they cleared, so
    // that the last finishAdjusting and read can succeed. `reads` is awaited twice because the
    // last read is added after the first wait.
    await settled(recipeId)
    await Promise.all(reads)
    sandbox().control.clearFaults()
    await draft.finishAdjusting()
    if (held().isStale) read()
    await Promise.all(reads)

    const facts = ({ id, ingredientName, ingredientQuantity }: Partial<RecipeIngredient>) => ({ id, ingredientName, ingredientQuantity })
    // A line without an id isn't on the server yet and has nothing to be compared with.
    const shown = [...lines(0), ...lines(1)].filter(({ id }) => id != null)
    // Sorting by id leaves the order of the lines out of the comparison.
    const byId = (one: { id?: unknown }, other: { id?: unknown }) => Number(one.id) - Number(other.id)
    expect(shown.map(facts).sort(byId)).toEqual(spec!.lines.map(facts).sort(byId))
    // The comparison above would also pass if both sides had lost the same line; this one catches
    // that.
    expect([...known].filter((id) => !deleted.has(id) && !spec!.lines.some((line) => line.id === id))).toEqual([])
    expect(held().currentSpec.specValue).toBe(spec!.specValue)
    await payOwedWeights(recipeId)
    // Once the owed weights are paid, smartWeight must have no other weight left to propose.
    expect(smartWeight(current(), '公制', held().recipeData.specValueScope)).toBeUndefined()
    stop()
  },
)
