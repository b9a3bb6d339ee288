/*
 * A page that opens each picker and shows what it hands back. The popup pickers sit in `examples`,
 * where a label maps to the function that opens one, and each entry becomes a touchable.
 * DoubleScrollPicker is instead mounted at the bottom of the page and opened through its ref. The
 * confirm callbacks of both kinds turn their result into a string for `chosen`, printed on top,
 * while the wheel keeps its own `row`.
 */
import { useRef, useState } from 'react'
import { ScrollView } from 'react-native'

import { Text } from '@/components/basics/Text'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { DoubleScrollPicker, type DoubleScrollPickerHandle } from '@/components/pickers/DoubleScrollPicker'
import { getDatePickerData } from '@/components/pickers/getDatePickerData'
import { Wheel } from '@/components/pickers/Wheel'
import { datePicker, dateRangePicker, timePicker } from '@/core/popup'
import { asIs, translate } from '@/i18n/translate'

import { State } from '../State'

/**
 * `last` is included, so numbers(30) gives 31 strings from '0' to '30' and a string's index equals
 * its number: row 3 reads "3".
 */
const numbers = (last: number) => Array.from({ length: last + 1 }, (_, number) => String(number))

export default function Pickers() {
  const [chosen, setChosen] = useState('–')
  const [row, setRow] = useState(3)
  // Null until the picker has mounted, which is why the press goes through `?.`.
  const servings = useRef<DoubleScrollPickerHandle>(null)
  const data = getDatePickerData()
  // First key and value of the last element in `data`. Without any element it becomes ['', []], so
  // rendering doesn't fail.
  const lastYear = Object.entries(data.at(-1) ?? {})[0] ?? ['', []]
  // The keys are both the visible labels and the React keys, so they have to differ. 140 is 2 × 60
  // + 20, hence the 2:20.
  const examples: Record<string, () => void> = {
    'timePicker 2:20': () => timePicker({ initTime: 140, onConfirm: (seconds) => setChosen(String(seconds)) }),
    'timePicker, 24 hours': () => timePicker({ initTime: 140, page: 144, onConfirm: (seconds) => setChosen(String(seconds)) }),
    datePicker: () =>
      datePicker({ pickerData: data, initTime: [lastYear[0], lastYear[1][2]!], onConfirm: (labels) => setChosen(labels.join(' ')) }),
    dateRangePicker: () =>
      dateRangePicker({ onConfirm: (begin, end) => setChosen([begin, end].map((date) => date.format('YYYY-MM-DD HH:mm:ss')).join(' – ')) }),
  }
  return (
    <ScrollView>
      <State name="chosen">
        <Text role="status">{chosen}</Text>
      </State>
      {Object.entries(examples).map(([name, show]) => (
        <State key={name} name={name}>
          <TrackedTouchable onPress={show}>
            <Text>{name}</Text>
          </TrackedTouchable>
        </State>
      ))}
      <State name="DoubleScrollPicker">
        <TrackedTouchable onPress={() => servings.current?.show()}>
          <Text>DoubleScrollPicker</Text>
        </TrackedTouchable>
      </State>
      <State name={`Wheel, on row ${row}`}>
        <Wheel label={asIs('Wheel')} rows={numbers(30)} index={row} onChange={setRow} />
      </State>
      <DoubleScrollPicker
        ref={servings}
        title={translate('选择份数')}
        leftColumn={{ data: numbers(20), selectedIndex: 2 }}
        rightColumn={{ data: ['0', '5'], selectedIndex: 1 }}
        middleContent={<Text style={{ fontSize: 16, fontWeight: 'bold' }}>.</Text>}
        bottomContent={<Text style={{ padding: 12, color: '#ff4d4f', textAlign: 'center' }}>{translate('仅支持选择0.5的倍数')}</Text>}
        onConfirm={(...choice) => setChosen(choice.join(' '))}
      />
    </ScrollView>
  )
}
