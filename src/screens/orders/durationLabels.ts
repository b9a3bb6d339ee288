/*
 * Turns the codes of duration operations into translated labels and status colours, and a Sku into
 * text such as '3 个月'.
 */
import { ACCENT_COLOR, LINK_COLOR, LOSS_COLOR } from '@/components/basics/theme'
import { translate } from '@/i18n/translate'
import { type Sku, TimeOperationStatusEnum, TimeOperationTypeEnum, TimeUnitEnum } from '@/services/quotas'

type Code = string | number | null | undefined

/**
 * Translates at the call, not when the module loads, so a change of language reaches labels built
 * earlier. A code that isn't listed, null and undefined included, gets `otherwise`.
 */
const labelOf = (labels: Record<string, string>, otherwise: string) => (code: Code) => translate(labels[String(code)] ?? otherwise)

const { All, MerchantBuy, MerchantAssign, OperatorAdd } = TimeOperationTypeEnum
const { YEAR, MONTH, DAY, HOUR } = TimeUnitEnum
const { Create, Confirm, Success, Fail } = TimeOperationStatusEnum

export const timeOperationTypeEnumToChinese = labelOf(
  { [All]: '全部', [MerchantBuy]: '商家购买', [MerchantAssign]: '商家分配', [OperatorAdd]: '运营添加' },
  '运营减少',
)

export const timeUnitEnumToChinese = labelOf({ [YEAR]: '年', [MONTH]: '个月', [DAY]: '天', [HOUR]: '小时' }, '分钟')

export const timeOperationStatusEnumToChinese = labelOf({ [Create]: '创建', [Confirm]: '确认中', [Success]: '成功' }, '失败')

const statusColors: Record<string, string> = { [Create]: '#3C424D', [Confirm]: ACCENT_COLOR, [Success]: LINK_COLOR, [Fail]: LOSS_COLOR }

export const getStatusColor = (status: Code): string | undefined => statusColors[String(status)]

/**
 * Tests qty against null, not for truth, so a quantity of 0 is still written out; a missing unit
 * gives ''.
 */
export const skuText = (sku?: Sku | null) => (sku?.qty != null && sku.unit ? `${sku.qty} ${timeUnitEnumToChinese(sku.unit)}` : '')
