import { getState } from './state'

/** The bases of addresses on the two storage hosts, each with its closing "/". */
export const qiniuHostKey = (): string => getState().app?.qiniuHostKey ?? ''
export const iotQiniuHostKey = (): string => getState().app?.iotQiniuHostKey ?? ''

export const getFullImageUrl = (path: string): string => qiniuHostKey() + path
