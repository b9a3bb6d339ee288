/*
 * Covers the purchase of device runs and durations, from the goods on offer to the paid order.
 * `submitOrder` yields an `orderId`, which the two pre-pay calls exchange for what the chosen
 * payment app needs, and which also serves to read or cancel the order. Calls made with `ask` keep
 * the answer's envelope, for paging or headers, while `askData` and `changeData` give the data
 * alone.
 */
import { PAY_APP_CODE, payWay } from '@/core/constants'

import type { PageEnvelope } from './http/businessRequest'
import { ask, askData, changeData } from './http/calls'
import type { TimeUnit } from './quotas'

const MALL = '/recipe-operation/runServer/toB/goods/mall'
const ORDERS = '/recipe-operation/runServer/toB/order/merchant/app'
const PAY = '/recipe-operation/runServer/pay'

/** Yuan, shown as the server writes it: "99.00" keeps its zeros. */
export type Price = number | string
/**
 * Derived from the `payWay` list, so a payment way added there is accepted here without another
 * edit.
 */
export type PayWay = (typeof payWay)[number]['value']

export const GoodsType = { ByRuns: 9, ByDuration: 10 } as const

/** `goodsSpecs` is its number of runs. */
export type RunPack = { goodsId: string; goodsSpecs?: number | string | null; goodsCurrentPrice?: Price | null }

/** A duration package (`packageType` 0) or a group of run packs. Pictures are keys of object storage. */
export type RunServerGoods = {
  goodsId: string
  goodsName?: string | null
  goodsImage?: string | null
  goodsPrice?: Price | null
  goodsSpecs?: string | null
  /**
   * Together with `goodsSpecUnit` this states a length of time: 3 with `MONTH` is three months.
   */
  goodsSpecQty?: number | null
  goodsSpecUnit?: TimeUnit | null
  packageType?: number | null
  /**
   * The packs of a group, each with its own `goodsId` and price.
   */
  pkgGroup?: RunPack[] | null
  goodsDesc?: string | null
  goodsDescImages?: string[] | null
  /**
   * Pictures in a second form, as records with a path, where `goodsDescImages` is a plain list.
   */
  imageDetails?: { image_path?: string | null }[] | null
}

/** Pages count from 1. */
export const getRunServerGoodsList = (data: { page: number; size: number; goodsTypes: number[] }) =>
  ask<PageEnvelope<RunServerGoods>>(`${MALL}/merchant/app/query`, { data })

export const getRunServerGoodsDetail = (goodsId: string) =>
  askData<RunServerGoods | null>(`${MALL}/merchant/app/get`, { params: { goodsId } })

/** The goods of which single runs are bought. */
export type GoodsBaseInfo = { basicRunTimesGoodsId: string; basicRunTimesGoodsPrice?: Price | null }

/**
 * Takes no merchant id: the request has no parameters.
 */
export const getGoodsBaseInfo = () => askData<GoodsBaseInfo | null>(`${MALL}/public/merchant/app/basic/get`)

/** Queries carry these texts; answers carry the same states as numbers. */
export const OrderStatus = { Cancel: '0', ToBePay: '10', Finish: '41', Closed: '50' } as const

/**
 * Unlike the order states, these come back as text too: `refundState` is a string in rows and
 * details, so it can be compared with these values directly.
 */
export const RefundStatus = {
  Handling: '1',
  ManagerHandling: '2',
  Refunded: '3',
  Canceled: '4',
  MerchantRefuse: '5',
  MerchantAgree: '6',
  RefundFail: '7',
} as const

export type SubmitOrderRequest = {
  goodsDto: { goodsId: string }[] | null
  goodsId: string
  goodsNum: string | number
  orderFrom: number
  orderSubFrom: number
  packageType: string | number
  paymentCode: PayWay
}

/**
 * The data may be null, so check it before reading `orderId` for the payment.
 */
export const submitOrder = (data: SubmitOrderRequest) => changeData<{ orderId: string } | null>(`${ORDERS}/submit`, { data })

export type OrderGoods = {
  goodsName?: string | null
  goodsSpecs?: string | null
  goodsDefaultImg?: string | null
  goodsType?: number | null
  /** 1 for a pack of runs. */
  packageType?: number | null
  goodsAmount?: Price | null
  goodsTotalAmount?: Price | null
  goodsQuantity?: number | null
}

export type OrderRow = {
  orderId: string
  /**
   * A number, where `OrderStatus` holds texts: 10 must be converted before a strict comparison
   * with `ToBePay`, which is '10'.
   */
  orderSubState?: number | null
  refundState?: string | null
  orderAmount?: Price | null
  orderGoods?: OrderGoods[] | null
}

/** Pages count from 1. */
export const getOrderList = (data: { orderSubState: string[]; page: number; size: number }) =>
  ask<PageEnvelope<OrderRow>>(`${ORDERS}/query`, { data })

type Time = number | string | null

/**
 * The detail is split into parts, unlike the flat `OrderRow`. Each part may be null or absent, so
 * reading a field takes two checks.
 */
export type RunServerOrder = {
  order?: {
    orderSubState?: number | null
    addTime?: Time
    orderSN?: string | null
    orderTotalAmount?: Price | null
    orderTotalRunQuantities?: number | null
    orderTotalGoodsQuantity?: number | null
  } | null
  payment?: { paymentTime?: Time; paymentCode?: string | null; payUserName?: string | null; paymentSN?: string | null } | null
  orderGoods?: OrderGoods[] | null
  buyer?: { submitUserName?: string | null } | null
  refund?: { refundState?: string | null; refundAmount?: Price | null; refundTime?: Time } | null
}

/** The envelope's `date` header tells the server's clock. */
export const getOrderDetail = (orderId: string) => ask<RunServerOrder | null>(`${ORDERS}/get`, { params: { orderId } })

export const cancelOrder = (data: { orderId: string; cancelReason: string }) => changeData<void>(`${ORDERS}/cancel`, { data })

/** `payState` 10: the order is paid already, and nothing else comes. */
type PrePayInfo<T> = ({ payState?: number | null } & T) | null

/**
 * All seven values are strings, `timestamp` included.
 */
export type WechatPrePay = Record<'appId' | 'partnerId' | 'prepayId' | 'package' | 'nonceStr' | 'timestamp' | 'sign', string>

/**
 * Look at `payState` before using the other fields: at 10 they are absent, although the type lists
 * them as present.
 */
export const getWechatPrePayInfo = (orderId: string) =>
  askData<PrePayInfo<WechatPrePay>>(`${PAY}/wechat/getAppPrePayInfo`, { data: { orderId, appCode: PAY_APP_CODE } })

/**
 * The same exchange for Alipay, which gets a single `requestInfo` string in place of separate
 * fields.
 */
export const getAliPayPrePayInfo = (orderId: string) =>
  askData<PrePayInfo<{ requestInfo: string }>>(`${PAY}/ali/getAppPrePayInfo`, { data: { orderId, appCode: PAY_APP_CODE } })
