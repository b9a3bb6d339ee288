/*
 * Serves the cooking programs of recipe specs: reading and saving steps, the lane config of the
 * machine, preset ingredients and the program in words. A saved program goes through
 * acceptProgram, which checks the timing across all lanes and then brings the steps to one stored
 * form. Only then is the recipe changed, so a refused program leaves the old one in place.
 * Programs in words are kept apart, in specTexts by spec id.
 */
import type { PresetGroup, StepKind, StoredLaneStep, StoredLaneSteps } from '@/services/recipes/laneSteps'
import type { changeToText, getTextContent, NaturalTextContent } from '@/services/recipes/naturalText'
import type { batchUpdateSteps, getPresetMateriel, getRecordConfig, getRecordSteps } from '@/services/recipes/programs'

import { answers, type Handlers, Refusal } from '../frame/answers'
import type { Family } from '../frame/family'
import { change, kitchenOf, recipeOf, specOf } from '../recipes/kitchens'
import { dispensedCodes } from '../recipes/pantry'
import { emptyProgram, type Kitchen, nextId, type Recipe, type Spec } from '../recipes/records'
import { english } from './english'
import { laneConfigOf } from './laneConfigs'

declare module '../frame/world' {
  interface Records {
    /** The programs that were saved in words, by the id of their spec. */
    specTexts: Map<number, NaturalTextContent>
  }
}

const KINDS = Object.keys(emptyProgram()) as StepKind[]
/**
 * Kinds in one group share their seconds: an ingredient step and a feed box step may not both
 * stand at second 30, while a prompt may join either. The end is left out because it has a rule of
 * its own.
 */
const SLOTS: StepKind[][] = [['promptSteps'], ['ingredientSteps', 'feedBoxSteps'], ['deviceSteps']]
/**
 * With neither field set this gives NaN, which the integer check in checkProgram refuses.
 */
const secondOf = ({ index, pointTime }: StoredLaneStep) => index ?? pointTime ?? NaN

function checkProgram(program: StoredLaneSteps) {
  const secondsOf = (kind: StepKind) => (program[kind] ?? []).map(secondOf)
  for (const seconds of KINDS.map(secondsOf)) {
    // Has to come before the order check, since comparisons with NaN are false and would let it
    // through.
    if (seconds.some((second) => !Number.isInteger(second) || second < 0)) throw new Refusal(4000, '步骤时间不正确')
    // Equal neighbours pass here; the slot check below catches them.
    if (seconds.some((second, at) => at > 0 && second < seconds[at - 1]!)) throw new Refusal(4000, '步骤未按时间排序')
  }
  const slots = SLOTS.map((kinds) => kinds.flatMap(secondsOf))
  // Ingredients at 12 and 30 with a box at 30 make three seconds but two distinct ones, so they
  // are refused.
  if (slots.some((seconds) => new Set(seconds).size < seconds.length)) throw new Refusal(4000, '同一秒内存在冲突的步骤')
  // Without an end step the limit is Infinity and any second passes. With an end at 150, a step at
  // 150 is already too late.
  const [end = Infinity, ...furtherEnds] = secondsOf('completeSteps')
  if (furtherEnds.length || slots.flat().some((second) => second >= end)) throw new Refusal(4000, '烹饪结束必须在最后一个步骤之后')
}

/** Refuses a program that breaks the rules of the lanes; else gives it as it is kept, every step with an id. */
export function acceptProgram(kitchen: Kitchen, program: StoredLaneSteps): StoredLaneSteps {
  checkProgram(program)
  // Writes the one second into both index and pointTime, so readers of either agree. Fields not
  // listed here are dropped.
  const kept = (step: StoredLaneStep): StoredLaneStep => ({
    id: step.id ?? nextId(kitchen),
    index: secondOf(step),
    pointTime: secondOf(step),
    startCondition: step.startCondition ?? null,
    endCondition: step.endCondition ?? null,
    stopHeating: step.stopHeating ?? null,
    data: step.data ?? null,
  })
  // Goes by KINDS, so a kind missing from the input becomes an empty list and an unknown one is
  // dropped.
  return Object.fromEntries(KINDS.map((kind) => [kind, (program[kind] ?? []).map(kept)]))
}

const SAUCES = ['生抽', '老抽', '料酒', '香醋', '蚝油']

/** The sauces that the machine dispenses go in together; all else is loose. */
function presetOf(kitchen: Kitchen, recipe: Recipe, { lines }: Spec): PresetGroup[] {
  const dispensed = dispensedCodes(kitchen, recipe.combinationCode)
  const items = lines.map(({ id: _id, ...line }) => ({
    ...line,
    ingredientUnit: 'g',
    auto: dispensed.includes(line.ingredientCode),
    brand: null,
  }))
  // Both conditions count: a sauce the machine does not dispense goes to the others, and so does a
  // dispensed ingredient that is not in SAUCES. A group left empty is not sent.
  const sauces = items.filter(({ auto, ingredientName }) => auto && SAUCES.includes(ingredientName))
  return [
    { groupName: 'liquid', ingredientList: sauces },
    { groupName: 'others', ingredientList: items.filter((item) => !sauces.includes(item)) },
  ].filter(({ ingredientList }) => ingredientList.length)
}

/**
 * Merges the lanes by time, one line a step, such as 第120秒，底面金黄后翻面. Steps without a description,
 * such as the end, are skipped.
 */
const programInWords = (program: StoredLaneSteps): string =>
  Object.values(program)
    .flatMap((steps) => steps ?? [])
    .filter(({ data }) => data?.description)
    .sort((one, other) => secondOf(one) - secondOf(other))
    .map((step) => `第${secondOf(step)}秒，${step.data?.description}`)
    .join('\n')

const lanes: Handlers = {
  'GET /recipe/v2_2/recipe/step/list': answers<typeof getRecordSteps>((call) => specOf(call, call.query.specId).spec.program),
  'GET /recipe/recipe/lane/config': answers<typeof getRecordConfig>((call) =>
    laneConfigOf(recipeOf(call, call.query.recipeId).combinationCode, call.say),
  ),
  'GET /recipe/v2/recipe/step/getPresetMateriel': answers<typeof getPresetMateriel>((call) => {
    const { recipe, spec } = specOf(call, call.query.specId)
    return presetOf(kitchenOf(call), recipe, spec)
  }),
  'POST /recipe/v2_2/recipe/step/batchUpdate': answers<typeof batchUpdateSteps>((call) => {
    // Without a specId the first spec of the recipe is meant.
    const { recipe, spec } = specOf(call, call.body.specId ?? recipeOf(call, call.body.recipeId).specs[0]?.specId)
    // A specId may belong to another recipe than the one named in the body, so the two must be the
    // same object.
    if (recipe !== recipeOf(call, call.body.recipeId)) throw new Refusal(4040, '规格不存在')
    const program = acceptProgram(kitchenOf(call), call.body.steps)
    change(call, recipe)
    spec.program = program
  }),
  'GET /recipe/natural-language/recipe/getContent': answers<typeof getTextContent>(
    (call) => call.world.specTexts.get(specOf(call, call.query.specId).spec.specId) ?? { content: null, preview: null },
  ),
  'POST /recipe/natural-language/recipe/lane/objectToText': answers<typeof changeToText>(({ body }) => programInWords(body.steps)),
}

export const programs: Family = { records: { specTexts: () => new Map() }, business: lanes, english }
