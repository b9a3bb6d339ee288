import { currentSignIn, type SignIn } from '@/core/signIn'
import { dispatch, getState } from '@/core/state'
import { 获取修改权组织树, 获取门店组织树, type OrgTreeRow } from '@/services/authorisation'
import { RequestFailure } from '@/services/failures'
import { getOrgTreeDevices, type OrgDeviceCount } from '@/services/reports'

import { defineModel } from './modelStore'
import { type OrgNode, TreeHandler } from './TreeHandler'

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

/** A row of the tree services as a row of a tree. */
export const toOrgNode = ({ code, label, parent, accountAuth, orgAuth, isStore, syncParentRecipe, orgType }: OrgTreeRow): OrgNode => ({
  key: code,
  label: label || code,
  value: code,
  parent,
  accountAuth,
  orgAuth,
  isLeaf: isStore,
  syncParentRecipe,
  orgType,
})

type Load = { signIn: SignIn; merchantId: string; again: boolean }
let load: Load | undefined

export const org = defineModel({
  namespace: 'org',
  endsWithSignIn: true,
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
    /** Loads of one merchant follow each other; a new merchant's, and one after a reset, start at once. */
    async getOrgMaps() {
      const signIn = currentSignIn()
      const merchantId = getState().user?.chefInfo.merchantId ?? ''
      const isCurrent = (own: Load) => load === own && own.signIn === currentSignIn() && getState().org?.orgTreeStatus === 'loading'
      if (load && isCurrent(load) && load.merchantId === merchantId) {
        load.again = true
        return
      }
      const own: Load = (load = { signIn, merchantId, again: false })
      updateState({ orgTreeStatus: 'loading', orgTreeError: '' })
      try {
        const [rows, editRows] = await Promise.all([获取门店组织树(merchantId), 获取修改权组织树(merchantId).catch(() => [])])
        if (!isCurrent(own)) return
        const dataSource = rows.map(toOrgNode)
        updateState({
          appTreeHandler: new TreeHandler({ dataSource }),
          allStoreIds: dataSource.filter(({ isLeaf }) => isLeaf).map(({ value }) => value),
          appRecipeEditOrgAuthMap: Object.fromEntries(
            editRows.filter(({ code, dataAuth }) => code && dataAuth).map(({ code }) => [code, true]),
          ),
          orgTreeStatus: 'ready',
          orgTreeError: '',
        })
      } catch (failure) {
        if (!isCurrent(own)) return
        updateState({ orgTreeStatus: 'error', orgTreeError: failure instanceof RequestFailure ? '' : (failure as Error).message })
      }
      if (own.again) await dispatch({ type: 'org/getOrgMaps' })
    },
    async getOrgDevices() {
      const { code, data } = await getOrgTreeDevices()
      if (code === 0) updateState({ appTreeDevices: data ?? [] })
    },
  },
})
