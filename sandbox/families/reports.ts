/*
 * Makes up device counts for a merchant's tree, the same ones while the order of stores stays the
 * same.
 */
import type { Family } from '../answers'
import { merchantOf, wayUpFrom } from '../orgTree'

export const reports: Family = {
  /** A store's devices count for all organisations above it too. */
  'GET /catering-report/web/merchantOrgExtra/findList': (call) => {
    const { orgs } = merchantOf(call)
    // Starting at 0 keeps organisations without stores in the answer.
    const counts = new Map(orgs.map(({ orgId }) => [orgId, 0]))
    const wayUp = wayUpFrom(orgs)
    // Stores get 1, 2, 3, 4 and then 1 again by their position among the stores.
    orgs
      .filter(({ orgType }) => orgType === 11)
      .forEach((store, index) => wayUp(store).forEach(({ orgId }) => counts.set(orgId, counts.get(orgId)! + (index % 4) + 1)))
    return [...counts].map(([orgId, deviceNum]) => ({ orgId, deviceNum }))
  },
}
