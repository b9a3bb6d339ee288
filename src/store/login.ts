/*
 * Loads the store list and signs the user out, handing results to the `app` and `user` models.
 */
import { resetRoot } from '@/core/navigation'
import { dispatch } from '@/core/state'
import { getLimitedStoreNoAddress } from '@/services/authorisation'
import { signOut } from '@/services/http/session'

import { defineModel } from './modelStore'

declare module '@/core/state' {
  interface RootState {
    /** Always empty: the model only has effects. */
    login: object
  }
  interface Actions {
    'login/storeList': () => Promise<void>
    'login/logout': () => Promise<void>
  }
}

export const login = defineModel({
  namespace: 'login',
  state: {},
  reducers: {},
  effects: {
    async storeList() {
      const { code, data } = await getLimitedStoreNoAddress()
      // Any other code leaves the old list and the current store untouched.
      if (code !== 0) return
      const storeList = data ?? []
      dispatch({ type: 'app/updateState', payload: { storeList } })
      // The first store of the list becomes the current one; an empty list sets both fields to
      // undefined.
      dispatch({ type: 'user/updateState', payload: { storeId: storeList[0]?.storeId, storeName: storeList[0]?.storeName } })
    },
    async logout() {
      signOut()
      resetRoot({ index: 0, routes: [{ name: 'Main' }] })
    },
  },
})
