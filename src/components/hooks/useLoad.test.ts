/*
 * Drives `useLoad` through requests whose answers the tests hold back, refuse or repeat, and
 * checks what the screen would show and how many popups are open. Popups are not closed between
 * the tests, so a later count has to start from what is already there. Rereading is set off by a
 * change that goes unanswered, as `loseChange` makes one.
 */
import { act, renderHook } from '@testing-library/react-native'

import { EndedError } from '@/core/Failure'
import { popups } from '@/core/popup'
import { changing } from '@/services/http/changes'
import { Refusal, Unanswered } from '@/services/http/failures'

import { useLoad } from './useLoad'

test('the newest request wins, and after the screen nobody is told of a failure', async () => {
  const answers: Record<string, { resolve(device: string): void; reject(failure: Error): void }> = {}
  // Keyed by question: asking the same one again replaces its entry, so `answers.stove` later
  // settles the reload and not the first request.
  const getDevice = (id: string) => new Promise<string>((resolve, reject) => void (answers[id] = { resolve, reject }))
  const { result, rerender, unmount } = renderHook((id: string) => useLoad(getDevice, id), { initialProps: 'wok' })
  const settle = (change: () => void) => act(async () => change())

  rerender('stove')
  await settle(() => answers.stove!.resolve('a stove'))
  // The older request answers last and has to be dropped.
  await settle(() => answers.wok!.resolve('a wok'))
  expect(result.current).toMatchObject({ data: 'a stove', loading: false, failed: false })

  await settle(() => void result.current.reload())
  expect(result.current).toMatchObject({ data: 'a stove', loading: true })
  await settle(() => answers.stove!.reject(new Error('当前网络不可用')))
  expect(result.current).toMatchObject({ data: 'a stove', failed: true })
  expect(popups.open()).toHaveLength(1)

  rerender('wok')
  expect(result.current).toMatchObject({ data: undefined, loading: true, failed: false })
  unmount()
  await settle(() => answers.wok!.reject(new Error('当前网络不可用')))
  expect(popups.open()).toHaveLength(1)
})

test('an answer without data ends the wait of what needs it', async () => {
  const { result } = renderHook(() => {
    // `waitingFor` takes `undefined` data as not there yet, so the opened answer must be something
    // else, or the second load would never ask.
    const types = useLoad(async () => ({ code: 0, headers: {} }))
    return useLoad(async () => 'a wok', undefined, { needs: [types] })
  })
  await act(async () => {})
  expect(result.current.data).toBe('a wok')
})

test('a request that ended with its sign-in leaves a way to ask again', async () => {
  // The rejection has to count as failed: with `loading` and `failed` both false, `emptyType`
  // would be "empty" and offer no reload.
  const { result } = renderHook(() => useLoad(() => Promise.reject<string>(new EndedError())))
  await act(async () => {})
  expect(result.current).toMatchObject({ loading: false, emptyType: 'reload' })
})

const loseChange = () =>
  act(async () => {
    // The rejection also reaches the caller, so it is swallowed here. The timeout after it lets
    // the reread settle before `act` returns.
    await changing(() => Promise.reject(new Unanswered('请求超时!'))).catch(() => {})
    await new Promise((resolve) => setTimeout(resolve))
  })

test('after a lost change the data is read again without a word, and an equal answer replaces nothing', async () => {
  const told = popups.open().length
  const getRecipe = jest.fn(async () => ({ specs: [{ specId: 1 }] }))
  const { result } = renderHook(() => useLoad(getRecipe))
  await act(async () => {})
  const first = result.current.data

  // A silent read that fails leaves the state alone. The three calls are the opening, this refusal
  // and an answer equal to the first, whose new object is dropped so that `data` keeps its
  // identity.
  getRecipe.mockRejectedValueOnce(new Refusal('服务器繁忙'))
  await loseChange()
  expect(result.current).toMatchObject({ loading: false, failed: false })
  await loseChange()
  expect(getRecipe).toHaveBeenCalledTimes(3)
  expect(result.current.data).toBe(first)

  getRecipe.mockResolvedValueOnce({ specs: [] })
  await loseChange()
  expect(result.current.data).toEqual({ specs: [] })
  expect(popups.open()).toHaveLength(told)
})

test('what the server has accepted shows until it says otherwise, also when another phone has undone it', async () => {
  const { result } = renderHook(() => useLoad(async () => ({ isOn: false })))
  await act(async () => {})
  // The service still answers false, as at first. The reread is compared with the accepted data
  // and not with the last answer, so false counts as news and replaces true.
  act(() => result.current.accept({ isOn: true }))
  expect(result.current.data).toEqual({ isOn: true })
  await loseChange()
  expect(result.current.data).toEqual({ isOn: false })
})

test('data that leads back to itself, as the parsed document of an article does, can be read again', async () => {
  class Element {
    /**
     * A comparison that followed `parent` without end would never finish. The two documents are
     * expected to count as different, so the newer one is taken.
     */
    parent = this
  }
  const { result } = renderHook(() => useLoad(async () => ({ document: new Element() })))
  await act(async () => {})
  const first = result.current.data
  await loseChange()
  expect(result.current.data).not.toBe(first)
})
