import { translate } from '@/i18n/translate'
import type { RecipeListQuery, RecipeStatus } from '@/services/recipes/library'
import type { ServerId } from '@/services/recipes/ServerId'

export const MARKS = ['启用', '停用', '正式', '草稿'] as const
/** The last three are those of single lists, which turn them into their own fields of the query. */
export type Mark = (typeof MARKS)[number] | '不可回收' | '可回收' | '转换过'

/** Chinese has one word for enabling and for being enabled; the other languages have two. */
const STATE_TEXTS: Partial<Record<Mark, string>> = { 启用: '启用（状态）', 停用: '停用（状态）' }
export const markName = (mark: Mark) => translate(STATE_TEXTS[mark] ?? mark)

export type OptionKind = 'groups' | 'storeGroups' | 'creators' | 'devices'
export type Option = { id: ServerId; name: string }
export type OptionLists = Record<OptionKind, Option[]>

/** What the user has chosen to narrow a list of recipes: of each kind the ids. */
export type RecipeFilter = Record<OptionKind | 'marks', ServerId[]>

export const NO_FILTER: RecipeFilter = { marks: [], groups: [], storeGroups: [], creators: [], devices: [] }

/** The filter without what the lists no longer offer, which the user could neither see nor take back. */
export function offeredOf(filter: RecipeFilter, lists: OptionLists): RecipeFilter {
  const kept = (kind: OptionKind) => lists[kind].map(({ id }) => id).filter((id) => filter[kind].includes(id))
  return { ...filter, groups: kept('groups'), storeGroups: kept('storeGroups'), creators: kept('creators'), devices: kept('devices') }
}

/** Lifts a search and all filters off a query. */
export const everyRecipe = () => ({ ...queryOf(NO_FILTER), recipeName: '' })

/** Both marks of a pair say the same as neither. */
export function queryOf({ marks, groups, storeGroups, creators, devices }: RecipeFilter) {
  const has = (mark: Mark) => marks.includes(mark)
  const recipeStatusIn: RecipeStatus[] = has('正式') === has('草稿') ? [-1, 0, 1] : has('正式') ? [0, 1] : [-1]
  return {
    enabled: has('启用') === has('停用') ? '' : has('启用'),
    recipeStatusIn,
    groupIds: [...groups, ...storeGroups],
    combinationCodes: devices.map(String),
    createUserUuids: creators.map(String),
  } satisfies RecipeListQuery
}
