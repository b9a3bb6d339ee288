/*
 * Puts the recipe page together: search bar, filters, title, rows, floating buttons, share dialog
 * and conversion sheet. `useRecipeQuery` holds what is asked for and `useConversion` the state of
 * a conversion; the views report back through `choose`, `refreshData` and the conversion handlers.
 * The rows themselves do not pass through here, as `RecipeList` reads them from the store. The
 * notice flag links several parts: it shows the bar, lifts the buttons and widens the list's
 * bottom room.
 */
import { useRef, useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { SearchBar, type SearchBarHandle } from '@/components/forms/SearchBar'
import { navigate } from '@/core/navigation'
import { translate } from '@/i18n/translate'
import type { ServerId } from '@/services/recipes/ServerId'
import { useStore } from '@/store/useStore'

import { shareWith } from '../shared/recipeActions'
import { RecipeConvertProgressModal } from '../shared/RecipeConvertProgressModal'
import { RecipeFilterBar } from '../shared/RecipeFilterBar'
import { RecipeListTitle } from '../shared/RecipeListTitle'
import { ShareTo } from '../shared/ShareTo'
import { FloatingMenus, useRoomForMenus } from './FloatingMenus'
import { HeaderMenu } from './HeaderMenu'
import { RecipeConvertCollapsedNotice } from './RecipeConvertCollapsedNotice'
import { RecipeList, type RecipeListHandle } from './RecipeList'
import { useConversion } from './useConversion'
import { FIRST_FILTER, useRecipeQuery } from './useRecipeQuery'

type Props = {
  /** The page is the current one of its tab. */
  isFocus: boolean
  /** The tab has the focus. */
  isFocused: boolean
}

/** The user's own recipes. */
export function Home({ isFocus, isFocused }: Props) {
  const isVisible = isFocus && isFocused
  const list = useRef<RecipeListHandle>(null)
  // The callback looks up `list.current` when it is called, not now: the ref is still empty during
  // the first render, and `?.` covers a call made before the list is mounted.
  const { filter, keyword, sort, choose, lists, filterSet, refreshData, isIsolated } = useRecipeQuery(isVisible, () =>
    list.current?.onToTop(),
  )
  const total = useStore(({ home }) => home.recipeListTotal)
  const { isAllowed, task, hasNotice, setNotice, handleCrossDeviceConvert, onCrossDeviceConvert } = useConversion(isVisible, isIsolated)
  const bottomInset = useRoomForMenus(hasNotice)

  const field = useRef<SearchBarHandle>(null)
  const search = (typed: string) => {
    // Input of nothing but spaces becomes an empty keyword, while other text keeps its spaces: "
    // " gives "", but " egg " stays " egg ".
    const text = typed.trim() && typed
    // Differs only for blank input, where the field is emptied to match the keyword in use.
    if (text !== typed) field.current?.setTextBox(text)
    // Each `choose` loads the list again, even with an unchanged value, so submitting the same
    // keyword twice is stopped here.
    if (text !== keyword) choose({ keyword: text })
  }

  // Holds the recipe being shared and also decides whether the dialog is open; undefined means
  // closed.
  const [toShare, setToShare] = useState<ServerId>()
  const handleConfirmShare = (spaceId: string) => {
    setToShare(undefined)
    // `toShare` still has its value here although it was just cleared, because the setter affects
    // the next render and not this closure.
    if (toShare !== undefined) void shareWith(spaceId, toShare)
  }

  return (
    <View style={styles.page}>
      <View style={styles.header}>
        <SearchBar
          ref={field}
          placeholder={translate('输入菜谱名称…')}
          hideCancel
          showClearIcon
          onSubmitEditing={search}
          style={styles.search}
        />
        <HeaderMenu isIsolated={isIsolated} refreshMyRecipeList={refreshData} />
      </View>
      <RecipeFilterBar
        filter={filter}
        lists={lists}
        initial={FIRST_FILTER}
        isVisible={isVisible}
        onChange={(filter) => choose({ filter })}
      />
      <RecipeListTitle total={total} sort={sort} onSort={(sort) => choose({ sort })} />
      <RecipeList
        ref={list}
        filterParams={filterSet}
        refreshAllTab={refreshData}
        bottomInset={bottomInset}
        隔离={isIsolated}
        hasCrossDeviceConvertAuth={isAllowed}
        onShare={setToShare}
        onCrossDeviceConvert={onCrossDeviceConvert}
      />
      <FloatingMenus hasNotice={hasNotice} onConvert={isAllowed ? handleCrossDeviceConvert : undefined} />
      <RecipeConvertCollapsedNotice
        visible={hasNotice}
        onClose={() => setNotice(false)}
        onView={() => {
          // Takes the notice down before leaving, so the bar is gone and the buttons are back in
          // place when the user returns.
          setNotice(false)
          navigate('MyTask')
        }}
      />
      <ShareTo visible={toShare !== undefined} onCancel={() => setToShare(undefined)} onConfirm={handleConfirmShare} />
      <RecipeConvertProgressModal
        {...task.sheet}
        onClose={task.close}
        onCollapse={() => {
          // `useConversion` drops the notice during render while `task.sheet.task` is set, so a
          // notice raised without closing the sheet would not last.
          task.close()
          setNotice(true)
        }}
      />
    </View>
  )
}

/**
 * `search` takes the width that is left, which is the full row when `HeaderMenu` renders nothing.
 */
const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: '#fff' },
  header: { flexDirection: 'row', gap: 8, paddingTop: 8, paddingHorizontal: 12 },
  search: { flex: 1 },
})
