/*
 * Shares recipes with other spaces and finds the spaces that can receive them. Four list endpoints
 * cover the pairings of merchant and personal space, and their rows keep ids and names in
 * different fields. `queryShareTargetSpaceList` picks the endpoint, then `targetsOf` and `target`
 * bring the rows to one `ShareTarget` shape. The `spaceId` of such a target is what the two share
 * calls take as `merchantId`.
 */
import { Failure } from '@/core/Failure'
import { qiniuHostKey } from '@/core/pictureUrl'
import { translate } from '@/i18n/translate'

import type { ApiEnvelope, PageEnvelope } from '../http/businessRequest'
import { ask, change, changeData } from '../http/calls'
import { type StartedTask, STARTING_TIME } from '../tasks'
import type { ServerId } from './ServerId'

/** A space that recipes can be shared to. `spaceType` 0 is a merchant's, 1 a personal one; `logo` is a whole address. */
export type ShareTarget = { spaceId: string; spaceType: 0 | 1; title: string; subTitle: string; logo?: string }

/** A row of any of the four lists; each fills its own fields. */
type ShareRow = {
  spaceId?: ServerId | null
  merchantId?: ServerId | null
  shareMerchantId?: ServerId | null
  mainUserName?: string | null
  merchantName?: string | null
  userName?: string | null
  nickName?: string | null
  shareUsername?: string | null
  shareMerchantName?: string | null
  shareNickname?: string | null
  logo?: string | null
  pic?: string | null
}

/**
 * An answer may be a page, a bare list or null; `targetsOf` turns each of them into an array.
 */
type ShareRows = PageEnvelope<ShareRow> | ShareRow[] | null
type PartnerQuery = { pageno: number; pagesize: number; merchantId: string; shareUsername?: string }
type SpaceSearch = { keyword?: string; page: number; size: number }

/** In both, `merchantId` is the id of the space that receives. */
export const shareRecipe = (data: { merchantId: string; recipeId: ServerId }) => changeData<void>('/recipe/merchant/recipe/share', { data })
/**
 * Answers with a started task rather than a finished result, and has a time limit of its own.
 */
export const batchShareRecipe = (data: { recipeIds: ServerId[]; merchantId: string }) =>
  change<StartedTask>('/recipe/merchant/recipe/batchShare', { data, timeout: STARTING_TIME })

export const getShareMerchantList = (params: PartnerQuery) => ask<ShareRows>('/catering/merchant/share/query', { params })
export const getSharePersonalSpaceListInMerchantSpace = (params: PartnerQuery) =>
  ask<ShareRows>('/catering/merchant/share/queryPersonalSpace', { params })
export const getShareMerchantSpaceListInPersonalSpace = (params: SpaceSearch) =>
  ask<ShareRows>('/catering-auth/space/merchant/share/list', { params })
export const getSharePersonalSpaceListInPersonalSpace = (params: SpaceSearch) =>
  ask<ShareRows>('/catering-auth/space/personal/share/list', { params })

/** No server searches across the lists. Nothing calls it yet. */
export const searchShareEntity = async (_text: string): Promise<ShareTarget[]> => []

type ShareTargetQuery = { currentSpaceType: number; targetSpaceType: number; keyword?: string; merchantId?: string }

/** A merchant shares with its partners; a personal space with any space that it finds by a keyword. */
export async function queryShareTargetSpaceList(query: ShareTargetQuery): Promise<ShareTarget[]> {
  const { currentSpaceType, targetSpaceType, merchantId } = query
  // A keyword of blanks only becomes undefined, so it counts as no keyword at all.
  const keyword = query.keyword?.trim() || undefined

  // Every type but 0 is treated as personal here, and `merchantId` plays no part in this branch.
  if (currentSpaceType !== 0) {
    // Pages count from 0 here but from 1 in the partner query below. Only this one page of up to
    // 1000 rows is requested.
    const search = { keyword, page: 0, size: 1000 }
    return targetSpaceType === 0
      ? targetsOf(await getShareMerchantSpaceListInPersonalSpace(search), (row) => ({
          ...target(0, row.spaceId ?? row.merchantId, row.mainUserName, row.merchantName),
          logo: logoUrl(row.logo),
        }))
      : targetsOf(await getSharePersonalSpaceListInPersonalSpace(search), (row) => ({
          ...target(1, row.spaceId, row.userName, row.nickName),
          logo: logoUrl(row.pic),
        }))
  }

  // Only a merchant's own lists need the id, so a missing or empty one is refused here, before any
  // request is sent.
  if (!merchantId) throw new Failure(translate('merchantId不能为空'))
  // The partner lists have no `keyword` parameter; the text goes out as `shareUsername`.
  const partners = { pageno: 1, pagesize: 1000, merchantId, shareUsername: keyword }
  return targetSpaceType === 0
    ? targetsOf(await getShareMerchantList(partners), (row) =>
        target(0, row.shareMerchantId, row.shareUsername || row.shareMerchantName, row.shareMerchantName),
      )
    : targetsOf(await getSharePersonalSpaceListInMerchantSpace(partners), (row) => ({
        ...target(1, row.shareMerchantId ?? row.spaceId, row.shareUsername, row.shareNickname),
        logo: logoUrl(row.pic),
      }))
}

/**
 * A code other than 0 is thrown as a Failure with the server's message, or a general one when that
 * is empty. Null data, or a page without content, gives an empty list.
 */
function targetsOf({ code, msg, data }: ApiEnvelope<ShareRows>, read: (row: ShareRow) => ShareTarget): ShareTarget[] {
  if (code !== 0) throw new Failure(msg || translate('请求失败'))
  const rows = Array.isArray(data) ? data : (data?.content ?? [])
  // `target` writes a missing id as the empty string. Such a row is dropped because nothing could
  // be shared to it.
  return rows.map(read).filter(({ spaceId }) => spaceId !== '')
}

/**
 * Ids become text, so 7 turns into "7". With `??` an id of 0 survives as "0", where `||` would
 * lose it and have the row filtered out.
 */
const target = (spaceType: 0 | 1, id?: ServerId | null, title?: string | null, subTitle?: string | null): ShareTarget => ({
  spaceId: String(id ?? ''),
  spaceType,
  title: title ?? '',
  subTitle: subTitle ?? '',
})

/**
 * Builds a whole address from a storage key. A key that already starts with http or https, in any
 * case, is returned as it is, and so is any key while no host is set. One slash is cut from each
 * side of the joint: "host/" and "/a.png" give "host/a.png".
 */
function logoUrl(value: string | null | undefined): string {
  const key = String(value ?? '').trim()
  const host = qiniuHostKey().trim()
  if (!key || !host || /^https?:\/\//i.test(key)) return key
  return `${host.replace(/\/$/, '')}/${key.replace(/^\//, '')}`
}
