/*
 * Checks readLine on units, amounts named before or behind their weight, summed times and a word
 * that merely starts like a unit; toMatchObject compares just the fields listed.
 */
import { readLine } from './reader'

test.each([
  ['热锅至180度，放油30克', { temperature: 180, amounts: [{ name: '油', weight: 30 }] }],
  [
    '下牛柳1.5千克和盐5克，中速搅拌1分30秒',
    {
      amounts: [
        { name: '牛柳', weight: 1500 },
        { name: '盐', weight: 5 },
      ],
      seconds: 90,
      potActions: ['中速搅拌'],
    },
  ],
  ['功率2.5千瓦，加入20克生抽', { power: 2500, amounts: [{ name: '生抽', weight: 20 }] }],
  ['Add 30 g of oil, stir 40 s', { amounts: [{ name: 'oil', weight: 30 }], seconds: 40 }],
  ['3 green spoons', { isRead: false }],
])('%s', (line, expected) => expect(readLine(line)).toMatchObject(expected))
