/*
 * Lists the recipe groups of a merchant or a store, for ticking or for managing. Both kinds share
 * one component; the owner's kind selects the rights and the server calls from a table. Rows are
 * drawn from the server's list, which is loaded again after each change instead of being altered
 * here. Ticks are kept apart from the rows and joined with them whenever the parent asks or is
 * told.
 */
import { type Ref, useImperativeHandle, useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { IconFont } from '@/components/basics/Icon'
import { Text } from '@/components/basics/Text'
import { BORDER2_COLOR, ONE_PIXEL, SLATE_COLOR, TEXT_COLOR } from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { IconButton } from '@/components/buttons/IconButton'
import { Checkbox } from '@/components/forms/Checkbox'
import { useAction } from '@/components/hooks/useAction'
import { type Need, useLoad } from '@/components/hooks/useLoad'
import { useLoadingToast } from '@/components/hooks/useLoadingToast'
import { useRight } from '@/components/hooks/useRight'
import { SortableList } from '@/components/lists/SortableList'
import { EmptyView } from '@/components/page/EmptyView'
import { askToDelete } from '@/components/popups/askUser'
import { confirmInput } from '@/components/popups/confirmInput'
import { tipTop } from '@/core/popup'
import type { Translated } from '@/core/translated'
import { translate } from '@/i18n/translate'
import type { RecipeGroup } from '@/services/recipes/groups'
import { useMerchantId } from '@/store/useMerchantId'
import { useStore } from '@/store/useStore'
import { useStoresInScope } from '@/store/useStoresInScope'

import { groupKinds, type GroupOwner, groupsOf, isSameGroup, MOST_GROUPS, refusalOfName } from './groupOwner'

export type GroupListHandle = {
  /** The rows with their ticks; nothing as long as no list has come, or where there is none to come. */
  getCurrentList(): RecipeGroup[] | undefined
}

/**
 * `oriSelected` is read only when the list is mounted; passing another value later doesn't change
 * the ticks.
 */
type Props = {
  ref?: Ref<GroupListHandle>
  /** The rows can be ticked, and those of `oriSelected` are at first. */
  canSelect?: boolean
  oriSelected?: RecipeGroup[] | null
  /** Told of every tick. */
  onChange?: (rows: RecipeGroup[]) => void
}

export const MerchantGroupList = (props: Props) => <GroupList {...props} owner={{ kind: 'merchant', id: useMerchantId() }} hasFooter />

/** A merchant's sub-account only reads the groups of a store. */
export function StoreGroupList({ storeId, ...props }: Props & { storeId: string }) {
  const hasFooter = useStore(({ user }) => user.商家主账号 || user.门店子账号)
  const stores = useStoresInScope({ keys: [] })
  // Without a given store the first one in scope is taken. The id is empty until the stores have
  // come, and stays so if there are none.
  const id = storeId || (stores.data?.[0] ?? '')
  // The stores are named as a need only while the id is missing. Once it is known, the groups no
  // longer depend on that other load.
  return <GroupList {...props} owner={{ kind: 'store', id }} needs={id ? [] : [stores]} hasFooter={hasFooter} />
}

type ListProps = Props & { owner: GroupOwner; needs?: Need[]; hasFooter: boolean }

function GroupList({ ref, owner, needs, hasFooter, canSelect = false, oriSelected, onChange }: ListProps) {
  const kind = groupKinds[owner.kind]
  const mayAdd = useRight(kind.addRight)
  const mayManage = useRight(kind.manageRight)
  const [isManaging, setManaging] = useState(false)
  // `data` is kept beside `groups` because it tells "not loaded" (undefined) from "no groups" (an
  // empty array), and the handle has to pass on that difference.
  const { data, loading, emptyType, reload } = useLoad(groupsOf, owner, { needs, tell: 'toast' })
  useLoadingToast(loading)
  const groups = data ?? []

  const [ticked, setTicked] = useState(oriSelected ?? [])
  // Matches with `isSameGroup`, not by identity, because each reload brings new objects. Only
  // listed rows are given back: ticks on A and B with a list of A and C give A selected and C not,
  // and B is left out.
  const withTicks = (ticks: RecipeGroup[]) => data?.map((group) => ({ ...group, selected: ticks.some((tick) => isSameGroup(tick, group)) }))
  useImperativeHandle(ref, () => ({ getCurrentList: () => (owner.id ? withTicks(ticked) : undefined) }))
  // If taking the group out shortens the list, it was ticked and stays out; otherwise it is
  // appended. From [A, B], pressing A leaves [B], since 1 < 2, and pressing C gives [A, B, C].
  const toggle = (group: RecipeGroup) => {
    const others = ticked.filter((tick) => !isSameGroup(tick, group))
    const next = others.length < ticked.length ? others : [...ticked, group]
    setTicked(next)
    // Uses `next`, since `ticked` still holds the old ticks until the next render.
    onChange?.(withTicks(next) ?? [])
  }

  const { run } = useAction({ cover: 'toast', tell: 'toast', fallback: translate('保存失败') })
  // Shared by adding and renaming, which differ only in the `save` they pass. The name is trimmed
  // for the check as well as for saving, so the server gets exactly what was checked.
  const askForName = (title: Translated, defaultValue: string, save: (name: string) => Promise<unknown>) =>
    confirmInput({
      title,
      defaultValue,
      placeholder: translate('请填写分组名称...'),
      maxLength: 30,
      onConfirm: (typed) => {
        const refusal = refusalOfName(typed.trim(), groups)
        if (refusal) {
          tipTop(refusal)
          return 'nohide'
        }
        // The list is reloaded only after a successful save, and inside the action, so the action
        // lasts until the new rows have been asked for.
        return run((wait) => wait(save(typed.trim())).then(reload))
      },
    })
  // The obstacles are checked before the dialog opens, so no name is typed in vain. A store
  // without an id comes first, because there would be nothing to add the group to.
  const add = () => {
    if (!owner.id && owner.kind === 'store') tipTop(translate('请先添加门店'))
    else if (groups.length >= MOST_GROUPS) tipTop(translate('最多50个分组'))
    else askForName(translate('新增分组'), '', (name) => kind.add(owner.id, name))
  }
  const rename = ({ groupId, groupName }: RecipeGroup) =>
    askForName(translate('编辑分组'), groupName, (name) => kind.rename({ id: groupId, groupName: name }))

  /** A row goes only when the server no longer lists it. */
  const remove = ({ groupId }: RecipeGroup) => {
    askToDelete(translate('是否确认删除该分组，该操作仅删除分组，不会删除分组内的菜谱信息'), () =>
      run(() => kind.remove([groupId]).finally(reload), { fallback: translate('删除失败') }),
    )
    // Returned at once, before the user has answered the question, so the list must not take the
    // row out by itself. The reload after the request, successful or not, decides what is shown.
    return false
  }

  // The list keeps a dragged order until it gets other rows, and after a failure none may come.
  const [failedMoves, setFailedMoves] = useState(0)
  // The server gets the id and the sort number of both the dragged row and the one it was dropped
  // on; no new numbers are worked out here.
  const move = async (source: RecipeGroup, target: RecipeGroup) => {
    const places = {
      sourceGroupId: source.groupId,
      sourceGroupSort: source.groupSort,
      targetGroupId: target.groupId,
      targetGroupSort: target.groupSort,
    }
    // Reloads in either case. A falsy result of `run` is taken as failure, and only then is the
    // list mounted again.
    if (!(await run(() => kind.sort(owner.id, places).finally(reload)))) setFailedMoves((count) => count + 1)
  }

  // While a merchant's groups are being managed the add button makes way; for a store it stays.
  const showsAdd = mayAdd && (owner.kind === 'store' || !isManaging)
  // There must be a group to manage before managing can start, but once it has started the button
  // stays. Otherwise deleting the last group would remove the only way out of that mode.
  const showsManage = mayManage && (isManaging || groups.length > 0)
  return (
    <View style={styles.fill}>
      <SortableList
        key={failedMoves}
        id="groupManage"
        data={groups}
        editable={isManaging}
        onSort={(_, isMoved, source, target) => void (isMoved && source && target && move(source, target))}
        shouldDeleteByItem={remove}
        renderItem={(group) => (
          <GroupRow
            name={group.groupName}
            isTicked={ticked.some((tick) => isSameGroup(tick, group))}
            onToggle={canSelect && !isManaging ? () => toggle(group) : undefined}
            onRename={isManaging ? () => rename(group) : undefined}
          />
        )}
        renderEmpty={() =>
          !isManaging && !loading && <EmptyView type={emptyType} emptyText={translate('暂无分组，你可先新增分组')} onReloadPress={reload} />
        }
        itemStyle={styles.item}
        contentContainerStyle={styles.rows}
      />
      {hasFooter && (showsAdd || showsManage) && (
        <View style={styles.footer}>
          {showsAdd && <IconButton icon="add" title={translate('新增分组')} onPress={add} />}
          {showsManage && (
            <IconButton
              icon="sort"
              editable={isManaging}
              title={translate(isManaging ? '退出管理' : '管理分组')}
              onPress={() => setManaging(!isManaging)}
            />
          )}
        </View>
      )}
    </View>
  )
}

type RowProps = { name: string; isTicked: boolean; onToggle?: () => void; onRename?: () => void }

/**
 * The list passes `onToggle` only outside managing and `onRename` only within it, so a row has at
 * most one of them; with neither it just shows the name.
 */
function GroupRow({ name, isTicked, onToggle, onRename }: RowProps) {
  const label = (
    <Text numberOfLines={1} style={styles.name}>
      {name}
    </Text>
  )
  // When ticking, the whole row is the button and carries the checkbox role, so the box inside
  // needs no press handler. When managing, only the pencil can be pressed.
  if (onToggle) {
    return (
      <TrackedTouchable accessibilityRole="checkbox" aria-checked={isTicked} onPress={onToggle} style={styles.row}>
        <Checkbox checked={isTicked} />
        {label}
      </TrackedTouchable>
    )
  }
  return (
    <View role="listitem" style={styles.row}>
      {label}
      {onRename && (
        <TrackedTouchable accessibilityLabel={translate('编辑分组')} hitSlop={12} onPress={onRename}>
          <IconFont name="edit" size={18} color={SLATE_COLOR} />
        </TrackedTouchable>
      )}
    </View>
  )
}

/**
 * `flexGrow` lets the content fill the screen even when there are few rows or none. `flexShrink`
 * on the name makes a long one give way, so it is cut to one line and the pencil beside it keeps
 * its place.
 */
const styles = StyleSheet.create({
  fill: { flex: 1 },
  rows: { flexGrow: 1, paddingHorizontal: 16 },
  item: { borderBottomWidth: ONE_PIXEL, borderBottomColor: BORDER2_COLOR },
  row: { flexDirection: 'row', height: 54, alignItems: 'center', gap: 12 },
  name: { flexShrink: 1, color: TEXT_COLOR, fontSize: 15 },
  footer: {
    flexDirection: 'row',
    justifyContent: 'center',
    gap: 16,
    paddingVertical: 12,
    paddingHorizontal: 16,
    borderTopWidth: ONE_PIXEL,
    borderTopColor: BORDER2_COLOR,
  },
})
