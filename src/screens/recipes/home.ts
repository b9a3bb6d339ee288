import { showFailure } from '@/components/popups/showFailure'
import { isEqual } from '@/core/isEqual'
import { showLoading, tip, tipShort, toast } from '@/core/popup'
import { EndedError } from '@/core/signIn'
import { dispatch, getState } from '@/core/state'
import { translate } from '@/i18n/translate'
import type { ApiEnvelope } from '@/services/http/businessRequest'
import { isSignOut, RequestFailure } from '@/services/http/failures'
import { getGoodsBaseInfo } from '@/services/orders'
import type { ServerId } from '@/services/recipes/calls'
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
import { getRecipeDetail } from '@/services/recipes/recipe'
import { defineModel } from '@/store/modelStore'

export type HomeState = {
  recipeList: RecipeListItem[]
  recipeListTotal: number
  recipeHasLoadSuccess: boolean
  recipeisLast: boolean
  listLoadError: boolean
  /** The page that "more" asks for. */
  recipePage: number
  /** The filters that the rows answer; those below may be newer. */
  listedFilters?: RecipeListQuery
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
  selectedDirection: '' | 'ASC' | 'DESC'
  selectedSortWord: '' | 'createTime'
}

type ListLoad = RecipeListQuery & { type: 'refresh' | 'more' }

declare module '@/core/state' {
  interface RootState {
    home: HomeState
  }
  interface Actions {
    'home/updateState': (fields: Partial<HomeState>) => void
    'home/resetState': () => void
    'home/updateRecipeListItemRecipeStatus': (change: { recipeId: ServerId; recipeStatus: RecipeStatus }) => void
    /** What the payload leaves out comes from the stored filters. */
    'home/recipeList': (load: ListLoad) => Promise<void>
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

const withRow = (rows: RecipeListItem[], recipeId: ServerId, fields: Partial<RecipeListItem>) =>
  rows.map((row) => (String(row.recipeId) === String(recipeId) ? { ...row, ...fields } : row))

/** Ends the wait of the load under way, whose answer then counts for nothing. */
let giveUpLoad: (() => void) | undefined
/** The newest read of each row. */
const rowReads = new Map<string, unknown>()

export const home = defineModel({
  namespace: 'home',
  endsWithSignIn: true,
  state: {
    recipeList: [],
    recipeListTotal: 0,
    recipeHasLoadSuccess: false,
    recipeisLast: true,
    listLoadError: false,
    recipePage: 1,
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
  reducers: {
    updateRecipeListItemRecipeStatus: (state, { recipeId, recipeStatus }) => ({
      ...state,
      recipeList: withRow(state.recipeList, recipeId, { recipeStatus }),
    }),
  },
  effects: {
    async recipeList(load) {
      if (load.type === 'more' && giveUpLoad) return
      giveUpLoad?.()
      await new Promise<void>((end) => {
        giveUpLoad = end
        const isNewest = () => giveUpLoad === end
        void readList(load, isNewest)
          .catch((failure) => (failure instanceof EndedError ? {} : { listLoadError: true }))
          .then((fields) => {
            if (!isNewest()) return
            giveUpLoad = undefined
            updateState(fields)
            end()
          })
      })
    },
    deleteRecipe: ({ recipeId }) =>
      changeRecipe(deleteRecipe(recipeId), {
        uncover: showLoading(),
        done: translate('删除成功'),
        failed: translate('删除失败'),
        tellFailure: failureToast,
      }),
    enabledDisableRecipe: ({ recipeId, enable }) =>
      changeRecipe((enable ? enableRecipe : disableRecipe)([recipeId]), {
        uncover: toast({ title: translate('正在处理') }),
        done: translate(enable ? '启用成功' : '成功停用'),
        failed: translate(enable ? '启用失败' : '停用失败'),
        tellRefusal: tipShort,
        tellFailure: failureToast,
      }),
    copyRecipe: (copy) =>
      changeRecipe(copyRecipe(copy), { uncover: showLoading(), done: translate('创建副本成功'), failed: translate('创建副本失败') }),
    changeRecipeStateDraft: ({ merchantRecipeId }) =>
      changeRecipe(batchSetDraft([merchantRecipeId]), { failed: translate('更新菜谱状态失败') }),
    async updateRecipeList({ recipeItem: { recipeId } }) {
      const read = getRecipeDetail({ recipeId }).catch(() => undefined)
      rowReads.set(String(recipeId), read)
      const answer = await read
      if (rowReads.get(String(recipeId)) !== read) return
      rowReads.delete(String(recipeId))
      if (answer?.code !== 0 || !answer.data) return
      const { recipeCoverPhotoid, deviceProduct, recipeName, recipeStatus, recipeGroups, editable, cuisineName, constantT, enabled } =
        answer.data
      const fields = { recipeName, recipeStatus, recipeGroups, editable, cuisineName, constantT, enabled }
      updateState({
        recipeList: withRow(getState().home!.recipeList, recipeId, {
          ...fields,
          recipeImage: recipeCoverPhotoid,
          combinationName: deviceProduct?.combinationName,
          // The menu offers the conversion by the device, which the editor can change.
          ...(deviceProduct?.combinationCode && { combinationCode: deviceProduct.combinationCode }),
        }),
      })
    },
    async getBasicRunFee() {
      try {
        const price = (await getGoodsBaseInfo())?.basicRunTimesGoodsPrice
        if (price != null) updateState({ basicRunTimesGoodsPrice: String(price) })
      } catch (failure) {
        if (!(failure instanceof EndedError) && !isRefusal(failure)) tipShort(translate('获取运行基础定价失败'))
      }
    },
  },
})

/** The server has answered, with another code than 0. */
const isRefusal = (failure: unknown) => failure instanceof RequestFailure && failure.status === undefined && 'code' in failure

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

/** What one load changes of the state. */
async function readList({ type, ...given }: ListLoad, isNewest: () => boolean): Promise<Partial<HomeState>> {
  if (!(await queryRecipeShowPage())) {
    const noRows = { recipeList: [], recipeListTotal: 0, recipeisLast: true, recipePage: 1 }
    return { ...noRows, showRecipePage: false, listLoadError: false, recipeHasLoadSuccess: true }
  }
  if (!isNewest()) return {}
  updateState({ showRecipePage: true })

  const filters = { ...storedFilters(), ...given }
  const { recipePage, listedFilters } = getState().home!
  // A further page never joins rows that answer other filters.
  const isMore = type === 'more' && isEqual(filters, listedFilters)
  const page = isMore ? recipePage : 1
  const query: ListLoad = { page, size: 15, recipeType: 3, ...filters, type: isMore ? 'more' : 'refresh' }
  const { code, msg, data } = await 查询我的菜谱(query)
  if (code !== 0) {
    if (isNewest()) tip(msg || translate('请求失败'))
    return { listLoadError: true }
  }

  const known = new Set<string>()
  const rows = [...(isMore ? getState().home!.recipeList : []), ...(data?.content ?? [])]
  return {
    recipeList: rows.filter(({ recipeId }) => !known.has(String(recipeId)) && known.add(String(recipeId))),
    recipeListTotal: data?.totalElements ?? 0,
    recipeisLast: data?.last ?? true,
    recipePage: page + 1,
    listedFilters: filters,
    recipeHasLoadSuccess: true,
    listLoadError: false,
  }
}

type Report = {
  uncover?: () => void
  done?: string
  failed: string
  tellRefusal?: (text: string) => unknown
  tellFailure?: (text: string) => unknown
}

const failureToast = (title: string) => toast({ type: 'failed', title, duration: 1 })

/** Tells how a change of one recipe has ended, and has the list follow it. */
async function changeRecipe(request: Promise<ApiEnvelope<BatchCounts | void>>, report: Report): Promise<boolean> {
  const { uncover, done, failed, tellRefusal = tip, tellFailure = tip } = report
  try {
    const { code, msg, data } = await request.finally(uncover)
    if (code !== 0 || data?.fail) {
      tellRefusal((code !== 0 && msg) || failed)
      return false
    }
  } catch (failure) {
    if (isSignOut(failure)) showFailure(failure)
    else if (!(failure instanceof EndedError)) tellFailure(failed)
    return false
  }
  void dispatch({ type: 'home/recipeList', payload: { type: 'refresh' } })
  if (done) toast({ type: 'success', title: done, duration: 1 })
  return true
}
