/*
 * Shows one organisation's recipes and switches in place between looking, assigning and recalling.
 * Mode, narrowing, sort and total live here; together they make the query that goes down to
 * `OwnRecipes` or `RecipeChoice`, and the total comes back up. Whether the organisation follows
 * its parent is read from the organisation tree and decides which footer buttons work. The
 * isolation mode changes where assigned recipes come from and lifts the restrictions that
 * following brings.
 */
import { useRef, useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { IconFont } from '@/components/basics/Icon'
import { Button } from '@/components/buttons/Button'
import { SearchBar, type SearchBarHandle } from '@/components/forms/SearchBar'
import { useLoad } from '@/components/hooks/useLoad'
import { useRight } from '@/components/hooks/useRight'
import { CustomHeader } from '@/components/page/CustomHeader'
import { EmptyView } from '@/components/page/EmptyView'
import { Page } from '@/components/page/Page'
import { PopoverProvider } from '@/components/popups/menus/PopoverProvider'
import { Auth } from '@/core/auth'
import { navigate, type ScreenProps } from '@/core/navigation'
import type { MenuButton } from '@/core/popup'
import { asIs, translate } from '@/i18n/translate'
import { OrgSelectorBar } from '@/screens/org/shared/OrgSelectorBar'
import { useMerchantTree } from '@/screens/org/shared/useMerchantTree'
import { MARKS, type OptionLists } from '@/screens/recipes/shared/recipeFilter'
import { RecipeFilterBar } from '@/screens/recipes/shared/RecipeFilterBar'
import { DEFAULT_SORT, RecipeListTitle } from '@/screens/recipes/shared/RecipeListTitle'
import { creatorOptions, getProductList } from '@/screens/recipes/shared/useFilterOptions'
import { useIsolationMode } from '@/screens/recipes/shared/useIsolationMode'
import { 获取菜谱使用组织树 } from '@/services/authorisation'
import { 查询商家菜谱添加者, 查询组织菜谱添加者 } from '@/services/recipes/creators'
import { useMerchantId } from '@/store/useMerchantId'
import { useStore } from '@/store/useStore'

import type { MyRecipeListHandle } from '../shared/MyRecipeList'
import { useGroupOptions } from '../shared/useGroupOptions'
import { useSourceOrg } from '../shared/useSourceOrg'
import { OwnRecipes, RecipeChoice } from './OrgRecipeLists'
import { firstNarrowing, narrowedQuery, type Narrowing, type OrgRecipeMode } from './orgRecipeMode'
import { SyncSwitch } from './SyncSwitch'

/** The recipes that one organisation or store may cook: more are given to it here, and taken back. */
export function OrgRecipeManager({ route }: ScreenProps<'OrgRecipeManager'>) {
  const { orgId, orgType, orgName, autoAssign, isLeaf, isTop } = route.params
  const merchantId = useMerchantId()
  const isOfStore = useStore(({ user }) => user.门店子账号)
  const { isIsolated, isSettled } = useIsolationMode()
  // Used when assigning in isolation, where the user picks the organisation that gives;
  // `source.bar` feeds the selector and `source.orgId` the query.
  const source = useSourceOrg()

  const [mode, setMode] = useState<OrgRecipeMode>('Look')
  // Looking has a narrowing of its own, so the user finds filter and search as they were on coming
  // back from the other two modes.
  const [looking, setLooking] = useState(firstNarrowing('Look'))
  const [choosing, setChoosing] = useState(looking)
  const narrowing = mode === 'Look' ? looking : choosing
  // Writes to the narrowing of the current mode, and merges the change so that a new filter keeps
  // the name and a new name keeps the filter.
  const narrow = (change: Partial<Narrowing>) => (mode === 'Look' ? setLooking : setChoosing)((before) => ({ ...before, ...change }))
  const [sort, setSort] = useState(DEFAULT_SORT)
  const [total, setTotal] = useState<number>()
  // Each entry into a choosing mode starts from that mode's first narrowing; 'Remove' begins with
  // one mark more than 'Assign'. The total is emptied because it belongs to the list that is going
  // away. The sort stays as it is.
  const enter = (next: OrgRecipeMode) => {
    setMode(next)
    setChoosing(firstNarrowing(next))
    setTotal(undefined)
  }

  const lists = useOptionLists(orgId, isLeaf, mode)
  // Who gives the recipes: nobody until the isolation mode is known, then the organisation picked
  // in the bar if isolated, otherwise the merchant. The '' of the first case reaches
  // `RecipeChoice` as `query.orgId` and holds its list back, so that it doesn't load from the
  // wrong giver.
  const giver = !isSettled ? '' : isIsolated ? source.orgId : merchantId
  // Only 'Assign' asks for the giver's recipes. 'Look' and 'Remove' ask for those that the
  // organisation itself has, and add its type.
  const query = {
    ...narrowedQuery(narrowing),
    ...{ merchantId, direction: sort.direction, sortWord: sort.sortWord },
    ...(mode === 'Assign' ? { orgId: giver } : { orgId, orgType }),
  }

  // One ref serves both lists, as just one of them is mounted at a time. It is null while an empty
  // view stands in their place, hence the `?.` in `reload`.
  const list = useRef<MyRecipeListHandle>(null)
  const reload = () => void list.current?.refreshData()
  // The field submits "" by itself whenever it is left empty.
  const search = (recipeName: string) => (recipeName && recipeName === narrowing.recipeName ? reload() : narrow({ recipeName }))

  const orgs = useMerchantTree(获取菜谱使用组织树)
  // The tree's answer wins over the route's `autoAssign`, which fills in until the tree is loaded
  // or when it doesn't have this organisation. `??` matters here: a false from the server must not
  // fall back to a true from the route.
  const isSynced = Boolean(orgs.data?.关系数据map[orgId]?.syncParentRecipe ?? autoAssign)
  const maySwitch = useRight(Auth.同步上级菜谱)
  // Switching on can bring in the parent's recipes, and in isolation the list is read again either
  // way. The returned promise keeps `SyncSwitch` busy until the tree has the new state.
  const onSwitched = (isOn: boolean) => {
    if (isOn || isIsolated) reload()
    return orgs.reload()
  }

  const mayRemove = useRight(Auth.从当前组织移除菜谱)
  const mayAssign = useRight(Auth.分配菜谱到当前组织)
  // Accounts of a store don't get the sharing menu, whatever their right says.
  const mayShare = useRight(Auth.分享菜谱) && !isOfStore
  // Each button needs its own right, and with neither right there is no footer. An organisation
  // that follows its parent can't be changed by hand, so both buttons are disabled; the top one
  // can't be assigned to but can lose recipes. Isolation lifts all of this: synced and isolated
  // leaves both enabled.
  const footer = (mayRemove || mayAssign) && (
    <>
      {mayRemove && (
        <Button
          type="ghost"
          title={translate('回收菜谱')}
          disabled={isSynced && !isIsolated}
          onPress={() => enter('Remove')}
          wrapperStyle={styles.button}
        />
      )}
      {mayAssign && (
        <Button
          title={translate('分配菜谱')}
          disabled={(isSynced || isTop) && !isIsolated}
          onPress={() => enter('Assign')}
          wrapperStyle={styles.button}
        />
      )}
    </>
  )

  // Takes the footer's place when the tree can't be read: without it `isSynced` may rest on the
  // route's old value, and the buttons depend on that.
  const retry = <EmptyView type="reload" onReloadPress={orgs.reload} style={styles.retry} />

  // `key={mode}` mounts the search field afresh on each change of mode. It takes its text as a
  // default value, so it would otherwise go on showing the previous mode's name while the query
  // uses another.
  return (
    <View style={styles.screen}>
      <CustomHeader title={{ Look: asIs(orgName), Assign: translate('分配组织菜谱'), Remove: translate('回收组织菜谱') }[mode]}>
        {mode === 'Look' && !isTop && (
          <SyncSwitch orgId={orgId} isOn={isSynced} disabled={!maySwitch || orgs.failed} onSwitched={onSwitched} />
        )}
      </CustomHeader>
      <View style={styles.searchLine}>
        <NameSearch key={mode} recipeName={narrowing.recipeName} onSearch={search} />
        {mayShare && mode !== 'Assign' && <MoreMenu orgId={orgId} />}
      </View>
      {mode === 'Assign' && isIsolated && !isOfStore && <OrgSelectorBar {...source.bar} />}
      <RecipeFilterBar
        filter={narrowing.filter}
        initial={firstNarrowing(mode).filter}
        lists={lists}
        onChange={(filter) => narrow({ filter })}
        chips={mode === 'Remove' ? ['启用', '可回收', '正式', 'groups', 'storeGroups', 'creators', 'devices'] : undefined}
        drawerKinds={isLeaf ? ['devices', 'groups', 'storeGroups', 'creators'] : ['devices', 'groups', 'creators']}
        drawerMarks={{ 其他: [...MARKS, '不可回收', '可回收'] }}
      />
      <RecipeListTitle total={total} sort={sort} onSort={setSort} />
      {mode === 'Look' ? (
        <Page background="#fff" footer={orgs.failed ? retry : footer} footerStyle={styles.footer}>
          <OwnRecipes list={list} query={query} isIsolated={isIsolated} onTotalChange={setTotal} />
        </Page>
      ) : mode === 'Assign' && isIsolated && source.hasFailed ? (
        <EmptyView type="reload" onReloadPress={source.bar.onReload} />
      ) : (
        <RecipeChoice list={list} mode={mode} orgId={orgId} query={query} onTotalChange={setTotal} onLeave={() => enter('Look')} />
      )}
    </View>
  )
}

/** Recipes that are to be given may have been added by anyone of the merchant. */
function useOptionLists(orgId: string, isStore: boolean, mode: OrgRecipeMode): OptionLists {
  // `as const` keeps 'quiet' a literal type, which a plain object would widen to string.
  const quietly = { tell: 'quiet' } as const
  // Only a store passes its id on; for other organisations the hook gets undefined.
  const { lists } = useGroupOptions(isStore ? orgId : undefined)
  const devices = useLoad(getProductList, useMerchantId(), quietly).data ?? []
  // Both lists of creators are requested in every mode, and the mode then picks one. Thus the
  // hooks run in the same order on each render, and a change of mode needs no new hook.
  const ofOrg = useLoad(查询组织菜谱添加者, { orgId }, quietly).data
  const ofMerchant = useLoad(查询商家菜谱添加者, undefined, quietly).data
  return { ...lists, devices, creators: creatorOptions((mode === 'Assign' ? ofMerchant : ofOrg) ?? []) }
}

function NameSearch({ recipeName, onSearch }: { recipeName: string; onSearch: (recipeName: string) => void }) {
  const field = useRef<SearchBarHandle>(null)
  // Spaces alone empty the box and are reported as '', which lifts the search. Other text is
  // passed on untrimmed.
  const search = (typed: string) => {
    if (!typed.trim()) field.current?.setTextBox('')
    onSearch(typed.trim() && typed)
  }
  return (
    <SearchBar
      ref={field}
      placeholder={translate('输入菜谱名称…')}
      defaultValue={recipeName}
      hideCancel
      showClearIcon
      onSubmitEditing={search}
      style={styles.search}
    />
  )
}

/**
 * Opens the batch screen for sharing. `isOrg` together with the type 'Share' makes that screen
 * list the recipes of `preOrgId` instead of the user's own.
 */
function MoreMenu({ orgId }: { orgId: string }) {
  const share: MenuButton = {
    title: translate('分享菜谱'),
    icon: 'share',
    onPress: () => navigate({ name: 'BatchOperation', params: { type: 'Share', isOrg: true, preOrgId: orgId }, merge: true }),
  }
  return (
    <PopoverProvider accessibilityLabel={translate('菜谱管理')} buttons={[share]} hitSlop={8} style={styles.more}>
      <IconFont name="more1" size={24} />
    </PopoverProvider>
  )
}

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: '#fff' },
  searchLine: { flexDirection: 'row', alignItems: 'center', gap: 8, paddingTop: 8, paddingHorizontal: 16 },
  search: { flex: 1 },
  more: { width: 32, height: 36, alignItems: 'center', justifyContent: 'center' },
  footer: { flexDirection: 'row', gap: 12 },
  button: { flex: 1 },
  retry: { flexBasis: 'auto', padding: 0 },
})
