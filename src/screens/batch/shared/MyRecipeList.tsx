import { memo, type Ref, useEffect, useEffectEvent, useImperativeHandle, useRef, useState } from 'react'
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'

import { BORDER2_COLOR, ONE_PIXEL } from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { Checkbox } from '@/components/forms/Checkbox'
import { useSteady } from '@/components/hooks/useSteady'
import type { ListHandle } from '@/components/lists/ListProps'
import { PagedList } from '@/components/lists/PagedList'
import { usePagedList } from '@/components/lists/usePagedList'
import type { Listed } from '@/components/lists/useTicks'
import { navigate } from '@/core/navigation'
import type { MenuButtons } from '@/core/popup'
import { translate } from '@/i18n/translate'
import { RecipeCover } from '@/screens/recipes/shared/RecipeCover'
import { RecipeFacts } from '@/screens/recipes/shared/RecipeFacts'
import { RecipeMenu } from '@/screens/recipes/shared/RecipeMenu'
import type { ApiEnvelope } from '@/services/http/businessRequest'
import type { RecipeListItem, RecipeListQuery, RecipePage } from '@/services/recipes/library'
import { isSameId } from '@/services/recipes/ServerId'

import { type MenuSettings, useRowMenu } from './useRowMenu'

export type MyRecipeListHandle = {
  /** Reads the list again from its top. */
  refreshData(): Promise<void>
}

type Badges = { showCreator?: boolean; showOrg?: boolean; 展示仅使用?: boolean }

type Props = MenuSettings &
  Badges & {
    ref?: Ref<MyRecipeListHandle>
    service: (query: RecipeListQuery) => Promise<ApiEnvelope<RecipePage>>
    query: RecipeListQuery
    /** Nothing is asked while it is false. */
    ready?: boolean
    /** A burst of changes is one request. */
    isSettling?: boolean
    /** The rows are there to be chosen; the owner keeps the choice. */
    showCheckbox?: boolean
    selected?: Pick<RecipeListItem, 'recipeId'>[]
    onSelectItem?: (row: RecipeListItem) => void
    checkBoxDisabled?: (row: RecipeListItem) => boolean
    /** Else a press on a row opens its recipe. */
    showDetail?: boolean
    /** With false no row takes a press. */
    editable?: boolean
    hideMore?: boolean
    /** Without a total while the list of another question is on its way. */
    onTotalChange?: (total: number | undefined) => void
    /** For the owner's `useTicks`. */
    onRows?: (rows: Listed<RecipeListItem>) => void
    style?: StyleProp<ViewStyle>
  }

const keyOf = ({ recipeId }: RecipeListItem) => String(recipeId)

/** The recipes that a query finds, page by page: to be chosen from, or to be opened and changed one by one. */
export function MyRecipeList({ ref, service, query, ready = true, isSettling, onTotalChange, ...props }: Props) {
  const { showCheckbox, selected = [], checkBoxDisabled, showDetail, editable = true, hideMore, showCreator, showOrg, 展示仅使用 } = props
  const list = useRef<ListHandle>(null)
  const isSettled = useIsSettled(isSettling ? query : undefined, ready)
  // Rows that open recipes are read again on return, as the recipes may have been changed there.
  const rows = usePagedList(service, query, { ready: ready && isSettled, size: 30, uniqKey: 'recipeId', onReturn: !showCheckbox })
  const toTop = () => void list.current?.scrollToOffset({ offset: 0, animated: false })
  const refreshData = () => rows.handleRefresh().then(toTop)
  useImperativeHandle(ref, () => ({ refreshData }))
  const tellRows = useEffectEvent(() => props.onRows?.(rows))
  useEffect(() => tellRows(), [rows.list, rows.total])
  const tellTotal = useEffectEvent((total?: number) => onTotalChange?.(total))
  useEffect(() => tellTotal(rows.total), [rows.total])

  const menuOf = useRowMenu(props, () => void refreshData())
  const press = useSteady((recipe: RecipeListItem) => {
    if (showCheckbox) props.onSelectItem?.(recipe)
    else if (showDetail) navigate({ name: 'RecipeDetail', params: { recipeId: recipe.recipeId, from: 'OrgManager' }, merge: true })
  })

  return (
    <PagedList
      ref={list}
      rows={rows}
      keyExtractor={keyOf}
      emptyText={translate('无相关菜谱')}
      style={props.style}
      renderItem={({ item }) => (
        <SelectableRecipe
          {...{ showCreator, showOrg, 展示仅使用 }}
          recipe={item}
          isChosen={showCheckbox ? selected.some(({ recipeId }) => isSameId(recipeId, item.recipeId)) : undefined}
          isBarred={Boolean(showCheckbox && checkBoxDisabled?.(item))}
          onPress={editable ? press : undefined}
          menu={hideMore ? undefined : menuOf(item)}
        />
      )}
    />
  )
}

/** False until a question has stood unchanged for a moment. The first question doesn't have to wait, nor does `undefined`. */
function useIsSettled(question: unknown, ready: boolean) {
  const asked = JSON.stringify([question])
  const [settled, setSettled] = useState(ready ? asked : undefined)
  if (ready && settled === undefined) setSettled(asked)
  useEffect(() => {
    const timer = setTimeout(() => ready && setSettled(asked), 300)
    return () => clearTimeout(timer)
  }, [asked, ready])
  return settled === asked
}

type RowProps = Badges & {
  recipe: RecipeListItem
  /** Absent where nothing is chosen. */
  isChosen?: boolean
  isBarred: boolean
  onPress?: (recipe: RecipeListItem) => void
  menu?: MenuButtons
}

const SelectableRecipe = memo(function SelectableRecipe(props: RowProps) {
  const { recipe, isChosen, isBarred, onPress, menu, showCreator = false, showOrg = false, 展示仅使用 } = props
  const recall = 展示仅使用 ? translate(recipe.editableAuth === 1 ? '不可回收' : '可回收') : undefined
  return (
    <View role="listitem" style={[styles.item, isBarred && styles.barred]}>
      <TrackedTouchable
        accessibilityRole={isChosen === undefined ? 'button' : 'checkbox'}
        aria-checked={isChosen}
        disabled={isBarred || !onPress}
        onPress={() => onPress?.(recipe)}
        style={styles.row}
      >
        {isChosen !== undefined && <Checkbox checked={isChosen} disabled={isBarred} size={22} />}
        <RecipeCover recipe={recipe} width={90} height={90} />
        <RecipeFacts recipe={recipe} showCreator={showCreator} showOrg={showOrg} chip={recall} />
      </TrackedTouchable>
      {menu && <RecipeMenu buttons={menu} />}
    </View>
  )
})

const styles = StyleSheet.create({
  item: { marginLeft: 16, borderBottomWidth: ONE_PIXEL, borderBottomColor: BORDER2_COLOR },
  barred: { opacity: 0.5 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, paddingVertical: 12, paddingRight: 16 },
})
