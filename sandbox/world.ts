import { randomUUID } from 'node:crypto'

import { allPermissions } from './permissions'

/** A person who can sign in. */
export type Account = {
  userUid: string
  username: string
  password: string
  mobile: string
  name: string
  nickname: string
  logo: string
  userKey: string
  memberships: Membership[]
}

/** What a person is in one space. */
export type Membership = {
  spaceId: string
  /** 0 a merchant's space, 1 the person's own. */
  spaceType: 0 | 1
  /** 0 merchant main account, 10 merchant sub-account, 11 store sub-account. */
  accountType: 0 | 10 | 11
  roleName: string
  permissions: string[]
  /** The organisations whose subtree the account may see and change; all when absent. */
  scope?: string[]
}

export type Org = { orgId: string; orgName: string; parentOrgId?: string; orgType: 10 | 11; syncParentRecipe: boolean }

export type Merchant = {
  merchantId: string
  name: string
  orgs: Org[]
  balance: number
  assets: { unassignedRunnableQuantity: number; assignedRunnableQuantity: number; arrearRunQuantity: number }
}

export type Release = { build: number; upgradeMode: number; version: string; updateInfo: string[]; upgradeResId: string; taskId: string }

export type World = ReturnType<typeof createWorld>

const org = (orgId: string, orgName: string, parentOrgId?: string): Org => ({
  orgId,
  orgName,
  parentOrgId,
  orgType: 10,
  syncParentRecipe: true,
})
const store = (orgId: string, orgName: string, parentOrgId: string): Org => ({
  orgId,
  orgName,
  parentOrgId,
  orgType: 11,
  syncParentRecipe: true,
})

const noodleHouse: Merchant = {
  merchantId: '1001',
  name: '面馆集团',
  orgs: [
    org('1001-R', '面馆集团'),
    org('1001-E', '华东区', '1001-R'),
    org('1001-S', '华南区', '1001-R'),
    ...Array.from({ length: 24 }, (_, index) => store(`1001-${index + 1}`, `面馆第${index + 1}店`, index % 2 ? '1001-S' : '1001-E')),
  ],
  balance: 128.5,
  assets: { unassignedRunnableQuantity: 1200, assignedRunnableQuantity: 800, arrearRunQuantity: 3 },
}

const dumplingBar: Merchant = {
  merchantId: '1002',
  name: '饺子铺',
  orgs: [org('1002-R', '饺子铺'), store('1002-1', '饺子铺总店', '1002-R'), store('1002-2', '饺子铺车站店', '1002-R')],
  balance: 20,
  assets: { unassignedRunnableQuantity: 50, assignedRunnableQuantity: 10, arrearRunQuantity: 0 },
}

const person = (id: number, username: string, mobile: string, name: string, memberships: Membership[]): Account => ({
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

const main = (spaceId: string): Membership => ({
  spaceId,
  spaceType: 0,
  accountType: 0,
  roleName: '主账号',
  permissions: allPermissions,
})
const own = (id: number): Membership => ({ spaceId: `p${id}`, spaceType: 1, accountType: 0, roleName: '厨师', permissions: allPermissions })

/** The servers' data, built afresh for each start and each test. */
export function createWorld() {
  return {
    accounts: [
      person(1, 'noodle', '13800138000', '张师傅', [main('1001'), main('1002'), own(1)]),
      person(2, 'east', '13800138001', '李经理', [{ ...main('1001'), accountType: 10, roleName: '区域经理', scope: ['1001-E'] }]),
      person(3, 'shop', '13800138002', '王店长', [{ ...main('1001'), accountType: 11, roleName: '店长', scope: ['1001-1'] }]),
      person(4, 'chef', '13800138003', '陈大厨', [own(4)]),
    ],
    merchants: [noodleHouse, dumplingBar].map((merchant) => structuredClone(merchant)),
    servicePhone: '4008001234',
    unreadCourses: true,
    unreadReports: 2,
    /** The build that the release service offers, if any. */
    release: undefined as Release | undefined,
    /** Seconds that an access token lives. */
    tokenLifetime: 600,
    refreshTokens: new Map<string, { userUid: string; spaceId?: string; spaceType?: 0 | 1 }>(),
    newId: () => randomUUID(),
  }
}
