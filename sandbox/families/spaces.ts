/*
 * Manages who belongs to which space: listing, choosing and leaving spaces, joining by QR code,
 * approval, and direct invitation. Membership is stored on the account, while applications and QR
 * codes live in the world. A scanned code creates a waiting application; approval turns it into a
 * membership through the same helper that an invitation uses. An application's approStatus goes
 * from 0, waiting, to 1, accepted, or 2, rejected, and only a waiting one can be answered.
 */
import { type Call, type Family, pageOf, Refusal } from '../answers'
import { merchantOf, ownOrg } from '../orgTree'
import type { Application } from '../people'
import { roles } from '../roles'
import type { Account } from '../world'

/**
 * A caller without a membership in the current space has no permissions and is refused as well.
 */
const allow = ({ membership }: Call, permission: string) => {
  if (!membership?.permissions.includes(permission)) throw new Refusal(403, '没有操作权限')
}

const isIn = ({ memberships }: Account, id: string) => memberships.some(({ spaceId }) => spaceId === id)

/**
 * Picks the fields that may go out, so that a password never ends up in an answer.
 */
const personOf = ({ userUid, username, name, mobile, logo }: Account) => ({ userUid, username, name, mobile, userLogo: logo })

const accountOf = ({ world }: Call, id: string) => world.accounts.find(({ userUid }) => userUid === id)

/** Gives a user the place in the caller's merchant space that the form describes. */
function admit(call: Call, userUid: string) {
  const { merchantId } = merchantOf(call)
  const { employeeType, orgIds, orgIds4RecipeEdit, roleId } = call.body
  const account = accountOf(call, userUid)
  // The role must belong to the chosen kind of employee; an id that exists for another orgType
  // counts as not found.
  const role = roles.find((candidate) => candidate.roleId === roleId && candidate.orgType === employeeType)
  if (!account) throw new Refusal(4002, '用户未注册')
  if (!role) throw new Refusal(4024, '角色不存在')
  if (isIn(account, merchantId)) throw new Refusal(4025, '该用户已在空间中')
  // Called for its refusal alone: the organisations are looked up before the membership is added,
  // so a bad id leaves the account unchanged.
  for (const orgId of [...orgIds, ...orgIds4RecipeEdit]) ownOrg(call, orgId)
  const { roleName, permissions } = role
  account.memberships.push({
    spaceId: merchantId,
    spaceType: 0,
    accountType: employeeType,
    roleName,
    permissions,
    scope: orgIds,
    recipeScope: orgIds4RecipeEdit,
  })
}

/** An application to the caller's space that waits for an answer. */
function waiting(call: Call): Application {
  // The permission comes first, so approving and rejecting both depend on it without checking it
  // themselves.
  allow(call, 'rapp_my_space_scan_review')
  const { merchantId } = merchantOf(call)
  const found = call.world.applications.find(({ processId }) => processId === call.body.processId)
  // An unknown id, an application to another merchant and one already answered get the same
  // refusal. An unknown id is caught by the first comparison, as undefined differs from the
  // merchant's id.
  if (found?.merchantId !== merchantId || found.approStatus !== 0) throw new Refusal(4026, '该申请已处理')
  return found
}

export const spaces: Family = {
  'POST /catering-auth/user/getUserJoinedSpaceList': ({ world, account }) => ({
    spaceList: account.memberships.map(({ spaceId, spaceType }) => ({
      spaceId,
      spaceType,
      spaceName: world.merchants.find(({ merchantId }) => merchantId === spaceId)?.name ?? `${account.name}的空间`,
      logo: logos[spaceId] ?? '',
      defaultLoginMerchant: spaceId === account.defaultSpaceId,
    })),
  }),
  'POST /catering-auth/user/setUserDefaultLoginMerchant': ({ account, body: { spaceId } }) => {
    if (!isIn(account, spaceId)) throw new Refusal(4004, '您不在该空间中')
    account.defaultSpaceId = spaceId
  },
  'POST /catering-auth/employee/merchant/app/userQuitMerchantSpace': ({ account, body }) => {
    // Only merchant spaces, with spaceType 0, can be left; a personal space is not found here.
    const left = account.memberships.find(({ spaceId, spaceType }) => spaceId === body.spaceId && spaceType === 0)
    if (!left) throw new Refusal(4004, '您不在该空间中')
    // Account type 0 is the merchant's main account, which has to stay in its space.
    if (left.accountType === 0) throw new Refusal(4027, '主账号不能退出自己的商家空间')
    account.memberships = account.memberships.filter((membership) => membership !== left)
  },

  'POST /merchant/space/generateSpaceQrcode': (call) => {
    const qrCodeId = call.world.newId()
    // The code is valid for one minute. It is not used up by a scan, so several users can apply
    // with the same one.
    call.world.spaceCodes.set(qrCodeId, { merchantId: merchantOf(call).merchantId, expires: Date.now() + 60_000 })
    return { qrCodeId }
  },
  'POST /catering-auth/employee/merchant/app/scan4UserApplyJoin': ({ world, account, body }) => {
    // An unknown code yields an empty object, so it fails the next check in the same way as an
    // expired one.
    const { merchantId, expires = 0 } = world.spaceCodes.get(body.qrCodeId) ?? {}
    if (!merchantId || expires < Date.now()) throw new Refusal(4028, '二维码已失效，请刷新后重新扫码')
    if (isIn(account, merchantId)) throw new Refusal(4025, '您已在该空间中')
    // Type 0 marks an application made by the user, type 1 an invitation by the merchant. The
    // literal types come from as const.
    const own = { merchantId, userUid: account.userUid, type: 0, approStatus: 0 } as const
    // Only a waiting application blocks a new one; after a rejection the user may apply again.
    if (world.applications.some((one) => one.merchantId === merchantId && one.userUid === own.userUid && one.approStatus === 0)) {
      throw new Refusal(4029, '您已申请加入该空间，请等待审核')
    }
    // Put at the front, so lists show the newest first.
    world.applications.unshift({ processId: world.newId(), ...own })
  },

  'POST /catering-auth/employee/merchant/app/merchantQueryApprovalProcess': (call) => {
    const { page, size, type, processing, keywordsLike = '' } = call.body
    const { merchantId } = merchantOf(call)
    // The processing flag splits the list in two: true selects waiting applications, false those
    // already answered.
    const rows = call.world.applications
      .filter((one) => one.merchantId === merchantId && one.type === type && (one.approStatus === 0) === processing)
      .flatMap((one) => {
        const account = accountOf(call, one.userUid)
        // Applications of deleted accounts drop out here, because their user is no longer found.
        return account && matches(account, keywordsLike) ? { ...personOf(account), ...one } : []
      })
    return pageOf(rows, { page: page + 1, size })
  },
  'POST /catering-auth/user/merchant/app/findUser': (call) => {
    const { merchantId } = merchantOf(call)
    return call.world.accounts
      .filter((account) => matches(account, call.body.keywordsLike))
      .map((account) => ({ ...personOf(account), joinSpace: isIn(account, merchantId) }))
  },
  'POST /catering-auth/employee/merchant/app/merchantAgreeUserApply': (call) => {
    // The status changes last. If admit refuses, for example because the role does not exist, the
    // application is still waiting and can be answered again.
    const application = waiting(call)
    admit(call, application.userUid)
    application.approStatus = 1
  },
  'POST /catering-auth/employee/merchant/web/merchantRejectUserApply': (call) => {
    waiting(call).approStatus = 2
  },
  'POST /catering-auth/employee/merchant/app/merchantInviteUserJoin': (call) => {
    allow(call, 'rapp_my_space_manual_add')
    const { userUid } = call.body
    // Must succeed before the invitation is recorded, since the record is written as accepted
    // straight away.
    admit(call, userUid)
    const { merchantId } = merchantOf(call)
    call.world.applications.unshift({ processId: call.world.newId(), merchantId, userUid, type: 1, approStatus: 1 })
  },

  'GET /catering-auth/role/merchant/app/listAll': ({ query }) =>
    roles
      .filter(({ orgType }) => orgType === Number(query.orgType))
      .map(({ roleId, roleName, orgType, official }) => ({ roleId, roleName, orgType, official })),
  'GET /catering-auth/employee/merchant/app/find': (call) => {
    // One row per membership in this space. A member without a scope is shown with the first
    // organisation of the list, and one without a scope for recipes gets the general scope; the
    // second default can use the first because defaults are evaluated from left to right.
    const { merchantId, orgs } = merchantOf(call)
    return call.world.accounts.flatMap(({ userUid, name, username, memberships }) =>
      memberships
        .filter(({ spaceId }) => spaceId === merchantId)
        .map(({ accountType, scope = [orgs[0]!.orgId], recipeScope = scope }) => ({
          userUid,
          name,
          username,
          employeeType: accountType,
          orgIds: scope,
          orgIds4RecipeEdit: recipeScope,
        })),
    )
  },
}

/**
 * Declared below the handlers that read it, which works because they run only after the module has
 * loaded. A space not listed here gets the fallback in the space list.
 */
const logos: Record<string, string> = { 1001: 'samples/dishes/noodle-soup', 1002: 'samples/dishes/dumplings' }

/** By phone, account or name, whole or in part. */
const matches = ({ username, mobile, name }: Account, keyword: string) => [username, mobile, name].some((text) => text.includes(keyword))
