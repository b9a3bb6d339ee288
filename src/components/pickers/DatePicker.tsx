/*
 * Flattens the caller's records into labels for the first wheel, each with the list that the
 * second wheel offers. Only the two positions are kept as state; the labels are looked up from
 * them on every render and when confirming.
 */
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { clamp } from '@/core/numbers'
import type { PopupControl, PopupOptions } from '@/core/popup'
import { translate } from '@/i18n/translate'

import { ACCENT_COLOR, SECONDARY_COLOR, TEXT_COLOR } from '../basics/theme'
import { PopupSheet } from '../popups/PopupSheet'
import { PickerHeader } from './PickerHeader'
import { Wheel } from './Wheel'

/** Chooses one label on each of two wheels, the second of which offers what belongs to the first. */
export function DatePicker({
  pickerData = [],
  initTime = [],
  title = translate('选择日期'),
  onConfirm,
  ...control
}: PopupOptions['DatePicker'] & PopupControl) {
  // A record may hold one label or several: [{ a: ['1'] }, { b: ['2'], c: ['3'] }] gives the rows
  // a, b, c.
  const entries = pickerData.flatMap((record) => Object.entries(record))
  const labels = entries.map(([label]) => label)
  // A label that is missing or not found gives -1, which is raised to 0, the first row.
  const [first, setFirst] = useState(Math.max(0, labels.indexOf(initTime[0] ?? '')))
  const linked = entries[first]?.[1] ?? []
  const [second, setSecond] = useState(Math.max(0, linked.indexOf(initTime[1] ?? '')))
  // The second list may be shorter after the first wheel turns: position 30 in a list of 28 is
  // shown as 27. `second` itself is kept, so returning to a list of 31 shows 30 again.
  const shownSecond = clamp(second, 0, linked.length - 1)

  const confirm = () => {
    // An empty list gives undefined, which is dropped, so the caller may get fewer than two
    // labels.
    onConfirm?.([labels[first], linked[shownSecond]].filter((label) => label !== undefined))
    control.hide()
  }
  return (
    <PopupSheet isQuick title={title} {...control}>
      <PickerHeader
        title={title}
        cancel={{ text: translate('取消'), color: SECONDARY_COLOR, onPress: control.hide }}
        confirm={{ text: translate('完成'), color: ACCENT_COLOR, onPress: confirm }}
      />
      <View style={styles.wheels}>
        <Wheel label={title} rows={labels} index={first} onChange={setFirst} color={TEXT_COLOR} style={styles.wheel} />
        <Wheel label={title} rows={linked} index={shownSecond} onChange={setSecond} color={TEXT_COLOR} style={styles.wheel} />
      </View>
    </PopupSheet>
  )
}

const styles = StyleSheet.create({
  wheels: { flexDirection: 'row' },
  wheel: { flex: 1 },
})
