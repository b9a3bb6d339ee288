/*
 * Draws the recipe rows from the store's `home` model together with the empty, loading, error and
 * no-device states. Pulling down or reaching the end dispatches `home/recipeList` with the current
 * filters; the answer comes back through the store and not as a return value. Retrying after an
 * error goes to the parent's `refreshAllTab` instead. What a row does when pressed, and its menu,
 * come from `useRowActions`, which receives the props this component does not use itself.
 */
import { type Ref, useImperativeHandle, useRef } from 'react'
import { StyleSheet, View } from 'react-native'

import { Picture } from '@/components/basics/Picture'
import { Text } from '@/components/basics/Text'
import { HINT_COLOR, TEXT_COLOR } from '@/components/basics/theme'
import { List } from '@/components/lists/List'
import { ListFooter } from '@/components/lists/ListFooter'
import type { ListHandle } from '@/components/lists/ListProps'
import { EmptyView } from '@/components/page/EmptyView'
import { dispatch } from '@/core/state'
import { translate } from '@/i18n/translate'
import type { RecipeListItem, RecipeListQuery } from '@/services/recipes/library'
import { useStore } from '@/store/useStore'

import { RecipeItem } from './RecipeItem'
import { type RowSettings, useRowActions } from './useRowActions'

/**
 * Lets the parent move the list without holding its ref; `useRecipeQuery` calls it at the start of
 * each refresh.
 */
export type RecipeListHandle = { onToTop(): void }

type Props = RowSettings & {
  ref?: Ref<RecipeListHandle>
  filterParams: RecipeListQuery
  /** Tries again after a load that has failed. */
  refreshAllTab: () => void
  /** The least room below the last row. */
  bottomInset?: number
}

const keyOf = ({ recipeId }: RecipeListItem) => String(recipeId)

/** The rows of the `home` model. Its page starts the loads; the list asks only when it is pulled or scrolled to its end. */
export function RecipeList({ ref, filterParams, refreshAllTab, bottomInset = 50, ...settings }: Props) {
  // Selects the whole model, so a change to any of its fields that replaces the object renders the
  // list again.
  const home = useStore((state) => state.home)
  const { recipeList, recipeListLoading: loading, recipeisLast, listLoadError, showRecipePage } = home
  const { open, menuOf } = useRowActions(settings)

  const list = useRef<ListHandle>(null)
  // Jumps without animation, so the list is at its top at once when a refresh follows.
  useImperativeHandle(ref, () => ({ onToTop: () => list.current?.scrollToOffset({ offset: 0, animated: false }) }))

  // `filterParams` is spread after `type`, so a key of that name in the query would override the
  // kind of load.
  const getRecipeList = (type: 'refresh' | 'more') => void dispatch({ type: 'home/recipeList', payload: { type, ...filterParams } })
  // Set when a drag or a momentum scroll begins and used up by the next load. Without it a list
  // shorter than the screen could report its end and load page after page with no scrolling by the
  // user. A ref is enough, as nothing drawn depends on it.
  const hasScrolled = useRef(false)
  const allowMore = () => void (hasScrolled.current = true)
  const loadMore = () => {
    if (recipeisLast || loading || !hasScrolled.current) return
    // Cleared before asking, so a second end event from the same movement loads nothing until
    // another drag or momentum scroll begins.
    hasScrolled.current = false
    getRecipeList('more')
  }

  // Loading wins over an earlier error, so pressing reload replaces the error text while the new
  // request runs.
  const emptyType = loading ? 'loading' : listLoadError ? 'reload' : 'empty'
  // The pull indicator needs existing rows; with none, the empty view already shows the loading
  // state. The footer keeps at least `bottomInset` of height, which lets the last row scroll clear
  // of the floating buttons.
  return (
    <List
      ref={list}
      data={recipeList}
      keyExtractor={keyOf}
      renderItem={({ item }) => <RecipeItem item={item} onPress={open} menuOf={menuOf} />}
      refreshing={home.recipeListRefreshing && recipeList.length > 0}
      onRefresh={() => getRecipeList('refresh')}
      onEndReached={loadMore}
      onEndReachedThreshold={0.1}
      onScrollBeginDrag={allowMore}
      onMomentumScrollBegin={allowMore}
      ListEmptyComponent={
        showRecipePage ? (
          <EmptyView
            type={emptyType}
            emptyText={translate('暂无菜谱')}
            reloadText={translate('数据加载失败,点击重新获取')}
            onReloadPress={refreshAllTab}
          />
        ) : (
          <NoDevice />
        )
      }
      ListFooterComponent={
        <View style={{ minHeight: bottomInset }}>
          <ListFooter
            list={recipeList}
            loading={loading}
            hasError={listLoadError}
            isLast={recipeisLast}
            endText={translate('我是有底线的')}
          />
        </View>
      }
    />
  )
}

/**
 * Takes the place of the empty view when `showRecipePage` is falsy, and offers no reload button.
 */
const NoDevice = () => (
  <View style={styles.noDevice}>
    <Picture source={require('@/assets/pictures/no_device.png')} style={styles.picture} />
    <Text style={styles.notice}>{translate('当前账号未绑定设备')}</Text>
    <Text style={styles.advice}>{translate('请前往设备登录并且绑定设备')}</Text>
  </View>
)

const styles = StyleSheet.create({
  noDevice: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 8, padding: 24 },
  picture: { width: 140, height: 120 },
  notice: { marginTop: 8, color: TEXT_COLOR, fontSize: 15, textAlign: 'center' },
  advice: { color: HINT_COLOR, fontSize: 13, textAlign: 'center' },
})
