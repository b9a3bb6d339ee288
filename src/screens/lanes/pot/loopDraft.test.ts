/*
 * Checks how a typed target temperature is cut to a whole number, held against the bounds and
 * stored in Celsius, or refused with a message in the user's unit.
 */
import { potDevice } from '../../../../tests/potDevice'
import { useKitchenUnits } from '../../../../tests/useKitchenUnits'
import { checkvalueExtend } from './loopDraft'

useKitchenUnits()

const base = { name: '180℃', value: '1', valueExtend: { targetTemperature: 103, maxPower: 5000 } }
const aimedAt = (targetTemperature: number) => ({ loop: { ...base, valueExtend: { ...base.valueExtend, targetTemperature } } })

// In the last case 217.4 is just how the stored 103 reads in Fahrenheit, so it counts as
// untouched. Cut to 217 and converted, it would come back as about 102.8.
test.each([
  { typed: '120.7', isImperial: false, result: aimedAt(120) },
  { typed: '99', isImperial: false, result: { problem: '目标温度范围：100~250' } },
  { typed: 'hot', isImperial: false, result: { problem: '目标温度不能为空，请输入或恢复默认值' } },
  { typed: '500', isImperial: true, result: { problem: '目标温度范围：212~482' } },
  { typed: '356', isImperial: true, result: aimedAt(180) },
  { typed: '217.4', isImperial: true, result: aimedAt(103) },
])('a target typed as $typed (imperial: $isImperial)', ({ typed, isImperial, result }) => {
  expect(checkvalueExtend(potDevice('stirrer').defines.rgTempLoop!, { base, typed: { targetTemperature: typed } }, isImperial)).toEqual(
    result,
  )
})
