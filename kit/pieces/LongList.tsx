/*
 * Feeds a thousand dishes to the app's list as a load for measuring scrolling. All data is built
 * once when the module loads, so scrolling costs only the rows and their pictures.
 */
import { StyleSheet, View } from 'react-native'

import { Picture } from '@/components/basics/Picture'
import { Text } from '@/components/basics/Text'
import { BORDER2_COLOR, ONE_PIXEL } from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { List } from '@/components/lists/List'

/**
 * The cast holds only where requiring an image gives an object with a uri, as opposed to the
 * numeric asset id of native bundles.
 */
const { uri } = require('@/assets/pictures/store_default.png') as { uri: string }
// Each row has an address of its own, so that each picture is fetched and decoded, as in life.
const dishes = Array.from({ length: 1000 }, (_, number) => ({ name: `菜谱 ${number + 1}`, picture: `${uri}?${number}` }))
/**
 * Derived from the data, so a new field on the dishes reaches the row without a second
 * declaration.
 */
type Dish = (typeof dishes)[number]

/** The list that `npm run bench` scrolls. */
export default function LongList() {
  // Names work as keys because each contains its number, from 1 to 1000.
  return <List data={dishes} keyExtractor={({ name }) => name} renderItem={({ item }) => <DishRow dish={item} />} />
}

/**
 * Both texts are cut to one line, so a long name can't make one row taller than the rest.
 */
const DishRow = ({ dish }: { dish: Dish }) => (
  <TrackedTouchable style={styles.row}>
    <Picture source={{ uri: dish.picture }} style={styles.picture} />
    <View style={styles.texts}>
      <Text numberOfLines={1} style={styles.name}>
        {dish.name}
      </Text>
      <Text numberOfLines={1} style={styles.facts}>
        鸡胸肉 300g，西兰花 200g，蒜末 10g
      </Text>
    </View>
  </TrackedTouchable>
)

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingVertical: 8,
    paddingHorizontal: 16,
    borderBottomWidth: ONE_PIXEL,
    borderBottomColor: BORDER2_COLOR,
  },
  picture: { width: 56, height: 56, borderRadius: 6 },
  texts: { flex: 1, gap: 6 },
  name: { color: '#2C2F34', fontSize: 16 },
  facts: { color: '#7B8794', fontSize: 13 },
})
