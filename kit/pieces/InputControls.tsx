/*
 * Gathers the form controls and search bars in their variants and makes their callbacks visible.
 * Select is controlled by state of the screen, while the search bars and the working switches sit
 * in small wrappers with state of their own, so using one leaves the others alone. Each search
 * wrapper prints the calls it received, in order.
 */
import { type ComponentProps, useRef, useState } from 'react'
import { ScrollView, StyleSheet, View } from 'react-native'

import { HighLightText } from '@/components/basics/HighLightText'
import { Text } from '@/components/basics/Text'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { Checkbox } from '@/components/forms/Checkbox'
import { SearchBar, type SearchBarHandle } from '@/components/forms/SearchBar'
import { Select } from '@/components/forms/Select'
import { Switch } from '@/components/forms/Switch'
import { delay } from '@/core/delay'
import { translate } from '@/i18n/translate'

import { State } from '../State'

export default function InputControls() {
  // Begins without a choice, although Select is also given wxpay as its initValue.
  const [payWay, setPayWay] = useState('')
  // Only the first way has an icon, so rows with and without one appear together.
  const ways = [
    { value: 'wxpay', name: translate('微信支付'), icon: require('@/assets/pictures/wechat.png') },
    { value: 'alipay', name: translate('支付宝支付') },
  ]
  return (
    <ScrollView keyboardShouldPersistTaps="handled">
      <Search name="SearchBar" placeholder={translate('输入菜谱名称…')} />
      <Search name="SearchBar, hideCancel, showClearIcon" hideCancel showClearIcon placeholder={translate('输入设备别名搜索')} />
      <State name="Select">
        <Select data={ways} initValue="wxpay" value={payWay} onChange={setPayWay} />
      </State>
      <State name="Switch: at once, saved for 2 s, disabled">
        <View style={styles.row}>
          <Toggle />
          <Toggle slow />
          <Switch checked disabled />
        </View>
      </State>
      <State name="Checkbox: open, checked, disabled, size 30">
        <View style={styles.row}>
          <Checkbox />
          <Checkbox checked />
          <Checkbox checked disabled />
          <Checkbox checked size={30} />
        </View>
      </State>
      <State name="HighLightText">
        <Text numberOfLines={1}>
          <HighLightText text="川菜·宫保鸡丁（川菜总店）" keyword="川菜" highLightStyle={styles.found} />
        </Text>
      </State>
    </ScrollView>
  )
}

/**
 * The name labels the block and the rest goes to the bar. The spread comes before the ref and the
 * handlers, so the logging handlers win over any passed in.
 */
function Search({ name, ...bar }: { name: string } & ComponentProps<typeof SearchBar>) {
  const [calls, setCalls] = useState<string[]>([])
  // Lets the button below set the text from outside, through the bar's handle and not through a
  // prop.
  const handle = useRef<SearchBarHandle>(null)
  // Takes the label first and returns the handler. note('change') called with "ab" logs change
  // "ab"; a call without an argument logs the bare label. Appending to the earlier list keeps
  // calls that arrive before the next render.
  const note = (call: string) => (text?: string) => setCalls((earlier) => [...earlier, text === undefined ? call : `${call} "${text}"`])
  return (
    <State name={name}>
      <SearchBar
        {...bar}
        ref={handle}
        onChangeText={note('change')}
        onSubmitEditing={note('submit')}
        onCancel={note('cancel')}
        onClear={note('clear')}
      />
      <TrackedTouchable onPress={() => handle.current?.setTextBox('宫保鸡丁')}>
        <Text style={styles.found}>setTextBox</Text>
      </TrackedTouchable>
      <Text>{calls.join(', ')}</Text>
    </State>
  )
}

/**
 * The slow flag also sets the start: the slow switch begins on, the quick one off.
 */
function Toggle({ slow = false }) {
  const [checked, setChecked] = useState(slow)
  const [loading, setLoading] = useState(false)
  const change = async (next: boolean) => {
    // The old value stays for two seconds with loading shown, as if a server were saving it.
    // Without slow nothing is awaited, so the value changes within the press itself.
    if (slow) {
      setLoading(true)
      await delay(2000)
      setLoading(false)
    }
    setChecked(next)
  }
  return <Switch checked={checked} loading={loading} onChange={change} />
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 16 },
  found: { color: '#FF6527' },
})
