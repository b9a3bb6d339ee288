/*
 * Builds the tasks that a new world starts with. `purchaseOf` makes a kind of work from a list of
 * goods, and `sampleTasks` wraps two of these as tasks with no outcomes yet. As they started long
 * before the world did, the first run of the tasks works through all their items.
 */
import type { TaskExtend } from '@/services/tasks'

import { Refusal } from '../frame/answers'
import { HOUR } from '../frame/spans'
import type { World } from '../frame/world'
import type { Task, Work } from './runner'

type Goods = { goodsId: number; recipeName: string; reason?: string }

function purchaseOf(goods: Goods[], taskName: string): Work<Goods> {
  return {
    taskName,
    param: { recipes: goods.map(({ goodsId, recipeName }) => ({ recipeId: goodsId, recipeName })) },
    items: goods,
    nameOf: ({ recipeName }) => recipeName,
    // The reason is written on the goods themselves; the runner catches the refusal and records
    // its message as the outcome.
    run({ reason }) {
      if (reason) throw new Refusal(4008, reason)
    },
    extend: (outcomes): TaskExtend => ({
      failDetails: outcomes
        .filter(({ reason }) => reason)
        .map(({ item, reason }) => ({ ...item, recipeImage: null, deviceProduct: 'K5', reason })),
    }),
  }
}

/** Two purchases that the noodle house's owner made in the mall, the newer one first. */
export function sampleTasks({ startedAt, accounts }: World): Task[] {
  const works = [
    purchaseOf(
      [
        { goodsId: 501, recipeName: '麻婆豆腐' },
        { goodsId: 502, recipeName: '干锅花菜', reason: '菜谱已下架' },
        { goodsId: 503, recipeName: '蒜蓉西兰花', reason: '账户余额不足' },
      ],
      'merchant-recipe-batch-buy-app',
    ),
    purchaseOf([{ goodsId: 504, recipeName: '宫保鸡丁' }], 'merchant-recipe-batch-buy'),
  ]
  const { userUid } = accounts[0]!
  // The first gets id 6902 and started 26 hours before the world, the second 6901 and 52 hours.
  // That keeps the newest first and the ids below the 7001 at which new tasks begin.
  return works.map((work, at) => ({
    id: 6902 - at,
    spaceId: '1001',
    userUid,
    startedAt: startedAt - (at + 1) * 26 * HOUR,
    work,
    outcomes: [],
  }))
}
