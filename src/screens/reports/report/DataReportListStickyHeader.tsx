/*
 * Draws the bar above the report details, with the tabs, the switch between cards and chart, and
 * the sort menu. The tab, the mode and the applied sort come in as props, and changes go back
 * through callbacks, so two bars with the same props agree. The sort menu alone holds state: a
 * draft that the options change and that reaches the parent when it is confirmed.
 */
import { useState } from 'react'
import { ScrollView, StyleSheet, View } from 'react-native'

import { Icon } from '@/components/basics/Icon'
import { Text } from '@/components/basics/Text'
import { ACCENT_COLOR, BORDER2_COLOR, ONE_PIXEL, PAGE_COLOR, SECONDARY_COLOR, TEXT_COLOR } from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { Button } from '@/components/buttons/Button'
import { DropDown } from '@/components/filters/DropDown'
import { Checkbox } from '@/components/forms/Checkbox'
import { isChinese, translate } from '@/i18n/translate'
import { LineTabs } from '@/screens/records/shared/TabRows'
import type { DetailSort, DetailTab, ViewMode } from '@/services/reports'

import { defaultSorts, detailMetricConfig, supportViewMode } from './metrics'

type SortProps = { detailTab: DetailTab; sort: DetailSort; onApplySort: (sort: DetailSort) => void }
type Props = SortProps & { viewMode: ViewMode; onChangeTab: (tab: DetailTab) => void; onToggleViewMode: () => void }

/**
 * Chinese shows the longer name and other languages the short one. `as const` keeps the keys
 * literal, so they fit DetailTab and not just string.
 */
const detailTabs = [
  { key: 'store', chinese: '门店明细', short: '门店' },
  { key: 'energy', chinese: '能耗明细', short: '能耗' },
  { key: 'recipe', chinese: '菜谱明细', short: '菜谱' },
  { key: 'maintain', chinese: '保养明细', short: '保养' },
] as const

/**
 * These stay untranslated here and are translated when drawn; a constant translated on load would
 * keep the language of that moment.
 */
const directionLabels = { DESC: '从高到低', ASC: '从低到高' }

/** Chooses what the details tell of, whether as cards or as a chart, and the order of the cards. */
export function DataReportListStickyHeader({ viewMode, onChangeTab, onToggleViewMode, ...sorting }: Props) {
  const { detailTab } = sorting
  const tabs = detailTabs.map(({ key, chinese, short }) => ({ key, label: isChinese() ? chinese : short }))
  // The switch shows where a press leads, not what is on screen: while cards are shown it has the
  // chart icon and label.
  const showsCards = viewMode === 'card'
  return (
    <View style={styles.header}>
      <View style={styles.tabRow}>
        <LineTabs tabs={tabs} value={detailTab} onChange={onChangeTab} style={styles.tabs} />
        {supportViewMode(detailTab) && (
          <TrackedTouchable accessibilityLabel={translate(showsCards ? '图表' : '列表')} onPress={onToggleViewMode} style={styles.view}>
            <Icon name={showsCards ? 'chart' : 'cards'} size={18} color={SECONDARY_COLOR} />
          </TrackedTouchable>
        )}
      </View>
      {showsCards && detailTab !== 'recipe' && <SortMenu {...sorting} />}
    </View>
  )
}

function SortMenu({ detailTab, sort, onApplySort }: SortProps) {
  // The draft of the open panel; `sort` remains the applied order until a button is pressed.
  const [picked, setPicked] = useState(sort)
  const fields = detailMetricConfig[detailTab]
  // A sort word that isn't among the tab's fields is labelled as the first field. This relies on
  // each tab with a sort menu having at least one.
  const applied = fields.find(({ key }) => key === sort.sortWord) ?? fields[0]!

  const panel = ({ close }: { close: () => void }) => {
    // Both buttons end here, so a reset takes effect at once and needs no confirmation. The draft
    // is set as well, to match what was applied.
    const apply = (next: DetailSort) => {
      setPicked(next)
      onApplySort(next)
      close()
    }
    // The left column changes just the field and the right one just the direction, so they can be
    // picked in either order. Neither closes the panel.
    return (
      <>
        <ScrollView contentContainerStyle={styles.columns}>
          <View style={[styles.fill, styles.fields]}>
            {fields.map(({ key, sortLabel }) => (
              <Option
                key={key}
                label={sortLabel}
                isPicked={key === picked.sortWord}
                onPress={() => setPicked({ ...picked, sortWord: key })}
              />
            ))}
          </View>
          <View style={styles.fill}>
            {(['DESC', 'ASC'] as const).map((direction) => (
              <Option
                key={direction}
                label={directionLabels[direction]}
                isPicked={direction === picked.direction}
                hasTick
                onPress={() => setPicked({ ...picked, direction })}
              />
            ))}
          </View>
        </ScrollView>
        <View style={styles.buttons}>
          <Button type="soft" title={translate('重置')} onPress={() => apply(defaultSorts[detailTab])} wrapperStyle={styles.button} />
          <Button type="plain" title={translate('确定')} onPress={() => apply(picked)} wrapperStyle={styles.button} />
        </View>
      </>
    )
  }
  // The label tells the applied sort and not the draft. Opening copies the applied sort into the
  // draft, which drops picks left behind by a panel that was closed without confirming.
  return (
    <DropDown
      renderLabel={() => `${translate(applied.sortLabel)}-${translate(directionLabels[sort.direction])}`}
      renderContent={panel}
      onOpen={() => setPicked(sort)}
      triggerStyle={styles.sort}
    />
  )
}

/**
 * The tick is for the directions; a picked field is marked by its colours alone.
 */
type OptionProps = { label: string; isPicked: boolean; hasTick?: boolean; onPress: () => void }

const Option = ({ label, isPicked, hasTick, onPress }: OptionProps) => (
  <TrackedTouchable accessibilityRole="radio" aria-checked={isPicked} onPress={onPress} style={[styles.option, isPicked && styles.picked]}>
    <Text style={[styles.optionText, isPicked && styles.pickedText]}>{translate(label)}</Text>
    {hasTick && isPicked && <Checkbox checked size={18} />}
  </TrackedTouchable>
)

/**
 * The right padding of 50 in `tabRow` is the width of the switch laid over it: an 18 icon between
 * paddings of 16. The white background of `header` hides the content that scrolls beneath a pinned
 * bar.
 */
const styles = StyleSheet.create({
  fill: { flex: 1 },
  header: { borderBottomWidth: ONE_PIXEL, borderBottomColor: BORDER2_COLOR, backgroundColor: '#fff' },
  tabRow: { flexDirection: 'row', height: 44, paddingLeft: 16, paddingRight: 50 },
  tabs: { flex: 1, justifyContent: 'space-between', gap: 8, paddingRight: 8 },
  view: { position: 'absolute', top: 0, right: 0, bottom: 0, justifyContent: 'center', paddingHorizontal: 16 },
  sort: { justifyContent: 'flex-start', paddingHorizontal: 16, borderTopWidth: ONE_PIXEL, borderTopColor: BORDER2_COLOR },
  columns: { flexDirection: 'row' },
  fields: { backgroundColor: PAGE_COLOR },
  option: { flexDirection: 'row', minHeight: 48, alignItems: 'center', gap: 8, paddingVertical: 6, paddingHorizontal: 16 },
  picked: { backgroundColor: '#fff' },
  optionText: { flex: 1, color: TEXT_COLOR, fontSize: 14 },
  pickedText: { color: ACCENT_COLOR },
  buttons: { flexDirection: 'row', gap: 12, paddingVertical: 12, paddingHorizontal: 16 },
  button: { flex: 1, height: 42 },
})
