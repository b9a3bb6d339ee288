/*
 * Joins the handlers for the bin, distribution and batch tasks into one family, with English texts
 * for the refusals they raise.
 */
import type { Family } from '../frame/family'
import { binHandlers } from './bin'
import { distributionHandlers } from './distribution'
import { taskHandlers } from './tasks'

export const batch: Family = {
  business: [binHandlers, distributionHandlers, taskHandlers],
  english: {
    所属组织已删除: 'Its organisation has been deleted',
    该组织没有上级: 'This organisation has no parent',
    来自上级组织的菜谱不能回收: 'Recipes from the upper organization cannot be recalled',
  },
}
