/*
 * Lists, creates, renames, sorts and deletes recipe groups, and assigns recipes to them. Groups of
 * the space and of its stores share one array per kitchen, told apart by `storeId`, and their
 * place in that array is their sort order. One factory builds the same endpoints for both kinds.
 * Renaming, sorting and deleting first pass through `groupToChange`, which does the checks.
 */
import type { selectGroup, 删除商家菜谱分组, 拖动分组排序, 新建分组, 更新分组名称, 获取商家菜谱列表分组 } from '@/services/recipes/groups'
import type { ServerId } from '@/services/recipes/ServerId'

import { needs } from '../authorisation/permissions'
import { answers, type Caller, type Handlers, Refusal } from '../frame/answers'
import { pageFrom1 } from '../frame/paging'
import { ownOrg } from '../merchants/scope'
import { change, kitchenOf, recipeOf } from './kitchens'
import { type Group, nextId } from './records'

/**
 * Renaming, sorting and deleting all ask for `update`; only creating has a permission of its own.
 */
const kinds = {
  merchant: { create: 'rapp_recipe_group_create', update: 'rapp_recipe_group_update' },
  store: { create: 'rapp_recipe_shop_group_create', update: 'rapp_recipe_shop_group_update' },
} as const
type Kind = keyof typeof kinds

/** Whose groups a call means: a store's, or without an id the space's own. */
const storeFor = (caller: Caller, kind: Kind, storeId?: string) => (kind === 'store' ? ownOrg(caller, storeId).orgId : undefined)

/**
 * The space's own groups have an undefined `storeId`, so leaving the argument out selects exactly
 * those.
 */
const groupsOf = (caller: Caller, storeId?: string) => kitchenOf(caller).groups.filter((group) => group.storeId === storeId)

function groupToChange(caller: Caller, kind: Kind, id: ServerId): Group {
  needs(caller, kinds[kind].update)
  const group = kitchenOf(caller).groups.find((one) => one.id === Number(id))
  // A group of the other kind counts as missing: a group with a `storeId` gives true !== false on
  // the merchant path and is refused with 4040.
  if (!group || Boolean(group.storeId) !== (kind === 'store')) throw new Refusal(4040, '分组不存在')
  // The result is dropped. The call puts the group's own store through `ownOrg`, as listing and
  // creating do with the store in the request.
  storeFor(caller, kind, group.storeId)
  return group
}

/**
 * `others` must leave out the group being renamed, or keeping its name would be refused as a
 * duplicate. Eight characters pass, nine don't.
 */
function checkedName(others: Group[], name: string): string {
  if (!name?.trim()) throw new Refusal(4001, '分组名称不能为空')
  if (name.length > 8) throw new Refusal(4001, '分组名称最多8个字')
  if (others.some(({ groupName }) => groupName === name)) throw new Refusal(4002, '该分组已存在')
  return name
}

const handlersOf = (kind: Kind, path: string, sortPath = path): Handlers => ({
  [`GET /${path}/list`]: answers<typeof 获取商家菜谱列表分组, { storeId?: string; page: number; size: number }>((call) => {
    const groups = groupsOf(call, storeFor(call, kind, call.query.storeId))
    // Numbered before paging, so `groupSort` is the place in the whole list: with ten rows a page,
    // the second page starts at 11.
    const rows = groups.map(({ id, groupName }, index) => ({ id, groupName, groupSort: index + 1, source: kind === 'store' ? kind : null }))
    return pageFrom1(rows, call.query)
  }),
  [`POST /${path}/create`]: answers<typeof 新建分组, { storeId?: string; groupName: string }>((call) => {
    needs(call, kinds[kind].create)
    const [kitchen, storeId] = [kitchenOf(call), storeFor(call, kind, call.body.storeId)]
    const others = groupsOf(call, storeId)
    if (others.length >= 50) throw new Refusal(4003, '最多50个分组')
    // `checkedName` runs before `nextId`, so a refused name uses up no id.
    kitchen.groups.push({ groupName: checkedName(others, call.body.groupName), id: nextId(kitchen), storeId })
  }),
  [`POST /${path}/updateName`]: answers<typeof 更新分组名称>((call) => {
    const group = groupToChange(call, kind, call.body.id)
    const others = groupsOf(call, group.storeId).filter((one) => one !== group)
    group.groupName = checkedName(others, call.body.groupName)
  }),
  [`POST /${sortPath}/updateGroupSort`]: answers<typeof 拖动分组排序>((call) => {
    const { groups } = kitchenOf(call)
    const from = groups.indexOf(groupToChange(call, kind, call.body.sourceGroupId))
    const to = groups.indexOf(groupToChange(call, kind, call.body.targetGroupId))
    // The inner splice removes the group first, then it goes in at the target's old index. In A B
    // C D, dragging A onto C gives B C A D, and dragging D onto B gives A D B C.
    groups.splice(to, 0, ...groups.splice(from, 1))
  }),
  [`DELETE /${path}/batchDelete`]: answers<typeof 删除商家菜谱分组, { ids: ServerId[] }>((call) => {
    const kitchen = kitchenOf(call)
    // Every id is checked before anything is removed, so one bad id refuses the whole batch.
    const gone = call.body.ids.map((id) => groupToChange(call, kind, id).id)
    kitchen.groups = kitchen.groups.filter(({ id }) => !gone.includes(id))
    // Covers recipes in the recycle bin too, so none keeps the id of a deleted group.
    for (const recipe of kitchen.recipes) recipe.groupIds = recipe.groupIds.filter((id) => !gone.includes(id))
  }),
})

export const groupHandlers: Handlers[] = [
  handlersOf('merchant', 'recipe/merchant/recipe/group'),
  handlersOf('store', 'recipe/v2/store/recipe/group', 'recipe/store/recipe/group'),
  {
    'POST /recipe/v2/store/recipe/group/select': answers<typeof selectGroup>((call) => {
      const groupIds = call.body.groupIds.map(Number)
      if (groupIds.some((id) => !kitchenOf(call).groups.some((group) => group.id === id))) throw new Refusal(4040, '分组不存在')
      // Replaces the whole list, so an empty one takes the recipe out of all groups. `change`
      // refuses a recipe outside the caller's scope before the assignment happens.
      change(call, recipeOf(call, call.body.recipeId)).groupIds = groupIds
    }),
  },
]
