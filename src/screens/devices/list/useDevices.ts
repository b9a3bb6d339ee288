import { useOnReturn } from '@/components/hooks/useIsInFront'
import { useLoad } from '@/components/hooks/useLoad'
import { usePagedList } from '@/components/lists/usePagedList'
import { Storage } from '@/core/storage'
import { type DictionaryEntry, requestBasicData } from '@/services/catering'
import { type BusinessCategory, type DeviceQuery, getIOTDevices, type IotDevice } from '@/services/devices'
import { getDeviceAssets } from '@/services/quotas'
import { useMerchantId } from '@/store/useMerchantId'
import { useStoresInScope } from '@/store/useStoresInScope'

const NO_STATES: DictionaryEntry[] = []

/** Without a store there is nothing to ask for. */
const findDevices = async (query: DeviceQuery) => (query.storeIds?.length === 0 ? null : getIOTDevices(query))

/** What another screen has left under a key; it is read once. */
async function take<T>(key: string): Promise<T | null> {
  const value = await Storage.get<T | null>(key)
  await Storage.remove(key)
  return value
}

function useCount(businessCategory: BusinessCategory, stores: ReturnType<typeof useStoresInScope>, ready: boolean) {
  const question = { storeIds: stores.data ?? undefined, businessCategory, page: 0, size: 1 }
  const { data, loading, reload } = useLoad(findDevices, question, { ready, needs: [stores], tell: 'quiet' })
  return { total: data === undefined ? undefined : (data?.totalElements ?? 0), loading, reload }
}

type Wish = { kind: BusinessCategory; search: string; productKeyList: string[]; isReady: boolean }

/**
 * The devices of one kind in the user's stores, the counts of both kinds and the states that a device can be in. Search and filter
 * narrow only the listed kind.
 */
export function useDevices({ kind, search, productKeyList, isReady }: Wish) {
  const stores = useStoresInScope()
  const merchantId = useMerchantId()
  const question = {
    deviceAlias: search || undefined,
    storeIds: stores.data ?? undefined,
    productKeyList: productKeyList.length ? productKeyList : undefined,
    businessCategory: kind,
  }
  const kitchen = useCount('COOK_BUSINESS', stores, isReady && kind !== 'COOK_BUSINESS')
  const front = useCount('WEIGH_BUSINESS', stores, isReady && kind !== 'WEIGH_BUSINESS')
  const other = kind === 'COOK_BUSINESS' ? front : kitchen
  const states = useLoad(requestBasicData, { code: 'DeviceOpsSer.DeviceState' }, { tell: 'quiet' })
  /** Whatever asks for the list counts the other kind anew, and asks again for the names of the states if they are missing. */
  const find = (query: DeviceQuery) => {
    if (!other.loading) void other.reload()
    if (states.failed) void states.reload()
    return findDevices(query)
  }
  const rows = usePagedList<IotDevice, DeviceQuery>(find, question, { initPage: 0, uniqKey: 'deviceCgid', ready: isReady, needs: [stores] })
  const counts = { COOK_BUSINESS: kitchen.total, WEIGH_BUSINESS: front.total, [kind]: rows.total }

  // Until the list has been loaded anew, its rows show what happened in the detail.
  const refreshBalance = async (index: number | null) => {
    const deviceId = rows.list[index ?? -1]?.deviceCgid
    const assets = deviceId && (await getDeviceAssets({ merchantId, deviceId }))
    if (!assets) return
    const { runQuantityBalance } = assets
    rows.handleUpdateList((list) => list.map((row) => (row.deviceCgid === deviceId ? { ...row, runQuantityBalance } : row)))
  }
  const dropRow = (cgid: string | null) => cgid && rows.removeRows(({ deviceCgid }) => deviceCgid === cgid)
  useOnReturn(() => void Promise.allSettled([take<number>('leaveIndex').then(refreshBalance), take<string>('delDeviceCgid').then(dropRow)]))

  return { counts, rows, deviceStateList: states.data ?? NO_STATES }
}
