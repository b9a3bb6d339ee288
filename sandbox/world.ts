import { randomUUID } from 'node:crypto'

import type { MerchantStore } from '@/services/merchants'

import { sampleMerchants } from './merchants'
import { applicants, sampleApplications } from './people'
import { allPermissions } from './permissions'
import type { Captcha, SentCode } from './verification'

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
  /** The merchant space that the user starts with. */
  defaultSpaceId?: string
  /** Until then the platform sets up the account. */
  readyAt?: number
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
  /** The organisations whose recipes the account may edit; those of its scope when absent. */
  recipeScope?: string[]
  /** The server leaves out what stands above the account's scope. */
  seesNothingAbove?: boolean
}

/** What the record of a store says beside its place in the tree. */
export type StoreFacts = Omit<MerchantStore, 'storeId' | 'storeName' | 'merchantId' | 'parentOrgId'>

export type Org = {
  orgId: string
  orgName: string
  parentOrgId?: string
  /** 10 an organisation, 11 a store. */
  orgType: 10 | 11
  syncParentRecipe: boolean
  store?: StoreFacts
}

export type Merchant = {
  merchantId: string
  name: string
  /** 1: the right to edit recipes is given for each organisation. */
  recipeIsoMode: 0 | 1
  /** The root first. */
  orgs: Org[]
  balance: number
  assets: { unassignedRunnableQuantity: number; assignedRunnableQuantity: number; arrearRunQuantity: number }
}

export type Release = {
  build: number
  upgradeMode: number
  version: string
  updateInfo: string[] | null
  upgradeResId: string
  taskId: string
}

export type StoredFile = { bytes: Buffer; type: string }

export type World = ReturnType<typeof createWorld>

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

const main = (spaceId: string): Membership => ({
  spaceId,
  spaceType: 0,
  accountType: 0,
  roleName: '主账号',
  permissions: allPermissions,
})
const employee = (spaceId: string, roleName: string): Membership => ({ ...main(spaceId), accountType: 10, roleName })
const regional = (scope: string[]): Membership => ({ ...employee('1001', '区域经理'), scope })
const own = (id: number | string): Membership => ({
  spaceId: `p${id}`,
  spaceType: 1,
  accountType: 0,
  roleName: '厨师',
  permissions: allPermissions,
})

/** The servers' data, built afresh for each start and each test. */
export function createWorld() {
  return {
    accounts: [
      person(1, 'noodle', '13800138000', '张师傅', [main('1001'), main('1002'), own(1)]),
      person(2, 'east', '13800138001', '李经理', [regional(['1001-E'])]),
      person(3, 'shop', '13800138002', '王店长', [{ ...main('1001'), accountType: 11, roleName: '店长', scope: ['1001-1'] }]),
      newAccount(4, 'chef', '13800138003', '陈大厨'),
      {
        ...person(5, 'advisor', '13800138004', '赵顾问', [employee('1001', '菜谱研发'), employee('1002', '财务'), own(5)]),
        defaultSpaceId: '1002',
      },
      newAccount(6, 'trainee', '', '林学徒'),
      person(41, 'south', '13800138041', '周经理', [{ ...regional(['1001-S']), seesNothingAbove: true }]),
      person(42, 'south2', '13800138042', '吴主管', [{ ...regional(['1001-S']), recipeScope: ['1001-2', '1001-4'] }]),
      person(43, 'south3', '13800138043', '郑助理', [regional(['1001-S'])]),
      person(44, 'chain', '13800138044', '冯总监', [main('1003')]),
      ...applicants.map(({ id, username, mobile, name, logo }) => ({ ...newAccount(id, username, mobile, name), logo })),
    ],
    /** Whose WeChat signs in to which account. */
    wechatUsers: new Map([['wechat:陈大厨', 'u4']]),
    applications: sampleApplications(),
    /** What the QR codes of merchant spaces name. */
    spaceCodes: new Map<string, { merchantId: string; expires: number }>(),
    codes: [] as SentCode[],
    /** Told of each SMS code. */
    onCode: undefined as ((sent: SentCode) => void) | undefined,
    /** Seconds that an SMS code serves. */
    codeLifetime: 300,
    captchas: new Map<string, Captcha>(),
    /** Seconds that the platform needs to set up a new account. */
    setupTime: 5,
    runningTasks: 2,
    merchants: sampleMerchants.map((merchant) => structuredClone(merchant)),
    servicePhone: '4008001234',
    unreadCourses: true,
    unreadReports: 2,
    /** The build that the release service offers, if any. */
    release: undefined as Release | undefined,
    /** Seconds that an access token lives. */
    tokenLifetime: 600,
    refreshTokens: new Map<string, { userUid: string; spaceId?: string; spaceType?: 0 | 1 }>(),
    uploadTokens: new Set<string>(),
    /** What was uploaded, by its key. */
    files: new Map<string, StoredFile>(),
    newId: () => randomUUID(),
  }
}
