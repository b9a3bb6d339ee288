/*
 * Hosts the pot controls as a page and keeps the working values in its own state. The values given
 * by the opener are completed and corrected once on opening, and whatever that changed is reported
 * straight away. After that, each edit reports just the fields that differ, and saving settles
 * pending input before it leaves the page.
 */
import { useEffect, useEffectEvent, useState } from 'react'
import { StyleSheet } from 'react-native'

import { Text } from '@/components/basics/Text'
import { RED_COLOR } from '@/components/basics/theme'
import { useCoveredHeight } from '@/components/hooks/useCoveredHeight'
import { Page } from '@/components/page/Page'
import { useHeaderAction } from '@/components/page/useHeaderAction'
import { goBack, type ScreenProps } from '@/core/navigation'
import { translate } from '@/i18n/translate'
import { MACHINES } from '@/services/recipes/combinations'
import { useStore } from '@/store/useStore'

import { changePot, completePot } from './potRules'
import { PotSetting } from './PotSetting'
import type { PotValues } from './potValues'
import { useDeviceDefine } from './useDeviceDefine'

/** Some devices of this combination have no stir arm. */
const MIXED_STIRRING_COMBINATION_CODE = MACHINES.stirrer

/** The pot controls on a page of their own; whoever opens it hears of every change. */
export function PotSettingFullPage({ route }: ScreenProps<'PotSettingFullPage'>) {
  const { handleChange, defaultData, controlType = 'power', onSave, 单位制度 } = route.params ?? {}
  const device = useDeviceDefine()
  const cache = useStore(({ record }) => record.cacheData)
  const combinationCode = useStore(({ recipe }) => recipe.recipeData.deviceProduct?.combinationCode)
  // The order sets who wins: defaultData may override checkTemperature, while controlType from the
  // route overrides the one in defaultData.
  const given: PotValues = { checkTemperature: false, ...defaultData, controlType }
  // The initializer runs on the first render alone, so later changes to the route's data don't
  // reset the user's edits.
  const [values, setValues] = useState(() => changePot(device, completePot(device, given, cache), cache))

  function report(before: PotValues, after: PotValues) {
    // The typing and touched fields are internal to editing and are kept from the opener.
    const { typing: _, touched: __, ...settings } = after
    // A speed going from "3" to "5" is reported as { speed: "5" }. A cleared field must be present
    // as undefined to be noticed, because a key absent from the new values isn't compared.
    const changes = Object.entries(settings).filter(([field, value]) => value !== before[field as keyof PotValues])
    if (changes.length) handleChange?.(Object.fromEntries(changes))
  }
  const reportCorrections = useEffectEvent(() => report(given, values))
  useEffect(() => reportCorrections(), [])

  function change(next: PotValues) {
    report(values, next)
    setValues(next)
  }

  function save() {
    // Comes before onSave, so that handleChange has heard the final values, including a number
    // still being typed, by the time onSave runs.
    change(changePot(device, values, cache))
    onSave?.()
    goBack()
  }
  useHeaderAction(translate('保存'), save, useCoveredHeight() > 0)

  return (
    <Page scrolls contentStyle={styles.content}>
      {combinationCode === MIXED_STIRRING_COMBINATION_CODE && (
        <Text style={styles.note}>{translate('不支持搅拌功能的设备设置搅拌状态、搅拌速度、搅拌方向不生效')}</Text>
      )}
      <PotSetting values={values} isImperial={单位制度 === '英制'} onChange={change} />
    </Page>
  )
}

const styles = StyleSheet.create({
  content: { gap: 10, paddingVertical: 10 },
  note: { marginHorizontal: 16, color: RED_COLOR, fontSize: 12 },
})
