/*
 * Answers the calls about a user's own spaces: listing them, choosing the default, leaving, and
 * joining by QR code. A merchant's code is kept in world.spaceCodes; scanning it adds a waiting
 * application to world.applications, which the handlers in spaceUsers accept or reject. Only
 * acceptance there creates the membership. The exported family joins both sets of handlers with
 * their records and English messages.
 */
import type {
  generateSpaceQrcode,
  getSpaceList,
  JoinedSpaceList,
  quitMerchantSpace,
  scan4UserApplyJoin,
  setUserDefaultLoginMerchant,
} from '@/services/spaces'

import { isIn } from '../accounts/records'
import { answers, type Handlers, Refusal } from '../frame/answers'
import type { Family } from '../frame/family'
import { merchantOf } from '../merchants/scope'
import { type Application, sampleApplications } from './applications'
import { spaceUsers } from './spaceUsers'

/**
 * Adds the types of this family's records to the world; the records entry of spaces supplies their
 * first values.
 */
declare module '../frame/world' {
  interface Records {
    applications: Application[]
    /** What the QR codes of merchant spaces name. */
    spaceCodes: Map<string, { merchantId: string; expires: number }>
  }
}

/**
 * The numeric keys become strings, so a spaceId such as '1001' finds its logo.
 */
const logos: Record<string, string> = { 1001: 'samples/dishes/noodle-soup', 1002: 'samples/dishes/dumplings' }

const ownSpaces: Handlers = {
  'POST /catering-auth/user/getUserJoinedSpaceList': answers<typeof getSpaceList, unknown, JoinedSpaceList>(({ world, account }) => ({
    spaceList: account.memberships.map(({ spaceId, spaceType }) => ({
      spaceId,
      spaceType,
      spaceName: world.merchants.find(({ merchantId }) => merchantId === spaceId)?.name ?? `${account.name}的空间`,
      logo: logos[spaceId] ?? null,
      defaultLoginMerchant: spaceId === account.defaultSpaceId,
    })),
  })),
  'POST /catering-auth/user/setUserDefaultLoginMerchant': answers<typeof setUserDefaultLoginMerchant>(({ account, body: { spaceId } }) => {
    if (!isIn(account, spaceId)) throw new Refusal(4004, '您不在该空间中')
    account.defaultSpaceId = spaceId
  }),
  'POST /catering-auth/employee/merchant/app/userQuitMerchantSpace': answers<typeof quitMerchantSpace>(({ account, body }) => {
    // Only merchant spaces, which have spaceType 0, can be left; a personal space gets the same
    // refusal as an unknown one.
    const left = account.memberships.find(({ spaceId, spaceType }) => spaceId === body.spaceId && spaceType === 0)
    if (!left) throw new Refusal(4004, '您不在该空间中')
    if (left.accountType === 0) throw new Refusal(4027, '主账号不能退出自己的商家空间')
    account.memberships = account.memberships.filter((membership) => membership !== left)
  }),

  'POST /merchant/space/generateSpaceQrcode': answers<typeof generateSpaceQrcode>((call) => {
    const qrCodeId = call.world.newId()
    // The code stands for the caller's merchant for 60 seconds of the world's clock, which tests
    // can move.
    call.world.spaceCodes.set(qrCodeId, { merchantId: merchantOf(call).merchantId, expires: call.world.now() + 60_000 })
    return { qrCodeId }
  }),
  'POST /catering-auth/employee/merchant/app/scan4UserApplyJoin': answers<typeof scan4UserApplyJoin>(({ world, account, body }) => {
    // An unknown code yields no merchantId and so gets the same refusal as an expired one.
    const { merchantId, expires = 0 } = world.spaceCodes.get(body.qrCodeId) ?? {}
    // The last millisecond still counts: a code made at 0 works at 60,000 and fails at 60,001.
    if (!merchantId || expires < world.now()) throw new Refusal(4028, '二维码已失效，请刷新后重新扫码')
    if (isIn(account, merchantId)) throw new Refusal(4025, '您已在该空间中')
    const own = { merchantId, userUid: account.userUid, type: 0, approStatus: 0 } as const
    // Only a waiting application blocks another; after a rejection the user may ask again.
    if (world.applications.some((one) => one.merchantId === merchantId && one.userUid === own.userUid && one.approStatus === 0)) {
      throw new Refusal(4029, '您已申请加入该空间，请等待审核')
    }
    // Put in front, because the list runs from the newest to the oldest.
    world.applications.unshift({ processId: world.newId(), ...own })
  }),
}

/**
 * The records are functions, so a fresh world can get its own array and map. The english keys have
 * to equal the thrown messages exactly; the last three belong to refusals in spaceUsers.
 */
export const spaces: Family = {
  records: { applications: sampleApplications, spaceCodes: () => new Map() },
  business: [ownSpaces, spaceUsers],
  english: {
    您不在该空间中: 'You are not in this space',
    主账号不能退出自己的商家空间: 'The main account cannot leave its own merchant space',
    '二维码已失效，请刷新后重新扫码': 'The QR code has expired. Refresh it and scan again',
    您已在该空间中: 'You are already in this space',
    '您已申请加入该空间，请等待审核': 'You have already asked to join this space, please wait for the answer',
    该申请已处理: 'This request has already been answered',
    该用户已在空间中: 'This user is already in the space',
    角色不存在: 'This role does not exist',
  },
}
