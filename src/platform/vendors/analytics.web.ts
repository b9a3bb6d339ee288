/*
 * Hands each analytics call to the phone record instead of a native module, under a name such as
 * analytics.login, followed by its arguments.
 */
import { record } from '../browser/phoneRecord.web'
import type { Analytics } from '../contracts'

const heard =
  (what: string) =>
  (...values: unknown[]) =>
    record(`analytics.${what}`, ...values)

export const analytics: Analytics = {
  start: heard('start'),
  pageBegin: heard('pageBegin'),
  pageEnd: heard('pageEnd'),
  event: heard('event'),
  login: heard('login'),
  updateProfile: heard('updateProfile'),
  setGlobalKey: heard('setGlobalKey'),
}
