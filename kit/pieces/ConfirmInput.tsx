/*
 * Renders one button per entry of a table of prompt options and opens confirmInput with the
 * options of the pressed one. Most entries build on one weight preset and change its unit, units
 * or default value, while the text entries stand apart. A shared onConfirm writes the answer into
 * the status line below the buttons, unless an entry brings its own.
 */
import { useState } from 'react'
import { ScrollView } from 'react-native'

import { Text } from '@/components/basics/Text'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { confirmInput } from '@/components/popups/confirmInput'
import { delay } from '@/core/delay'
import { Failure } from '@/core/Failure'
import { tipTop } from '@/core/popup'
import { translate } from '@/i18n/translate'

/**
 * Taken from the parameter of confirmInput, so a changed option there shows up here as a type
 * error.
 */
type Options = Parameters<typeof confirmInput>[0]

const unit = (unitName: string, unitSymbol: string) => ({
  unitName: translate(unitName),
  unitSymbol,
  unitLabel: `${translate(`${unitName}-全称`)}（${unitSymbol}）`,
})
/**
 * The pattern allows up to six digits without a leading zero, then optionally a point with up to
 * four decimals. "0.25" and the half-typed "12." match, but "05" and "1234567" do not.
 */
const weight = (): Options => ({
  title: translate('填写使用量'),
  type: 'weight',
  units: [unit('克', 'g'), unit('千克', 'kg')],
  maxLength: 9,
  weightRegExp: /^(0|[1-9]\d{0,5})(\.\d{0,4})?$/,
})

/**
 * Rejects after the wait and never resolves, which gives the prompt a slow confirmation that
 * fails.
 */
const refuse = async () => {
  await delay(2000)
  throw new Failure(translate('请求失败'))
}

/**
 * The values are functions, so translate runs at each press and not while the module loads.
 */
const examples: Record<string, () => Options> = {
  weight,
  'weight, kilograms at first': () => ({ ...weight(), unit: unit('千克', 'kg'), defaultValue: 2.5 }),
  'weight, one unit': () => ({ ...weight(), units: undefined, defaultValue: 120 }),
  'weight, zero hidden': () => ({ ...weight(), defaultValue: '0' }),
  'weight, zero shown': () => ({ ...weight(), defaultValue: 0, supportZero: true }),
  text: () => ({ title: translate('新增分类'), placeholder: translate('请填写分类名称...'), maxLength: 100 }),
  'text, refused after 2 s': () => ({ title: translate('新增分类'), onConfirm: refuse }),
}

export default function ConfirmInput() {
  const [answer, setAnswer] = useState('')
  // The entry's options are spread last, so its own onConfirm replaces the one here: with refuse,
  // neither the status line nor the tip below is reached.
  const ask = (options: Options) =>
    confirmInput({
      onConfirm(text, { unitSymbol }) {
        setAnswer(`"${text}" ${unitSymbol}`)
        if (text) return undefined
        tipTop(translate('请填写使用量'))
        return 'nohide'
      },
      ...options,
    })
  return (
    <ScrollView contentContainerStyle={{ padding: 16, gap: 16 }}>
      {Object.entries(examples).map(([name, options]) => (
        <TrackedTouchable key={name} onPress={() => ask(options())}>
          <Text>{name}</Text>
        </TrackedTouchable>
      ))}
      <Text role="status">{answer}</Text>
    </ScrollView>
  )
}
