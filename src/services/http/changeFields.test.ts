/*
 * Checks that two partial changes of one record, started at the same moment, don't undo each
 * other. Each row gives two changes of different fields, a way to read the record back and the
 * values that it must hold in the end.
 */
import { restored } from '@/app/store'
import { Failure } from '@/core/Failure'

import { useSandbox } from '../../../tests/useSandbox'
import { 获取门店组织树 } from '../authorisation'
import { editStore, getStoreDetail, 修改节点 } from '../merchants'
import { curUser, updateUser } from '../users'
import { dataOf } from './dataOf'
import { setToken } from './tokens'

const sandbox = useSandbox()
beforeAll(() => restored)
beforeEach(() => void setToken(sandbox().control.signIn('noodle', '1001')))

const org = async () => (await 获取门店组织树('1001')).find(({ code }) => code === '1001-S')

test.each([
  {
    path: '/merchant/merchantOrg/updateHierarchy',
    first: () => 修改节点('1001-S', { parentOrgId: '1001-E' }, '1001'),
    second: () => 修改节点('1001-S', { name: '岭南' }, '1001'),
    record: org,
    holds: { parent: '1001-E', label: '岭南' },
  },
  {
    path: '/merchant/merchantStore/edit',
    first: () => editStore('1001-1', { storeName: '面馆湖边店' }),
    second: () => editStore('1001-1', { contactsName: '何店长' }),
    record: () => getStoreDetail({ storeId: '1001-1' }).then(dataOf),
    holds: { storeName: '面馆湖边店', contactsName: '何店长' },
  },
  {
    path: '/catering-auth/user/update',
    first: () => updateUser({ logo: 'new.png' }),
    second: () => updateUser({ nickname: '阿强' }),
    record: () => curUser().then(dataOf),
    holds: { logo: 'new.png', nickname: '阿强' },
  },
])('two changes of one record that cross on $path both stay', async ({ path, first, second, record, holds }) => {
  // The first save is held up. If the second change didn't wait, it would be saved in between, and
  // the late save would bring back the old value of its field.
  sandbox().control.addFault({ path, delay: 150, times: 1 })
  await Promise.all([first(), second()])
  expect(await record()).toMatchObject(holds)

  // A change whose answer is lost must fail for its caller without blocking the next one in the
  // queue.
  sandbox().control.addFault({ path, drop: true, times: 1 })
  await expect(first()).rejects.toThrow(Failure)
  await second()
  expect(await record()).toMatchObject(holds)
})
