/*
 * Covers the recipe detail, editor and spec screens. Those opened on their own get a recipeId or
 * literal parameters, while those that rely on an already loaded recipe go through editing, which
 * puts the pork recipe in the store first. Ids are looked up by name in the sandbox world.
 */
import { dispatch } from '@/core/state'

import { goodsNamed } from '../../sandbox/mall/goods'
import { recipeNamed } from '../../sandbox/recipes/kitchens'
import type { RouteCases, Samples } from '../RouteCases'

/**
 * A function rather than a constant, because the world exists only once a case runs. Its result
 * serves both as route parameters and as the payload of recipe/getDetail.
 */
const pork = ({ world }: Samples) => ({ recipeId: recipeNamed(world, '糖醋里脊').recipeId })

/** For the screens that work on the recipe which the editor below them has loaded. */
const editing =
  <Params = undefined>(params?: Params) =>
  async (samples: Samples) => {
    // Awaited so that the load has finished before the screen gets its parameters.
    await dispatch({ type: 'recipe/getDetail', payload: pork(samples) })
    return params
  }

/**
 * RecipeDetail is opened on three kinds of recipe: one with feed-box details, one not yet recorded
 * and one from the store, where the id comes from the goods' own recipe.
 */
export const cases: RouteCases = {
  RecipeDetail: [
    { params: pork, shows: '菜盒信息' },
    { params: ({ world }) => ({ recipeId: recipeNamed(world, '新菜构思').recipeId }), shows: '未录制' },
    { params: ({ world }) => ({ recipeId: goodsNamed(world, '名厨番茄炒蛋').recipe.recipeId, from: 'Store' }), shows: '免费' },
  ],
  RecipeEdit: { params: pork, shows: '炸里脊' },
  RecipeCreate: { params: { createType: 'NaturalEditor' }, shows: '研发版炒菜机' },
  RecipeDevices: { shows: '滚筒炒菜机' },
  RecipeName: { params: { name: '红烧肉' }, shows: '菜谱名称' },
  RecipeDesc: { shows: '请填写菜谱简介...' },
  RecipeTag: { shows: '湘菜' },
  RecipePrepareMaterial: { params: editing(), shows: '调整备菜' },
  SpecManage: { params: editing(), shows: '中份' },
  SpecCreate: { params: editing(), shows: '输入0.2-5' },
  SpecCopy: { params: editing({ selectedSpec: { specId: 1, specName: '加大份' } }), shows: '加大份' },
  SpecIntelligent: { params: editing(), shows: /AI生成规格/ },
  SpecConvert: { params: editing(), shows: '请选择转换菜谱规格' },
  SpecCopyFromRecipe: { params: ({ world }) => ({ recipeId: recipeNamed(world, '猪肉水饺').recipeId }), shows: '大份' },
  SelectFromRecipe: { params: editing(), shows: '菜盒青椒肉丝' },
  EditSpecificationsName: { params: { onSave() {} }, shows: '请填写规格名称…' },
  TasteSetting: { params: { data: [], onSave() {} }, shows: '添加口味名称' },
  BuyRecipe: { params: { data: { recipeId: 7, recipeName: '红烧肉', goodsPrice: '12.50' } }, shows: '编号：7' },
}
