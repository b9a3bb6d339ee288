import { settings } from './settings'
import { getState } from './state'

/** Only the stand-in servers speak plain HTTP. */
const isSecure = settings.businessUrl.PROD.startsWith('https://')

/** A release asks for nothing by "http://", which servers still write before some addresses. */
export const overHttps = (address: string): string => (isSecure ? address.replace(/^http:/i, 'https:') : address)

/** The bases of addresses on the two storage hosts, each with its closing "/". */
export const qiniuHostKey = (): string => getState().app?.qiniuHostKey ?? ''
/** Nothing calls it yet. */
export const iotQiniuHostKey = (): string => getState().app?.iotQiniuHostKey ?? ''

export const getFullImageUrl = (path: string): string => qiniuHostKey() + path
