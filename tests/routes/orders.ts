/*
 * Pairs the order, package and run-allowance screens with their parameters and an expected text.
 * Parameters are plain literals, so the ids in them must match the sandbox's data.
 */
import type { RouteCases } from '../RouteCases'

const [paidOrder, wok] = ['1001-o0045', 'CG1001000001']

/**
 * ServiceBuy's expected ¥ 1.05 is the price 0.35 times 3, with the count passed as a string.
 * RunAccreditDetail has one case per entry point, and only the one from myDevices names a device.
 */
export const cases: RouteCases = {
  RunAccreditAccount: { shows: '剩余未分配' },
  ServiceMall: { shows: '月度套餐' },
  ServicePkgDetail: { params: { id: 'shop-packs' }, shows: '门店充值包' },
  ServiceBuy: { params: { type: 'count', selectedGood: { goodsId: 'run', goodsPrice: 0.35 }, times: '3' }, shows: '¥ 1.05' },
  Repay: { params: { orderId: paidOrder }, shows: '¥17.50' },
  OrderList: { shows: '您今天还没有下单' },
  OrderDetail: { params: { orderId: paidOrder }, shows: '订单已完成' },
  Refund: { params: { orderId: paidOrder, amount: '17.50' }, shows: '¥ 17.50' },
  DistriAndBackRunAccredit: { params: { type: 'back', deviceCgid: wok }, shows: '260' },
  SelectDevices: { params: { sku: { qty: 1, unit: 'MONTH' } }, shows: '设备别名：1号炒锅' },
  TimeAssignDetail: { params: { taskId: 'T100002' }, shows: '设备信息' },
  RunAccreditDetail: [
    { params: { from: 'account' }, shows: '商家购买' },
    { params: { from: 'myDevices', deviceId: wok }, shows: '+260' },
  ],
  RunAccreditOperateRecords: { shows: '订单编号' },
  TimeOperationRecord: { shows: '操作ID' },
  PackageDataReport: { shows: '累计剩余' },
}
