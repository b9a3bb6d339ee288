/*
 * Puts two copies of one list screen on bottom tabs to try overlays while their owner keeps
 * rendering. In each copy a timer raises a counter, and buttons open a filter drawer, the same
 * drawer without sections, or a note with a text field. The drawer's three ways out meet in one
 * function that records what happened and closes it. The note holds a button that switches tabs
 * while the note is still open.
 */
import { createBottomTabNavigator } from '@react-navigation/bottom-tabs'
import { useNavigation } from '@react-navigation/native'
import { useEffect, useState } from 'react'
import { StyleSheet, View } from 'react-native'

import type { FilterSection } from '@/components/basics/CollapsibleSection'
import { Text } from '@/components/basics/Text'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { RecipeFilterDrawer } from '@/components/filters/RecipeFilterDrawer'
import { TextInput } from '@/components/forms/TextInput'
import { ModelContainer } from '@/components/popups/ModelContainer'
import { translate } from '@/i18n/translate'

const Tabs = createBottomTabNavigator()

/** Two lists on two tabs, each with overlays of its own; both load again all the time, the hidden one too. */
export default function FilterDrawers() {
  // Without lazy set to false, the second tab would mount on its first visit, and its timer would
  // not run before then.
  return (
    <Tabs.Navigator screenOptions={{ lazy: false, headerShown: false, tabBarIconStyle: { display: 'none' } }}>
      <Tabs.Screen name="Recipes" component={List} />
      <Tabs.Screen name="Devices" component={List} />
    </Tabs.Navigator>
  )
}

/**
 * The name serves as the id too, so it must be unique within its section.
 */
const option = (name: string, selected = false, tips?: string) => ({ id: name, name, selected, tips })

/**
 * Built anew for each opening, so earlier choices don't carry over. The sections cover several
 * choices, preselected options with tips, a single choice and an empty list.
 */
const filters = (): FilterSection[] => [
  { title: translate('商家菜谱分组'), type: 'groups', listData: ['川菜', '粤菜', '早餐', '汤羹', '主食套餐'].map((name) => option(name)) },
  {
    title: translate('产品类型'),
    type: 'products',
    listData: [option('炒菜机', true, '大厨 X5、小厨 Mini'), option('智能灶', true, '火焰 S1'), option('调料机')],
  },
  { title: translate('保养时机'), type: 'timing', single: true, listData: ['每日', '每周', '每月'].map((name) => option(name)) },
  { title: translate('门店菜谱分组'), type: 'stores', listData: [] },
]

/**
 * Both tabs mount this component, and each instance has its own timer, sections and overlay flags.
 */
function List() {
  const navigation = useNavigation()
  const [loads, setLoads] = useState(0)
  const [isOpen, setOpen] = useState(false)
  const [sections, setSections] = useState<FilterSection[]>([])
  const [last, setLast] = useState('')
  const [isNoteOpen, setNoteOpen] = useState(false)
  useEffect(() => {
    // The effect runs once and would keep seeing the first count, so the update works from the
    // current one. It causes about five renders a second, also while an overlay is open.
    const timer = setInterval(() => setLoads((count) => count + 1), 200)
    // Stops the timer on unmount; switching tabs doesn't unmount the list.
    return () => clearInterval(timer)
  }, [])

  // Takes the sections as an argument so that one button can open the drawer with an empty array.
  const open = (data: FilterSection[]) => {
    setSections(data)
    setOpen(true)
  }
  // Used for OK, reset and cancel alike. For OK the text joins type and names, such as "products
  // 炒菜机,智能灶", with a semicolon between sections. Emptying the sections here means a closed drawer
  // holds no data.
  const close = (how: string) => {
    setLast(how)
    setSections([])
    setOpen(false)
  }
  return (
    <View style={styles.list}>
      <Text>{`loads: ${loads}`}</Text>
      <TrackedTouchable onPress={() => open(filters())}>
        <Text>{translate('筛选')}</Text>
      </TrackedTouchable>
      <TrackedTouchable onPress={() => open([])}>
        <Text>no sections</Text>
      </TrackedTouchable>
      <TrackedTouchable onPress={() => setNoteOpen(true)}>
        <Text>note</Text>
      </TrackedTouchable>
      <Text>{`last: ${last}`}</Text>
      <ModelContainer maskClosable visible={isNoteOpen} onClose={() => setNoteOpen(false)}>
        <View style={styles.note}>
          <TextInput defaultValue="" accessibilityLabel="note" />
          <TrackedTouchable onPress={() => navigation.navigate('Devices' as never)}>
            <Text>Go to the devices</Text>
          </TrackedTouchable>
        </View>
      </ModelContainer>
      <RecipeFilterDrawer
        visible={isOpen}
        sectionData={sections}
        onOK={(chosen) => close(chosen.map(({ type, listData }) => `${type} ${listData.map(({ name }) => name)}`).join('; '))}
        onReset={() => close('onReset')}
        onCancel={() => close('onCancel')}
        navigation={navigation}
      />
    </View>
  )
}

const styles = StyleSheet.create({
  list: { flex: 1, gap: 16, padding: 16, paddingTop: 48, backgroundColor: '#fff' },
  note: { width: 300, gap: 24, padding: 24, borderRadius: 12, backgroundColor: '#fff' },
})
