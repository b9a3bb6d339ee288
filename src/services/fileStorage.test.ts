/*
 * Checks picture addresses, uploads and proportional heights against a sandbox that plays the
 * servers. The phone's files are replaced by a stub whose bytes name the address that was read, so
 * the stored content shows which address reached the form. Each test starts signed in, because an
 * upload first asks the business host for a token.
 */
import { PixelRatio } from 'react-native'

import { store } from '@/app/store'
import type { LocalFile } from '@/platform/contracts'

import { useSandbox } from '../../tests/useSandbox'
import { generateQiNiuFullUrl, getSizeByWidth, qiniuUpload, qiniuUploadFile } from './fileStorage'
import { setToken } from './http/tokens'

// The phone's files are out of reach here.
jest.mock('@/platform/device/formFile', () => ({
  appendFile: async (form: FormData, part: string, { uri, name, type }: LocalFile) =>
    form.append(part, new File([`content of ${uri}`], name, { type }) as never),
}))

const sandbox = useSandbox()

beforeEach(() => void setToken(sandbox().control.signIn('noodle')))

test.each([
  ['https://img/', 'a/b1?x=1', { mode: 1, width: 40, height: 40 }, 'https://img/a/b1?imageView2/1/w/120/h/120'],
  ['https://img/', 'b1', undefined, 'https://img/b1?imageView2/2/w/0/h/0'],
  ['https://img/', '/b1', { width: 33.4, height: 0 }, 'https://img/b1?imageView2/2/w/100/h/0'],
  ['https://img/', '', undefined, undefined],
  ['', 'b1', undefined, undefined],
])('the address of a picture: host %j, key %j, %j', (qiniuHostKey, key, size, address) => {
  // At a ratio of 3 a width of 40 becomes 120, and 33.4 becomes 100.2, which is rounded to 100. A
  // size that is left out stays 0.
  jest.spyOn(PixelRatio, 'get').mockReturnValue(3)
  store.dispatch({ type: 'app/updateState', payload: { qiniuHostKey } })
  expect(generateQiNiuFullUrl(key, size)).toBe(address)
})

test.each([
  ['/cache/report.html', 'html', 'file:///cache/report.html'],
  ['content://photos/7', '.html', 'content://photos/7'],
])('the file at %s is kept under a new key with its suffix', async (address, keySuffix, read) => {
  const { key } = await qiniuUploadFile(address, { keySuffix, fileName: 'report.html', mimeType: 'text/html' })
  // Four random characters and the time, which takes eight digits in base 36, make twelve. The
  // suffix gets one dot, whether it was given with one or without.
  expect(key).toMatch(/^[\da-z]{12}\.html$/)
  const { bytes, type } = sandbox().world.files.get(key)!
  expect([bytes.toString(), type]).toEqual([`content of ${read}`, 'text/html'])
})

test('an upload that is refused, or that gets no token, answers false', async () => {
  expect(await qiniuUpload('/cache/photo')).toEqual({ key: expect.any(String) })
  sandbox().control.addFault({ path: '/upload', status: 579, times: 1 })
  expect(await qiniuUpload('/cache/photo')).toBe(false)
  sandbox().control.answerWith('/catering/image/getUploadToken', {})
  expect(await qiniuUpload('/cache/photo')).toBe(false)
  // An empty address fails before a token is asked for.
  expect(await qiniuUpload('')).toBe(false)
})

test('a picture without a width has no height', () => {
  expect(getSizeByWidth(100, 200, 50).height).toBe(25)
  expect(getSizeByWidth(100, 0, 50).height).toBe(0)
})
