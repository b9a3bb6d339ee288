/*
 * Covers the screens that show or edit a recipe's lanes. Each case goes through loaded, which
 * finds the recipe by name in the sandbox world, fills the store with its detail and record, and
 * only then yields the route's parameters.
 */
import { TYPES } from '@/services/recipes/laneSteps'

import { recipeNamed } from '../../sandbox/recipes/kitchens'
import type { RouteCases, Samples } from '../RouteCases'

/** Loads a recipe's program, as whoever opens the lanes does, and then gives the route's parameters. */
const loaded =
  <const Params>(name: string, params: Params) =>
  async ({ world }: Samples) => {
    const { dispatch } = jest.requireActual<typeof import('@/core/state')>('@/core/state')
    const { act } = jest.requireActual<typeof import('@testing-library/react-native/pure')>('@testing-library/react-native/pure')
    const { recipeId, specs } = recipeNamed(world, name)
    // Wrapping both dispatches in an awaited act lets React apply the updates they cause before
    // the parameters are returned.
    await act(async () => {
      await dispatch({ type: 'recipe/getDetail', payload: { recipeId } })
      // Uses the recipe's first spec, so a recipe named here must have at least one; otherwise
      // reading specId throws.
      await dispatch({ type: 'record/init', payload: { recipeId, specId: specs[0]!.specId } })
    })
    // The spread comes last, so a recipeId among the given parameters would replace the one looked
    // up.
    return { recipeId, ...params }
  }

const newStep = { init: true, item: { index: 0, pointTime: 0 }, onSave() {} }

export const cases: RouteCases = {
  RecipeRecord: [
    { params: loaded('控温宫保鸡丁', {}), shows: '闻到香味后下鸡丁' },
    { params: loaded('菜盒青椒肉丝', { disabled: true }), shows: '自动投放一号菜盒' },
  ],
  AddOrEditStep: [
    { params: loaded('滚筒炒面', { ...newStep, type: TYPES.DEVICE }), shows: '锅体角度' },
    { params: loaded('菜盒青椒肉丝', { ...newStep, type: TYPES.FEEDBOX }), shows: '三号菜盒' },
  ],
  PotSettingFullPage: { params: loaded('香煎豆腐', { controlType: 'temperature', defaultData: { cookScene: '2' } }), shows: '150°C' },
  SelectCookScene: { params: loaded('控温宫保鸡丁', { onSelect() {} }), shows: '焖烧' },
}
