/*
 * Checks how the hook treats overlapping and failing loads, with the real store and a sandbox
 * server. The hook loads nothing until run is called, so the first expectation sees empty lists
 * and the current space, which comes from the token alone.
 */
import { act, renderHook } from '@testing-library/react-native'
import type { PropsWithChildren } from 'react'
import { Provider } from 'react-redux'

import { restored, store } from '@/app/store'
import { setToken } from '@/services/http/tokens'

import { useSandbox } from '../../../../tests/useSandbox'
import { useSpace } from './useSpace'

const sandbox = useSandbox()
const path = '/catering-auth/user/getUserJoinedSpaceList'

beforeAll(() => restored)

test('the list of the newest load counts, and stays when a later one fails', async () => {
  setToken(sandbox().control.signIn('noodle', '1002'))
  const wrapper = ({ children }: PropsWithChildren) => <Provider store={store}>{children}</Provider>
  const { result } = renderHook(useSpace, { wrapper })
  expect(result.current).toMatchObject({ currentSpace: '1002', loading: false, merchantSpaces: [] })

  // Only the first request gets this slow, empty answer. The second, sent 50 ms later, is answered
  // normally and must not be overwritten when the first arrives.
  sandbox().control.addFault({ path, delay: 200, status: 200, body: { code: 0, data: null }, times: 1 })
  await act(async () => {
    const late = result.current.run()
    await new Promise((resolve) => setTimeout(resolve, 50))
    await Promise.all([result.current.run(), late])
  })
  expect(result.current.merchantSpaces).toHaveLength(2)

  // A refusal sets the error flag but keeps both spaces from the last good load.
  sandbox().control.refuse(path, '系统忙')
  await act(() => result.current.run())
  expect(result.current).toMatchObject({
    loading: false,
    spaceListError: true,
    merchantSpaces: [{ code: '1001' }, { code: '1002' }],
  })
})
