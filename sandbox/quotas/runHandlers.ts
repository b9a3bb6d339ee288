/*
 * Answers the app's requests about run quotas: it reports balances, moves runs between a merchant
 * and its devices, keeps the automatic assignment settings and lists past movements. Balances are
 * not stored here but read from an account of the merchant's ledger. An assignment or recovery
 * appends one movement to that ledger, and an account built from it later counts the change. The
 * record lists filter the same movements by time, device and type; the list for one device adds
 * its cooked runs.
 */
import type {
  assign2Device,
  getAssets,
  getAutoAssignCfg,
  getCfg,
  getDeviceAssets,
  queryDetailForDevice,
  queryOperationDetail,
  queryOperationRecord,
  recoverFromDevice,
  RunMove,
  RunQuery,
  updateAutoAssignCfg,
} from '@/services/quotas'

import { needs } from '../authorisation/permissions'
import { answers, type Call, type Caller, type Handlers, Refusal } from '../frame/answers'
import { pageFrom0 } from '../frame/paging'
import { membershipOf } from '../merchants/scope'
import { yuan } from './goods'
import { devicesWithQuotas, sum, updateAccount, usesOf } from './ledgers'
import { ARREARS_QUOTA, type Movement } from './runAccount'

const RUNS = '/recipe-operation/runServer/toB/assets/runQuantity/merchant/app'
/**
 * The choices offered to the app, and also the sole values that an update accepts.
 */
const THRESHOLDS = [5, 10, 20, 50, 100]
const QUANTITIES = [20, 50, 100, 200, 500]

export const merchantIdOf = (call: Caller) => membershipOf(call).spaceId

/**
 * Looks only among the devices that devicesWithQuotas lists for the caller's merchant, so any
 * other `cgid` is refused with 4040.
 */
export function deviceOf(call: Caller, cgid: string) {
  const device = devicesWithQuotas(call.world, merchantIdOf(call)).find((candidate) => candidate.cgid === cgid)
  if (!device) throw new Refusal(4040, '设备不存在')
  return device
}

/**
 * Not the function of the same name in runAccount: this one goes through updateAccount for the
 * caller's merchant.
 */
const accountOf = (call: Caller) => updateAccount(call.world, merchantIdOf(call))

/** Moves as many runs as the giving side has. */
function move(call: Call<RunMove>, type: 21 | 22) {
  const { cgid } = deviceOf(call, call.body.deviceId)
  const wanted = Number(call.body.operationRunQuantity)
  // Text that is no number becomes NaN and fails here, as do fractions, zero and negative amounts.
  if (!Number.isInteger(wanted) || wanted < 1) throw new Refusal(4000, '次数必须大于零')
  const { unassigned, balanceOf } = accountOf(call)
  // Asking for 100 with 40 unassigned moves 40. A device in arrears has a negative balance, so
  // recovering from it ends in the refusal below.
  const quantity = Math.min(wanted, type === 21 ? unassigned : balanceOf(cgid))
  if (quantity < 1) throw new Refusal(4090, '剩余次数不足')
  call.world.ledgersOf(merchantIdOf(call)).runs.push({ type, at: call.world.now(), quantity, cgid })
  // The answer tells what was really moved, which may be less than was asked for.
  return { operationRunQuantity: quantity }
}

/**
 * Both time bounds are inclusive. Without a `deviceId` the merchant's own movements, which have no
 * `cgid`, are kept too.
 */
function movementsFor(call: Call<RunQuery>, matches: (movement: Movement) => boolean = () => true) {
  const { operationTimeGE, operationTimeLE, deviceId } = call.body
  const rows = accountOf(call)
    .movements.filter(({ at, cgid }) => at >= operationTimeGE && at <= operationTimeLE && (!deviceId || cgid === deviceId))
    .filter(matches)
  // The filters made a new array, so reversing it leaves the account's own list alone. Sorting is
  // stable, so of two movements at the same moment the one recorded later comes first.
  return rows.reverse().sort((one, other) => other.at - one.at)
}

const detailOf = ({ type, at, quantity }: Movement) => ({ operationType: type, operationTime: at, operationRunQuantity: quantity })

export const runHandlers: Handlers = {
  'GET /recipe-operation/runServer/arrears/merchant/app/getCfg': answers<typeof getCfg>(() => ({ defaultArrearsQuota: ARREARS_QUOTA })),

  [`GET ${RUNS}/getMerchantAssets`]: answers<typeof getAssets>((call) => {
    // Credit and debt are summed apart, so one device's arrears never reduce what others hold:
    // balances of 45, 8 and -3 give 53 assigned and 3 in arrears.
    const { unassigned, balances } = accountOf(call)
    return {
      unassignedRunnableQuantity: unassigned,
      assignedRunnableQuantity: sum([...balances.values()].map((balance) => Math.max(0, balance))),
      arrearRunQuantity: sum([...balances.values()].map((balance) => Math.max(0, -balance))),
    }
  }),

  [`GET ${RUNS}/getDeviceAssets`]: answers<typeof getDeviceAssets>((call) => ({
    runQuantityBalance: accountOf(call).balanceOf(call.query.deviceId),
  })),

  [`POST ${RUNS}/assign2Device`]: answers<typeof assign2Device>((call) => move(call, 21)),

  [`POST ${RUNS}/recoverFromDevice`]: answers<typeof recoverFromDevice>((call) => move(call, 22)),

  [`GET ${RUNS}/getAutoAssignCfg`]: answers<typeof getAutoAssignCfg>((call) => {
    const { enable, threshold, quantity } = call.world.ledgersOf(merchantIdOf(call)).autoAssign
    return {
      enable,
      runQuantityBalanceLowerThan: threshold,
      runQuantityBalanceLowerThanOptional: THRESHOLDS,
      assignQuantityPer: quantity,
      assignQuantityPerOptional: QUANTITIES,
    }
  }),

  [`POST ${RUNS}/updateAutoAssignCfg`]: answers<typeof updateAutoAssignCfg>((call) => {
    needs(call, 'rapp_my_recipe_run_server_auto_assign')
    const ledgers = call.world.ledgersOf(merchantIdOf(call))
    // Fields left out keep their present value, while an explicit `enable: false` is taken over.
    const next = {
      enable: call.body.enable ?? ledgers.autoAssign.enable,
      threshold: call.body.runQuantityBalanceLowerThan ?? ledgers.autoAssign.threshold,
      quantity: call.body.assignQuantityPer ?? ledgers.autoAssign.quantity,
    }
    // The merged settings are checked before anything is stored. A quantity of zero must not get
    // in: topUp would then loop without end, as no balance would change.
    if (!THRESHOLDS.includes(next.threshold) || !QUANTITIES.includes(next.quantity)) throw new Refusal(4000, '不支持该自动分配设置')
    ledgers.autoAssign = next
  }),

  [`POST ${RUNS}/record/query`]: answers<typeof queryOperationRecord>((call) =>
    pageFrom0(
      movementsFor(call).map((movement) => ({
        ...detailOf(movement),
        sourceOrderSn: movement.order?.orderSN ?? null,
        sourceOrderGoodsName: movement.order?.goods.goodsName ?? null,
        sourceOrderTotalAmount: movement.order ? yuan(movement.order.cents) : null,
        operatorRole: movement.type < 20 ? 1 : 2,
        operationNote: movement.note ? call.say(movement.note) : null,
      })),
      call.body,
    ),
  ),

  [`POST ${RUNS}/record/queryDetail`]: answers<typeof queryOperationDetail>((call) => {
    // Types are compared as text. No list lets every type through, whereas an empty list matches
    // none.
    const types = call.body.operationTypes
    const rows = movementsFor(call, ({ type }) => !types || types.includes(String(type)))
    return pageFrom0(rows.map(detailOf), call.body)
  }),

  [`POST ${RUNS}/record/queryDetailForDevice`]: answers<typeof queryDetailForDevice>((call) => {
    const { operationType, deviceId = '', operationTimeGE, operationTimeLE } = call.body
    // Cooked runs are not movements in the ledger, so they become rows of type 31 with one run
    // each. deviceOf refuses an unknown device before any rows are built.
    const uses = usesOf(call.world, deviceOf(call, deviceId), operationTimeGE, operationTimeLE).map(({ startedAt }) => ({
      operationType: 31,
      operationTime: startedAt,
      operationRunQuantity: 1,
    }))
    // Joining the two lists breaks the order by time, hence the second sort. At equal times a
    // movement stays ahead of a cooked run.
    const rows = [...movementsFor(call).map(detailOf), ...uses]
      .filter((row) => !operationType || operationType === String(row.operationType))
      .sort((one, other) => other.operationTime - one.operationTime)
    return pageFrom0(rows, call.body)
  }),
}
