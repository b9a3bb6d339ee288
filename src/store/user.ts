/*
 * Keeps the records of the signed-in user in the `user` slice: the account, the cook with the
 * merchant, the employee, the shop and the balance. Each loader calls a service, unwraps its
 * answer and hands the fields to `updateState`, the one way from here into the slice. The account
 * and shop records are also registered as readers, so they can be read again when a change has
 * made them old. The merchant id depends on the access token in the `app` slice, which has to be
 * there before the chef record is stored.
 */
import { Failure } from '@/core/Failure'
import { tip, tipTop } from '@/core/popup'
import { dispatch, getState } from '@/core/state'
import { onLogin } from '@/core/track'
import { translate } from '@/i18n/translate'
import { resetPassWordByMobile } from '@/services/accounts'
import { compareVerifyCode, sendVerifyCode, type SentCode } from '@/services/codes'
import type { ApiEnvelope } from '@/services/http/businessRequest'
import { addReader, isOld, newestOnly, type Reader } from '@/services/http/changes'
import { dataOf, dataUnlessRefused } from '@/services/http/dataOf'
import type { FlatAnswer } from '@/services/http/flatAnswers'
import { getTokenSpaceClaims } from '@/services/http/spaceClaims'
import {
  type ChefInfo,
  curEmployee,
  curUser,
  type EmployeeInfo,
  getBalance,
  getChefInfo,
  getStoreInfo,
  type ShopRecord,
  updateUser,
  type UserInfo,
} from '@/services/users'

import { defineModel } from './modelStore'

/** The merchant's shop record with its main store. */
type StoreInfo = ShopRecord & { store_id?: string | null }

type UserState = {
  /** A user is signed in while it holds a `userUid`. */
  userInfo: UserInfo
  /** The user as a cook, and the merchant for whom nearly every request asks. */
  chefInfo: ChefInfo & { merchantId?: string }
  employeeInfo: EmployeeInfo
  storeInfo: StoreInfo
  /**
   * Missing until a balance has been loaded; 0 stands for an answer that came without one.
   */
  balance?: number
  门店子账号: boolean
  商家主账号: boolean
  商家子账号: boolean
  菜谱修改权orgIds: string[]
  storeId?: string
  storeName?: string
}

/**
 * Joins the slice and its actions to the shared types, so that `dispatch` checks a payload by the
 * action's name.
 */
declare module '@/core/state' {
  interface RootState {
    user: UserState
  }
  interface Actions {
    'user/updateState': (fields: Partial<UserState>) => void
    'user/resetState': () => void
    'user/getUser': (asked?: { from?: string }) => Promise<void>
    'user/getCurEmployee': (query: { userUid: string; merchantId: string }) => Promise<void>
    'user/chefInfo': (asked: { from: 'mine' }) => Promise<true>
    'user/updateUser': (user: UserInfo) => Promise<ApiEnvelope>
    'user/sendVerifyCode': (fields: { appPrefix: string; mobile: string }) => Promise<FlatAnswer<SentCode>>
    'user/compareVerifyCode': (fields: { messageId: string; userVerifyCode: string }) => Promise<FlatAnswer>
    'user/resetPassWordByMobile': (fields: { messageId: string; smsCode: string; newPwd: string }) => Promise<FlatAnswer>
  }
}

/** For a record of the signed-in user: `read` runs once at a time, however many screens the user opens meanwhile. */
function addRecord<T>(read: () => Promise<unknown>) {
  // Shared by callers that come while a read runs: they get the same promise. It is cleared when
  // the read ends, also after a failure, or no later read would ever start. The `catch` comes
  // first, so a failed reread never rejects for those who wait.
  let underWay: Promise<unknown> | undefined
  const reread = () =>
    (underWay ??= read()
      .catch(() => {})
      .finally(() => (underWay = undefined)))
  const reader: Reader = { isInFront: () => Boolean(getState().user?.userInfo.userUid), reread, isOfUser: true }
  addReader(reader)
  // `renew` gives undefined for a record that is still fresh, so awaiting it costs no request.
  return { ask: newestOnly<T>(reader).ask, renew: () => (isOld(reader) ? reread() : undefined) }
}
/**
 * The callback names `userRecord` itself, which holds only because it runs after the assignment. A
 * refused or empty answer leaves the stored user as it was and, unlike in `getUser`, shows no
 * message.
 */
const userRecord = addRecord<ApiEnvelope<UserInfo | null>>(async () => {
  const { code, data } = await userRecord.ask(curUser)
  if (code === 0 && data) updateState({ userInfo: data })
})
const storeRecord = addRecord<ShopRecord | null>(loadStoreInfo)

const updateState = (payload: Partial<UserState>) => dispatch({ type: 'user/updateState', payload })

/** The merchant that the user works for; in a personal space without one, the space itself. */
function resolveMerchantId(chef: ChefInfo | null, accessToken: string): string | undefined {
  // The chef's own merchant wins. Without one, a token of space type 1 with space "77" gives "77",
  // while any other type gives undefined.
  const { spaceId, spaceType } = getTokenSpaceClaims(accessToken)
  return chef?.merchantId || (spaceType === 1 ? spaceId : undefined)
}

/** Stores the chef record, and loads the run quotas of who has a picture. */
export function storeChef(chef: ChefInfo | null) {
  // The empty text as last resort matters: `isSettled` in persist.ts takes any `merchantId` but
  // null or undefined as a sign that this record has come. Even a null chef therefore settles the
  // session.
  const merchantId = resolveMerchantId(chef, getState().app?.accessToken ?? '') ?? ''
  const { avatar, ...rest } = chef ?? {}
  // The record is built anew, with `avatar` kept under the name `chefImage`; without a picture the
  // key is left out altogether.
  updateState({ chefInfo: { ...rest, merchantId, ...(avatar && { chefImage: avatar }) } })
  if (avatar && merchantId) void dispatch({ type: 'runAccredit/assetsData', payload: merchantId })
}

/**
 * Goes through `storeRecord.ask`, as rereads do, so that direct calls and rereads are ordered
 * together. An answer without `extendInfo` throws before anything is stored: a direct caller gets
 * the failure, a reread swallows it.
 */
export async function loadStoreInfo() {
  const data = await storeRecord.ask(() => getStoreInfo().then(dataOf))
  if (!data?.extendInfo) throw new Failure()
  updateState({ storeInfo: { ...data, store_id: data.extendInfo.mainStoreId } })
}

/** For whoever relies on the store record: reads it first if a change has made it old. */
export const renewStoreInfo = storeRecord.renew

/**
 * Never rejects over a failed request: that ends as undefined and keeps the last balance on show.
 */
export async function loadBalance() {
  const data = await getBalance().then(dataUnlessRefused, () => undefined)
  if (data !== undefined) updateState({ balance: data?.balance ?? 0 })
}

/**
 * `chefInfo` starts without a `merchantId`, which is how a user whose records are still to come
 * differs from one for whom `storeChef` has run.
 */
export const user = defineModel({
  namespace: 'user',
  endsWithSession: true,
  state: {
    userInfo: {},
    chefInfo: {},
    employeeInfo: {},
    storeInfo: {},
    门店子账号: true,
    商家主账号: false,
    商家子账号: false,
    菜谱修改权orgIds: [],
    storeId: '',
    storeName: '',
  },
  reducers: {},
  effects: {
    async getUser(asked) {
      const { code, data, msg } = await userRecord.ask(curUser)
      if (code === 0 && data) {
        if (asked?.from === 'login') onLogin(data.userUid ?? '', data.username ?? '')
        // The branch below also takes code 0 without data. It stays silent for the offline
        // message, which it knows by its translated text, so both places must translate the same
        // key.
        updateState({ userInfo: data })
      } else if (msg !== translate('当前网络不可用')) tip(translate('服务异常,获取数据失败'))
    },
    async getCurEmployee(query) {
      const employeeInfo = await curEmployee(query).then(dataUnlessRefused, () => undefined)
      if (employeeInfo) updateState({ employeeInfo })
    },
    // Rejects if the chef record can't be had, and then asks for no balance. A failed balance
    // doesn't hold back the `true`.
    async chefInfo(): Promise<true> {
      storeChef(dataOf(await getChefInfo()))
      await loadBalance()
      return true
    },
    // Code 0 alone is no success: an answer that also carries a `vsMsg` counts as failed. After a
    // success the user is read again instead of storing `changed`, and nobody waits for that. The
    // caller gets the answer either way.
    async updateUser(changed) {
      const answer = await updateUser(changed)
      if (answer.code === 0 && !answer.vsMsg) {
        void dispatch({ type: 'user/getUser' })
        tipTop(translate('修改成功'))
      } else tipTop(translate('修改失败'))
      return answer
    },
    sendVerifyCode,
    compareVerifyCode,
    resetPassWordByMobile,
  },
})
