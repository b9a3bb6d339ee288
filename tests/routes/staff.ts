/*
 * Covers the screens for staff, roles, stores and management scope. Parameters are literals, with
 * onChange callbacks that do nothing.
 */
import type { RouteCases } from '../RouteCases'

/**
 * Scope screens are opened both with one organisation chosen and with no keys. StoreEdit gets a
 * parent but no storeId, and expects the parent's path in its text.
 */
export const cases: RouteCases = {
  OrgAccountZoneSelectPage: { params: { onChange() {} }, shows: /李经理/ },
  OrgRecipeAuth: { params: { keys: ['1001-E'], onChange() {} }, shows: '华东区' },
  OrgSelectWayPage: { params: { keys: [], onChange() {} }, shows: '重新设置管理范围' },
  OrgSettingPage: { params: { keys: ['1001-E'], onChange() {} }, shows: '华东区' },
  RoleManager: { shows: '官方' },
  SubAccountManager: { shows: '李经理' },
  SelectRole: { params: { initValue: { roleId: '', orgType: 10 }, backRouteName: 'CreateSpaceUser' }, shows: '区域经理' },
  SelectShopOfSub: { params: { orgItem: { orgId: '', orgName: '' }, onChange() {} }, shows: '面馆第1店' },
  StoreDetail: { params: { storeId: '1001-1' }, shows: '面馆第1店' },
  StoreEdit: { params: { parentOrgId: '1001-E' }, shows: '面馆集团/华东区' },
  StoreList: { shows: '面馆第1店' },
}
