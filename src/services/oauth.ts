import { authRequest } from './authRequest'

/** Status fields that any answer of the OAuth host may carry; an absent or zero `vsCode` means success. */
export type VsYunPayload = { vsCode?: number; vsMsg?: string; vsService?: string }

export type OAuthTokenAnswer = VsYunPayload & {
  access_token: string
  refresh_token: string
  expires_in: number
  userKey?: string
}

export const doRefreshToken = (refreshToken: string) =>
  authRequest<OAuthTokenAnswer>('/uaa/oauth/token', {
    method: 'POST',
    params: { grant_type: 'refresh_token', refresh_token: refreshToken },
  })
