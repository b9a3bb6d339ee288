/*
 * Shows the first ten entries of one of five rankings as bars, with a link to the full list. The
 * lit tab merely picks among loads that all run from the same scope and refresh trigger. When
 * there are no rows, the box shows a retry or a line of text, depending on the state of the chosen
 * load. The link passes the scope and the codes of the ranking on to the DataRankList screen.
 */
import { StyleSheet, View } from 'react-native'

import { Text } from '@/components/basics/Text'
import { HINT_COLOR, SECONDARY_COLOR } from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'
import type { Need } from '@/components/hooks/useLoad'
import { EmptyView } from '@/components/page/EmptyView'
import { navigate } from '@/core/navigation'
import { translate } from '@/i18n/translate'

import { ModuleExternalBox } from '../shared/ModuleExternalBox'
import { RankBar } from '../shared/RankBar'
import { barScale, loadRanking, type Ranking, rankingCodes } from '../shared/rankings'
import { RankingTabs } from '../shared/RankingTabs'
import { type StatisticScope, useStatistic } from '../shared/statisticScope'
import { useRanking } from '../shared/useRanking'

type Props = { scope: Need<StatisticScope>; refreshTrigger: number }

/**
 * A hook itself, so its calls below must stay unconditional and in a fixed order. It asks for page
 * 1 with 10 entries.
 */
const useTopTen = (ranking: Ranking, { scope, refreshTrigger }: Props) =>
  useStatistic((asked) => loadRanking(ranking, asked, { page: 1, size: 10 }), scope, refreshTrigger)

/** The first ten of each ranking. All are loaded at once, so that a tab shows its own without a wait. */
export function CookNumTotalTen(props: Props) {
  const [ranking, setRanking] = useRanking('store')
  // The keys must be the ranking names, because the lit ranking is used as the index just below.
  // One more ranking needs an entry here.
  const topTens = {
    recipe: useTopTen('recipe', props),
    store: useTopTen('store', props),
    recipeCook: useTopTen('recipeCook', props),
    manualOperate: useTopTen('manualOperate', props),
    ingredient: useTopTen('ingredient', props),
  }
  const { data, emptyType, reload } = topTens[ranking]
  const rows = data?.content ?? []
  // Can be reached only while rows are shown. Those were asked for with the scope's data, which is
  // what the `!` relies on. A null `storeIds` is passed on as undefined.
  const openAll = () => {
    const { merchantId, storeIds, from, to } = props.scope.data!
    navigate('DataRankList', { startTime: from, endTime: to, storeIds: storeIds ?? undefined, merchantId, ...rankingCodes[ranking] })
  }

  // Rows come before any state, so they stay visible for as long as the load holds them. The first
  // row's value sets the scale for all the bars, which makes the order of the rows matter. A row
  // with an empty key falls back on its index.
  return (
    <ModuleExternalBox top={<RankingTabs ranking={ranking} onChange={setRanking} />} contentStyle={styles.content}>
      {rows.length ? (
        <>
          <View role="list">
            {rows.map(({ key, name, value }, index) => (
              <RankBar key={key || index} name={name} value={value} scale={barScale(rows[0]?.value)} />
            ))}
          </View>
          <TrackedTouchable onPress={openAll} style={styles.more}>
            <Text style={styles.moreText}>{`${translate('查看更多')} >>`}</Text>
          </TrackedTouchable>
        </>
      ) : emptyType === 'reload' ? (
        <EmptyView type="reload" onReloadPress={reload} />
      ) : (
        <Text style={styles.none}>{translate(emptyType === 'loading' ? '加载中...' : '暂无排名')}</Text>
      )}
    </ModuleExternalBox>
  )
}

const styles = StyleSheet.create({
  content: { paddingTop: 8, paddingBottom: 4 },
  more: { height: 44, alignItems: 'center', justifyContent: 'center' },
  moreText: { color: SECONDARY_COLOR, fontSize: 13 },
  none: { paddingVertical: 30, color: HINT_COLOR, fontSize: 13, textAlign: 'center' },
})
