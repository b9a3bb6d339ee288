/*
 * Keeps the state that many parts of the app share, such as tokens, picture address bases, stores
 * and units, and loads some of it from the services. An effect asks its service and writes what
 * came through `app/updateState`, which the store gives to every model. `checkUnits` reads the
 * state first and starts the two unit effects only when needed.
 */
import { overHttps } from '@/core/pictureUrl'
import { dispatch, getState } from '@/core/state'
import { getLanguage } from '@/i18n/translate'
import type { StoreRow } from '@/services/authorisation'
import { qiniuConfig } from '@/services/catering'
import { existUnread } from '@/services/courses'
import type { ApiEnvelope } from '@/services/http/businessRequest'
import { dataUnlessRefused } from '@/services/http/dataOf'
import type { TokenRecord } from '@/services/http/tokens'
import { getAllAttributes, queryUnitFormulas, queryUnits, type UnitFormula, type UnitRecord } from '@/services/recipes/units'

import { defineModel } from './modelStore'

export type AppState = Partial<TokenRecord> & {
  /** The bases of picture addresses on object storage, each with its closing "/". */
  qiniuHostKey: string
  iotQiniuHostKey: string
  userKey?: string
  loginEnv?: string
  service_phone?: string
  /** The update last offered, reported once it is installed. */
  update: { taskId: string; build: number }
  authList: string[]
  storeList: StoreRow[]
  unread: boolean
  reportUnread: boolean
  units: UnitRecord[]
  /** In which the server has named the units. */
  unitsLanguage?: string
  unitFuns: UnitFormula[]
  phoneModel: string
  ip: string
  latitude: string
  longitude: string
  aiPass: boolean
}

/**
 * `defineModel` checks the model against these entries: those that return a promise must appear as
 * effects, the others as reducers, apart from `updateState`, which the store supplies itself.
 */
declare module '@/core/state' {
  interface RootState {
    app: AppState
  }
  interface Actions {
    'app/updateState': (fields: Partial<AppState>) => void
    'app/updateUnread': (fields: Pick<AppState, 'unread'>) => void
    'app/getQiniuConfig': (query?: { appKey: 'user' }) => Promise<ApiEnvelope<string | null> | undefined>
    'app/getServicePhone': () => Promise<void>
    'app/getUnread': () => Promise<void>
    'app/getUnits': () => Promise<void>
    'app/getUnitFuns': () => Promise<void>
    'app/getAIpass': (user?: { aiPass?: boolean }) => Promise<void>
  }
}

const updateState = (payload: Partial<AppState>) => dispatch({ type: 'app/updateState', payload })

/** Loads the units when they are missing, or named in another language than the app's. */
export function checkUnits() {
  const { units, unitFuns, unitsLanguage } = getState().app!
  // A list with fewer than two entries counts as missing. One gap reloads both lists: with one
  // unit and forty formulas, units and formulas are asked for again. `unitsLanguage` has no
  // starting value, so the first call loads.
  if (units.length >= 2 && unitFuns.length >= 2 && unitsLanguage === getLanguage()) return
  void dispatch({ type: 'app/getUnits' })
  void dispatch({ type: 'app/getUnitFuns' })
}

export const app = defineModel({
  namespace: 'app',
  state: {
    qiniuHostKey: '',
    iotQiniuHostKey: '',
    userKey: '',
    accessToken: '',
    refreshToken: '',
    service_phone: '',
    update: { taskId: '', build: 0 },
    authList: [],
    storeList: [],
    unread: false,
    reportUnread: false,
    units: [],
    unitFuns: [],
    phoneModel: '',
    ip: '',
    latitude: '',
    longitude: '',
    aiPass: false,
  },
  reducers: {
    updateUnread: (state, { unread }) => ({ ...state, unread }),
  },
  effects: {
    async getQiniuConfig(query) {
      // A failed request gives undefined and leaves the old base in place, while an answer without
      // data sets the base to the empty string.
      const answer = await qiniuConfig(query).catch(() => undefined)
      if (!answer) return undefined
      const host = dataUnlessRefused(answer) ? overHttps(`${answer.data}/`) : ''
      // The mere presence of a query picks the field; without one, the general base is written.
      updateState(query ? { iotQiniuHostKey: host } : { qiniuHostKey: host })
      return answer
    },
    async getServicePhone() {
      const data = dataUnlessRefused(await getAllAttributes())
      if (data) updateState({ service_phone: data.find(({ key }) => key === 'CUSTOM_SERVICE_PHONE')?.value })
    },
    async getUnread() {
      const data = dataUnlessRefused(await existUnread())
      if (data) dispatch({ type: 'app/updateUnread', payload: { unread: data.exist } })
    },
    async getUnits() {
      // The language is noted before the request and compared after it. If the user switches
      // meanwhile, the answer is dropped, so `unitsLanguage` never names a language other than
      // that of the stored units, and the next `checkUnits` asks again.
      const unitsLanguage = getLanguage()
      const units = dataUnlessRefused(await queryUnits())
      if (units && unitsLanguage === getLanguage()) updateState({ units, unitsLanguage })
    },
    async getUnitFuns() {
      const unitFuns = dataUnlessRefused(await queryUnitFormulas())
      if (unitFuns) updateState({ unitFuns })
    },
    async getAIpass(user) {
      // Nothing is requested here: the flag comes from the user passed in, and a missing user or
      // flag counts as false.
      updateState({ aiPass: user?.aiPass ?? false })
    },
  },
})
