/*
 * Covers two task screens, one of them fed a hand-written failure list.
 */
import type { RouteCases } from '../RouteCases'

/**
 * The empty second entry exercises a failure without name or reason.
 */
const failDetails = [{ recipeName: '干锅花菜', reason: '菜谱已下架' }, {}]

export const cases: RouteCases = {
  MyTask: { shows: '批量添加菜谱' },
  BatchPurchaseTaskDetail: { params: { task: { taskResponse: { extend: { failDetails } } } }, shows: '菜谱已下架' },
}
