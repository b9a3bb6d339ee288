/*
 * Cases that open the routes for recipes in natural language and for cooking terms, each with a
 * text the loaded screen must show. Ids are looked up by name in the sandbox's world when a case
 * runs.
 */
import { dispatch } from '@/core/state'

import { recipeNamed } from '../../sandbox/recipes/kitchens'
import type { RouteCases, Samples } from '../RouteCases'

const recipe = ({ world }: Samples, name = '宫保鸡丁') => ({ recipeId: recipeNamed(world, name).recipeId })

/**
 * The detail is loaded into the store before the route opens, since the test awaits the params
 * before it navigates.
 */
async function held(samples: Samples) {
  await dispatch({ type: 'recipe/getDetail', payload: recipe(samples) })
  return recipe(samples)
}

/**
 * A name that the glossary lacks throws here, before any screen opens.
 */
const termId = ({ world }: Samples, name: string) => world.glossary.techniques.find((technique) => technique.name === name)!.id

export const cases: RouteCases = {
  NaturalEditor: [
    { params: recipe, shows: '技法明细' },
    { params: (samples) => recipe(samples, '麻婆豆腐'), shows: '我是智能语言编写' },
  ],
  AIPrompt: { shows: '输入菜谱口味、菜系，生成菜谱' },
  NaturalEdit: { params: held, shows: '字号' },
  NaturalExample: { shows: '生成步骤' },
  NaturalDetail: { params: held, shows: '（标准份）' },
  NaturalTest: { shows: '180度' },
  TermList: { params: recipe, shows: '鸡丁滑油' },
  TermDetail: { params: (samples) => ({ termId: termId(samples, '收汁'), level: 'sys' }), shows: '加汤烧开' },
  TermEdit: { params: (samples) => ({ termId: termId(samples, '红油底'), level: 'merchant' }), shows: '底油' },
  TermTypeGroups: { params: { categoryType: 'merchant' }, shows: '川菜' },
  TermStepSettings: { params: { step: [{ category: 'Fire', id: 'power', value: 3000 }] }, shows: '3000w' },
}
