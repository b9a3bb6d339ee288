/*
 * Fixes the environment that the app runs in and finds the base address for an origin, an
 * environment and a kind.
 */
import { settings } from './settings'

export const Env = { Dev: 'DEV', Pre: 'PRE', Prod: 'PROD' } as const
export type EnvName = (typeof Env)[keyof typeof Env]

export const ENV: EnvName = Env.Prod
export const getENV = (): EnvName => ENV

export const ServiceOrigin = { Common: 'common' } as const

const hosts: Record<string, { business: Record<EnvName, string>; auth: Record<EnvName, string> }> = {
  [ServiceOrigin.Common]: { business: settings.businessUrl, auth: settings.authUrl },
}

/**
 * An unknown origin and an empty address both throw, so no caller gets an empty string.
 */
export function getBaseUrl(origin: string, environment: EnvName, kind: 'business' | 'auth'): string {
  const url = hosts[origin]?.[kind][environment]
  if (!url) throw new Error(`未找到 ${origin} 分支的 ${environment} 环境配置`)
  return url
}
