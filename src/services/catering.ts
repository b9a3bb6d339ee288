import { ask } from './http/calls'

/** The object-storage host; `appKey` "user" names the second one. */
export const qiniuConfig = (params?: { appKey: 'user' }) => ask<string | null>('/catering/public/getQiniuHost', { params })

type LegalPage = { agreementUrl?: string | null }

export const getPrivacyPolicy = (appId: string) => ask<LegalPage | null>('/catering/public/privacyPolicy/get', { params: { appId } })

export const getUserAgreement = (appId: string) => ask<LegalPage | null>('/catering/public/getUserAgreement', { params: { appId } })

export type DictionaryEntry = { key: string | number; value: string }

/** The entries of one of the server's dictionaries, such as "DeviceOpsSer.DeviceState". */
export const requestBasicData = (params: { code: string }) =>
  ask<DictionaryEntry[] | null>('/catering/public/basic/data/dict/find', { params })
