/*
 * Joins the binding and dispenser handlers into one family and supplies the calibrations they work
 * on, a map that starts empty. The English texts are keyed by the exact Chinese wording, with `{}`
 * where a number stands, so a reworded message needs its key changed as well.
 */
import type { Family } from '../frame/family'
import { binding } from './bindingHandlers'
import { dispenser } from './dispenserHandlers'
import type { Calibration } from './records'

/**
 * Gives `world.calibrations` its type; the starting value stands under `records`.
 */
declare module '../frame/world' {
  interface Records {
    /** By `calibrationKey`; a slot without one has the default. */
    calibrations: Map<string, Calibration>
  }
}

/** The Bluetooth stoves: binding them, their woks and their dispensers. */
export const stoves: Family = {
  records: { calibrations: () => new Map() },
  business: [binding, dispenser],
  english: {
    商用台式电磁灶: 'Commercial countertop induction stove',
    设备已被其他商户绑定: 'This device belongs to another merchant',
    设备已添加: 'This device has been added already',
    产品不存在: 'This product does not exist',
    请先解除配对: 'Unpair the current wok first',
    该蓝牙锅已与其他设备配对: 'This wok is paired with another stove',
    投料机未处于组合模式: 'The dispenser is not in combination mode',
    料位不存在: 'This slot does not exist',
    请至少选择一种调料: 'Choose at least one seasoning',
    '投料量须在{}至{}克之间': 'The amount must be between {} and {} g',
    出料失败: 'Nothing could be dispensed',
    校准数据不完整: 'The calibration is incomplete',
    食用油: 'Oil',
    盐: 'Salt',
    生抽: 'Light soy',
    糖: 'Sugar',
    老抽: 'Dark soy',
    醋: 'Vinegar',
    料酒: 'Rice wine',
    蚝油: 'Oyster sauce',
  },
}
