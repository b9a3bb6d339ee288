/*
 * Turns a task as the server gives it into what a screen shows: rows, a percentage and a status
 * text with its colour. `responseOf` parses the response, `extendOf` the text nested in it, and
 * `outcomesOf` indexes the ended items by id, from which both row builders look up their statuses.
 * Text that can't be parsed counts as empty, so a damaged task gives fewer details and no
 * exception. Nothing is stored between calls.
 */
import { ACCENT_COLOR, LINK_COLOR } from '@/components/basics/theme'
import { translate } from '@/i18n/translate'
import type { RecipeListItem } from '@/services/recipes/library'
import type { ServerId } from '@/services/recipes/ServerId'
import {
  type MerchantTask,
  TASK_STATUS_DONE,
  TASK_STATUS_ERROR,
  type TaskExtend,
  type TaskParam,
  type TaskResponse,
} from '@/services/tasks'

/** Milliseconds from one answer about a conversion to the next read. */
export const TASK_POLLING_INTERVAL = 3000

type Outcome = 'success' | 'error'

/**
 * Unlike a recipe, a spec always has a status: "loading" stands for one whose end isn't known.
 */
type ProgressSpec = { id: string; name: string; status: Outcome | 'loading'; errorMessage?: string }

/** A recipe of a conversion; it has no status while it is worked on. */
export type ProgressRecipe = { id: ServerId; recipeName: string; status?: Outcome; errorMessage?: string; specs: ProgressSpec[] }

export type PurchaseTaskRecipe = {
  /**
   * Text that also serves for failed rows without a `goodsId`, for which it is made up from other
   * fields and the index.
   */
  id: string
  recipeName: string
  recipeImage?: string | null
  combinationName?: string | null
  status?: Outcome
  failureReason?: string | null
}

/**
 * A missing or unknown state counts as not completed, so `followTask` goes on reading.
 */
export const isTaskCompleted = (taskState?: string | null) => taskState === TASK_STATUS_DONE || taskState === TASK_STATUS_ERROR

/** What a task carries as JSON text, or already parsed. */
export function safeJsonParse<T>(value: string | T | null | undefined, fallback: T): T {
  if (typeof value !== 'string') return value || fallback
  try {
    // The text "null" parses without an error, but to null; the fallback replaces it so that
    // callers can read fields from the result. The shape of the parsed value isn't checked.
    return JSON.parse(value) ?? fallback
  } catch {
    return fallback
  }
}

export const responseOf = (task: MerchantTask) => safeJsonParse<TaskResponse>(task.taskResponse, {})
export const extendOf = (task: MerchantTask) => safeJsonParse<TaskExtend>(responseOf(task).extend, {})

function recipesOf(task: MerchantTask) {
  const { recipes } = safeJsonParse<TaskParam>(task.taskParam, {})
  // Parsing doesn't prove that this is a list, and the callers use `length` and `map` on it.
  return Array.isArray(recipes) ? recipes : []
}

/** How the items of a task have ended, by their ids as text. */
function outcomesOf(task: MerchantTask) {
  // Ids may come as numbers or as text, so all are compared as text: 12 and "12" are the same
  // spec. A list that is absent gives an empty map or set.
  const { failRecipes, failSpecs, successRecipeIds, successSpecIds } = extendOf(task)
  return {
    recipeReasons: new Map(failRecipes?.map(({ recipeId, failReason }) => [String(recipeId), failReason ?? ''])),
    specReasons: new Map(failSpecs?.map(({ specId, failReason }) => [String(specId), failReason ?? ''])),
    doneRecipes: new Set(successRecipeIds?.map(String)),
    doneSpecs: new Set(successSpecIds?.map(String)),
  }
}

const convertibleSpecs = ({ convInfo }: RecipeListItem) => convInfo?.specs?.filter(({ allowConv }) => allowConv) ?? []

/** The rows of a conversion; of the recipes that it was started with as long as the task names none. */
export function buildProgressRecipes(task: MerchantTask, fallback: RecipeListItem[] = []): ProgressRecipe[] {
  const { recipeReasons, specReasons, doneRecipes, doneSpecs } = outcomesOf(task)
  // The mark for items that the answer doesn't name. Only a failed task settles them; after a
  // finished one such a recipe has no status and its specs stay "loading".
  const unnamed = task.taskState === TASK_STATUS_ERROR ? 'error' : undefined
  const own = recipesOf(task)
  // The recipes that the task names win as soon as there is one; the two lists are never mixed.
  // Those of the fallback show only their convertible specs.
  const recipes = own.length ? own : fallback.map((recipe) => ({ ...recipe, specs: convertibleSpecs(recipe) }))

  return recipes.map(({ recipeId, recipeName, specs }) => {
    const id = String(recipeId)
    // The reason itself decides on failure, so a recipe listed with an empty reason isn't marked
    // as failed by it.
    const reason = recipeReasons.get(id)
    return {
      id,
      recipeName: recipeName ?? '',
      errorMessage: reason,
      status: reason ? 'error' : doneRecipes.has(id) ? 'success' : unnamed,
      specs: (specs ?? []).map(({ specId, specName }) => {
        const id = String(specId)
        const errorMessage = specReasons.get(id)
        // The order matters: a failed recipe fails all its specs, even one listed as successful,
        // then the spec's own failure counts, then its success.
        const status = reason || errorMessage ? 'error' : doneSpecs.has(id) ? 'success' : (unnamed ?? 'loading')
        return { id, name: specName ?? '', errorMessage, status }
      }),
    }
  })
}

/** The rows of a purchase: only those that failed, when the task tells of them in detail. */
export function buildBatchPurchaseTaskRecipes(task: MerchantTask): PurchaseTaskRecipe[] {
  const { failDetails } = extendOf(task)
  if (failDetails?.length) {
    // The index in a made-up id keeps rows apart that share an image or a name. `goodsId` is
    // turned into text before the test, since the number 0 would otherwise be taken for a missing
    // id.
    return failDetails.map(({ goodsId, recipeName, recipeImage, deviceProduct, reason }, at) => ({
      id: String(goodsId ?? '') || `${recipeImage || recipeName || 'recipe'}-${at}`,
      recipeName: recipeName ?? '',
      recipeImage,
      combinationName: deviceProduct,
      status: 'error',
      failureReason: reason,
    }))
  }

  const { recipeReasons, doneRecipes } = outcomesOf(task)
  // A finished purchase counts unnamed recipes as successful, where a conversion leaves them open.
  const unnamed = task.taskState === TASK_STATUS_DONE ? 'success' : task.taskState === TASK_STATUS_ERROR ? 'error' : undefined
  return recipesOf(task).map(({ recipeId, recipeName, recipeImage, combinationName }) => {
    const id = String(recipeId)
    const failureReason = recipeReasons.get(id)
    const status = failureReason ? 'error' : doneRecipes.has(id) ? 'success' : unnamed
    return { id, recipeName: recipeName ?? '', recipeImage, combinationName, status, failureReason }
  })
}

/** Only what has succeeded moves the percentage. */
export function getTaskProgressInfo(task: MerchantTask) {
  const response = responseOf(task)
  // A missing count or one that isn't a number becomes 0, so NaN can't reach the percentage.
  const success = Number(response.success) || 0
  const total = Number(response.total) || 0
  // The check of `total` avoids a division by zero. 1 of 8 gives 12.5, which rounds to 13.
  return { progress: total > 0 ? Math.round((success * 100) / total) : 0, success, total, taskState: task.taskState ?? '' }
}

export const getTaskProgressDetail = (task: MerchantTask, fallback: RecipeListItem[] = []) => ({
  ...getTaskProgressInfo(task),
  recipes: buildProgressRecipes(task, fallback),
})

/** A task may run to its end though some of its items, or all, have failed. */
export function getTaskStatusMeta(task: MerchantTask) {
  const { success, fail } = responseOf(task)
  const hasFailures = Number(fail) > 0
  // A task that is done with 2 failed and none successful counts as failed; with 2 failed and 3
  // successful it gets as far as the partial failure below.
  if (task.taskState === TASK_STATUS_ERROR || (task.taskState === TASK_STATUS_DONE && hasFailures && !Number(success))) {
    return { statusText: translate('失败'), statusColor: '#EA4335' }
  }
  if (task.taskState === TASK_STATUS_DONE) {
    return hasFailures
      ? { statusText: translate('部分失败'), statusColor: ACCENT_COLOR }
      : { statusText: translate('成功'), statusColor: '#33B679' }
  }
  return { statusText: translate('进行中'), statusColor: LINK_COLOR }
}
