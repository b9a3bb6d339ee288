/*
 * Shows three tab strips above one another, each with its own bar, to compare them. `Tabs` holds
 * the selected index and turns titles into routes, while the bar comes in from outside and is
 * passed on to TabView untouched.
 */
import { type ComponentProps, useState } from 'react'
import { FlatList, StyleSheet, View } from 'react-native'

import { Text } from '@/components/basics/Text'
import { MyRecipeTabBar } from '@/components/page/MyRecipeTabBar'
import { renderTabBar, type TabRoute } from '@/components/page/renderTabBar'
import { translate } from '@/i18n/translate'
import { TabView } from '@/platform/views/TabView'

/**
 * The numbers 1 to 40; being distinct, they serve as list keys once turned into strings.
 */
const rows = Array.from({ length: 40 }, (_, index) => index + 1)

export default function TabStrips() {
  return (
    <View style={styles.page}>
      <Tabs
        titles={[
          ['启用', 12],
          ['停用', 0],
        ]}
        renderTabBar={renderTabBar}
      />
      <Tabs titles={[['全部'], ['按时长计费'], ['按次数计费']]} renderTabBar={renderTabBar({ noGap: true })} />
      <Tabs titles={[['菜谱'], ['设备菜谱'], ['组织菜谱'], ['食材库']]} renderTabBar={MyRecipeTabBar} />
    </View>
  )
}

type TabsProps = { titles: [string, number?][] } & Pick<ComponentProps<typeof TabView<TabRoute>>, 'renderTabBar'>

function Tabs({ titles, ...tabView }: TabsProps) {
  const [index, setIndex] = useState(0)
  // The untranslated title is the key, so titles within a strip must differ. ['停用', 0] gets a
  // `supText` of 0, whereas ['全部'] leaves it undefined.
  const routes = titles.map(([title, supText]) => ({ key: title, title: translate(title), supText }))
  return (
    <TabView
      {...tabView}
      navigationState={{ index, routes }}
      onIndexChange={setIndex}
      renderScene={({ route }) => (
        <FlatList data={rows} keyExtractor={String} renderItem={({ item }) => <Text style={styles.row}>{`${route.title} ${item}`}</Text>} />
      )}
    />
  )
}

const styles = StyleSheet.create({
  page: { flex: 1, gap: 16, backgroundColor: '#DDE3EA' },
  row: { padding: 12, backgroundColor: '#fff' },
})
