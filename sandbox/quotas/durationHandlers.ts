/*
 * Answers the requests by which a merchant reads its stock of duration packages, hands packages to
 * devices and looks through past operations and reports. Handing out appends one task to the
 * merchant's ledger; balances, statuses and totals are not stored but worked out from the tasks
 * and the world's clock at each request. The same task can therefore read differently a few
 * seconds later, without any write in between. Automatic renewal is just a set of CGIDs in the
 * same ledger.
 */
import type {
  assignTime,
  batchAssignTime,
  closeTimeAutoAssign,
  getAssignableProducts,
  getAssignTimeTaskInfo,
  getBatchAssignTimeDetail,
  getDistributableTimePkgList,
  getMerchantAssetsSumReport,
  getTimeOperateList,
  getTimeReportList,
  openTimeAutoAssign,
  queryBatchTimeAssignDeviceList,
  TimeUnit,
} from '@/services/quotas'

import { needs } from '../authorisation/permissions'
import { devicesInScope, products, storeNameOf } from '../devices/records'
import { answers, type Call, type Caller, type Handlers, Refusal } from '../frame/answers'
import { pageFrom0, pageFrom1 } from '../frame/paging'
import { findMerchant } from '../merchants/scope'
import { durationGoods } from './goods'
import {
  changeOf,
  type Delivery,
  deliveryStatus,
  deviceQuotas,
  isSameSku,
  type PackageTask,
  stockOf,
  sum,
  tasksOf,
  taskStatus,
} from './ledgers'
import { deviceOf, merchantIdOf } from './runHandlers'

const DURATION = '/recipe-operation/runServer/toB/assets/runDuration/merchant/app'
const REPORTS = '/catering-report/runServer/dim/toB/runDuration/merchant/app'

/**
 * The order of the goods is also the order of the rows in the assets list and in a month's report.
 */
const skus = durationGoods.map(({ sku }) => sku)

/** "YYYY-MM-DD HH:mm:ss" on the caller's clock. */
const localTime = ({ headers }: Call, time: number) =>
  new Date(time).toLocaleString('sv-SE', { timeZone: String(headers['vs-client-timezone'] ?? 'Asia/Shanghai') })

/**
 * Ids made by `handOut` count per merchant and can repeat between merchants, so a task must be
 * looked up among the caller's own. Tasks dated in the future are left out.
 */
const ownTasks = (call: Caller) => tasksOf(call.world, merchantIdOf(call))

function taskOf(call: Caller, taskId: string) {
  const task = ownTasks(call).find((candidate) => candidate.taskId === taskId)
  if (!task) throw new Refusal(4040, '操作记录不存在')
  return task
}

/**
 * Quantity and status depend on the moment. A hand-out to three devices shows -3 while it runs,
 * and -2 once the delivery to an offline one has ended, because `changeOf` drops failed
 * deliveries.
 */
const operationOf = (call: Call, task: PackageTask) => ({
  operationTime: localTime(call, task.at),
  sku: task.sku,
  operationQty: changeOf(task, call.world.now()),
  operationType: task.type,
  operationUsername: task.username,
  operationStatus: taskStatus(task, call.world.now()),
  operationNote: task.note ?? null,
})

/**
 * Hands out one package per delivery. Both refusals come before the push, so a refused call leaves
 * the ledger as it was: with two packages in stock and three devices, nobody gets one.
 */
function handOut(call: Call<{ skuQty: number; skuUnit: TimeUnit }>, deliveries: Delivery[]) {
  const { world, body, account } = call
  const sku = { qty: body.skuQty, unit: body.skuUnit }
  if (!deliveries.length) throw new Refusal(4000, '设备不存在')
  if (stockOf(world, merchantIdOf(call), sku) < deliveries.length) throw new Refusal(4090, '剩余套餐不足')
  const { packages } = world.ledgersOf(merchantIdOf(call))
  // Counts on from the length of the ledger: after four tasks the next is T100005. This stays
  // unique only as long as no task is removed from the array.
  const taskId = `T${100_001 + packages.length}`
  // Without a `quantity` the task's change is minus its deliveries. Those still on their way count
  // too, so their packages are out of stock from this moment on.
  packages.push({ taskId, type: 21, at: world.now(), sku, username: account.username, deliveries })
  return { taskId }
}

const assignable = (call: Caller) => devicesInScope(call).filter(({ hasQuotas }) => hasQuotas)

/**
 * A task counts on one side by its net change: changes of 3 and -2 give an income of 3, an expense
 * of 2 and a balance of 1.
 */
function totalsOf(tasks: PackageTask[], now: number) {
  const changes = tasks.map((task) => changeOf(task, now))
  return {
    income: sum(changes.map((change) => Math.max(0, change))),
    expend: sum(changes.map((change) => Math.max(0, -change))),
    balance: sum(changes),
  }
}

export const durationHandlers: Handlers = {
  [`GET ${DURATION}/getMerchantAssets`]: answers<typeof getDistributableTimePkgList>((call) => ({
    detail: skus.map((sku) => ({ sku, balance: stockOf(call.world, merchantIdOf(call), sku) })),
  })),

  [`POST ${DURATION}/assign2Device`]: answers<typeof assignTime>((call) => {
    const { cgid, alias } = deviceOf(call, call.body.deviceId)
    // Ending now, the delivery has status 2 at once, without the waiting and confirming that a
    // batch goes through.
    handOut(call, [{ cgid, alias, endsAt: call.world.now() }])
  }),

  // The devices are served one after the other, and one that is offline can't confirm.
  [`POST ${DURATION}/batchAssign2Device`]: answers<typeof batchAssignTime>((call) => {
    needs(call, 'rapp_my_recipe_run_duration_batch_assign')
    // The set gives a device that was named twice one package. Four devices end 4000, 5000, 6000
    // and 7000 ms from now. An empty list gets as far as `handOut`, which refuses it.
    const devices = [...new Set(call.body.deviceIds)].map((cgid) => deviceOf(call, cgid))
    return handOut(
      call,
      devices.map(({ cgid, alias, isOnline }, place) => ({
        cgid,
        alias,
        endsAt: call.world.now() + 4000 + Math.round((4000 * place) / devices.length),
        failure: isOnline ? undefined : '设备离线',
      })),
    )
  }),

  [`POST ${DURATION}/openAutoAssign`]: answers<typeof openTimeAutoAssign>((call) => {
    // A set, so opening twice changes nothing; `deviceQuotas` reports the membership as the
    // device's setting.
    call.world.ledgersOf(merchantIdOf(call)).renewing.add(deviceOf(call, call.body.deviceId).cgid)
  }),

  [`POST ${DURATION}/closeAutoAssign`]: answers<typeof closeTimeAutoAssign>((call) => {
    call.world.ledgersOf(merchantIdOf(call)).renewing.delete(deviceOf(call, call.body.deviceId).cgid)
  }),

  [`POST ${DURATION}/queryDeviceType4BatchAssign`]: answers<typeof getAssignableProducts>((call) => {
    // The set compares records by identity: devices of one model share a record in `products` and
    // so give one entry.
    const kinds = [...new Set(assignable(call).map(({ model }) => products[model]))]
    return pageFrom0(
      kinds.map(({ productKey, productName }) => ({ productKey, productName })),
      call.body,
    )
  }),

  [`POST ${DURATION}/queryDevice4BatchAssign`]: answers<typeof queryBatchTimeAssignDeviceList>((call) => {
    const { productKeyEQ, bindStoreIdEQ } = call.body
    // A filter that is empty or absent lets every assignable device through; two given filters
    // must both match.
    const devices = assignable(call).filter(
      ({ model, storeId }) =>
        (!productKeyEQ || products[model].productKey === productKeyEQ) && (!bindStoreIdEQ || storeId === bindStoreIdEQ),
    )
    // Cut to the page before the rows are built, because `deviceQuotas` brings the merchant's
    // whole account up to date for each device it is asked about.
    const page = pageFrom1(devices, call.body)
    const content = page.content.map((device) => {
      const { runQuantityBalance, runDurationEndTime } = deviceQuotas(call.world, device)
      return {
        deviceId: device.cgid,
        deviceAlias: device.alias,
        productName: products[device.model].productName,
        bindStoreName: storeNameOf(call.world, device),
        bindMerchantTime: device.boundAt,
        status: device.isOnline ? 'ONLINE' : 'OFFLINE',
        runQuantityBalance,
        runDurationEndTime: runDurationEndTime === null ? null : localTime(call, runDurationEndTime),
      }
    })
    return { ...page, content }
  }),

  [`GET ${DURATION}/getMerchantAssetsTask`]: answers<typeof getAssignTimeTaskInfo>((call) => {
    const task = taskOf(call, call.query.taskId)
    // The first account that belongs to this merchant with account type 0 gives the username;
    // without one the answer holds null.
    const owner = call.world.accounts.find(({ memberships }) =>
      memberships.some(({ spaceId, accountType }) => spaceId === merchantIdOf(call) && accountType === 0),
    )
    return {
      ...operationOf(call, task),
      operationId: task.taskId,
      merchantName: findMerchant(call)?.name ?? null,
      merchantUsername: owner?.username ?? null,
    }
  }),

  'POST /catering/runServer/toB/assets/runDuration/merchant/app/query4MerchantAssetsAssignDetail': answers<typeof getBatchAssignTimeDetail>(
    (call) => {
      // A purchase has no deliveries and gives an empty page.
      const { taskId, deliveries = [] } = taskOf(call, call.body.merchantAssetsTaskId)
      const now = call.world.now()
      // A delivery carries its `failure` from the start, so time and reason are held back until it
      // has ended. The place numbers the rows: the second of T100005 is T100005-2.
      const results = deliveries.map((delivery, place) => ({
        taskId: `${taskId}-${place + 1}`,
        deviceId: delivery.cgid,
        deviceAlias: delivery.alias,
        operationQty: 1,
        operationStatus: deliveryStatus(delivery, now),
        finishTime: delivery.endsAt <= now ? localTime(call, delivery.endsAt) : null,
        failReason: delivery.endsAt <= now && delivery.failure ? call.say(delivery.failure) : null,
      }))
      return pageFrom0(results, call.body)
    },
  ),

  [`POST ${DURATION}/queryMerchantAssetsTask`]: answers<typeof getTimeOperateList>((call) => {
    const { operationTimeGE, operationTimeLE, operationTypeEQ } = call.body
    // Both ends of the span are included, and a null type stands for all types. The sort, newest
    // first, works on a filtered copy and leaves the ledger's order alone.
    const tasks = ownTasks(call)
      .filter(({ at }) => at >= Date.parse(operationTimeGE) && at <= Date.parse(operationTimeLE))
      .filter(({ type }) => operationTypeEQ === null || type === operationTypeEQ)
      .sort((one, other) => other.at - one.at)
    return pageFrom0(
      tasks.map((task) => ({ ...operationOf(call, task), operaId: task.taskId })),
      call.body,
    )
  }),

  [`POST ${REPORTS}/getMerchantAssetsSumReport`]: answers<typeof getMerchantAssetsSumReport>((call) => {
    // Packages are counted whatever their length: a month and a year are one each.
    const { income, expend, balance } = totalsOf(ownTasks(call), call.world.now())
    return { incomeAccum: income, expendAccum: expend, balanceAccum: balance }
  }),

  [`POST ${REPORTS}/getMerchantAssertsMonthReport`]: answers<typeof getTimeReportList>((call) => {
    // Padded to two digits, as in 2024-03, so that comparing the texts below compares the months
    // in time.
    const asked = `${call.body.year}-${String(call.body.month).padStart(2, '0')}`
    // The month is that of the caller's time zone, so a task near midnight on the last day can
    // fall into different months for different callers.
    const monthOf = ({ at }: PackageTask) => localTime(call, at).slice(0, 7)
    return skus.flatMap((sku) => {
      // Everything up to the end of the asked month, which `balanceAccum` needs. Five packages
      // bought in February and two handed out in March give March an expense of 2, a balance of -2
      // and an accumulated balance of 3.
      const soFar = ownTasks(call).filter((task) => isSameSku(task.sku, sku) && monthOf(task) <= asked)
      const within = soFar.filter((task) => monthOf(task) === asked)
      const now = call.world.now()
      // A kind of package without a task in that month gets no row, even if some are in stock.
      return within.length ? [{ sku, ...totalsOf(within, now), balanceAccum: totalsOf(soFar, now).balance }] : []
    })
  }),
}
