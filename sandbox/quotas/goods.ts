/*
 * Holds the price list of the sandbox and derives from it the goods as the mall shows them and the
 * pictures drawn for them. Prices are kept in whole cents, and orders are priced from the same
 * lists, so the mall and an order agree. The conversion to yuan happens at the edge: duration
 * goods carry a number, packs a text from `yuan`.
 */
import type { RunServerGoods } from '@/services/orders'
import type { Sku } from '@/services/quotas'

/**
 * Not part of `mallGoods`: single runs are sold under this id without appearing in the list.
 */
export const RUN_GOODS = { goodsId: 'run', name: '按次计费', cents: 35 }

type DurationGoods = { goodsId: string; name: string; specs: string; sku: Sku; cents: number }

/**
 * The underscore marks off the cents: 299_00 is 299.00 yuan. `sku` is what stock is matched by, on
 * quantity and unit alike, so 12 months would not count as 1 year.
 */
export const durationGoods: DurationGoods[] = [
  { goodsId: 'month', name: '月度套餐', specs: '1个月', sku: { qty: 1, unit: 'MONTH' }, cents: 299_00 },
  { goodsId: 'quarter', name: '季度套餐', specs: '3个月', sku: { qty: 3, unit: 'MONTH' }, cents: 799_00 },
  { goodsId: 'year', name: '年度套餐', specs: '1年', sku: { qty: 1, unit: 'YEAR' }, cents: 2880_00 },
]

/**
 * The id comes from the number of runs, `pack-300` for 300, so two packs of one group must differ
 * in their runs.
 */
const pack = (runs: number, cents: number) => ({ goodsId: `pack-${runs}`, runs, cents })

/**
 * An order names the group by `goodsId` and the pack within it separately. Group ids must differ
 * from those of the duration goods and of single runs, which are looked up first.
 */
export const packGroups = [
  {
    goodsId: 'shop-packs',
    name: '门店充值包',
    description: '适合单店日常使用。次数到账后长期有效，可随时分配给任意设备，未使用的次数可以收回。',
    packs: [pack(300, 99_00), pack(1000, 320_00), pack(5000, 1500_00)],
  },
  {
    goodsId: 'chain-packs',
    name: '连锁充值包',
    description: '为多门店商家准备的大额充值包，单次价格更低。配合自动分配，设备次数不足时自动补充。',
    packs: [pack(10_000, 2800_00), pack(20_000, 5400_00), pack(50_000, 12_500_00), pack(100_000, 23_000_00)],
  },
]

/** Amounts of packs and orders travel as texts with two decimals. */
export const yuan = (cents: number) => (cents / 100).toFixed(2)

/**
 * The last part must be a key of `goodsDrawings`, from which the storage route takes the picture.
 */
export const pictureOf = (goodsId: string) => `samples/goods/${goodsId}`

/** The mall's goods as the server tells them. */
export const mallGoods: RunServerGoods[] = [
  ...durationGoods.map(({ goodsId, name, specs, sku, cents }) => ({
    goodsId,
    goodsName: name,
    goodsImage: null,
    goodsPrice: cents / 100,
    goodsSpecs: specs,
    goodsSpecQty: sku.qty,
    goodsSpecUnit: sku.unit,
    packageType: 0,
    pkgGroup: null,
    goodsDesc: null,
    goodsDescImages: null,
    imageDetails: null,
  })),
  ...packGroups.map(({ goodsId, name, description, packs }) => ({
    goodsId,
    goodsName: name,
    goodsImage: pictureOf(goodsId),
    goodsPrice: null,
    goodsSpecs: null,
    packageType: 1,
    pkgGroup: packs.map((each) => ({ goodsId: each.goodsId, goodsSpecs: each.runs, goodsCurrentPrice: yuan(each.cents) })),
    goodsDesc: description,
    goodsDescImages: [pictureOf('sharing'), 'samples/dishes/kung-pao-chicken'],
    imageDetails: [{ image_path: pictureOf(goodsId) }],
  })),
]

/**
 * Drawn around its own origin, then scaled and moved to (x, y); the scale thickens the strokes
 * too, so 8 becomes 11.2 at 1.4.
 */
const wok = (x: number, y: number, scale: number, colour: string) =>
  `<g transform="translate(${x} ${y}) scale(${scale})" stroke="${colour}" stroke-width="8" stroke-linecap="round" stroke-linejoin="round">
<path d="M-46 0H46A46 38 0 0 1 -46 0ZM46 0L66 -10" fill="${colour}"/>
<path d="M-20 -18q-8 -9 0 -17t0 -15M0 -18q-8 -9 0 -17t0 -15M20 -18q-8 -9 0 -17t0 -15" fill="none" stroke-width="6" opacity="0.55"/></g>`

const canvas = (width: number, height: number, ground: string, content: string) =>
  `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}"><rect width="100%" height="100%" fill="${ground}"/>${content}</svg>`

/**
 * Keyed by the names handed to `pictureOf`: the id of each pack group, and `sharing` for the
 * picture in their descriptions.
 */
export const goodsDrawings: Record<string, string> = {
  'shop-packs': canvas(240, 240, '#FF7A3C', wok(114, 128, 1.3, '#fff')),
  'chain-packs': canvas(
    240,
    240,
    '#3E5C76',
    [wok(118, 80, 0.7, '#FFD08A'), wok(64, 168, 0.7, '#fff'), wok(170, 168, 0.7, '#fff')].join(''),
  ),
  sharing: canvas(
    960,
    440,
    '#FFF1E8',
    `<path d="M480 140V190M180 240V190H780V240M480 190V240" fill="none" stroke="#FFB48F" stroke-width="8" stroke-linejoin="round"/>
<rect x="410" y="44" width="140" height="96" rx="20" fill="#F5A623"/><path d="M480 68v48M456 92h48" stroke="#fff" stroke-width="10" stroke-linecap="round"/>
${[180, 480, 780].map((x) => wok(x, 335, 1.4, '#FF6527')).join('')}`,
  ),
}
