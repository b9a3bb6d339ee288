import type { Family } from '../answers'

export const reports: Family = {
  'GET /catering-report/web/merchantOrgExtra/findList': ({ world, membership }) =>
    world.merchants
      .find(({ merchantId }) => merchantId === membership.spaceId)
      ?.orgs.map(({ orgId, orgType }, index) => ({ orgId, deviceNum: orgType === 11 ? (index % 4) + 1 : 0 })),
}
