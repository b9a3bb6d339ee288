import { askBeforeRepeat } from '@/components/hooks/askBeforeRepeat'
import { type Paging, readPages, type Rows } from '@/components/lists/readPages'
import { showFailure } from '@/components/popups/showFailure'
import { EndedError } from '@/core/Failure'
import { isEqual } from '@/core/isEqual'
import { navigationRef } from '@/core/navigation'
import { showLoading, tip, tipShort, toast } from '@/core/popup'
import { dispatch, getState } from '@/core/state'
import type { Translated } from '@/core/translated'
import { translate } from '@/i18n/translate'
import { payOwedWeights } from '@/screens/recipe-editor/shared/owedWeights'
import type { ApiEnvelope } from '@/services/http/businessRequest'
import { addReader, newestOnly, readAgain } from '@/services/http/changes'
import { dataOf } from '@/services/http/dataOf'
import { isSignOut, Refusal, RequestFailure, Unanswered } from '@/services/http/failures'
import { currentSession, type Session } from '@/services/http/session'
import { getGoodsBaseInfo } from '@/services/orders'
import {
  type BatchCounts,
  batchSetDraft,
  copyRecipe,
  deleteRecipe,
  disableRecipe,
  enableRecipe,
  queryRecipeShowPage,
  type RecipeListItem,
  type RecipeListQuery,
  type RecipeStatus,
  查询我的菜谱,
} from '@/services/recipes/library'
import { getRecipeDetail, type RecipeData } from '@/services/recipes/recipe'
import { isSameId, type ServerId } from '@/services/recipes/ServerId'
import { defineModel } from '@/store/modelStore'

/** The merchant's recipe list in the tab "MyRecipe", and what narrows and sorts it. */
export type HomeState = {
  recipeList: RecipeListItem[]
  /** Absent until the server has said it. */
  recipeListTotal?: number
  recipeListLoading: boolean
  /** What is loading is the first page. */
  recipeListRefreshing: boolean
  recipeisLast: boolean
  listLoadError: boolean
  /** False while the account has no device. */
  showRecipePage: boolean
  basicRunTimesGoodsPrice: string
  keyword: string
  selectedGroupIds: ServerId[]
  selectedStoreGroupIds: ServerId[]
  selectedOptionalNos: number[]
  selectedEnabled: boolean | ''
  selectedRecipeStatus: RecipeStatus[]
  selectedCombinationCodes: string[]
  selectedCreateUserUuids: string[]
  selectedOrgId: string
  selectedDirection: NonNullable<RecipeListQuery['direction']>
  selectedSortWord: NonNullable<RecipeListQuery['sortWord']>
}

type ListLoad = RecipeListQuery & { type: 'refresh' | 'more' }

declare module '@/core/state' {
  interface RootState {
    home: HomeState
  }
  interface Actions {
    'home/updateState': (fields: Partial<HomeState>) => void
    'home/resetState': () => void
    'home/updateRecipeListItemRecipeStatus': (change: { recipeId: ServerId; recipeStatus: RecipeStatus }) => Promise<void>
    /** Filters begin another list; without any, a refresh asks again for the one that is shown. */
    'home/recipeList': (load: ListLoad) => Promise<void>
    /** Reads the list again in silence, once it is in front: that of a store's account shows what the store may cook. */
    'home/rereadList': () => Promise<void>
    /** Its `recipeId` is the row's `merchantRecipeId`. */
    'home/deleteRecipe': (recipe: { recipeId: ServerId }) => Promise<boolean>
    'home/enabledDisableRecipe': (change: { recipeId: ServerId; enable: boolean }) => Promise<boolean>
    'home/copyRecipe': (copy: { recipeId: ServerId; orgId: string }) => Promise<boolean>
    'home/changeRecipeStateDraft': (recipe: { recipeId: ServerId; merchantRecipeId: ServerId }) => Promise<boolean>
    /** Reads one recipe into its row again; of the item only the id counts. */
    'home/updateRecipeList': (changed: { recipeItem: Partial<RecipeListItem> & { recipeId: ServerId } }) => Promise<void>
    'home/getBasicRunFee': () => Promise<void>
  }
}

const updateState = (payload: Partial<HomeState>) => dispatch({ type: 'home/updateState', payload })

/** The question that the list answers, and whose it is; the filters of the screen may be newer. */
let listed: { filters: RecipeListQuery; session: Session } | undefined

const source = {
  size: 15,
  initPage: 1,
  uniqKey: 'recipeId',
  async ask({ page, size }: Paging) {
    const showRecipePage = (await queryRecipeShowPage()) !== false
    if (listed?.session !== currentSession()) throw new EndedError()
    updateState({ showRecipePage })
    return showRecipePage
      ? dataOf(await 查询我的菜谱({ page, size, recipeType: 3, ...listed.filters, type: page === 1 ? 'refresh' : 'more' } as ListLoad))
      : null
  },
  show({ list, total, loading, refreshing, hasError, isLast }: Rows<RecipeListItem>) {
    if (listed?.session !== currentSession()) return
    updateState({
      recipeList: list,
      recipeListTotal: total,
      recipeListLoading: loading,
      recipeListRefreshing: refreshing,
      recipeisLast: isLast,
      listLoadError: hasError,
    })
  },
  tell: (failure: unknown) => showFailure(failure),
} as const

const isInFront = () => navigationRef.isReady() && navigationRef.getCurrentRoute()?.name === 'MyRecipe'
const rows = readPages<RecipeListItem>(isInFront, () => source)
addReader(rows.reader)

/** Changes a row in place. It goes when the filters leave it out from now on. */
function changeRow(recipeId: ServerId, fields: Partial<RecipeListItem>) {
  rows.update((list) => list.map((row) => (isSameId(row.recipeId, recipeId) ? { ...row, ...fields } : row)))
  const { recipeStatusIn, enabled } = listed?.filters ?? {}
  const isLeftOut = ({ recipeStatus, enabled: isOn }: Partial<RecipeListItem>) =>
    (recipeStatus != null && recipeStatusIn?.length && !recipeStatusIn.includes(recipeStatus)) ||
    (isOn != null && typeof enabled === 'boolean' && isOn !== enabled)
  if (isLeftOut(fields)) rows.remove((row) => isSameId(row.recipeId, recipeId))
}

export const home = defineModel({
  namespace: 'home',
  endsWithSession: true,
  state: {
    recipeList: [],
    recipeListTotal: undefined,
    // It loads as soon as it is opened.
    recipeListLoading: true,
    recipeListRefreshing: false,
    recipeisLast: false,
    listLoadError: false,
    showRecipePage: true,
    basicRunTimesGoodsPrice: '0.00',
    keyword: '',
    selectedGroupIds: [],
    selectedStoreGroupIds: [],
    selectedOptionalNos: [],
    selectedEnabled: true,
    selectedRecipeStatus: [-1, 0, 1],
    selectedCombinationCodes: [],
    selectedCreateUserUuids: [],
    selectedOrgId: '',
    selectedDirection: '',
    selectedSortWord: '',
  },
  reducers: {},
  effects: {
    async recipeList({ type, ...given }) {
      const session = currentSession()
      const isSameList = listed?.session === session
      const filters = { ...(isSameList ? listed!.filters : storedFilters()), ...given }
      if (isSameList && isEqual(filters, listed!.filters)) return void (await (type === 'more' ? rows.more() : rows.refresh()))
      listed = { filters, session }
      rows.clear()
      await rows.refresh()
    },
    async rereadList() {
      readAgain(rows.reader)
    },
    async updateRecipeListItemRecipeStatus({ recipeId, recipeStatus }) {
      changeRow(recipeId, { recipeStatus })
    },
    deleteRecipe: ({ recipeId }) =>
      reportChange(deleteRecipe(recipeId), {
        uncover: showLoading(),
        done: translate('删除成功'),
        failed: translate('删除失败'),
        tellFailure: failureToast,
      }),
    enabledDisableRecipe: ({ recipeId, enable }) =>
      reportChange((enable ? enableRecipe : disableRecipe)([recipeId]), {
        uncover: toast({ title: translate('正在处理') }),
        done: translate(enable ? '启用成功' : '成功停用'),
        failed: translate(enable ? '启用失败' : '停用失败'),
        tellRefusal: tipShort,
        tellFailure: failureToast,
      }),
    copyRecipe(copy) {
      // The overlay comes first, so that a question to the user lies over it.
      const uncover = showLoading()
      const send = () => askBeforeRepeat(`copy ${copy.recipeId} ${copy.orgId}`, () => copyRecipe(copy))
      const request = payOwedWeights(copy.recipeId).then(send)
      return reportChange(request, { uncover, done: translate('创建副本成功'), failed: translate('创建副本失败') })
    },
    changeRecipeStateDraft: ({ merchantRecipeId }) =>
      reportChange(batchSetDraft([merchantRecipeId]), { failed: translate('更新菜谱状态失败') }),
    async updateRecipeList({ recipeItem: { recipeId } }) {
      // Asked again when a change, such as of another screen, has made the answer old.
      const answer = await newestOnly<ApiEnvelope<RecipeData | null>>()
        .ask(() => getRecipeDetail({ recipeId }))
        .catch(() => undefined)
      if (answer?.code !== 0 || !answer.data) return
      const { recipeCoverPhotoid, deviceProduct, recipeName, recipeStatus, recipeGroups, editable, cuisineName, constantT, enabled } =
        answer.data
      changeRow(recipeId, {
        ...{ recipeName, recipeStatus, recipeGroups, editable, cuisineName, constantT, enabled },
        recipeImage: recipeCoverPhotoid,
        combinationName: deviceProduct?.combinationName,
        // The menu offers the conversion by the device, which the editor can change.
        ...(deviceProduct?.combinationCode && { combinationCode: deviceProduct.combinationCode }),
      })
    },
    async getBasicRunFee() {
      try {
        const price = (await getGoodsBaseInfo())?.basicRunTimesGoodsPrice
        if (price != null) updateState({ basicRunTimesGoodsPrice: String(price) })
      } catch (failure) {
        if (!(failure instanceof EndedError) && !(failure instanceof Refusal)) tipShort(translate('获取运行基础定价失败'))
      }
    },
  },
})

function storedFilters(): RecipeListQuery {
  const { home, user } = getState()
  const stored = home!
  const ownStore = user?.门店子账号 && user.storeId
  return {
    enabled: stored.selectedEnabled,
    orgId: ownStore || stored.selectedOrgId,
    groupIds: ownStore ? [...stored.selectedGroupIds, ...stored.selectedStoreGroupIds] : stored.selectedGroupIds,
    productOptionalNos: stored.selectedOptionalNos,
    recipeStatusIn: stored.selectedRecipeStatus,
    combinationCodes: stored.selectedCombinationCodes,
    createUserUuids: stored.selectedCreateUserUuids,
    recipeName: stored.keyword,
    direction: stored.selectedDirection,
    sortWord: stored.selectedSortWord,
  }
}

type Report = {
  uncover?: () => void
  done?: Translated
  failed: Translated
  tellRefusal?: (text: Translated) => unknown
  tellFailure?: (text: Translated) => unknown
}

const failureToast = (title: Translated) => toast({ type: 'failed', title, duration: 1 })

/** A refusal says why. */
const isUnexplained = (failure: unknown) =>
  failure instanceof RequestFailure && !(failure instanceof Unanswered || failure instanceof Refusal)

/** Tells how a change of one recipe has ended, and has the list follow it. */
async function reportChange(request: Promise<ApiEnvelope<BatchCounts | void>>, report: Report): Promise<boolean> {
  const { uncover, done, failed, tellRefusal = tip, tellFailure = tip } = report
  try {
    const { code, msg, data } = await request.finally(uncover)
    if (code !== 0 || data?.fail) {
      tellRefusal((code !== 0 && msg) || failed)
      return false
    }
  } catch (failure) {
    // A lost answer isn't told as a failure, as the change may have happened.
    if (isUnexplained(failure) && !isSignOut(failure)) tellFailure(failed)
    else showFailure(failure, failed)
    return false
  }
  void dispatch({ type: 'home/recipeList', payload: { type: 'refresh' } })
  if (done) toast({ type: 'success', title: done, duration: 1 })
  return true
}
