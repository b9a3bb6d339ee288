import { dispatch } from '@/core/state'
import { currentSession } from '@/services/http/session'

import { getLimitedStoreNoAddress, type PermissionAnswer, queryAuthList } from './authorisation'
import { dataUnlessRefused } from './http/dataOf'

/** The flat list of a user's permission codes. */
export const formatAuthList = ({ func, data }: PermissionAnswer): string[] => [
  ...(func ?? []),
  ...Object.values(data ?? {}).flatMap((area) => area?.part ?? []),
]

/** The part of the `user` slice that a permission answer decides. */
const accountFlags = ({ accountType, data }: PermissionAnswer) => ({
  门店子账号: accountType === 11,
  商家主账号: accountType === 0,
  商家子账号: accountType === 10,
  菜谱修改权orgIds: data?.recipe?.orgIds ?? [],
})

/** Puts a user's permissions in force. */
export function storePermissions(answer: PermissionAnswer) {
  setAuthList(formatAuthList(answer))
  dispatch({ type: 'user/updateState', payload: accountFlags(answer) })
}

export const setAuthList = (authList: string[] = []) => dispatch({ type: 'app/updateState', payload: { authList } })

/** Reloads the permissions; a failure leaves the old ones in force. */
export async function getAuthListAsync(): Promise<void> {
  const session = currentSession()
  const answer = await queryAuthList().then(dataUnlessRefused, () => undefined)
  if (!answer || session !== currentSession()) return
  storePermissions(answer)
  if (answer.accountType === 11) void 获取门店子账号信息()
}

/** Makes the first store of the user's scope the current one; a failure leaves it as it was. */
export async function 获取门店子账号信息(): Promise<void> {
  const stores = await getLimitedStoreNoAddress().then(dataUnlessRefused, () => undefined)
  if (!stores) return
  const [first] = stores
  dispatch({ type: 'user/updateState', payload: { storeId: first?.storeId, storeName: first?.storeName } })
}
