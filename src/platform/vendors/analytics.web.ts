import type { Analytics } from '../contracts'
import { record } from '../browser/phoneRecord.web'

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
