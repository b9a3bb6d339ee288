/*
 * Offers the ways to pay with their pictures and reports the one picked.
 */
import { Select } from '@/components/forms/Select'
import { payWay } from '@/core/constants'
import { translate } from '@/i18n/translate'
import type { PayWay } from '@/services/orders'

/**
 * Looked up by way.value, so every entry of payWay needs its key here. The bundler resolves only
 * literal paths, hence a require for each picture.
 */
const marks = { wxpay: require('@/assets/pictures/pay_wechat.png'), alipay: require('@/assets/pictures/pay_alipay.png') }

export const PayWays = ({ value, onChange }: { value?: string; onChange: (way: PayWay) => void }) => (
  <Select
    data={payWay.map((way) => ({ value: way.value, name: translate(way.name), icon: marks[way.value] }))}
    value={value}
    onChange={(way) => onChange(way as PayWay)}
  />
)
