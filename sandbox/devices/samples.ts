/*
 * Makes the devices that the records start with. Short rows of model, alias, store and overrides
 * are grouped by the space they belong to, and sampleDevices expands them into full Device
 * records. A cgid is made from the space and the row's position, so the order of rows matters:
 * sampleStoveLoads names its stoves by these ids.
 */
import { DAY } from '../frame/spans'
import type { World } from '../frame/world'
import type { Device, Model } from './records'

type Sample = [model: Model, alias: string, storeId: string | null, more?: Partial<Device>]

/**
 * The first two stoves have to stay in sixth and seventh place, where sampleStoveLoads expects
 * them. The pot's bleAddress is the first stove's potAddress, which is what pairs the two.
 */
const noodleHouse: Sample[] = [
  ['wok', '1号炒锅', '1001-1'],
  ['wok', '2号炒锅', '1001-1'],
  ['wok', '3号炒锅', '1001-1', { isOnline: false }],
  ['range', '后厨大锅灶', '1001-2', { state: 3 }],
  ['wok', '试菜炒锅', '1001-2', { hasQuotas: false }],
  ['stove', '1号小炒炉', '1001-1', { bleAddress: 'C4:7F:51:0A:00:01', potAddress: 'D8:3A:DD:1B:00:01' }],
  ['stove', '2号小炒炉', '1001-1', { bleAddress: 'C4:7F:51:0A:00:02', feederState: 0 }],
  ['stove', '明档小炒炉', '1001-2', { bleAddress: 'C4:7F:51:0A:00:03' }],
  ['pot', 'POT-0001', null, { bleAddress: 'D8:3A:DD:1B:00:01' }],
  ['scale', '前厅称重台', '1001-1'],
  ...Array.from({ length: 22 }, (_, index): Sample[] => {
    // Stores 1 and 2 are written out above, so these 22 run from 3 to 24.
    const [store, storeId] = [index + 3, `1001-${index + 3}`]
    // Store 12 gets a main wok that is online, a second wok because 12 is even and a scale because
    // it divides by 3; the last two are offline, as 12 % 4 is 0.
    return [
      ['wok', `${store}店主炒锅`, storeId, { isOnline: store % 7 > 0, state: store === 9 ? 2 : 1 }],
      store % 2 ? ['range', `${store}店大锅灶`, storeId] : ['wok', `${store}店副炒锅`, storeId, { isOnline: store % 4 > 0 }],
      ...(store % 3 ? [] : [['scale', `${store}店称重台`, storeId, { isOnline: store % 4 > 0 }] satisfies Sample]),
    ]
  }).flat(),
]

const dumplingBar: Sample[] = [
  ['wok', '总店炒锅', '1002-1'],
  ['range', '总店煮锅', '1002-1'],
  ['wok', '车站店炒锅', '1002-2'],
]

/** One in eleven cooks: all of them would make a million runs a month, which take too long to count. */
const canteens = (world: World): Sample[] =>
  (world.merchants.find(({ merchantId }) => merchantId === '1003')?.orgs ?? [])
    .filter(({ orgType }) => orgType === 11)
    .slice(0, 1000)
    .map(({ orgId }, index) => {
      // Indexes 0, 11, 22 and so on are in use, which is 91 of a full thousand.
      const isUnused = index % 11 > 0
      return index % 4 === 3
        ? ['range', `${index + 1}号大锅灶`, orgId, { isUnused }]
        : ['wok', `${index + 1}号炒锅`, orgId, { isUnused, isOnline: index % 9 < 8 }]
    })

export function sampleDevices(world: World): Device[] {
  const spaces: [string, Sample[]][] = [
    ['1001', noodleHouse],
    ['1002', dumplingBar],
    ['p1', [['stove', '家里的小炒炉', null, { bleAddress: 'C4:7F:51:0A:01:01' }]]],
    ['p4', [['stove', '工作室小炒炉', null, { bleAddress: 'C4:7F:51:0A:04:01' }]]],
    ['1003', canteens(world)],
  ]
  // The first stove of p1 becomes CG00P1000001: the space padded to four characters, then the
  // position from 1 padded to six. Binding times run from 600 down to 481 days before the start
  // and then repeat. `more` comes last so that it can override a default.
  return spaces.flatMap(([merchantId, samples]) =>
    samples.map(([model, alias, storeId, more], index) => ({
      cgid: `CG${merchantId.toUpperCase().padStart(4, '0')}${String(index + 1).padStart(6, '0')}`,
      model,
      merchantId,
      storeId,
      alias,
      boundAt: world.startedAt - (600 - (index % 120)) * DAY,
      isOnline: true,
      state: 1,
      hasQuotas: storeId !== null && model !== 'scale',
      bleAddress: null,
      potAddress: null,
      feederState: model === 'stove' ? 1 : -1,
      ...more,
    })),
  )
}

/** How many recipes the sample stoves hold, and how many of them have changed since. */
export const sampleStoveLoads: Record<string, { count: number; outdated?: number }> = {
  CG1001000006: { count: 40 },
  CG1001000007: { count: 38, outdated: 2 },
  CG00P1000001: { count: 1 },
  CG00P4000001: { count: 2 },
}
