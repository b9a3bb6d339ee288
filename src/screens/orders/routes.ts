/*
 * Declares what each screen of the orders area takes as parameters and how its module is loaded.
 * The parameter types are merged into the navigation module's `RouteParams`, so they hold wherever
 * that interface is used, while `ordersRoutes` maps the same names to dynamic imports. `Purchase`
 * is the one parameter with variants: its `type` tells whether a typed quantity or a chosen pack
 * comes along.
 */
import type { Screens } from '@/core/navigation'
import type { Price, RunPack, RunServerGoods } from '@/services/orders'
import type { Sku } from '@/services/quotas'

/** What is to be bought: single runs, duration packages, or one pack out of a group. `times` is the quantity as it was typed. */
export type Purchase =
  | { type: 'count' | 'time'; selectedGood: RunServerGoods; times: string }
  | { type: 'pkg'; selectedGood: RunServerGoods; selectedPkg: RunPack }

/**
 * Interface merging adds these entries to the ones declared elsewhere. Undefined marks a screen
 * that takes no parameters.
 */
declare module '@/core/navigation' {
  interface RouteParams {
    RunAccreditAccount: undefined
    ServiceMall: undefined
    ServicePkgDetail: { id: string; selectedPkg?: RunPack }
    ServiceBuy: Purchase
    OrderList: undefined
    OrderDetail: { orderId: string }
    Repay: { orderId: string }
    Refund: { orderId: string; amount: Price; orderType?: string }
    DistriAndBackRunAccredit: { type: 'distri' | 'back'; deviceCgid: string; deviceAlias?: string | null; imageKey?: string | null }
    /**
     * `deviceId` is optional because the account side lists movements without naming a device.
     */
    RunAccreditDetail: { from: 'account' | 'myDevices'; deviceId?: string }
    RunAccreditOperateRecords: undefined
    TimeOperationRecord: undefined
    PackageDataReport: undefined
    SelectDevices: { sku: Sku }
    /**
     * `TimeOperationRecord` fills `taskId` with the `operaId` of the pressed record.
     */
    TimeAssignDetail: { taskId: string }
  }
}

/**
 * Each import sits in a function, so a screen's module is loaded when its entry is called and not
 * with this table. `satisfies` checks the entries against `Screens` yet keeps the exact keys in
 * the inferred type. A renamed screen has to change here and in `RouteParams`.
 */
export const ordersRoutes = {
  RunAccreditAccount: () => import('./account/RunAccreditAccount'),
  ServiceMall: () => import('./mall/ServiceMall'),
  ServicePkgDetail: () => import('./mall/ServicePkgDetail'),
  ServiceBuy: () => import('./payment/ServiceBuy'),
  Repay: () => import('./payment/Repay'),
  OrderList: () => import('./history/OrderList'),
  OrderDetail: () => import('./history/OrderDetail'),
  DistriAndBackRunAccredit: () => import('./assigning/DistriAndBackRunAccredit'),
  SelectDevices: () => import('./assigning/SelectDevices'),
  TimeAssignDetail: () => import('./assigning/TimeAssignDetail'),
  RunAccreditDetail: () => import('./records/RunAccreditDetail'),
  RunAccreditOperateRecords: () => import('./records/RunAccreditOperateRecords'),
  TimeOperationRecord: () => import('./records/TimeOperationRecord'),
  PackageDataReport: () => import('./records/PackageDataReport'),
  // No control leads here yet.
  Refund: () => import('./history/Refund'),
} satisfies Screens
