/*
 * A page with two sortable lists that share one edit switch but treat a new order differently. The
 * first stores what `onSort` hands over and prints the arguments on top; the second waits and then
 * puts its starting order back. Each list has its own state, so sorting one leaves the other
 * alone.
 */
import { useState } from 'react'
import { ScrollView, StyleSheet, View } from 'react-native'

import { Text } from '@/components/basics/Text'
import { BORDER2_COLOR, ONE_PIXEL } from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { SortableList } from '@/components/lists/SortableList'
import { delay } from '@/core/delay'

import { State } from '../State'

type Step = { name: string; note: string }
/**
 * The notes grow with the index to give rows of different heights: none for the first, 18
 * characters for the second, 90 for the sixth. Passed to `useState` as a function, it builds
 * separate steps for each list.
 */
const newSteps = (): Step[] =>
  ['洗净', '切丝', '腌制', '滑油', '翻炒', '出锅'].map((name, index) => ({ name, note: '备注'.repeat(index * 9) }))

export default function SortableLists() {
  const [editable, setEditable] = useState(false)
  const [steps, setSteps] = useState(newSteps)
  const [refused, setRefused] = useState(newSteps)
  const [told, setTold] = useState('')
  return (
    <ScrollView>
      <TrackedTouchable onPress={() => setEditable(!editable)} style={styles.switch}>
        <Text>{editable ? 'done' : 'edit'}</Text>
      </TrackedTouchable>
      <Text testID="told" style={styles.told}>
        {told}
      </Text>
      <State name="rows of several heights; 出锅 may not be deleted">
        <SortableList
          id="steps"
          data={steps}
          editable={editable}
          separatorHeight={8}
          shouldDeleteByItem={({ name }) => name !== '出锅'}
          renderItem={(step, index) => <StepRow {...step} number={index + 1} />}
          renderEmpty={() => <Text>no steps</Text>}
          onSort={(items, isMoved, item, target) => {
            // `join` writes a missing item or target as an empty string, so the line keeps its
            // four parts.
            setTold([items.map(({ name }) => name).join(' '), isMoved, item?.name, target?.name].join(' | '))
            // The list is drawn from `steps`, so the new order lasts because it is stored here.
            setSteps(items)
          }}
        />
      </State>
      <State name="an owner that takes its time and refuses">
        <SortableList
          id="refused"
          data={refused}
          editable={editable}
          itemStyle={styles.line}
          renderItem={({ name }) => <Text style={styles.text}>{name}</Text>}
          onSort={async () => {
            await delay(1500)
            // A freshly built array, never the current one: React skips an update to the identical
            // value, and the list would get no new `data`.
            setRefused(newSteps())
          }}
        />
      </State>
    </ScrollView>
  )
}

/**
 * An empty note is left out altogether, since even an empty Text would add the gap of 4 to the
 * row.
 */
const StepRow = ({ name, note, number }: Step & { number: number }) => (
  <View style={styles.step}>
    <Text style={styles.text}>{`${number}. ${name}`}</Text>
    {note !== '' && <Text style={styles.note}>{note}</Text>}
  </View>
)

const styles = StyleSheet.create({
  switch: { padding: 12 },
  told: { paddingHorizontal: 12 },
  step: { gap: 4, padding: 12, borderRadius: 8, backgroundColor: '#F8F8F8' },
  line: { borderBottomWidth: ONE_PIXEL, borderBottomColor: BORDER2_COLOR },
  text: { fontSize: 15, lineHeight: 44 },
  note: { color: '#7B8794', fontSize: 13 },
})
