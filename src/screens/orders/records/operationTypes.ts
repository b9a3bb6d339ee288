/*
 * Holds the tables of operation types for the account, device and duration records, and the
 * lookups between an option and its codes. `getDataByType` picks a table, `codesOf` turns an
 * option's key into a list of codes, and `getNameByKey` goes the other way, from a record's code
 * to a name.
 */
import { i18nProxy } from '@/i18n/translate'
import { TimeOperationTypeEnum } from '@/services/quotas'

/** `name` reads translated. A key of the run tables may list two codes: "11,13". */
export type OperationTypeOption = { name: string; key: string | number }
export type OperationTable = 'account' | 'device' | 'time'

const option = (name: string, key: string | number): OperationTypeOption => i18nProxy({ name, key })

/**
 * The key '0' is what `codesOf` recognises as no restriction, so no real code may use it.
 */
export const InitOperationItem = option('全部', '0')

const accountOperationTypes = [
  InitOperationItem,
  option('商家购买', '23'),
  option('商家分配', '21'),
  option('商家收回', '22'),
  option('运营添加', '11,13'),
  option('运营减少', '12,14'),
]

/**
 * Here the operator's additions and reductions have one code each, where the account table lists
 * two.
 */
const deviceOperationTypes = [
  InitOperationItem,
  option('商家分配', '21'),
  option('商家收回', '22'),
  option('设备消耗', '31'),
  option('运营添加', '13'),
  option('运营减少', '14'),
]

const durationOperationTypes = [
  option('全部', TimeOperationTypeEnum.All),
  option('商家购买', TimeOperationTypeEnum.MerchantBuy),
  option('商家分配', TimeOperationTypeEnum.MerchantAssign),
  option('运营添加', TimeOperationTypeEnum.OperatorAdd),
  option('运营减少', TimeOperationTypeEnum.OperatorReduce),
]

export const getDataByType = (type: OperationTable) =>
  ({ account: accountOperationTypes, device: deviceOperationTypes, time: durationOperationTypes })[type]

/** None for "全部". */
export const codesOf = ({ key }: OperationTypeOption) => (String(key) === '0' ? undefined : String(key).split(','))

/**
 * For the account and code 13, "11,13" splits into "11" and "13", so the name is that of 运营添加. The
 * first match wins. A code that no option lists gives undefined, and so does 0, because the option
 * for everything has no codes.
 */
export const getNameByKey = (type: OperationTable, code: number) =>
  getDataByType(type).find((each) => codesOf(each)?.includes(String(code)))?.name
