import type { World } from '../frame/world'
import type { Order } from './orders'

/** What each type of movement does to the merchant's unassigned runs and to the device's balance. */
const effects = {
  11: { merchant: 1, device: 0 },
  12: { merchant: -1, device: 0 },
  13: { merchant: 0, device: 1 },
  14: { merchant: 0, device: -1 },
  21: { merchant: -1, device: 1 },
  22: { merchant: 1, device: -1 },
  23: { merchant: 1, device: 0 },
}

/** Runs that changed hands. `cgid` names the device, where one took part. */
export type Movement = { type: keyof typeof effects; at: number; quantity: number; cgid?: string; order?: Order; note?: string }

/** How many runs a device may owe. */
export const ARREARS_QUOTA = 30

/** The movements so far, and the balances that they and the cooking leave. */
export function accountOf(world: World, merchantId: string) {
  const { runs, used, autoAssign } = world.ledgersOf(merchantId)
  const now = world.now()
  const balances = new Map([...used].map(([cgid, quantity]) => [cgid, -quantity]))
  const balanceOf = (cgid: string) => balances.get(cgid) ?? 0
  const account = {
    movements: [] as Movement[],
    unassigned: 0,
    balances,
    balanceOf,
    use(cgid: string, at: number) {
      used.set(cgid, (used.get(cgid) ?? 0) + 1)
      balances.set(cgid, balanceOf(cgid) - 1)
      account.topUp(cgid, at)
    },
    /** What automatic assignment does for a device. */
    topUp(cgid: string, at: number) {
      while (autoAssign.enable && account.unassigned > 0 && balanceOf(cgid) < autoAssign.threshold) {
        const quantity = Math.min(autoAssign.quantity, account.unassigned)
        const movement: Movement = { type: 21, at, quantity, cgid, note: '自动分配' }
        runs.push(movement)
        count(movement)
      }
    },
  }
  const count = (movement: Movement) => {
    const { type, quantity, cgid } = movement
    account.movements.push(movement)
    account.unassigned += effects[type].merchant * quantity
    if (cgid) balances.set(cgid, balanceOf(cgid) + effects[type].device * quantity)
  }
  runs.filter(({ at }) => at <= now).forEach(count)
  return account
}
