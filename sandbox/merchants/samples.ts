/*
 * Builds the three sample merchants once, while the module loads, so importers share the same
 * objects. Each merchant is a flat list of organisations and stores, root first, tied into a tree
 * by parentOrgId. Two are written out, while the third is grown level by level from counts. The
 * details of a store follow from its number alone, so they come out the same on each run.
 */
import type { Merchant, Org, StoreFacts } from './records'

const org = (orgId: string, orgName: string, parentOrgId?: string): Org => ({
  orgId,
  orgName,
  parentOrgId,
  orgType: 10,
  syncParentRecipe: true,
})

const store = (orgId: string, orgName: string, parentOrgId: string, number: number): Org => ({
  orgId,
  orgName,
  parentOrgId,
  orgType: 11,
  syncParentRecipe: number % 3 > 0,
  store: factsOf(number),
})

const streets = [
  { provinceId: '310000', cityId: '310100', street: '黄浦区南京东路' },
  { provinceId: '330000', cityId: '330100', street: '西湖区文三路' },
  { provinceId: '440000', cityId: '440100', street: '天河区体育西路' },
  { provinceId: '440000', cityId: '440300', street: '南山区科技园路' },
]
const logos = ['noodle-soup', 'dumplings', 'kung-pao-chicken', 'fried-rice']

/**
 * Store 5 gets streets[1] with house number 36, code S0005, the contact 孙店长 and no logo, since 5 %
 * 5 is 0. The streets and logos must be declared above noodleHouse, which already calls this while
 * loading.
 */
function factsOf(number: number): StoreFacts {
  const { street, ...region } = streets[number % streets.length]!
  return {
    ...region,
    regionType: 0,
    storeAddress: `${street}${number * 7 + 1}号`,
    storeCode: `S${String(number).padStart(4, '0')}`,
    contactsName: ['王店长', '赵店长', '孙店长'][number % 3],
    contactsPhone: `139${String(10_000_000 + number)}`,
    storeMainBusiness: number % 2 ? '面食、小炒' : null,
    storeLogo: number % 5 ? `samples/dishes/${logos[number % logos.length]}` : null,
  }
}

const noodleHouse: Merchant = {
  merchantId: '1001',
  name: '面馆集团',
  recipeIsoMode: 0,
  orgs: [
    org('1001-R', '面馆集团'),
    org('1001-E', '华东区', '1001-R'),
    org('1001-S', '华南区', '1001-R'),
    ...Array.from({ length: 24 }, (_, index) =>
      store(`1001-${index + 1}`, `面馆第${index + 1}店`, index % 2 ? '1001-S' : '1001-E', index + 1),
    ),
    org('1001-W', '西北筹备组', '1001-R'),
  ],
}

const dumplingBar: Merchant = {
  merchantId: '1002',
  name: '饺子铺',
  recipeIsoMode: 1,
  orgs: [org('1002-R', '饺子铺'), store('1002-1', '饺子铺总店', '1002-R', 1), store('1002-2', '饺子铺车站店', '1002-R', 2)],
}

/** 3,000 organisations and stores, eight levels deep. */
const canteenChain: Merchant = {
  merchantId: '1003',
  name: '千味食堂',
  recipeIsoMode: 1,
  orgs: chainOrgs(),
}

function chainOrgs(): Org[] {
  const orgs = [org('1003-0', '千味食堂')]
  let level = orgs
  const nextLevel = (count: number, make: (id: string, number: number, parent: string) => Org) => {
    // Children spread evenly over the level above: city 5 of 48 goes to floor(5 * 16 / 48) = 1,
    // the second province. Ids run on from orgs.length, so the push has to wait until the whole
    // level is made.
    level = Array.from({ length: count }, (_, index) =>
      make(`1003-${orgs.length + index}`, index + 1, level[Math.floor((index * level.length) / count)]!.orgId),
    )
    orgs.push(...level)
  }
  Object.entries({ 大区: 4, 省区: 16, 城市: 48, 城区: 96, 街道: 192, 商圈: 384 }).forEach(([name, count]) =>
    nextLevel(count, (id, number, parent) => org(id, `第${number}${name}`, parent)),
  )
  // 741 organisations stand above, so 2,259 stores fill up the 3,000.
  nextLevel(3000 - orgs.length, (id, number, parent) => store(id, `千味食堂${number}号店`, parent, number))
  return orgs
}

export const sampleMerchants = [noodleHouse, dumplingBar, canteenChain]
