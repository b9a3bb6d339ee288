/*
 * Gathers what the sandbox needs to play the recipe endpoints: handlers, starting records, a
 * storage file and English texts. Fixed catalogues are answered here, while the handlers that read
 * or change kitchens come from the sibling modules and are joined in `business`. Those modules
 * refuse calls with Chinese messages, and `english` holds the translations keyed by that same
 * text. The service functions are imported as types only, so none of their code runs here.
 */
import type { getDeviceListFilter } from '@/services/recipes/combinations'
import type { getAllEnabledCuisines, queryTags } from '@/services/recipes/recipe'
import type { getAllAttributes } from '@/services/recipes/units'

import { answers, type Handlers, serves } from '../frame/answers'
import type { Family } from '../frame/family'
import { pageFrom0 } from '../frame/paging'
import { actionHandlers } from './actions'
import { cuisines, tags } from './attributes'
import { combinationList } from './combinations'
import { conversionHandlers } from './conversion'
import { groupHandlers } from './groups'
import { ingredientHandlers } from './ingredients'
import { listHandlers } from './lists'
import { sharingHandlers } from './sharing'
import { unitHandlers } from './units'

/**
 * Cuisines are returned whole, whereas tags go through `pageFrom0` and so depend on the paging
 * values in the query.
 */
const catalogues: Handlers = {
  'GET /recipe/system/attribute/getAllAttributes': answers<typeof getAllAttributes>(() => [
    { key: 'CUSTOM_SERVICE_PHONE', value: '4008001234' },
  ]),
  'GET /recipe/product/combination/v3/list': answers<typeof getDeviceListFilter>(combinationList),
  'GET /recipe/sys/cuisine/getAllEnabledCuisines': answers<typeof getAllEnabledCuisines>(() => cuisines),
  'GET /recipe/sys/tag/number/query': answers<typeof queryTags, { size: number }>(({ query }) => pageFrom0(tags, query)),
}

/**
 * `kitchens` starts as an empty map because `kitchenIn` creates and fills each kitchen when it is
 * first asked for. `groupHandlers` is spread since it is an array of handler maps, not a single
 * one. In the texts, `{}` stands where the message has a number: "最多50个分组" belongs to "最多{}个分组".
 * Rewording a refusal therefore means changing its key here too.
 */
export const recipes: Family = {
  records: { kitchens: () => new Map(), compileTime: () => 2000 },
  business: [
    catalogues,
    unitHandlers,
    listHandlers,
    actionHandlers,
    ...groupHandlers,
    sharingHandlers,
    conversionHandlers,
    ingredientHandlers,
  ],
  storage: { 'GET /recipe_studio_users.json': serves(() => ({ recipeStudioUsers: ['noodle'] })) },
  english: {
    克: 'g',
    千克: 'kg',
    盎司: 'oz',
    磅: 'lb',
    菜谱不存在: 'This recipe does not exist',
    规格不存在: 'This spec does not exist',
    设备组合不存在: 'This device combination does not exist',
    没有该菜谱的修改权: 'You may not change this recipe',
    菜系不存在: 'This cuisine does not exist',
    标签不存在: 'This tag does not exist',
    '菜谱编译异常，请联系客服': 'The recipe could not be compiled. Please call customer service',
    '烹饪步骤缺少结束步骤，请先完成录制': 'The cooking steps have no end. Please finish the recording first',
    分组不存在: 'This group does not exist',
    分组名称不能为空: 'Please enter a name for the group',
    '分组名称最多{}个字': 'The name of a group has at most {} characters',
    该分组已存在: 'This group already exists',
    '最多{}个分组': 'At most {} groups',
    分享对象不存在: 'This space does not exist',
    该菜谱不可分享: 'This recipe cannot be shared',
    没有可转换的规格: 'No spec can be converted',
    '出品量超出目标设备上限{}千克': 'The target device takes at most {} kg',
    用料不存在: 'This ingredient does not exist',
    用料名称不能为空: 'Please enter a name for the ingredient',
    该用料已存在: 'This ingredient already exists',
    用料信息不完整: 'The ingredient is incomplete',
    用料编码有误: 'The code of the ingredient is wrong',
    '该用料已被菜谱使用，无法删除': 'A recipe uses this ingredient, so it cannot be deleted',
  },
}
