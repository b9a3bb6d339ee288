/*
 * Lets the user tick recipes and apply one batch action to them, with the title, limit, fixed
 * conditions and filter marks taken from `batchTypes` by the route's type. Filter, search and
 * organisation form the query; the loaded rows go to `useTicks`, and its picked rows go to the
 * buttons of `useBatchActions`. Changes made by those buttons clear the ticks and reload the list.
 * Sharing takes a longer way: `useSharing` asks for the target space, starts a server task and
 * clears the ticks when that ends.
 */
import { useRef, useState } from 'react'

import { Button } from '@/components/buttons/Button'
import { type Listed, NOT_LISTED, useTicks } from '@/components/lists/useTicks'
import { EmptyView } from '@/components/page/EmptyView'
import { Page } from '@/components/page/Page'
import { useTitle } from '@/components/page/useTitle'
import type { ScreenProps } from '@/core/navigation'
import { translate } from '@/i18n/translate'
import { OrgSelectorBar } from '@/screens/org/shared/OrgSelectorBar'
import { useTreeHandler } from '@/screens/org/shared/useTreeHandler'
import { everyRecipe, NO_FILTER, queryOf } from '@/screens/recipes/shared/recipeFilter'
import { RecipeFilterBar } from '@/screens/recipes/shared/RecipeFilterBar'
import { RecipeListTitle } from '@/screens/recipes/shared/RecipeListTitle'
import { ShareTo } from '@/screens/recipes/shared/ShareTo'
import { useFilterOptions } from '@/screens/recipes/shared/useFilterOptions'
import { useIsolationMode } from '@/screens/recipes/shared/useIsolationMode'
import { useServerWork } from '@/screens/recipes/shared/useServerWork'
import { 获取修改权组织树 } from '@/services/authorisation'
import { 查询组织菜谱添加者 } from '@/services/recipes/creators'
import { queryRecipeRecycleBin, type RecipeListItem, type RecipeListQuery, 查询我的菜谱, 查询组织菜谱 } from '@/services/recipes/library'
import type { ServerId } from '@/services/recipes/ServerId'
import { batchShareRecipe } from '@/services/recipes/sharing'
import type { MerchantTask } from '@/services/tasks'
import { useMerchantId } from '@/store/useMerchantId'
import { useStore } from '@/store/useStore'

import { RecipeSearch } from '../choose/RecipeSearch'
import { barButton, SelectionBar } from '../choose/SelectionBar'
import { MyRecipeList, type MyRecipeListHandle } from '../shared/MyRecipeList'
import { BATCH_PAUSE, endingOf } from '../tasks/batchTask'
import { showEnding } from '../tasks/results'
import { ShareProgress } from '../tasks/ShareProgress'
import { batchTypes, marksOf } from './batchTypes'
import { useBatchActions } from './useBatchActions'

const NAMED_LISTS = ['groups', 'storeGroups', 'creators'] as const

/** Does one thing to all the recipes that the user ticks. */
export function BatchOperation({ route }: ScreenProps<'BatchOperation'>) {
  const { type, refreshMyRecipeList, isOrg, preOrgId = '', preOrgType } = route.params
  const { title, limit, only, hasOrgBar } = batchTypes[type]
  useTitle(translate(title))
  const merchantId = useMerchantId()
  const isOfStore = useStore(({ user }) => user.门店子账号)
  const storeId = useStore(({ user }) => user.storeId)
  const { isIsolated, isSettled } = useIsolationMode()
  const tree = useTreeHandler({ ready: merchantId !== '', getDataService: () => 获取修改权组织树(merchantId) })

  const isBin = type === 'Recycle'
  const org = { orgId: preOrgId, orgType: preOrgType }
  // With `isOrg` the creators offered as a filter are those of the given organisation; otherwise
  // the hook uses its own source.
  const lists = useFilterOptions({ getCreators: isOrg ? () => 查询组织菜谱添加者(org) : undefined })
  const marks = marksOf(batchTypes[type])
  const [filter, setFilter] = useState(NO_FILTER)
  const [recipeName, setRecipeName] = useState('')
  const [orgId, setOrgId] = useState('')
  // Needs both: `isOrg` with another type still lists the user's own recipes.
  const listsOrg = isOrg && type === 'Share'
  // Later parts override earlier ones, so the type's fixed conditions in `only` come after the
  // filter and the user can't filter them away. The organisation is the route's when an
  // organisation's recipes are shared, the merchant when assigning without isolation, and
  // otherwise the one chosen in the bar, where '' stands for all recipes.
  const query: RecipeListQuery = {
    ...{ merchantId, recipeName, storeId, productOptionalNos: [], ...queryOf(filter), ...only },
    ...(listsOrg ? org : { orgId: type === 'Assign' && !isIsolated ? merchantId : orgId }),
  }

  const list = useRef<MyRecipeListHandle>(null)
  const reload = () => void list.current?.refreshData()
  // Shared by the list and by `useTicks`, so the quick selection asks the same source as the rows
  // on the screen.
  const service = isBin ? queryRecipeRecycleBin : listsOrg ? 查询组织菜谱 : 查询我的菜谱
  /** The server refuses the whole request if the user may not change one of its recipes. */
  const refusesAll = type === 'Enable' || type === 'Disable'
  // A personal space has no organisations. A recipe of an old version is never `editable`, but can be stopped.
  const orgs = tree.treeHandler?.dataSource.length ? tree.treeHandler.关系数据map : undefined
  // Tells whether the recipe lies outside the user's rights. A recipe that is `editable`, or whose
  // owner the account has rights over, is not foreign; one whose organisation isn't in the tree
  // is. Without a tree or without an `orgId` nothing can be judged, and the answer is false.
  const isForeign = ({ editable, orgId, orgEditVo }: RecipeListItem) => {
    // What a deleted organisation had belongs to the top.
    const owner = orgEditVo?.del ? tree.treeHandler?.tops.find(({ parent }) => !parent) : orgs?.[orgId ?? '']
    return Boolean(orgs && orgId && !editable && !owner?.accountAuth)
  }

  const [rows, setRows] = useState<Listed<RecipeListItem>>(NOT_LISTED)
  // In `whole`, `only` is spread once more after `everyRecipe()`, so that widening the query to
  // all recipes doesn't lift the type's own conditions. Types with an organisation bar also reset
  // `orgId` to '', which makes the whole independent of the organisation being viewed.
  const { picked, isAsking, isQuick, toggle, pressQuick, clear, act } = useTicks(rows, {
    idOf: ({ recipeId }) => recipeId,
    service,
    whole: { ...query, ...everyRecipe(), ...only, ...(hasOrgBar && { orgId: '' }) },
    limit,
    isQuickBelow: true,
    // Sharing bars what isn't shareable; enabling and disabling bar foreign recipes, because a
    // single one would make the server turn down the whole batch. The other types bar nothing.
    isBarred: (recipe) => (type === 'Share' ? !recipe.shareable : refusesAll && isForeign(recipe)),
    refusal: translate(type === 'Share' ? '抱歉，该菜谱类型无法分享' : '没有该菜谱的修改权'),
  })

  // `clear` runs when the task ends and not when it starts, since the progress display counts the
  // picked rows in the meantime.
  const sharing = useSharing(clear)
  const buttons = useBatchActions(type, {
    ...{ isIsolated, refreshMyRecipeList },
    onShare: (recipes) => sharing.begin(recipes.map(({ recipeId }) => recipeId)),
    // The ticks go before the reload: the rows may have changed or left the list, and a second
    // press must not act on them again.
    onChanged: () => {
      clear()
      reload()
    },
  })

  // A count of 0 is passed as undefined. While a sharing starts, the bar is held and the buttons
  // show that they are loading, so the selection stays what was sent.
  const footer = (
    <SelectionBar count={picked.length || undefined} limit={limit} isQuick={isQuick} isHeld={sharing.isStarting} onQuick={pressQuick}>
      {buttons.map(({ title, eventName, isOutlined, onPress }) => (
        <Button
          key={eventName}
          title={title}
          type={isOutlined ? 'ghost' : 'primary'}
          disabled={!picked.length || isAsking}
          loading={sharing.isStarting}
          track={{ eventName }}
          onPress={() => act(onPress)}
          wrapperStyle={barButton}
        />
      ))}
    </SelectionBar>
  )

  // The list is mounted once the isolation mode is settled, since its query depends on that. For
  // enabling and disabling it also waits for the organisation tree, without which `isForeign`
  // can't judge a row; a failed tree ends the wait too, so that the screen doesn't stay empty.
  return (
    <Page background="#fff" footer={footer}>
      <RecipeSearch keyword={recipeName} onChange={setRecipeName} onRepeat={reload} />
      {hasOrgBar && !isOfStore && (
        <OrgSelectorBar
          allowSelectAll
          allTitle={translate('全部菜谱')}
          canSelectDisabled
          treeHandler={tree.treeHandler}
          loading={tree.loading}
          onReload={tree.getData}
          value={orgId}
          onChange={setOrgId}
        />
      )}
      <RecipeFilterBar
        filter={filter}
        lists={lists}
        onChange={setFilter}
        chips={['devices', ...marks.filter((mark) => mark === '启用' || mark === '正式'), ...(isBin ? [] : NAMED_LISTS)]}
        drawerMarks={{ 其他: marks }}
        drawerKinds={isBin ? ['devices'] : undefined}
      />
      <RecipeListTitle total={rows.total} />
      {isSettled ? (
        <MyRecipeList
          ref={list}
          service={service}
          query={query}
          ready={!refusesAll || Boolean(tree.treeHandler) || tree.failed}
          showCheckbox
          hideMore
          showCreator
          showOrg
          editable={!sharing.isStarting}
          selected={picked}
          onSelectItem={toggle}
          onRows={setRows}
        />
      ) : (
        <EmptyView type="loading" />
      )}
      <ShareTo {...sharing.sheet} />
      <ShareProgress title={translate('菜谱分享中')} task={sharing.task} count={picked.length} />
    </Page>
  )
}

/** Asks for the space that gets the recipes, and follows the task that takes them there. */
function useSharing(onEnd: () => void) {
  // Doubles as the state of the sheet: it is open as long as there are ids, so beginning with an
  // empty array opens nothing.
  const [recipeIds, setRecipeIds] = useState<ServerId[]>([])
  const work = useServerWork(BATCH_PAUSE)

  // Takes the number from the render in which the user confirmed. `onCancel` has emptied the state
  // by then, but this closure still has the ids that were sent, so 12 shared recipes are reported
  // as 12 and not as 0.
  const end = (task: MerchantTask) => {
    onEnd()
    const [success, fail] = [translate('分享成功：'), translate('分享失败：')]
    showEnding(endingOf(task, recipeIds.length), { title: translate('菜谱数据'), success, fail, allDone: translate('批量分享成功') })
  }
  const onCancel = () => setRecipeIds([])
  // Closes the sheet first and then sends the ids that the closure still has. The request's
  // `merchantId` is the space that receives the recipes, not the current merchant.
  const onConfirm = (spaceId: string) => {
    onCancel()
    if (recipeIds.length) void work.begin(batchShareRecipe, { recipeIds, merchantId: spaceId }, end)
  }
  return {
    begin: setRecipeIds,
    isStarting: work.isStarting,
    task: work.task,
    sheet: { visible: recipeIds.length > 0, onCancel, onConfirm },
  }
}
