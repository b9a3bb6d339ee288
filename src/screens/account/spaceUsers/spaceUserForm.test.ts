/*
 * Checks that findGap names the first gap in order and that rightsOf takes its places from the
 * fields that suit the account type.
 */
import { findGap, rightsOf, type SpaceUserForm } from './spaceUserForm'

const scope = { scopeKeys: ['o1', 's1'], recipeEditKeys: ['o1'], store: { orgId: 's2', orgName: '二店' } }
/**
 * Complete for both types, so each case below spoils just what it tests. The remarks are blank to
 * show that rightsOf trims them to "".
 */
const form: SpaceUserForm = { ...scope, type: 10, role: { roleId: 'r1', roleName: '店长' }, getsReports: true, remarks: ' \n' }

test.each<[Partial<SpaceUserForm>, string | undefined]>([
  [{}, undefined],
  [{ type: undefined, role: undefined }, '请先选择账号类型'],
  [{ role: undefined, scopeKeys: [] }, '请选择角色'],
  [{ scopeKeys: [] }, '请选择至少一个组织或门店'],
  [{ type: 11, scopeKeys: [] }, undefined],
  [{ type: 11, store: undefined }, '请选择账号管理门店'],
])('the form with %j lacks: %s', (fields, gap) => expect(findGap({ ...form, ...fields })).toBe(gap))

test('a store account gets its store alone, and no reports', () => {
  const shared = { roleId: 'r1', remarks: '' }
  expect(rightsOf(form)).toEqual({ ...shared, employeeType: 10, orgIds: ['o1', 's1'], orgIds4RecipeEdit: ['o1'], subDataReport: true })
  expect(rightsOf({ ...form, type: 11 })).toEqual({
    ...shared,
    employeeType: 11,
    orgIds: ['s2'],
    orgIds4RecipeEdit: ['s2'],
    subDataReport: false,
  })
})
