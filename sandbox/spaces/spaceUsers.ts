/*
 * Answers a merchant's calls about the people in its space: reviewing applications, finding and
 * inviting users, and listing roles and employees. Accepting an application and inviting a user
 * both end in admit, which adds the membership to the account. Accepting and rejecting both start
 * with waiting, which checks the permission and finds the open application. Applications and
 * accounts are shared through the world, so changes show in the next list.
 */
import type { findEmployees, listRoles } from '@/services/employees'
import type {
  findUserList,
  FoundUserRow,
  merchantAgreeUserApply,
  merchantInviteUserJoin,
  merchantQueryApprovalProcess,
  merchantRejectUserApply,
  SpaceUserRights,
} from '@/services/spaceUsers'

import { type Account, isIn } from '../accounts/records'
import { needs } from '../authorisation/permissions'
import { roles } from '../authorisation/roles'
import { answers, type Call, type Handlers, Refusal, type RequestOf } from '../frame/answers'
import { pageFrom0 } from '../frame/paging'
import { merchantOf, ownOrg } from '../merchants/scope'
import type { Application } from './applications'

/** By phone, account or name, whole or in part. */
const matches = ({ username, mobile, name }: Account, keyword: string) => [username, mobile, name].some((text) => text.includes(keyword))

/**
 * An empty phone number or logo is answered as null.
 */
const personOf = ({ userUid, username, name, mobile, logo }: Account) => ({
  userUid,
  username,
  name,
  mobile: mobile || null,
  userLogo: logo || null,
})

const accountOf = ({ world }: Call, id: string) => world.accounts.find(({ userUid }) => userUid === id)

/** Gives a user the place in the caller's merchant space that the form describes. */
function admit(call: Call<SpaceUserRights>, userUid: string) {
  const { merchantId } = merchantOf(call)
  const { employeeType, orgIds, orgIds4RecipeEdit, roleId } = call.body
  const account = accountOf(call, userUid)
  // The role has to belong to the employee type as well; a known roleId under another type is
  // refused like an unknown one.
  const role = roles.find((candidate) => candidate.roleId === roleId && candidate.orgType === employeeType)
  if (!account) throw new Refusal(4002, '用户未注册')
  if (!role) throw new Refusal(4024, '角色不存在')
  if (isIn(account, merchantId)) throw new Refusal(4025, '该用户已在空间中')
  // Runs before the push, so a refusal for any organisation leaves the account without a half-made
  // membership.
  for (const orgId of [...orgIds, ...orgIds4RecipeEdit]) ownOrg(call, orgId)
  const { roleName, permissions } = role
  // The membership refers to the role's own permissions array, so changing that array in place
  // would reach everybody admitted with the role.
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
function waiting(call: Call<{ processId: string }>): Application {
  needs(call, 'rapp_my_space_scan_review')
  const { merchantId } = merchantOf(call)
  const found = call.world.applications.find(({ processId }) => processId === call.body.processId)
  // An unknown id, an application to another merchant and one already answered all get the same
  // refusal. With nothing found, the first comparison is already true.
  if (found?.merchantId !== merchantId || found.approStatus !== 0) throw new Refusal(4026, '该申请已处理')
  return found
}

export const spaceUsers: Handlers = {
  'POST /catering-auth/employee/merchant/app/merchantQueryApprovalProcess': answers<typeof merchantQueryApprovalProcess>((call) => {
    // Without a keyword the empty text applies, which every account contains, so nobody is
    // filtered out.
    const { page, size, type, processing, keywordsLike = '' } = call.body
    const { merchantId } = merchantOf(call)
    // processing true selects those that wait (approStatus 0), false those accepted or rejected.
    const rows = call.world.applications
      .filter((one) => one.merchantId === merchantId && one.type === type && (one.approStatus === 0) === processing)
      .flatMap((one) => {
        const account = accountOf(call, one.userUid)
        // An application whose user has no account is left out. The application is spread last, so
        // its fields would win over equal names from the person.
        return account && matches(account, keywordsLike) ? { ...personOf(account), ...one } : []
      })
    return pageFrom0(rows, { page, size })
  }),
  'POST /catering-auth/user/merchant/app/findUser': answers<typeof findUserList, RequestOf<typeof findUserList>, FoundUserRow[]>((call) => {
    // Searches the accounts of all spaces; joinSpace tells which users are already in the
    // caller's.
    const { merchantId } = merchantOf(call)
    return call.world.accounts
      .filter((account) => matches(account, call.body.keywordsLike))
      .map((account) => ({ ...personOf(account), joinSpace: isIn(account, merchantId) }))
  }),
  'POST /catering-auth/employee/merchant/app/merchantAgreeUserApply': answers<typeof merchantAgreeUserApply>((call) => {
    const application = waiting(call)
    // Comes before the status changes: if admit refuses, for instance for an unknown role, the
    // application goes on waiting and can be answered again.
    admit(call, application.userUid)
    application.approStatus = 1
  }),
  'POST /catering-auth/employee/merchant/web/merchantRejectUserApply': answers<typeof merchantRejectUserApply>((call) => {
    waiting(call).approStatus = 2
  }),
  'POST /catering-auth/employee/merchant/app/merchantInviteUserJoin': answers<typeof merchantInviteUserJoin>((call) => {
    needs(call, 'rapp_my_space_manual_add')
    const { userUid } = call.body
    // A refused invitation leaves no entry. One that succeeds is recorded as already accepted,
    // with type 1, so it appears among the answered applications and never waits.
    admit(call, userUid)
    const { merchantId } = merchantOf(call)
    call.world.applications.unshift({ processId: call.world.newId(), merchantId, userUid, type: 1, approStatus: 1 })
  }),

  'GET /catering-auth/role/merchant/app/listAll': answers<typeof listRoles>(({ query }) =>
    roles
      .filter(({ orgType }) => orgType === Number(query.orgType))
      .map(({ roleId, roleName, orgType, official }) => ({ roleId, roleName, orgType, official })),
  ),
  'GET /catering-auth/employee/merchant/app/find': answers<typeof findEmployees>((call) => {
    // A membership without a scope is shown with the merchant's first organisation, so orgs must
    // not be empty then. A missing recipeScope takes the scope just worked out: with neither set,
    // both lists hold that one organisation.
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
  }),
}
