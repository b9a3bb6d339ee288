/*
 * Shows how often each kind of upkeep was done as a grid of figures, with a small menu in the
 * heading that switches between all, finished and unfinished jobs. The choice belongs to the
 * parent: `completion` comes in as a prop and becomes part of the request, and a tap in the menu
 * goes back out through `onChoose`. The one piece of state held here is whether the menu is open.
 * The loaded counts are matched to `cards` by field name before the grid draws them.
 */
import { useEffect, useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { Icon } from '@/components/basics/Icon'
import { Text } from '@/components/basics/Text'
import { ACCENT_COLOR, PAGE_COLOR, SLATE_COLOR, TEXT_COLOR } from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'
import type { Need } from '@/components/hooks/useLoad'
import { isChinese, translate } from '@/i18n/translate'
import { getCountByTimePeriod, type UpkeepCounts } from '@/services/statistics'

import { figureOf } from '../shared/figures'
import { BoxHeading, ModuleExternalBox } from '../shared/ModuleExternalBox'
import { StatisticGrid } from '../shared/StatisticGrid'
import { type StatisticScope, upkeepQuery, useStatistic } from '../shared/statisticScope'

/** Which jobs are counted: the place of their label in `completionLabels`. */
export type Completion = 0 | 1 | 2

/**
 * The order is fixed: an index here is the `Completion` value, which is also sent to the service
 * as `type`. Moving a label would change what its menu entry asks for.
 */
const completionLabels = ['全部', '已完成', '未完成']
const UNFINISHED = 2
const MENU_TIME = 3000

const cards: { field: keyof UpkeepCounts; label: string; tip: string }[] = [
  { field: 'seasoningAdjustNum', label: '精度校准', tip: '统计起止日期内进行精度校准的调料次数' },
  { field: 'seasoningTestNum', label: '精度测试', tip: '统计起止日期内进行精度测试的调料次数，精度测试暂时只支持个别设备' },
  { field: 'seasoningInspectNum', label: '调料检查', tip: '统计起止日期内进行调料检查的调料次数' },
  { field: 'pipeCleanNum', label: '管道清洗', tip: '统计起止日期内进行管道清洗的调料次数' },
  { field: 'pipeFillNum', label: '管道填充', tip: '统计起止日期内进行管道填充的调料次数' },
  { field: 'wokMaintainTimes', label: '养锅', tip: '统计起止日期内进行养锅的次数' },
  { field: 'quickWokWashTimes', label: '快速自动洗锅', tip: '统计起止日期内进行快速自动洗锅的次数' },
  { field: 'standardWokWashTimes', label: '标准自动洗锅', tip: '统计起止日期内进行标准自动洗锅的次数' },
  { field: 'manualWokWashTimes', label: '手工辅助洗锅', tip: '统计起止日期内进行手工辅助洗锅的次数' },
]

type Choice = { completion: Completion; onChoose: (completion: Completion) => void }
type Props = Choice & { scope: Need<StatisticScope>; refreshTrigger: number }

/** How often each job of upkeep was done. */
export function MaintainDataRender({ scope, refreshTrigger, completion, onChoose }: Props) {
  // `type` travels inside the scope's data, so a new choice counts as a new request. The callback
  // takes it out again, because `upkeepQuery` is given just the scope. While the scope has no
  // data, none is made up here, so a lone `type` can't pass for a complete scope.
  const load = useStatistic(
    ({ type, ...asked }) => getCountByTimePeriod({ ...upkeepQuery(asked), type }),
    { ...scope, data: scope.data && { ...scope.data, type: completion } },
    refreshTrigger,
  )
  const [isMenuOpen, setMenuOpen] = useState(false)
  // An open menu closes by itself after three seconds. The cleanup drops the timer when the menu
  // is closed earlier or the screen goes away, so an old timer can't shut a menu that was opened
  // again.
  useEffect(() => {
    if (!isMenuOpen) return
    const timer = setTimeout(() => setMenuOpen(false), MENU_TIME)
    return () => clearTimeout(timer)
  }, [isMenuOpen])

  const choose = (chosen: Completion) => {
    setMenuOpen(false)
    onChoose(chosen)
  }
  // Unfinished precision tests are left out, unless the scope has an empty list of stores. A
  // missing list isn't an empty one: its length is undefined, which differs from 0, so the card is
  // hidden then too.
  const isWithoutTests = completion === UNFINISHED && scope.data?.storeIds?.length !== 0
  // Gives nine cards, or eight without the tests. Until the first answer each shows 0; after that
  // `figureOf` decides how a missing count looks.
  const shown = cards
    .filter(({ field }) => !isWithoutTests || field !== 'seasoningTestNum')
    .map(({ field, ...card }) => ({ ...card, num: load.data === undefined ? 0 : figureOf(load.data?.[field]) }))
  const head = (
    <View style={styles.head}>
      <BoxHeading text={translate('保养数据')} />
      <TrackedTouchable
        aria-expanded={isMenuOpen}
        hitSlop={10}
        onPress={() => setMenuOpen(!isMenuOpen)}
        style={[styles.chip, { minWidth: isChinese() ? 85 : 95 }]}
      >
        <Text style={styles.choice}>{translate(completionLabels[completion]!)}</Text>
        <Icon name="caret-down" size={10} color={SLATE_COLOR} />
      </TrackedTouchable>
    </View>
  )

  // The menu comes after the grid, so that it is drawn on top of it.
  return (
    <ModuleExternalBox title={head}>
      <StatisticGrid cookData={shown} load={load} />
      {isMenuOpen && <CompletionMenu completion={completion} onChoose={choose} />}
    </ModuleExternalBox>
  )
}

const CompletionMenu = ({ completion, onChoose }: Choice) => (
  <View role="menu" style={styles.menu}>
    {completionLabels.map((label, index) => (
      <TrackedTouchable key={label} role="menuitem" onPress={() => onChoose(index as Completion)} style={styles.entry}>
        <Text style={[styles.entryText, index === completion && styles.current]}>{translate(label)}</Text>
        <Icon name="check" size={12} color={index === completion ? ACCENT_COLOR : 'transparent'} />
      </TrackedTouchable>
    ))}
  </View>
)

const styles = StyleSheet.create({
  head: { flexDirection: 'row', minHeight: 24, alignItems: 'center', justifyContent: 'space-between', gap: 12 },
  chip: {
    flexDirection: 'row',
    height: 24,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 4,
    paddingHorizontal: 10,
    borderRadius: 12,
    backgroundColor: PAGE_COLOR,
  },
  choice: { color: TEXT_COLOR, fontSize: 12 },
  menu: {
    position: 'absolute',
    top: 43,
    right: 15,
    minWidth: 110,
    paddingVertical: 4,
    borderRadius: 8,
    backgroundColor: '#fff',
    boxShadow: '0 2px 12px rgba(0, 0, 0, 0.16)',
  },
  entry: { flexDirection: 'row', height: 40, alignItems: 'center', justifyContent: 'space-between', gap: 12, paddingHorizontal: 14 },
  entryText: { color: TEXT_COLOR, fontSize: 13 },
  current: { color: ACCENT_COLOR },
})
