import { defineModel } from '@/store/modelStore'

/** What the tab "Store", the app's first page, tells the tab bar. Nothing of the merchant's stores. */
type MallState = {
  /** The "Store" tab's list is scrolled far enough down to offer a way back to the top. */
  showToTop: boolean
  onToTop?: () => void
}

declare module '@/core/state' {
  interface RootState {
    store: MallState
  }
  interface Actions {
    'store/updateState': (fields: Partial<MallState>) => void
  }
}

export const storeModel = defineModel({
  namespace: 'store',
  state: { showToTop: false },
  reducers: {},
  effects: {},
})
