import { askData, changeData } from './http/calls'

/** A space that the user has joined. */
export type SpaceItem = {
  code: string
  label: string
  /** A key on object storage; empty when the space has no picture. */
  logo: string
  /** 0 a merchant's space, 1 the user's own. */
  spaceType: 0 | 1
  /** The merchant that the user starts with. */
  isDefault: boolean
}
export type JoinedSpaces = { merchantSpaces: SpaceItem[]; personalSpaces: SpaceItem[] }

type JoinedSpaceRow = {
  spaceId?: number | string
  spaceName?: string | null
  logo?: string | null
  spaceType: 0 | 1
  defaultLoginMerchant?: boolean | null
}

export type JoinedSpaceList = { spaceList?: JoinedSpaceRow[] | null }

export async function getSpaceList(): Promise<JoinedSpaces> {
  const answer = await askData<JoinedSpaceList | null>('/catering-auth/user/getUserJoinedSpaceList', { method: 'POST' })
  const spaces = (answer?.spaceList ?? []).map(({ spaceId, spaceName, logo, spaceType, defaultLoginMerchant }): SpaceItem => {
    const code = String(spaceId ?? '')
    return { code, label: spaceName || code, logo: logo ?? '', spaceType, isDefault: defaultLoginMerchant === true }
  })
  const ofType = (type: 0 | 1) => spaces.filter(({ spaceType }) => spaceType === type)
  return { merchantSpaces: ofType(0), personalSpaces: ofType(1) }
}

export const quitMerchantSpace = (data: { spaceId: string }) =>
  changeData<null>('/catering-auth/employee/merchant/app/userQuitMerchantSpace', { data })

export const setUserDefaultLoginMerchant = (data: { spaceId: string }) =>
  changeData<null>('/catering-auth/user/setUserDefaultLoginMerchant', { data })

/** What the QR code of the current space names, for a minute. */
export const generateSpaceQrcode = () =>
  askData<{ qrCodeId?: string | null } | null>('/merchant/space/generateSpaceQrcode', { method: 'POST' })

/** Asks to join the space whose QR code was scanned. */
export const scan4UserApplyJoin = (data: { qrCodeId: string }) =>
  changeData<null>('/catering-auth/employee/merchant/app/scan4UserApplyJoin', { data })
