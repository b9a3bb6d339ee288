import type { ApiEnvelope, PageEnvelope } from '@/services/http/businessRequest'
import { dataOf } from '@/services/http/dataOf'
import { type ConsumptionField, getEnergyIngredientSeasonRankList, getRecipeRank, getStaticGraphStoreData } from '@/services/statistics'

import { rangeQuery, type StatisticScope } from './statisticScope'

export type RankItem = { key: string; name: string; value: number }

/** By these the route of the full list is told which ranking to open on. */
export const rankingCodes = {
  store: { modalTabD: 1, currentTabD: 1 },
  recipe: { modalTabD: 1, currentTabD: 2 },
  ingredient: { modalTabD: 2, currentTabD: 2 },
  recipeCook: { modalTabD: 2, currentTabD: 1 },
  manualOperate: { modalTabD: 2, currentTabD: 3 },
}

/** Runs by store or by recipe; ingredients; seasonings that recipes used, or that were added by hand. */
export type Ranking = keyof typeof rankingCodes

export const rankingOfCodes = (modalTabD?: number, currentTabD?: number): Ranking =>
  (Object.keys(rankingCodes) as Ranking[]).find(
    (ranking) => rankingCodes[ranking].modalTabD === modalTabD && rankingCodes[ranking].currentTabD === currentTabD,
  ) ?? 'store'

/** `page` counts from 1. */
type Paging = { page: number; size: number }
type RankPage = { content: RankItem[]; last: boolean }
type Loader = (scope: StatisticScope, paging: Paging) => Promise<RankPage>

type Fields = [key: string | null | undefined, name: string | null | undefined, value: unknown]

async function ranked<Row>(answer: Promise<ApiEnvelope<PageEnvelope<Row> | null>>, fieldsOf: (row: Row) => Fields): Promise<RankPage> {
  const page = dataOf(await answer)
  const content = (page?.content ?? [])
    .map(fieldsOf)
    .map(([key, name, value]) => ({ key: String(key ?? ''), name: name ?? '', value: Number(value) || 0 }))
  return { content, last: page?.last ?? !content.length }
}

const consumptionQuery = ({ merchantId, storeIds, from, to }: StatisticScope, { page, size }: Paging, sortWord: ConsumptionField) =>
  ({
    merchantId,
    storeIds: storeIds ?? [],
    eventDateStart: from,
    eventDateEnd: to,
    pageNo: page,
    pageSize: size,
    direction: 'DESC',
    sortWord,
  }) as const

/** The server lists a seasoning under both uses, even if it had only one; rows without an amount are left out. */
const seasoningsBy =
  (field: ConsumptionField): Loader =>
  async (scope, paging) => {
    const answer = getEnergyIngredientSeasonRankList(consumptionQuery(scope, paging, field), 1)
    const { content, last } = await ranked(answer, (row) => [row.seasoningId, row.seasoningName, row[field]])
    return { content: content.filter(({ value }) => value !== 0), last }
  }

const loaders: Record<Ranking, Loader> = {
  store: (scope, { page, size }) =>
    ranked(
      getStaticGraphStoreData({ ...rangeQuery(scope), sortWord: 'cookTimes', direction: 'DESC', pageNo: page, pageSize: size }),
      (row) => [row.storeId, row.storeName, row.cookTimes],
    ),
  recipe: ({ merchantId, storeIds, from, to }, { page, size }) =>
    ranked(getRecipeRank({ merchantId, storeIds: storeIds ?? [], from, to, page: page - 1, size }, 1), (row) => [
      row.recipeId,
      row.recipeName,
      row.cookTimes,
    ]),
  ingredient: (scope, paging) =>
    ranked(getEnergyIngredientSeasonRankList(consumptionQuery(scope, paging, 'cookCost'), 2), (row) => [
      row.ingredientId,
      row.ingredientName,
      row.cookCost,
    ]),
  recipeCook: seasoningsBy('cookCost'),
  manualOperate: seasoningsBy('manualCookCost'),
}

export const loadRanking = (ranking: Ranking, scope: StatisticScope, paging: Paging) => loaders[ranking](scope, paging)

/** The value that would fill a bar's whole track, given that of the first row. */
export const barScale = (first?: number): number => (first && first < 0 ? 10 : (first || 1) * 1.1)
