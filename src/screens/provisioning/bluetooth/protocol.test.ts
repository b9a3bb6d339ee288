/*
 * Holds the Bluetooth byte formats to written-out examples: frames to and from a device, and the
 * recognition of a stove by its advertising data. Frames are given as hex text, which bytes turns
 * into numbers. Broken replies and records are tried beside good ones, since the readers must
 * return what they can and not throw.
 */
import { asStove, getAndroidManufacturer, 小炒灶编码, 蓝牙锅编码, 集团标识 } from './advertisement'
import { decode, encode, fitsFrame, 修改序号 } from './frames'

/**
 * An empty text has no match and gives null, hence the fallback to no bytes.
 */
const bytes = (hex: string) => (hex.match(/\w\w/g) ?? []).map((pair) => parseInt(pair, 16))

test.each([
  [1, 0, [], 'AA 01 00 00 00'],
  [2, 1, ['后厨', '12345678'], 'AA 02 01 10 06 08 E5 90 8E E5 8E A8 31 32 33 34 35 36 37 38 00'],
  [2, 127, ['', '🍜'], 'AA 02 7F 06 00 04 F0 9F 8D 9C 00'],
])('function %i as message %i with %j', (funCode, messageId, content, frame) => {
  // In the second case 后厨 takes 6 bytes and the password 8; with the two length bytes that makes
  // 16, the hex 10 in fourth place.
  expect(encode({ funCode, messageId, content, verificationMode: 0 })).toEqual(bytes(frame))
})

test('name and password have 253 bytes between them', () => {
  // The 50 and 34 characters of 3 bytes make 252. One more digit gives 253, and with two length
  // bytes 255, which just fits; a second digit makes 256.
  const [name, password] = ['厨'.repeat(50), '密'.repeat(34)]
  expect([fitsFrame([name, `${password}1`]), fitsFrame([name, `${password}12`])]).toEqual([true, false])
})

// A bad item still uses up its own bytes, so the next one is read from the right place. Where the
// content ends early, a text gets what is left, or ''.
test.each([
  ['an id', 'AA 01 00 09 00 00 03 00 00 00 43 47 31 00', 0, ['CG1', '', '', '']],
  ['bad UTF-8 before a good item', 'AA 01 00 0B 00 00 02 03 00 00 FF FE E7 9B 90 00', 0, ['', '盐', '', '']],
  ['an item that runs past the content', 'AA 01 00 07 00 00 05 00 00 00 43 47', 0, ['C', '', '', '']],
  ['a refusal with one length', 'AA 02 00 03 01 07 00 00', 1, ['']],
  ['no content, which is no success', 'AA 02 00 00 00', undefined, []],
  ['nothing', '', undefined, []],
])('a reply with %s', (_, frame, success, data) => {
  expect(decode(bytes(frame), 4).content).toMatchObject({ success, data })
})

test('message ids begin again after 127', () => expect([126, 127].map(修改序号)).toEqual([127, 0]))

test.each([
  ['up to the last byte', '02 01 06 03 FF 56 53', '56 53'],
  ['the first of two', '02 FF 01 02 FF 02', '01'],
  ['cut short', '09 FF 56', '56'],
  ['not from within another structure', '04 09 02 FF 56', ''],
  ['not behind the end mark', '02 01 06 00 02 FF 56', ''],
])('manufacturer data: %s', (_, record, data) => {
  expect(getAndroidManufacturer(bytes(record))).toEqual(bytes(data))
})

test.each([
  ['a stove', [...集团标识, 1, ...小炒灶编码, 0xc4, 0x0a, 0], { ios: 'C4:0A:00', android: 'id' }],
  ['a wok', [...集团标识, 1, ...蓝牙锅编码, 1], {}],
  ["another maker's device", [76, 0, 1, ...小炒灶编码, 1], {}],
  ['too few bytes', [...集团标识, 1, 176], {}],
])('the address of %s', (_, data, addresses) => {
  const ios = asStove({ id: 'id', advertised: data }, 'ios')?.mac
  // A structure's length counts its type byte too, hence data.length + 1.
  const android = asStove({ id: 'id', advertised: [2, 1, 6, data.length + 1, 255, ...data, 0] }, 'android')?.mac
  // Fields that are undefined don't count for toEqual, so {} stands for no address on either
  // system.
  expect({ ios, android }).toEqual(addresses)
})
