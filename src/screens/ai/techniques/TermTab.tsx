/*
 * Lists the techniques of one level, page by page, with a category filter above them except at the
 * recipe level. The level decides whose techniques are queried and what may be done with them: the
 * system's can only be looked at, the others can be added, edited and deleted, and a recipe's can
 * also be copied to the merchant. The chosen category and the copy count are part of the list
 * query, so changing either loads other rows. Edits and deletions change nothing in that query and
 * therefore call reload themselves.
 */
import { useEffect, useEffectEvent, useRef, useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { Icon, IconFont } from '@/components/basics/Icon'
import { Text } from '@/components/basics/Text'
import { CARD, CHEVRON_COLOR, HINT_COLOR, TEXT_COLOR } from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { FloatingButton } from '@/components/buttons/FloatingButton'
import { FilterBar } from '@/components/filters/FilterBar'
import { useAction } from '@/components/hooks/useAction'
import { useLoad } from '@/components/hooks/useLoad'
import type { ListHandle } from '@/components/lists/ListProps'
import { PagedList } from '@/components/lists/PagedList'
import { usePagedList } from '@/components/lists/usePagedList'
import { askUser } from '@/components/popups/askUser'
import { PopoverProvider } from '@/components/popups/menus/PopoverProvider'
import { navigate } from '@/core/navigation'
import { type MenuButtons, tipTop } from '@/core/popup'
import { translate } from '@/i18n/translate'
import { dataOf } from '@/services/http/dataOf'
import {
  type GlossaryLevel,
  type GlossaryQuery,
  requestCopyGlossary,
  requestDeleteGlossary,
  requestGlossaryCategory,
  requestGlossaryList,
  type TermRow,
} from '@/services/recipes/glossary'
import { isSameId, type ServerId } from '@/services/recipes/ServerId'
import { useMerchantId } from '@/store/useMerchantId'

import { askToDeleteTechnique } from './askToDeleteTechnique'

/**
 * The list query uses recipeId just at the recipe level, but the detail and edit screens opened
 * from here receive it whatever the level.
 */
type Props = {
  level: GlossaryLevel
  recipeId: ServerId
  /**
   * Holds back the loading of the system categories until their tab is the one in front.
   */
  isCurrent: boolean
  /** How many techniques have been copied into this level; the list starts anew with each. */
  copyCount: number
  /**
   * Called after a copy has succeeded, so that the parent can raise copyCount for the merchant
   * tab.
   */
  onCopied: () => void
}

/**
 * Takes copyCount out before the request: it is there to make the query differ after a copy and
 * means nothing to the server.
 */
async function getTerms({ copyCount: _copyCount, ...query }: GlossaryQuery & { copyCount: number }) {
  // An answer without data becomes an empty page whose last flag is undefined, not true or false.
  const page = dataOf(await requestGlossaryList(query))
  return { content: page?.list ?? [], last: page?.isLastPage ?? undefined }
}

/** The techniques of one level. */
export function TermTab({ level, recipeId, isCurrent, copyCount, onCopied }: Props) {
  const merchantId = useMerchantId()
  const { run } = useAction({ cover: 'toast', tell: 'top' })

  // Undefined stands for all categories.
  const [categoryId, setCategoryId] = useState<ServerId>()
  // The recipe level has no filter bar, so it is never ready and loads no categories. The
  // merchant's load at once and again on return, as they can be changed on another screen.
  const categories = useLoad(requestGlossaryCategory, level === 'merchant' ? { merchantId, type: level } : { type: 'sys' }, {
    ready: level === 'merchant' || (level === 'sys' && isCurrent),
    onReturn: level === 'merchant',
    // Drops the filter when the chosen category is no longer among those loaded, for instance
    // after it was deleted elsewhere. Otherwise the list would stay filtered by a category that
    // the bar can't show as selected.
    onData: (loaded) => !loaded?.some(({ id }) => isSameId(id, categoryId)) && setCategoryId(undefined),
  })

  // Picks the owner's part of the query by level: a recipe id, a merchant id, or nothing for the
  // system.
  const owner = { recipe: { recipeId }, merchant: { merchantId }, sys: {} }[level]
  const rows = usePagedList(getTerms, { ...owner, glossaryLevel: level, categoryId, copyCount }, { initPage: 0, uniqKey: 'id' })
  const reload = () => void rows.handleRefresh()
  const list = useRef<ListHandle>(null)
  // An effect event sees the latest hasError without being a dependency, so a change of the error
  // alone doesn't scroll the list. After a failed load the list stays where it is.
  const showFromTop = useEffectEvent(() => !rows.hasError && list.current?.scrollToOffset({ offset: 0, animated: true }))
  useEffect(() => {
    if (!rows.refreshing) showFromTop()
  }, [rows.refreshing])

  // Applies a choice from the filter bar, where undefined means a reset. With category 7 active,
  // choosing 7 again leaves the state and thus the query unchanged, so the rows are reloaded by
  // hand; choosing 8 changes the query and needs no such call. The categories are reloaded in both
  // cases.
  function choose(chosen?: ServerId) {
    // A reset while nothing is filtered has no effect, not even a reload.
    if (chosen === undefined && categoryId === undefined) return
    if (chosen === categoryId) reload()
    setCategoryId(chosen)
    void categories.reload()
  }

  // Copies a technique to the merchant's level after the user agrees. A failing request throws at
  // its await, so neither the count nor the success tip follows it.
  async function copy(id: ServerId) {
    if (!(await askUser(translate('温馨提示'), translate('是否复制到商家技法库中？'), translate('确定')))) return
    await run(async (wait) => {
      await wait(requestCopyGlossary({ id, targetLevel: 'merchant', targetId: merchantId }))
      onCopied()
      tipTop(translate('技法复制成功'))
    })
  }
  // The reload hangs on the request's promise, so it starts only once the deletion has gone
  // through.
  const remove = (id: ServerId) =>
    askToDeleteTechnique(translate('确定删除当前技法？'), () => run((wait) => wait(requestDeleteGlossary(id)).then(reload)))
  // Undefined at the system level, and this one value makes that tab read-only: without it there
  // is no row menu, no add button and no callback for the detail screen. An empty termId opens the
  // edit screen for a new technique.
  const edit = level === 'sys' ? undefined : (termId: ServerId) => navigate('TermEdit', { termId, level, recipeId, onSaveCB: reload })

  return (
    <View style={styles.tab}>
      {level !== 'recipe' && (
        <FilterBar
          noShadow
          sourceData={[
            {
              key: '分类',
              title: translate('全部分类'),
              type: 'select',
              single: true,
              fixed: true,
              disabled: !categories.data?.length,
              data: (categories.data ?? []).map(({ id, name }) => ({ id, name: name ?? '', selected: isSameId(id, categoryId) })),
            },
          ]}
          onConfirm={({ data }) => choose(data.find(({ selected }) => selected)?.id)}
          onReset={() => choose(undefined)}
        />
      )}
      <PagedList
        ref={list}
        rows={rows}
        keyExtractor={({ id }) => String(id)}
        retryText={translate('数据加载失败,点击重新获取')}
        endText={translate('我是有底线的')}
        contentContainerStyle={styles.rows}
        renderItem={({ item }) => (
          <Row
            term={item}
            onPress={() => navigate('TermDetail', { termId: item.id, termName: item.name, level, recipeId, onSaveCB: edit && reload })}
            menu={
              edit && [
                level === 'recipe' && { title: translate('复制'), icon: 'copy', onPress: () => void copy(item.id) },
                { title: translate('编辑'), icon: 'edit', onPress: () => edit(item.id) },
                { title: translate('删除'), icon: 'delete', onPress: () => remove(item.id) },
              ]
            }
          />
        )}
      />
      {edit && <FloatingButton label={translate('添加')} onPress={() => edit('')} />}
    </View>
  )
}

/**
 * With a menu the row ends in a popover button, without one in a chevron. The popover sits beside
 * the touchable and not inside it, so opening the menu doesn't also open the detail.
 */
const Row = ({ term, menu, onPress }: { term: TermRow; menu?: MenuButtons; onPress: () => void }) => (
  <View style={styles.row}>
    <TrackedTouchable onPress={onPress} style={styles.main}>
      <Text numberOfLines={2} style={styles.name}>
        {term.name}
      </Text>
      {!menu && <Icon name="chevron-right" size={14} color={CHEVRON_COLOR} />}
    </TrackedTouchable>
    {menu && (
      <PopoverProvider accessibilityLabel={translate('更多')} buttons={menu} heightLimit={5} hitSlop={0} style={styles.more}>
        <IconFont name="more1" size={20} color={HINT_COLOR} />
      </PopoverProvider>
    )}
  </View>
)

/**
 * The rows container grows to the full height even when there are few or no rows to fill it.
 */
const styles = StyleSheet.create({
  tab: { flex: 1 },
  rows: { flexGrow: 1, paddingTop: 2, paddingBottom: 30, paddingHorizontal: 12 },
  row: { ...CARD, flexDirection: 'row', marginTop: 10 },
  main: { flex: 1, minHeight: 54, flexDirection: 'row', alignItems: 'center', gap: 10, paddingVertical: 8, paddingHorizontal: 16 },
  name: { flex: 1, color: TEXT_COLOR, fontSize: 15, lineHeight: 20 },
  more: { justifyContent: 'center', paddingHorizontal: 16 },
})
