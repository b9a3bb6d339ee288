/*
 * Loads one recipe and shows it as scrollable sections, with a footer that depends on where it was
 * opened from. The outer component owns loading, reloading and the empty page; the inner one
 * exists only once there is data and holds the chosen spec. That spec is passed to every section,
 * so switching it in the summary changes ingredients, preparation and steps together. Recipes of
 * the mall get a purchase bar, others the actions and bar from useOwnActions.
 */
import { useState } from 'react'
import { StatusBar } from 'react-native'

import { useLoad } from '@/components/hooks/useLoad'
import { useNews } from '@/components/hooks/useNews'
import { useRight } from '@/components/hooks/useRight'
import { CustomHeader } from '@/components/page/CustomHeader'
import { EmptyView } from '@/components/page/EmptyView'
import { Page } from '@/components/page/Page'
import { Auth } from '@/core/auth'
import { EVENT_RECIPE_PASSED } from '@/core/eventBus'
import { Failure } from '@/core/Failure'
import type { ParamsOf, ScreenProps } from '@/core/navigation'
import { tip } from '@/core/popup'
import { translate } from '@/i18n/translate'
import { useWindowHeight } from '@/platform/views/windowHeight'
import { useIsolationMode } from '@/screens/recipes/shared/useIsolationMode'
import { dataOf } from '@/services/http/dataOf'
import { getStoreRecipeDetail } from '@/services/recipes/mall'
import { getRecipeDetail, type RecipeData } from '@/services/recipes/recipe'
import { isSameId, type ServerId } from '@/services/recipes/ServerId'
import type { RecipeSpec } from '@/services/recipes/specs'
import { useStore } from '@/store/useStore'

import { readRecipe } from '../shared/recipeQueue'
import { useUnitSystem } from '../shared/useUnitSystem'
import { CookSection } from './CookSection'
import { IngredientSection } from './IngredientSection'
import { PrepareSection } from './PrepareSection'
import { PurchaseBar } from './PurchaseBar'
import { RecipeSummary } from './RecipeSummary'
import { type Section, SectionScroll } from './SectionScroll'
import { useOwnActions } from './useOwnActions'

/**
 * Own recipes are read through the recipe queue under their id, those of the mall directly.
 * isOfMall only picks the request and is kept out of what is sent. An answer without a recipe is
 * turned into a failure, so the page never gets empty data.
 */
async function getDetail({ isOfMall, ...asked }: { recipeId: ServerId; storeId?: string; isOfMall: boolean }): Promise<RecipeData> {
  const recipe = dataOf(await (isOfMall ? getStoreRecipeDetail(asked) : readRecipe(asked.recipeId, () => getRecipeDetail(asked))))
  if (!recipe) throw new Failure()
  return recipe
}

/**
 * A missing upShelf counts as not on sale, while a missing isDelete doesn't count as deleted.
 */
const isOnSale = ({ upShelf, isDelete }: RecipeData) => Boolean(upShelf) && isDelete !== 1

/** One recipe to read: the merchant's own, or one of the mall. */
export function RecipeDetail({ route: { params } }: ScreenProps<'RecipeDetail'>) {
  const { recipeId, from } = params
  const isOfMall = from === 'Store'
  const storeId = useStore(({ user }) => user.storeInfo.store_id) ?? undefined
  const { isIsolated } = useIsolationMode()
  const paddingBottom = useWindowHeight() / 8

  // Only a tip: the recipe is still shown, but without the purchase bar, which needs isOnSale too.
  const onData = (loaded: RecipeData) => void (isOfMall && !isOnSale(loaded) && tip(translate('菜谱已下架')))
  const page = useLoad(getDetail, { recipeId, storeId, isOfMall }, { onReturn: true, onData, fallback: translate('获取菜谱详情失败') })
  // A recipe that has just passed its test is formal at once, so that editing it asks first even before it is read again.
  useNews(EVENT_RECIPE_PASSED, (passed) => void (page.data && isSameId(passed, recipeId) && page.accept({ recipeStatus: 0 })))

  // Data already loaded stays on screen during a reload; isSettled tells the sections that it may
  // still change.
  if (page.data)
    return <Recipe recipe={page.data} params={params} isIsolated={isIsolated} isSettled={!page.loading} onChanged={page.reload} />
  return (
    <Page background="#fff" header={<CustomHeader />}>
      <EmptyView type={page.emptyType} onReloadPress={page.reload} style={{ paddingBottom }} />
    </Page>
  )
}

type Props = { recipe: RecipeData; params: ParamsOf<'RecipeDetail'>; isIsolated?: boolean; isSettled: boolean; onChanged: () => void }

function Recipe({ recipe, params, isIsolated, isSettled, onChanged }: Props) {
  const isOfMall = params.from === 'Store'
  const 制度 = useUnitSystem()
  const [chosen, setChosen] = useState<RecipeSpec>()
  // Looked up by id in the current recipe instead of using the stored object, so a reload brings
  // fresh contents for the same choice. If spec 7 was chosen and the reloaded recipe has only 5
  // and 9, the page falls back to 5.
  const spec = recipe.recipeSpecs?.find(({ specId }) => isSameId(specId, chosen?.specId)) ?? recipe.recipeSpecs?.[0]

  // The keys are those of the sections, which the filter below relies on. These rights limit only
  // recipes from outside the mall; a mall recipe shows all four sections.
  const mayRead = {
    recipe: true,
    ingredient: useRight(Auth.食材清单),
    prepare: useRight(Auth.备菜信息),
    steps: useRight(Auth.自动烹饪步骤),
  }
  const sections: Section[] = [
    {
      key: 'recipe',
      title: translate('菜谱'),
      content: <RecipeSummary recipe={recipe} spec={spec} 制度={制度} onChangeSpec={setChosen} />,
    },
    { key: 'ingredient', title: translate('用料'), content: <IngredientSection spec={spec} 制度={制度} /> },
    { key: 'prepare', title: translate('备菜'), content: <PrepareSection recipePreparations={spec?.recipePreparations} /> },
    { key: 'steps', title: translate('烹饪'), content: <CookSection recipe={recipe} spec={spec} from={params.from} /> },
  ]

  // Called for mall recipes as well, because hooks must run in the same order on every render;
  // their bar and menu are simply not used then.
  const { onMorePress, bar } = useOwnActions(recipe, { isReadOnly: params.from === 'OrgManager', isIsolated, onChanged })
  // The right has to stay on the left of &&: behind isOnSale the hook would be skipped for some
  // recipes, and React's order of hooks would break when a reload changes the result.
  const mayBuy = useRight(Auth.购买菜谱) && isOnSale(recipe)
  const footer = isOfMall ? mayBuy && <PurchaseBar recipe={recipe} selection={params} isIsolated={isIsolated} /> : bar

  return (
    <Page background="#fff" footer={footer}>
      <StatusBar barStyle="dark-content" />
      <SectionScroll
        sections={sections.filter(({ key }) => isOfMall || mayRead[key])}
        isSettled={isSettled}
        onMore={isOfMall ? undefined : onMorePress}
      />
    </Page>
  )
}
