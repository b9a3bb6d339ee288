/*
 * Runs a filter bar and two drop-downs against local state. The items live in the screen: the bar
 * reports a confirmed or reset filter, the screen swaps in that filter's data and passes the new
 * items down again. A text line shows the last callback that wrote to it. The lower bar reads the
 * first three of the same items, so a choice in either bar appears in both, and the two drop-downs
 * share one order in the same way.
 */
import { useState } from 'react'
import { ScrollView, StyleSheet, View } from 'react-native'

import { Icon } from '@/components/basics/Icon'
import { Text } from '@/components/basics/Text'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { DropDown } from '@/components/filters/DropDown'
import { FilterBar, type FilterItem } from '@/components/filters/FilterBar'
import { asIs, translate } from '@/i18n/translate'

import { State } from '../State'

/**
 * The name doubles as the id, so names must be unique within one filter. With the names 每日, 每周, 每月
 * and 每周 chosen, only the second option comes out selected.
 */
const options = (names: string[], chosen: string[] = []) => names.map((name) => ({ id: name, name, selected: chosen.includes(name) }))
const groups = [
  '川菜',
  '粤菜',
  '早餐',
  '汤羹',
  '主食套餐',
  '夏季新品与时令小炒推荐',
  '凉菜',
  '蒸菜',
  '煲仔饭',
  '小吃',
  '烧烤',
  '甜品',
  '饮品',
]
/**
 * Gives "No. 1" to "No. 120", enough options to make a panel scroll; the filter below starts with
 * them all selected.
 */
const many = Array.from({ length: 120 }, (_, index) => `No. ${index + 1}`)

/**
 * A function, so each call builds new options with the original selection. The first state and
 * every reset rely on that. The set covers tags, a single choice, a disabled filter and filters
 * without data.
 */
const filters = (): FilterItem[] => [
  { key: 'enabled', title: translate('启用'), type: 'tag', data: options(['on'], ['on']) },
  { key: 'formal', title: translate('正式'), type: 'tag', data: options(['on']) },
  { key: 'groups', title: translate('商家菜谱分组'), type: 'select', data: options(groups) },
  { key: 'timing', title: translate('保养时机'), type: 'select', single: true, data: options(['每日', '每周', '每月'], ['每周']) },
  { key: 'many', title: translate('门店菜谱分组'), type: 'select', data: options(many, many) },
  { key: 'loading', title: translate('全部分类'), type: 'select', fixed: true, disabled: true, data: [] },
  { key: 'empty', title: asIs('never seen'), type: 'select', data: [] },
]
/**
 * The key is the index, 0 to 2, and the first entry is the order chosen at the start.
 */
const orders = ['按默认排序', '按创建时间顺序', '按创建时间倒序'].map((name, key) => ({ key, name }))

export default function FilterBars() {
  // Passed uncalled, so React builds the list for the first render only.
  const [items, setItems] = useState(filters)
  const [order, setOrder] = useState(orders[0])
  const [signal, setSignal] = useState(0)
  const [last, setLast] = useState('')
  // Only the item with this key gets a new object; the others keep their identity.
  const replace = (key: string, data: FilterItem['data']) => setItems(items.map((item) => (item.key === key ? { ...item, data } : item)))
  return (
    <ScrollView contentContainerStyle={styles.page}>
      <View style={styles.search} />
      <FilterBar
        sourceData={items}
        onConfirm={({ key, data }) => {
          // Counts the selected options among all of them, so one chosen timing reads "timing: 1
          // of 3".
          setLast(`${key}: ${data.filter(({ selected }) => selected).length} of ${data.length}`)
          replace(key, data)
        }}
        onReset={({ key }) => {
          setLast(`onReset ${key}`)
          // Reset returns to the starting selection and not to an empty one: the enabled tag
          // becomes selected again. The lookup can't miss, because the keys in the state come from
          // the same function.
          replace(key, filters().find((item) => item.key === key)!.data)
        }}
        onClose={() => setLast('onClose')}
        rightButton={
          <TrackedTouchable style={styles.filter}>
            <Text>{translate('筛选')}</Text>
            <Icon name="filter" size={14} />
          </TrackedTouchable>
        }
      />
      <View style={styles.order}>
        <Text>{translate('菜谱列表')}</Text>
        <DropDown selectedItem={order} sourceData={orders} onChange={setOrder} onClose={() => setLast('DropDown closed')} />
      </View>
      <State name="Last report">
        <Text>{last}</Text>
      </State>
      <State name="DropDown with content of its owner's">
        <DropDown
          selectedItem={order}
          onChange={setOrder}
          closeSignal={signal}
          onClose={() => setLast('DropDown closed by signal')}
          renderLabel={(item) => `${signal} ${item?.name}`}
          renderContent={({ close }) => (
            <View style={styles.order}>
              <TrackedTouchable onPress={close}>
                <Text>close</Text>
              </TrackedTouchable>
              <TrackedTouchable onPress={() => setSignal(signal + 1)}>
                <Text>signal</Text>
              </TrackedTouchable>
            </View>
          )}
        />
      </State>
      <State name="FilterBar, noShadow">{null}</State>
      <FilterBar noShadow sourceData={items.slice(0, 3)} onConfirm={({ key, data }) => replace(key, data)} />
    </ScrollView>
  )
}

const styles = StyleSheet.create({
  page: { minHeight: '100%', backgroundColor: '#F0F0F0' },
  search: { height: 96, backgroundColor: '#fff' },
  filter: { flexDirection: 'row', alignItems: 'center', gap: 4, paddingHorizontal: 12 },
  order: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    minHeight: 48,
    paddingHorizontal: 12,
    backgroundColor: '#fff',
  },
})
