/*
 * Covers organisation screens; OrgManage runs twice, the second time as 'south', expecting another
 * region.
 */
import type { RouteCases } from '../RouteCases'

export const cases: RouteCases = {
  EditOrg: { params: { id: '1001-E' }, shows: '面馆集团' },
  OrgManage: [{ shows: '华东区' }, { as: 'south', shows: '华南区' }],
  SelectMutiOrg: { params: { onChange() {} }, shows: '华东区' },
  SelectRecipeAuth: { params: { onChange() {} }, shows: '华东区' },
}
