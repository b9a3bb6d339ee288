/*
 * Registers the mall's records, its handlers and the English for its refusals, whose keys must
 * equal the Chinese texts.
 */
import type { Family } from '../frame/family'
import { buyingHandlers } from './buying'
import { sampleMall } from './goods'

export const mall: Family = {
  records: { mall: sampleMall },
  business: [buyingHandlers],
  english: {
    请先绑定手机号: 'Please bind a phone number first',
    菜谱已下架: 'This recipe is no longer on sale',
    已购买该菜谱: 'You have this recipe already',
    余额不足: 'Your balance is too low',
  },
}
