/*
 * Checks how users enter and leave a space, how applications are listed and answered, and how
 * spaces and logo addresses are put together. The service calls run against a sandbox whose data
 * the tests can also alter directly. `actAs` switches the signed-in user, which lets one test play
 * both the applicant and the merchant. Steps within a test build on each other, so their order
 * matters.
 */
import { restored } from '@/app/store'
import { dispatch } from '@/core/state'

import { useSandbox } from '../../tests/useSandbox'
import { signOut } from './http/session'
import { setToken } from './http/tokens'
import { generateSpaceQrcode, getSpaceList, quitMerchantSpace, scan4UserApplyJoin, setUserDefaultLoginMerchant } from './spaces'
import {
  buildUserLogoUrl,
  findUserList,
  getUserPendingApprovalCount,
  getUserPendingList,
  getUserReviewList,
  getUserSearchList,
  merchantAgreeUserApply,
  merchantInviteUserJoin,
  merchantRejectUserApply,
  type SpaceUserRights,
} from './spaceUsers'

const sandbox = useSandbox()
/**
 * Ends the current session before setting the next user's token, so later calls are made as that
 * user, inside `spaceId` when one is given.
 */
const actAs = (username: string, spaceId?: string) => {
  signOut()
  setToken(sandbox().control.signIn(username, spaceId))
}
const spaceNames = async () => (await getSpaceList()).merchantSpaces.map(({ label }) => label)
/**
 * The rights granted on joining. Approval and invitation both spread them and add the fields that
 * identify the person.
 */
const cook: SpaceUserRights = {
  employeeType: 11,
  orgIds: ['1002-1'],
  orgIds4RecipeEdit: ['1002-1'],
  roleId: 'r5',
  remarks: '',
  subDataReport: false,
}

// Returning `restored` makes the runner wait for the stored state before the first test.
beforeAll(() => restored)

test('who scans the QR code of a space asks to join, and is in it once the merchant says yes', async () => {
  actAs('noodle', '1002')
  const { qrCodeId } = (await generateSpaceQrcode())!
  actAs('chef')
  await scan4UserApplyJoin({ qrCodeId: qrCodeId! })
  // A second scan is refused while the first application is still waiting, and asking alone does
  // not yet put the space in the list.
  await expect(scan4UserApplyJoin({ qrCodeId: qrCodeId! })).rejects.toThrow()
  expect(await spaceNames()).toEqual([])

  actAs('noodle', '1002')
  expect(await getUserPendingApprovalCount()).toBe(1)
  const [applicant] = (await getUserPendingList({ page: 0, size: 10 })).content
  expect(applicant).toMatchObject({ username: 'chef', phone: '13800138003', pass: false })
  // `processId` names the application being answered. After approval the pending count falls to 0
  // and the same user appears in the review list with `pass` true.
  await merchantAgreeUserApply({ ...cook, processId: applicant!.processId })
  expect(await getUserPendingApprovalCount()).toBe(0)
  expect((await getUserReviewList({ page: 0, size: 10 })).content).toMatchObject([{ username: 'chef', pass: true }])

  actAs('chef')
  expect(await spaceNames()).toEqual(['饺子铺'])
  await setUserDefaultLoginMerchant({ spaceId: '1002' })
  expect((await getSpaceList()).merchantSpaces[0]!.isDefault).toBe(true)
  await quitMerchantSpace({ spaceId: '1002' })
  expect(await spaceNames()).toEqual([])
})

test('a QR code serves for a minute', async () => {
  actAs('noodle', '1002')
  const { qrCodeId } = (await generateSpaceQrcode())!
  // Moves the expiry one millisecond into the past, so the test need not wait out the minute.
  sandbox().world.spaceCodes.get(qrCodeId!)!.expires = Date.now() - 1
  actAs('chef')
  await expect(scan4UserApplyJoin({ qrCodeId: qrCodeId! })).rejects.toThrow()
})

test('a user who is found can be invited once', async () => {
  actAs('noodle', '1002')
  const found = await findUserList({ keywordsLike: '13800138003' })
  expect(found).toMatchObject({ content: [{ username: 'chef', joinedSpace: false }], totalElements: 1, last: true })
  // The search result calls the number `phone`, while the invitation expects it as `mobile`.
  const { userUid, phone: mobile, name, username } = found.content[0]!
  await merchantInviteUserJoin({ ...cook, userUid, mobile, name, username })
  // The invitation takes effect at once: chef counts as joined without having to accept, which is
  // why the second invitation is rejected.
  expect((await findUserList({ keywordsLike: 'chef' })).content[0]!.joinedSpace).toBe(true)
  expect((await getUserSearchList({ page: 0, size: 10 })).content).toMatchObject([{ username: 'chef', pass: true }])
  await expect(merchantInviteUserJoin({ ...cook, userUid, mobile, name, username })).rejects.toThrow()
})

test('a hundred who wait are counted, paged and answered one by one', async () => {
  actAs('noodle', '1001')
  expect(await getUserPendingApprovalCount()).toBe(100)
  const last = await getUserPendingList({ page: 9, size: 10 })
  // Pages count from 0, so 100 applicants in tens end on page 9, which is still full and is marked
  // as the last.
  expect([last.content.length, last.number, last.last]).toEqual([10, 9, true])
  await merchantRejectUserApply({ processId: last.content[0]!.processId })
  expect(await getUserPendingApprovalCount()).toBe(99)
})

test('spaces come by type, named by their id when they have no name', async () => {
  actAs('chef')
  // The three rows cover a numeric id without a name, a complete personal space, and a type that
  // belongs to neither list. The first comes out with code and label "7", the third is left out,
  // and the text "true" does not make a space the default.
  const spaceList = [
    { spaceId: 7, spaceType: 0, defaultLoginMerchant: 'true' },
    { spaceId: '8', spaceName: '我的', spaceType: 1, logo: 'a.png' },
    { spaceId: '9', spaceType: 2 },
  ]
  // The fault serves here to feed in a prepared successful answer; `times: 1` limits it to a
  // single request.
  sandbox().control.addFault({
    path: '/catering-auth/user/getUserJoinedSpaceList',
    status: 200,
    body: { code: 0, data: { spaceList } },
    times: 1,
  })
  expect(await getSpaceList()).toEqual({
    merchantSpaces: [{ code: '7', label: '7', logo: '', spaceType: 0, isDefault: false }],
    personalSpaces: [{ code: '8', label: '我的', logo: 'a.png', spaceType: 1, isDefault: false }],
  })
})

// The cases are a key with a leading slash, a whole address with its scheme in capitals, which
// must stay unchanged, and blanks, which give an empty address.
test.each([
  ['/cooks/1.png', 'https://pictures.example/cooks/1.png'],
  ['HTTPS://elsewhere.example/1.png', 'HTTPS://elsewhere.example/1.png'],
  ['  ', ''],
])('the picture "%s" is at "%s"', (logo, address) => {
  // The host ends in a slash on purpose: joined with "/cooks/1.png" it must still yield a single
  // slash.
  dispatch({ type: 'app/updateState', payload: { qiniuHostKey: 'https://pictures.example/' } })
  expect(buildUserLogoUrl(logo)).toBe(address)
})
