import { StyleSheet } from 'react-native'

import { useIsPersonalSpace } from '@/store/useIsPersonalSpace'

import type { Ranking } from './rankings'
import { FolderTabs, LineTabs } from './TabRows'

type Tab = { key: Ranking; label: string }
/** Opens on the ranking that is its key. */
type Group = Tab & { within?: Tab[] }

const allGroups: Group[] = [
  {
    key: 'store',
    label: '烹饪次数',
    within: [
      { key: 'store', label: '按门店' },
      { key: 'recipe', label: '按菜谱' },
    ],
  },
  { key: 'ingredient', label: '食材消耗' },
  {
    key: 'recipeCook',
    label: '调料消耗',
    within: [
      { key: 'recipeCook', label: '菜谱烹饪' },
      { key: 'manualOperate', label: '手动操作' },
    ],
  },
]

/** Chooses what is ranked and, where there are two ways, how. A press on a current tab is told too. */
export function RankingTabs({ ranking, onChange }: { ranking: Ranking; onChange: (ranking: Ranking) => void }) {
  // A personal space has no stores to compare.
  const groups = useIsPersonalSpace() ? [{ key: 'recipe', label: '烹饪次数' } as Group, ...allGroups.slice(1)] : allGroups
  const group = groups.find(({ key, within }) => key === ranking || within?.some((tab) => tab.key === ranking))!
  return (
    <>
      <FolderTabs tabs={groups} value={group.key} onChange={onChange} />
      {group.within && <LineTabs tabs={group.within} value={ranking} onChange={onChange} style={styles.within} />}
    </>
  )
}

const styles = StyleSheet.create({
  within: { flexShrink: 0, justifyContent: 'center', gap: 70, paddingTop: 6, paddingHorizontal: 15, backgroundColor: '#fff' },
})
