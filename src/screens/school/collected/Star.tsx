/*
 * Shows the collected and the liked courses in two tabs, with one directory filter for both. The
 * confirmed selection is kept here and reaches the lists as a path, and each list hands back its
 * total for its tab's title. The lists also know each other through refs, so one can refresh the
 * other without a detour through this screen. The filter is opened from a button in the navigation
 * header.
 */
import { useNavigation } from '@react-navigation/native'
import { useEffectEvent, useLayoutEffect, useRef, useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { Text } from '@/components/basics/Text'
import { ACCENT_COLOR, HEADER_COLOR, TEXT_COLOR } from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { useBarPlace } from '@/components/filters/DropPanel'
import { useDarkStatusBar } from '@/components/hooks/useDarkStatusBar'
import { useLoad } from '@/components/hooks/useLoad'
import { Page } from '@/components/page/Page'
import { renderTabBar } from '@/components/page/renderTabBar'
import { translate } from '@/i18n/translate'
import { TabView } from '@/platform/views/TabView'
import { contentOwnList, type CourseDirectory } from '@/services/courses'
import { dataOf } from '@/services/http/dataOf'

import { pathOf, type Selection, sortTreeByLevelAndIndex } from '../directories/directoryTree'
import { Filter } from '../directories/Filter'
import { StarTabList, type StarTabListHandle } from './StarTabList'

/**
 * An answer without data counts as an empty tree. Sorting happens while loading, so the filter
 * gets the directories in order.
 */
const loadOwnTree = async () => sortTreeByLevelAndIndex(dataOf(await contentOwnList()) ?? [])
/**
 * One shared array, as a literal in the JSX would be a new value for the filter on every render
 * until the tree has come.
 */
const noTree: CourseDirectory[] = []

/** The courses that the user has collected, and those that the user likes. */
export function Star() {
  useDarkStatusBar()
  const ownTree = useLoad(loadOwnTree, undefined, { tell: 'quiet' })
  const [contentsValue, setContentsValue] = useState<Selection>([])
  /** Each confirmation builds the lists anew. */
  const [confirmations, setConfirmations] = useState(0)
  const [isFilterOpen, setFilterOpen] = useState(false)
  // The empty view that `bar` refers to gives the height at which the panel hangs. It needs
  // `collapsable={false}`, as Android may otherwise drop a view that draws nothing. The filter
  // stays hidden while `top` is 0, even if it was asked to open.
  const { bar, y: top } = useBarPlace(isFilterOpen)
  // Each press loads the directories again but doesn't wait for them: the panel opens with the
  // tree at hand, or with an empty one.
  useHeader(contentsValue.length > 0, () => {
    void ownTree.reload()
    setFilterOpen(true)
  })

  const [index, setIndex] = useState(0)
  // Both totals start out undefined, and a list may set its own back to that.
  const [collectCount, setCollectCount] = useState<number>()
  const [likeCount, setLikeCount] = useState<number>()
  // Handed over crosswise: each list fills its own ref and receives the other one as `other`. A
  // ref is null while its list isn't mounted.
  const collected = useRef<StarTabListHandle>(null)
  const liked = useRef<StarTabListHandle>(null)
  const routes = [
    { key: 'first', title: translate('收藏'), supText: collectCount },
    { key: 'second', title: translate('点赞'), supText: likeCount },
  ]
  const path = pathOf(contentsValue)

  return (
    <Page>
      <View ref={bar} collapsable={false} />
      <TabView
        navigationState={{ routes, index }}
        onIndexChange={setIndex}
        renderTabBar={renderTabBar}
        renderScene={({ route }) =>
          route.key === 'first' ? (
            <StarTabList
              key={confirmations}
              ref={collected}
              other={liked}
              type="collect"
              directoryIdPath={path}
              onTotalChange={setCollectCount}
            />
          ) : (
            <StarTabList
              key={confirmations}
              ref={liked}
              other={collected}
              type="star"
              directoryIdPath={path}
              onTotalChange={setLikeCount}
            />
          )
        }
      />
      <Filter
        data={ownTree.data ?? noTree}
        defaultValue={contentsValue}
        visible={isFilterOpen && top > 0}
        barTop={top}
        titleHeight={0}
        onCancel={() => setFilterOpen(false)}
        onConfirm={(selection) => {
          // The three updates are batched, so the lists are rebuilt once, already with the new
          // path. The counter serves as their `key`, so confirming an unchanged selection loads
          // them anew as well.
          setContentsValue(selection)
          setConfirmations((count) => count + 1)
          setFilterOpen(false)
        }}
      />
    </Page>
  )
}

function useHeader(isFiltered: boolean, onFilterPress: () => void) {
  const navigation = useNavigation()
  // Lets the header's button run the newest callback although the effect below doesn't list it. As
  // a plain dependency it would set the header again on every render.
  const press = useEffectEvent(onFilterPress)
  // A layout effect sets the title and button before the screen is painted. `isFiltered` is a
  // dependency because it colours the button's text.
  useLayoutEffect(() => {
    navigation.setOptions({
      title: translate('我的收藏'),
      headerStyle: styles.header,
      headerRight: () => (
        <TrackedTouchable onPress={() => press()} style={styles.filter}>
          <Text numberOfLines={2} style={[styles.filterText, isFiltered && styles.filtered]}>
            {translate('目录筛选')}
          </Text>
        </TrackedTouchable>
      ),
    })
  }, [navigation, isFiltered])
}

/**
 * The label may take two lines of 17, which makes 34 and fits the button's height of 44.
 */
const styles = StyleSheet.create({
  header: { backgroundColor: HEADER_COLOR },
  filter: { flexShrink: 1, height: 44, justifyContent: 'center', paddingRight: 16 },
  filterText: { color: TEXT_COLOR, fontSize: 14, lineHeight: 17, textAlign: 'right' },
  filtered: { color: ACCENT_COLOR },
})
