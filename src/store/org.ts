import { EndedError } from '@/core/Failure'
import { isEqual } from '@/core/isEqual'
import { dispatch, getState } from '@/core/state'
import { type OrgTreeRow, 获取修改权组织树, 获取门店组织树 } from '@/services/authorisation'
import { addReader, markOld, newestOnly, readAgain, type Reader } from '@/services/http/changes'
import { Refusal } from '@/services/http/failures'
import { currentSession, type Session } from '@/services/http/session'
import { getOrgTreeDevices, type OrgDeviceCount } from '@/services/reports'

import { defineModel } from './modelStore'
import { type TreeHandler, treeOf } from './TreeHandler'

export type OrgState = {
  /** The user's tree; the old one stays while a load runs or after it failed. */
  appTreeHandler?: TreeHandler
  orgTreeStatus: 'idle' | 'loading' | 'ready' | 'error'
  orgTreeError: string
  /** The organisation that narrows the lists of the main tabs, and the stores that it covers. */
  appTreeSelectedKeys: string[]
  appTreeSelectedStores: string[]
  allStoreIds: string[]
  appRecipeEditOrgAuthMap: Record<string, true>
  appTreeDevices: OrgDeviceCount[]
}

declare module '@/core/state' {
  interface RootState {
    org: OrgState
  }
  interface Actions {
    'org/updateState': (fields: Partial<OrgState>) => void
    'org/resetState': () => void
    'org/getOrgMaps': () => Promise<void>
    'org/getOrgDevices': () => Promise<void>
  }
}

const updateState = (payload: Partial<OrgState>) => dispatch({ type: 'org/updateState', payload })

/** All stores of a new tree, and what is left there of the user's choice. */
function scopeIn(tree: TreeHandler) {
  const { allStoreIds, appTreeSelectedKeys, appTreeSelectedStores } = getState().org!
  const keys = appTreeSelectedKeys.filter((key) => tree.关系数据map[key])
  return {
    allStoreIds: keepEqual(
      allStoreIds,
      tree.dataSource.filter(({ isLeaf }) => isLeaf).map(({ value }) => value),
    ),
    appTreeSelectedKeys: keepEqual(appTreeSelectedKeys, keys),
    appTreeSelectedStores: keepEqual(
      appTreeSelectedStores,
      keys.flatMap((key) => tree.查找所有叶子节点(key)),
    ),
  }
}

/** The old list where the new one says the same, as the tabs load afresh for every new list. */
const keepEqual = (old: string[], next: string[]) =>
  old.length === next.length && old.every((key, index) => key === next[index]) ? old : next

let load: { session: Session; merchantId: string; end: Promise<void> } | undefined

/** A tree that has come is read again in silence; one that is loading asks again by itself. */
const reader: Reader = {
  isInFront: () => getState().org?.orgTreeStatus === 'ready',
  reread: () => loadTree(getState().user?.chefInfo.merchantId ?? '', 'ready'),
}
addReader(reader)
/** Reads the tree again, as the user may have been given a region meanwhile, or a colleague may have opened a store. */
export const rereadTree = () => readAgain(reader)
const questions = newestOnly<[OrgTreeRow[], OrgTreeRow[] | undefined]>(reader)

/** The `status` stands until the answer has come, unless the model has been reset. */
async function loadTree(merchantId: string, status: 'loading' | 'ready') {
  const session = currentSession()
  const ask = () => Promise.all([获取门店组织树(merchantId), 获取修改权组织树(merchantId).catch(() => undefined)])
  const isCurrent = () => session === currentSession() && getState().org?.orgTreeStatus === status
  if (status === 'loading') updateState({ orgTreeStatus: status, orgTreeError: '' })
  try {
    const [rows, editRows] = await questions.ask(ask)
    if (!isCurrent()) return
    if (!editRows) markOld(reader)
    const [before, next] = [getState().org?.appTreeHandler, treeOf(rows)]
    const tree = before && isEqual(before.dataSource, next.dataSource) ? before : next
    updateState({
      appTreeHandler: tree,
      ...scopeIn(tree),
      ...(editRows && {
        appRecipeEditOrgAuthMap: Object.fromEntries(
          editRows.filter(({ code, dataAuth }) => code && dataAuth).map(({ code }) => [code, true]),
        ),
      }),
      orgTreeStatus: 'ready',
      orgTreeError: '',
    })
  } catch (failure) {
    if (failure instanceof EndedError || status === 'ready' || !isCurrent()) return
    updateState({ orgTreeStatus: 'error', orgTreeError: failure instanceof Refusal ? failure.message : '' })
  }
}

export const org = defineModel({
  namespace: 'org',
  endsWithSession: true,
  state: {
    appTreeHandler: undefined,
    orgTreeStatus: 'idle',
    orgTreeError: '',
    appTreeSelectedKeys: [],
    appTreeSelectedStores: [],
    allStoreIds: [],
    appRecipeEditOrgAuthMap: {},
    appTreeDevices: [],
  },
  reducers: {},
  effects: {
    /** Calls for one merchant share a load, as a change asks anew by itself; a new merchant's, and one after a reset, start at once. */
    async getOrgMaps() {
      const session = currentSession()
      const merchantId = getState().user?.chefInfo.merchantId ?? ''
      const isUnderWay = getState().org?.orgTreeStatus === 'loading' && load?.session === session && load.merchantId === merchantId
      if (!isUnderWay) load = { session, merchantId, end: loadTree(merchantId, 'loading') }
      await load!.end
    },
    /** For a panel that opens: it counts the devices, and a colleague may have changed the tree. */
    async getOrgDevices() {
      rereadTree()
      const { code, data } = await getOrgTreeDevices()
      if (code === 0) updateState({ appTreeDevices: data ?? [] })
    },
  },
})
