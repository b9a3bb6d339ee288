/*
 * Lists the stores in scope with three figures per store, in descending order of cooking times.
 * The scope arrives from the parent as a load of its own, and useStatistic turns it into the query
 * whose result feeds FigureList. A press on a store's name line hands the whole row up through
 * onOpen, so the choice of what opens lies with the parent. Pulling the list down tells the parent
 * as well as loading the stores again.
 */
import { StyleSheet, View } from 'react-native'

import { Icon } from '@/components/basics/Icon'
import { Text } from '@/components/basics/Text'
import { CHEVRON_COLOR, HINT_COLOR, TEXT_COLOR } from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'
import type { Need } from '@/components/hooks/useLoad'
import { getLanguage, translate } from '@/i18n/translate'
import { getStatisticAnalysisStoreData, type StoreAnalysisRow } from '@/services/statistics'

import { RowDivider } from '../CountRow'
import { figureOf } from '../shared/figures'
import { BoxHeading, ModuleExternalBox } from '../shared/ModuleExternalBox'
import { rangeQuery, type StatisticScope, useStatistic } from '../shared/statisticScope'
import { FigureList } from './FigureList'

type Props = { scope: Need<StatisticScope>; onPull: () => void; onOpen: (store: StoreAnalysisRow) => void }

/** The stores, the busiest first. */
export function StoreStaticMode({ scope, onPull, onOpen }: Props) {
  // The sort fields follow the spread, so they win over any of the same name in the range query.
  // Sorting is left to the server: nothing here reorders the rows.
  const stores = useStatistic(
    (asked) => getStatisticAnalysisStoreData({ ...rangeQuery(asked), sortWord: 'cookTimes', direction: 'DESC' }),
    scope,
  )
  // The parent hears of the pull before the list reloads. `void` drops the promise, as nothing
  // here waits for it.
  const refresh = () => {
    onPull()
    void stores.reload()
  }
  return (
    <ModuleExternalBox style={styles.box} contentStyle={styles.content}>
      <View style={styles.heading}>
        <BoxHeading text={translate('门店统计')} />
      </View>
      <FigureList
        load={stores}
        onRefresh={refresh}
        keyExtractor={({ storeId }) => storeId}
        renderItem={({ item }) => <StoreFigures store={item} onOpen={onOpen} />}
        ItemSeparatorComponent={RowDivider}
        contentContainerStyle={styles.rows}
      />
    </ModuleExternalBox>
  )
}

/**
 * Only the name line reacts to a press; the figures lie outside the touchable.
 */
const StoreFigures = ({ store, onOpen }: { store: StoreAnalysisRow } & Pick<Props, 'onOpen'>) => (
  <View role="listitem" style={styles.row}>
    <TrackedTouchable onPress={() => onOpen(store)} style={styles.nameLine}>
      <Text numberOfLines={1} style={styles.name}>
        {store.storeName}
      </Text>
      <Icon name="chevron-right" size={12} color={CHEVRON_COLOR} />
    </TrackedTouchable>
    <View style={styles.figures}>
      <Figure label="烹饪设备" value={store.activeDeviceNumOne} />
      <Figure label="烹饪次数" value={store.cookTimes} />
      <Figure label="烹饪菜谱" value={store.cookRecipeNum} />
    </View>
  </View>
)

/**
 * Chinese sets label and value in one run of text, the value nested so that it keeps its own
 * style. Other languages stack the value above its label. The label doubles as the translation
 * key.
 */
const Figure = ({ label, value }: { label: string; value?: number | null }) =>
  getLanguage() === 'zh' ? (
    <Text style={[styles.figure, styles.label]}>
      {translate(label)}：<Text style={styles.value}>{figureOf(value)}</Text>
    </Text>
  ) : (
    <View style={styles.figure}>
      <Text style={styles.value}>{figureOf(value)}</Text>
      <Text style={styles.label}>{translate(label)}</Text>
    </View>
  )

/**
 * The box's content has no padding, and heading and rows bring 15 of their own, so the list itself
 * reaches the box's edges.
 */
const styles = StyleSheet.create({
  box: { flex: 1 },
  content: { padding: 0 },
  heading: { padding: 15, paddingBottom: 4 },
  rows: { paddingHorizontal: 15 },
  row: { paddingBottom: 12 },
  nameLine: { flexDirection: 'row', height: 40, alignItems: 'center', gap: 8 },
  name: { flex: 1, color: TEXT_COLOR, fontSize: 15, fontWeight: '500' },
  figures: { flexDirection: 'row', gap: 4 },
  figure: { flex: 1 },
  label: { color: HINT_COLOR, fontSize: 12 },
  value: { color: TEXT_COLOR, fontSize: 14, fontWeight: '500' },
})
