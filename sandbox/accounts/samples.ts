/*
 * Builds the sample accounts from small helpers: person lays down the identity, and main,
 * employee, regional and own supply the memberships. The employee and regional ones start from
 * main and override a few fields, which works because a later property wins over a spread one.
 * Each call of sampleAccounts makes new accounts and permission lists, so a change to one set
 * doesn't reach the next. The applicants are computed once at load and end up as accounts at the
 * end of that list.
 */
import { allPermissions, personalPermissions } from '../authorisation/permissions'
import type { Account, Membership } from './records'

/**
 * These 20 surnames and the 17 given names below share no divisor, so pairs repeat only after 340
 * people and the 120 applicants all differ. Index 20 gives 赵 again, but with 敏 (20 % 17 = 3) in
 * place of 伟.
 */
const families = [...'赵钱孙李周吴郑王冯陈褚卫蒋沈韩杨朱秦尤许']
const givenNames = '伟,芳,娜,敏,静,建国,洋,艳,秀英,杰,磊,桂兰,志强,雨欣,子轩,勇,Anna Maria'.split(',')

/** People who are on the platform with a space of their own, and would like to work for the noodle house. */
export const applicants = Array.from({ length: 120 }, (_, index) => ({
  id: 101 + index,
  username: `cook${101 + index}`,
  mobile: `137${String(10_000_000 + index * 7919)}`,
  name: families[index % families.length]! + givenNames[index % givenNames.length]!,
  logo: index % 3 ? `samples/cooks/${index % 4}` : '',
}))

/**
 * The uid and the key both derive from the id, so ids must stay unique, also against the
 * applicants' range of 101 to 220.
 */
const person = (id: number | string, username: string, mobile: string, name: string, memberships: Membership[]): Account => ({
  userUid: `u${id}`,
  username,
  password: 'Abcd1234',
  mobile,
  name,
  nickname: name,
  logo: '',
  userKey: `key-${id}`,
  memberships,
})

/** An account as it is after its registration: with a space of its own. */
export const newAccount = (id: number | string, username: string, mobile: string, name: string) =>
  person(id, username, mobile, name, [own(id)])

/**
 * The list is copied, so that changing one membership's permissions leaves the shared list and
 * other accounts alone.
 */
const main = (spaceId: string): Membership => ({
  spaceId,
  spaceType: 0,
  accountType: 0,
  roleName: '主账号',
  permissions: [...allPermissions],
})
/**
 * Only the account type and role name differ from the main account; all permissions stay unless a
 * caller replaces them.
 */
const employee = (spaceId: string, roleName: string): Membership => ({ ...main(spaceId), accountType: 10, roleName })
const regional = (scope: string[]): Membership => ({ ...employee('1001', '区域经理'), scope })
const own = (id: number | string): Membership => ({
  spaceId: `p${id}`,
  spaceType: 1,
  accountType: 0,
  roleName: '厨师',
  permissions: [...personalPermissions],
})

/**
 * The clerk gets every permission but these.
 */
const spendsQuotas = ['rapp_recipe_run_server_buy', 'rapp_my_recipe_run_server_auto_assign', 'rapp_my_recipe_run_duration_batch_assign']

/** Of the data center's tabs, cards and charts only these. */
const withStatistics = (roleName: string, held: string[]): Membership => ({
  ...employee('1002', roleName),
  permissions: allPermissions.filter((code) => !code.includes('record_statistics') || held.includes(code)),
})

/**
 * The accounts 41, 42 and 43 share the scope 1001-S and differ in one setting each: the first sees
 * nothing above it, the second has a narrower recipe scope, the third has neither.
 */
export const sampleAccounts = (): Account[] => [
  person(1, 'noodle', '13800138000', '张师傅', [main('1001'), main('1002'), own(1)]),
  person(2, 'east', '13800138001', '李经理', [regional(['1001-E'])]),
  person(3, 'shop', '13800138002', '王店长', [{ ...main('1001'), accountType: 11, roleName: '店长', scope: ['1001-1'] }]),
  newAccount(4, 'chef', '13800138003', '陈大厨'),
  {
    ...person(5, 'advisor', '13800138004', '赵顾问', [employee('1001', '菜谱研发'), employee('1002', '财务'), own(5)]),
    defaultSpaceId: '1002',
  },
  { ...newAccount(6, 'trainee', '', '林学徒'), nickname: null },
  person(41, 'south', '13800138041', '周经理', [{ ...regional(['1001-S']), seesNothingAbove: true }]),
  person(42, 'south2', '13800138042', '吴主管', [{ ...regional(['1001-S']), recipeScope: ['1001-2', '1001-4'] }]),
  person(43, 'south3', '13800138043', '郑助理', [regional(['1001-S'])]),
  person(45, 'clerk', '13800138045', '何会计', [
    { ...employee('1001', '财务'), permissions: allPermissions.filter((code) => !spendsQuotas.includes(code)) },
  ]),
  person(81, 'keeper', '13800138081', '孙机修', [
    withStatistics('设备保养', ['rapp_my_upkeep_record_statistics', 'rapp_my_upkeep_record_statistics_item']),
  ]),
  person(82, 'analyst', '13800138082', '钱督导', [
    withStatistics('营运督导', ['rapp_my_record_statistics', 'rapp_my_record_statistics_chart']),
  ]),
  person(44, 'chain', '13800138044', '冯总监', [main('1003')]),
  ...applicants.map(({ id, username, mobile, name, logo }) => ({ ...newAccount(id, username, mobile, name), logo })),
]
