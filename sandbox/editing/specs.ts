/*
 * Manages the specs of a recipe and the preparations of each spec. Blank, copied and converted
 * specs all enter a recipe through addSpec, which enforces the machine's limit and settles the
 * name, while ownFields picks what a request may set, for new specs and updates alike. Copying and
 * converting take a copy first, scale that copy if asked to, and add it last, so a refusal on the
 * way leaves the recipe's list of specs as it was.
 */
import type {
  adjustSpecs,
  checkSpecConvertible,
  convSpec,
  copySpecs,
  createSpec,
  getAllCopiesUnit,
  getPreparations,
  getSpecDetail,
  getSpecList,
  NewSpec,
  updatePreparations,
  updateSpec,
} from '@/services/recipes/specs'

import { answers, type Call, type Handlers, Refusal } from '../frame/answers'
import { combinationOf } from '../recipes/combinations'
import { kitchenOf, recipeOf, specOf } from '../recipes/kitchens'
import { copyOfSpec, newSpec, type Recipe, type Spec } from '../recipes/records'
import { copiesUnits, specDetailOf } from '../recipes/views'
import { recipeToEdit, specToEdit } from './rights'
import { IN_PROPORTION, scale } from './scaling'

type Asked = Omit<NewSpec, 'recipeId'>

/**
 * An emptied input arrives as '' and is kept as null; 0 stays 0.
 */
const numberOrNull = (value: number | '' | null) => (value === '' ? null : value)

/** The spec's own fields among those that a request carries; never its lines or steps. */
function ownFields(recipe: Recipe, asked: Asked, spec?: Spec): Partial<Spec> {
  const { specName, specNameSource, specValue, specValueSource, specCopies, copiesUnitCode } = asked
  // An update passes its own spec, so that keeping the name isn't a clash. A new spec passes none
  // and is compared with all of them.
  if (recipe.specs.some((other) => other !== spec && other.specName === specName)) throw new Refusal(4002, '菜谱规格不允许同名')
  // Spreading false, undefined or '' adds nothing, so fields that the request leaves out keep
  // their values. specValue and specCopies are tested against undefined and not for truth, because
  // '' and null have to be able to clear them.
  return {
    ...(specName && { specName, specNameSource: specNameSource ?? 2 }),
    ...(specValue !== undefined && { specValue: numberOrNull(specValue) }),
    ...(specValueSource && { specValueSource }),
    ...(specCopies !== undefined && { specCopies: numberOrNull(specCopies) }),
    ...(copiesUnitCode && { copiesUnitCode }),
  }
}

/** Adds a spec as far as the recipe's device allows; one that comes without a name gets the first free number. */
export function addSpec({ say }: Pick<Call, 'say'>, recipe: Recipe, spec: Spec, asked: Asked = {}): Spec {
  const { specLimit } = combinationOf(recipe.combinationCode)
  if (recipe.specs.length >= specLimit) throw new Refusal(4003, `该设备最多支持${specLimit}个规格`)
  // Counting starts after the number of specs, so gaps aren't filled: with 规格1 and 规格3 the search
  // starts at 3, finds it taken and ends at 规格4. Names are compared as `say` gives them, which is
  // also how they are stored.
  let number = recipe.specs.length + 1
  while (recipe.specs.some(({ specName }) => specName === say(`规格${number}`))) number++
  const named = { specName: say(`规格${number}`), specNameSource: 1 }
  // Later sources win: the numbered name, then the source of a given weight, then what the request
  // states itself. ownFields runs before anything is assigned or pushed, so a duplicate name
  // leaves both the spec and the recipe as they were.
  recipe.specs.push(Object.assign(spec, named, asked.specValue ? { specValueSource: 1 } : {}, ownFields(recipe, asked)))
  return spec
}

/** In kg: the output weight, else the weight of the foods. */
const weightOf = ({ specValue, lines }: Spec) =>
  specValue || lines.reduce((grams, line) => grams + (line.ingredientType === 0 ? (line.ingredientQuantity ?? 0) : 0), 0) / 1000

export const specHandlers: Handlers = {
  'GET /recipe/sys/copiesUnit/getAll': answers<typeof getAllCopiesUnit>(({ say }) =>
    copiesUnits.map((unit) => ({ ...unit, unitName: say(unit.unitName) })),
  ),
  'GET /recipe/recipe/spec/list': answers<typeof getSpecList, { recipeId: string }>((call) => {
    const recipe = recipeOf(call, call.query.recipeId)
    return recipe.specs.map((spec) => {
      // Only the summary goes out, without lines or steps; it is taken from specDetailOf so that
      // it agrees with the detail request.
      const { specId, specName, specNameSource, specValue, specCopies, copiesUnitCode, copiesUnitName } = specDetailOf(
        kitchenOf(call),
        recipe,
        spec,
      )
      return { specId, specName, specNameSource, specValue, specCopies, copiesUnitCode, copiesUnitName }
    })
  }),
  'GET /recipe/recipe/spec/getDetail': answers<typeof getSpecDetail, { specId: string }>((call) => {
    const { recipe, spec } = specOf(call, call.query.specId)
    return specDetailOf(kitchenOf(call), recipe, spec)
  }),

  'POST /recipe/recipe/spec/create': answers<typeof createSpec>((call) => {
    const { specId } = addSpec(call, recipeToEdit(call, call.body.recipeId), newSpec(kitchenOf(call), { specName: '' }), call.body)
    return { specId }
  }),
  'POST /recipe/recipe/spec/copy': answers<typeof copySpecs>((call) => {
    const { recipeId, srcSpecId, convCoeff } = call.body
    const copy = copyOfSpec(kitchenOf(call), specOf(call, srcSpecId).spec)
    if (convCoeff) {
      const { srcSpecValue, targetSpecValue, materialConvCoeff, ingrConvCoeff, stepConvCoeff } = convCoeff
      // Zero is refused too, since scaling divides by the smaller of the two weights.
      if (!srcSpecValue || !targetSpecValue) throw new Refusal(4001, '请输入出品量')
      scale(copy, srcSpecValue, targetSpecValue, { foods: materialConvCoeff, seasonings: ingrConvCoeff, times: stepConvCoeff })
    }
    addSpec(call, recipeToEdit(call, recipeId), copy, call.body)
  }),
  'GET /recipe/recipe/spec/checkConv': answers<typeof checkSpecConvertible>((call) => ({
    convertible: recipeOf(call, call.query.recipeId).specs.some(weightOf),
  })),
  'POST /recipe/recipe/spec/conv': answers<typeof convSpec>((call) => {
    const { recipeId, specValue } = call.body
    if (!specValue) throw new Refusal(4001, '请输入出品量')
    const recipe = recipeToEdit(call, recipeId)
    const distance = (spec: Spec) => Math.abs(weightOf(spec) - specValue)
    // Specs that weigh nothing can't be scaled and drop out. Those with lines come first, then the
    // closest weight: for 2 kg, a spec of 1.5 kg with lines beats one of 2 kg without. The filter
    // makes a new array, so sorting doesn't reorder the recipe's specs.
    const [nearest] = recipe.specs
      .filter(weightOf)
      .sort((one, other) => Number(!one.lines.length) - Number(!other.lines.length) || distance(one) - distance(other))
    if (!nearest) throw new Refusal(4006, '没有可转换的规格')
    const copy = copyOfSpec(kitchenOf(call), nearest)
    scale(copy, weightOf(nearest), specValue, IN_PROPORTION)
    // The body carries the target specValue, which replaces the weight copied from the source.
    addSpec(call, recipe, copy, call.body)
  }),

  'POST /recipe/recipe/spec/update': answers<typeof updateSpec>((call) => {
    const { recipe, spec } = specToEdit(call, call.body.specId)
    Object.assign(spec, ownFields(recipe, call.body, spec))
  }),
  'POST /recipe/recipe/spec/delAndSort': answers<typeof adjustSpecs>((call) => {
    const recipe = recipeToEdit(call, call.body.recipeId)
    // Specs take the order of the request, and those it doesn't name are deleted: 1, 2, 3 with [3,
    // 1] become 3, 1. Unknown ids are skipped, so a list of nothing else ends in the refusal
    // below.
    const kept = call.body.specs.flatMap((asked) => recipe.specs.filter(({ specId }) => specId === Number(asked.specId)))
    if (!kept.length) throw new Refusal(4001, '至少保留一个菜谱规格')
    recipe.specs = kept
  }),

  'GET /recipe/v2/recipe/preparation/list': answers<typeof getPreparations>((call) => {
    const { preparations } = specOf(call, call.query.specId).spec
    return preparations.length ? preparations : null
  }),
  'POST /recipe/v2/recipe/preparation/batchUpdate': answers<typeof updatePreparations>((call) => {
    // Replaces the whole list. Empty texts and images become null, and an entry without an index
    // sorts as 0.
    specToEdit(call, call.body.specId).spec.preparations = call.body.preparations
      .map(({ image, description, index }) => ({ image: image || null, description: description || null, index }))
      .sort((one, other) => (one.index ?? 0) - (other.index ?? 0))
  }),
}
