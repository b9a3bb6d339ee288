import type { RouteCases } from '../RouteCases'

export const cases: RouteCases = {
  EditOrg: { params: { parent: '1001-R', id: '1001-E', name: '华东区' }, shows: '华东区' },
  OrgManage: [{ shows: '华东区' }, { as: 'south', shows: '华南区' }],
  SelectMutiOrg: { params: { onChange() {} }, shows: '华东区' },
  SelectRecipeAuth: { params: { onChange() {} }, shows: '华东区' },
}
