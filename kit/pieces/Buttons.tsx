/*
 * Shows the buttons and spinners of the kit in their states, one State block for each group. Three
 * independent flags in the page drive the busy buttons, the spinners and the editable icon button.
 * The block that is redrawn all the time is a component with its own state, so its ticking doesn't
 * redraw the rest of the page.
 */
import { useEffect, useState } from 'react'
import { ScrollView, StyleSheet, View } from 'react-native'

import { LoadingIcon } from '@/components/basics/LoadingIcon'
import { Spin } from '@/components/basics/Spin'
import { Text } from '@/components/basics/Text'
import { Button } from '@/components/buttons/Button'
import { IconButton } from '@/components/buttons/IconButton'
import { delay } from '@/core/delay'
import { asIs, translate } from '@/i18n/translate'

import { State } from '../State'

export default function Buttons() {
  // Shared by the three buttons of the first block, so a press on one of them puts all into
  // loading.
  const [busy, setBusy] = useState(false)
  const [spinning, setSpinning] = useState(true)
  const [editing, setEditing] = useState(false)
  // Stands in for a real task: the flag goes up at once and comes down after two seconds.
  const work = async () => {
    setBusy(true)
    await delay(2000)
    setBusy(false)
  }
  return (
    <ScrollView>
      <State name="primary, ghost, linearGradient; a press keeps all three busy for 2 s">
        <Button title={translate('保存')} loading={busy} onPress={work} />
        <Button type="ghost" title={translate('取消')} loading={busy} onPress={work} />
        <Button type="linearGradient" title={translate('确认支付')} loading={busy} onPress={work} />
      </State>
      <State name="disabled; side by side; in other sizes">
        <Button disabled title={translate('下一步')} />
        <View style={styles.row}>
          <Button type="ghost" title={translate('回收菜谱')} wrapperStyle={styles.half} />
          <Button
            type="linearGradient"
            title={translate('分配菜谱')}
            wrapperStyle={styles.half}
            renderRight={<Text style={styles.count}>12</Text>}
          />
        </View>
        <View style={styles.row}>
          <Button type="linearGradient" title={translate('确定')} style={styles.pill} textStyle={styles.small} />
          <Button title={translate('确定')} wrapperStyle={styles.low} />
        </View>
      </State>
      <Redrawn />
      <State name="IconButton">
        <View style={styles.row}>
          <IconButton icon="add" title={translate('新增一条')} disabled={editing} />
          <IconButton
            icon="sort"
            title={translate(editing ? '完成调整' : '调整备菜')}
            editable={editing}
            onPress={() => setEditing(!editing)}
          />
        </View>
      </State>
      <State name="LoadingIcon, Spin; the button lets the Spins shrink and grow">
        <View style={[styles.row, styles.dark]}>
          <LoadingIcon />
          <Spin spinning={spinning} />
          <Spin spinning={spinning} size={40} light color="#FF6527" />
          <IconButton title={asIs('Spin')} titleColor="#fff" onPress={() => setSpinning(!spinning)} />
        </View>
      </State>
    </ScrollView>
  )
}

/** A clock beside a button, as a countdown or a progress does it, redraws the button all the time. */
function Redrawn() {
  // Ten ticks of 100 ms make a second, so 37 ticks are shown as 3 s. The title changes once a
  // second, yet the component is redrawn on each tick.
  const [ticks, setTicks] = useState(0)
  // Each redraw hands the button a new onPress that holds the current count. A button that held on
  // to its first handler would set the count to 1 on every press, and the text below would show
  // it.
  const [presses, setPresses] = useState(0)
  useEffect(() => {
    // The update takes the count from React, because this effect runs once and would otherwise see
    // the ticks of the first render, 0, for good.
    const timer = setInterval(() => setTicks((count) => count + 1), 100)
    // Stops the timer when the block goes away; it would otherwise run on without it.
    return () => clearInterval(timer)
  }, [])
  return (
    <State name="redrawn every 100 ms">
      <Button title={asIs(`${Math.floor(ticks / 10)} s`)} onPress={() => setPresses(presses + 1)} />
      <Text>{`acted: ${presses}`}</Text>
    </State>
  )
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 12 },
  half: { width: 150, flexGrow: 1 },
  count: { marginLeft: 6, color: '#fff', fontSize: 12 },
  pill: { height: 28, borderRadius: 14 },
  small: { fontSize: 13 },
  low: { height: 32, borderRadius: 16 },
  dark: { padding: 12, backgroundColor: '#2C2F34' },
})
