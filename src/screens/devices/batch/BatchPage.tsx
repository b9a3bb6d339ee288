/*
 * Lays out a screen for acting on many recipes at once: search bar, two tabs of tickable rows, and
 * a footer with the count, select-all and the action button. The rows, ticks and filter live in
 * `tabs`, which the calling screen creates, so this page holds little more than the tab index. A
 * press on the action goes through the tab's `act`, which hands the final selection to `submit`,
 * and that calls the screen's `send`. Success clears the ticks and reloads both tabs, while a
 * refusal leaves everything as it was.
 */
import { useNavigation } from '@react-navigation/native'
import { type ReactNode, useEffectEvent, useLayoutEffect, useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { Text } from '@/components/basics/Text'
import { ACCENT_COLOR, SECONDARY_COLOR } from '@/components/basics/theme'
import { Button } from '@/components/buttons/Button'
import { FilterButton } from '@/components/filters/FilterButton'
import { CheckLabel } from '@/components/forms/CheckLabel'
import { useAction } from '@/components/hooks/useAction'
import { Page } from '@/components/page/Page'
import { goBack } from '@/core/navigation'
import { confirm, tip } from '@/core/popup'
import type { Translated } from '@/core/translated'
import { translate } from '@/i18n/translate'
import type { ApiEnvelope } from '@/services/http/businessRequest'

import { DeviceList } from '../DeviceList'
import { EnabledTabs } from '../EnabledTabs'
import { RecipeItem, recipeKey } from '../RecipeItem'
import { isTicked } from './recipeSelection'
import type { SelectableRecipes, useBatchTabs } from './useSelectableRecipes'

type Props = {
  tabs: ReturnType<typeof useBatchTabs>
  searchBar: ReactNode
  /** Of the button, of the toast while it works, and of both outcomes. */
  texts: Record<'action' | 'working' | 'done' | 'refused', Translated>
  /**
   * Gets the tab with the selection to be sent already put in, so read `selection` from this
   * argument and not from the `tabs` outside.
   */
  send: (tab: SelectableRecipes) => Promise<ApiEnvelope>
  onDone?: () => void
  isFiltered: boolean
  onFilterPress: () => void
  /** The filter's drawer. */
  children: ReactNode
}

/** Ticks recipes in two tabs and does one thing with those of the current tab. It stays open afterwards. */
export function BatchPage({ tabs, searchBar, texts, send, onDone, isFiltered, onFilterPress, children }: Props) {
  const navigation = useNavigation()
  // Reads the latest `onFilterPress` at each press. The effect below can therefore leave it out of
  // its dependencies and needn't set the header again whenever the parent passes a new function.
  const openFilter = useEffectEvent(onFilterPress)
  useLayoutEffect(() => {
    navigation.setOptions({ headerRight: () => <FilterButton isActive={isFiltered} onPress={() => openFilter()} /> })
  }, [navigation, isFiltered])

  const [index, setIndex] = useState(0)
  // Footer, count and submit all follow this tab. The ticks of the other one are kept, but are
  // neither counted nor sent.
  const tab = index === 0 ? tabs.enabled : tabs.disabled
  const { run } = useAction({ cover: 'toast', title: texts.working })
  // The selection comes from `tab.act` and replaces `tab.selection` in what is sent: under
  // select-all it names the exceptions, otherwise the ticked recipes.
  const submit = (selection: SelectableRecipes['selection']) =>
    run(async (wait) => {
      const { isDone, msg } = await wait(send({ ...tab, selection }).then((answer) => ({ isDone: answer.code === 0, msg: answer.msg })))
      // Returning here skips `clear`, so the user can try again with the same ticks. Any code but
      // 0 counts as a refusal.
      if (!isDone) return confirm({ title: texts.refused, message: msg ?? undefined, buttons: [{ title: translate('我知道了') }] })
      tip(texts.done)
      tab.clear()
      tabs.refreshData()
      onDone?.()
    })

  const footer = (
    <View style={styles.bar}>
      <View style={styles.selection}>
        <Text style={styles.count}>
          {translate('已选')} <Text style={styles.number}>{tab.count}</Text> {translate('个菜谱').trim()}
        </Text>
        <CheckLabel
          label={translate('全选')}
          checked={tab.isAllSelected}
          size={18}
          hitSlop={10}
          onPress={() => tab.onAllToogleChecked(!tab.isAllSelected)}
        />
      </View>
      <Button type="ghost" title={translate('取消')} hitSlop={4} onPress={goBack} wrapperStyle={styles.button} style={styles.box} />
      <Button
        title={texts.action}
        hitSlop={4}
        disabled={!tab.count || tab.isAsking}
        onPress={() => tab.act(submit)}
        wrapperStyle={styles.button}
        style={styles.box}
      />
    </View>
  )
  const pageOf = (own: SelectableRecipes) => ({ total: own.rows.total, list: <SelectableRecipeList {...own} /> })
  return (
    <Page header={searchBar} footer={footer}>
      <EnabledTabs index={index} onIndexChange={setIndex} enabled={pageOf(tabs.enabled)} disabled={pageOf(tabs.disabled)} />
      {children}
    </Page>
  )
}

/**
 * Ticks are worked out per row and not stored in it. With `ids` [7], recipe 7 is the only one
 * ticked; under select-all the same `ids` leave 7 as the only one unticked.
 */
const SelectableRecipeList = ({ rows, selection, toggle }: SelectableRecipes) => (
  <DeviceList
    rows={rows}
    keyExtractor={recipeKey}
    renderItem={({ item }) => (
      <RecipeItem
        checkbox
        data={item}
        checked={isTicked(selection, item.recipeId)}
        showDraftTag={item.recipeStatus === -1}
        onChange={toggle}
      />
    )}
  />
)

const styles = StyleSheet.create({
  bar: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  selection: { flex: 1, alignItems: 'flex-start', gap: 4 },
  count: { color: SECONDARY_COLOR, fontSize: 13 },
  number: { color: ACCENT_COLOR, fontSize: 13 },
  button: { width: 92, height: 44 },
  box: { paddingHorizontal: 4 },
})
