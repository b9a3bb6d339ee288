/*
 * Offers two libraries side by side, the official one and the merchant's, each as a PickerTab with
 * its own search, shelves and handling of typed names. The shelves come from the recipe store,
 * while searches go to the server. In the official tab a typed name goes straight to onSelect,
 * after a question about its kind if the caller set none. In the merchant's tab it becomes a draft
 * that the add form completes.
 */
import { useNavigation } from '@react-navigation/native'
import { useLayoutEffect, useRef, useState } from 'react'
import { View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

import { IconFont } from '@/components/basics/Icon'
import { GREEN_COLOR } from '@/components/basics/theme'
import type { SearchBarHandle } from '@/components/forms/SearchBar'
import { useAction } from '@/components/hooks/useAction'
import { EmptyView } from '@/components/page/EmptyView'
import { Page } from '@/components/page/Page'
import { renderTabBar } from '@/components/page/renderTabBar'
import { showFailure } from '@/components/popups/showFailure'
import { goBack, navigate, type ScreenProps } from '@/core/navigation'
import { translate } from '@/i18n/translate'
import { TabView } from '@/platform/views/TabView'
import { dataOf } from '@/services/http/dataOf'
import {
  AutoEnum,
  CustomizedEnum,
  type IngredientType,
  IngredientTypeEnum,
  queryCustomIngredientList,
  queryExistInSystemLibrary,
  querySystemIngredientLibrary,
} from '@/services/recipes/ingredients'
import { useMerchantId } from '@/store/useMerchantId'
import { useStore } from '@/store/useStore'

import { beginAddition, draftOfOfficial, feedingOf } from '../adding/drafts'
import { isOfficial, Legend, OriginDot } from '../choosing/marks'
import { ingredientTypeEnumToChinese } from '../shared/ingredientLabels'
import { type PickerParams, PickerTab } from './PickerTab'

const { Ingredient, Seasoning } = IngredientTypeEnum

/**
 * One element shared by the legends and the chip marks of both tabs.
 */
const pot = <IconFont name="pot" size={12} color={GREEN_COLOR} />

/** Picks from the official library or from the merchant's. */
export function SelectIngredient({ route: { params } }: ScreenProps<'SelectIngredient'>) {
  const [index, setIndex] = useState(0)
  const merchantId = useMerchantId()
  const { top } = useSafeAreaInsets()
  const navigation = useNavigation()
  // A picker of one kind shows the navigation header with that kind in the title. Without a kind
  // the header is hidden, and a spacer as high as the top inset keeps the tabs below the status
  // bar.
  const hasHeader = params.ingredientType !== undefined
  const title = translate('选择{{slot0}}', { slot0: ingredientTypeEnumToChinese(params.ingredientType) })
  // A layout effect sets the options before the screen is painted, so the header doesn't appear
  // and then vanish.
  useLayoutEffect(() => navigation.setOptions({ title, headerShown: hasHeader }), [navigation, title, hasHeader])

  const routes = [
    { key: 'official', title: translate('官方食材库') },
    { key: 'merchant', title: translate('商家食材库') },
  ]
  // The merchant's tab is keyed by merchantId: another merchant mounts it anew, so the typed text
  // and the chosen items of the former one are not carried over.
  return (
    <Page header={!hasHeader && <View style={{ height: top }} />}>
      <TabView
        navigationState={{ index, routes }}
        onIndexChange={setIndex}
        renderTabBar={renderTabBar}
        renderScene={({ route }) =>
          route.key === 'official' ? (
            <OfficialIngredient params={params} />
          ) : (
            <PersonalIngredient key={merchantId} params={params} merchantId={merchantId} />
          )
        }
      />
    </Page>
  )
}

/** A typed name is handed back unsaved. */
function OfficialIngredient({ params }: { params: PickerParams }) {
  const { ingredientType: kind, onSelect } = params
  const { normalSeasoning, normalIngredients, autoSupportList } = useStore(({ recipe }) => recipe)
  const { isInFront } = useAction()

  // With a known kind the name is handed back at once. Without one, SetMaterialInfo asks for it
  // and calls handBack, whose goBack is followed by that screen's own, so the question and the
  // picker both close.
  const create = (ingredientName: string) => {
    const handBack = (ingredientType: IngredientType) => {
      onSelect([{ ingredientCode: '', ingredientName, ingredientType, custom: true }])
      goBack()
    }
    // The front check covers the direct path; on the other path SetMaterialInfo makes the same
    // check before it calls back.
    if (kind === undefined) navigate('SetMaterialInfo', { ingredientName, callback: handBack })
    else if (isInFront()) handBack(kind)
  }

  // Seasonings that the device feeds come first. Filtering twice keeps the stored order within
  // each half: a (manual), b (auto), c (auto) becomes b, c, a.
  return (
    <PickerTab
      params={params}
      search={querySystemIngredientLibrary}
      create={{ textOf: (newKeyword) => translate('直接选择“{{newKeyword}}”', { newKeyword }), onPress: create }}
      shelves={[
        kind !== Ingredient && {
          title: translate('常用调料'),
          rows: [...normalSeasoning.filter(({ auto }) => auto), ...normalSeasoning.filter(({ auto }) => !auto)],
          legend: <Legend entries={[{ mark: pot, meaning: translate('设备自动投放') }]} />,
          marksOf: ({ ingredientCode }) => autoSupportList.includes(ingredientCode) && pot,
        },
        kind !== Seasoning && { title: translate('常用食材'), rows: normalIngredients },
      ]}
    />
  )
}

/** When the check fails the name counts as a new one. */
const officialNamed = (ingredientName: string) =>
  queryExistInSystemLibrary({ ingredientName })
    .then(dataOf)
    .catch((failure) => showFailure(failure, translate('请求出错')))

/** A typed name is added to the merchant's library. */
function PersonalIngredient({ params, merchantId }: { params: PickerParams; merchantId?: string }) {
  const { ingredientType: kind } = params
  const { customSupportSeasons, customIngredients, autoSupportList, recipeData } = useStore(({ recipe }) => recipe)
  // Such an account can search and pick here but gets no row for adding a typed name.
  const isStoreAccount = useStore(({ user }) => user.门店子账号)
  const searchBar = useRef<SearchBarHandle>(null)
  const { run } = useAction()
  // Must stay below the hooks, because React needs the same hooks to run on each render, whether
  // or not the device supports the library.
  if (!recipeData.supportCustomIngredient) return <EmptyView emptyText={translate('当前设备不支持商家食材库')} />

  const create = (ingredientName: string) =>
    run(async (wait) => {
      // A failed check is reported and yields undefined, so the code goes on as for a name that
      // the official library doesn't have.
      const official = await wait(officialNamed(ingredientName))
      // The official item's own kind wins over the kind the picker was opened for; Seasoning is
      // the last resort when neither is known.
      const ingredientType = official?.ingredientType ?? kind ?? Seasoning
      // A known name takes its draft from the official item. A new one is marked as custom and
      // counts as automatic where feedingOf has no answer for the kind.
      const draft = official
        ? draftOfOfficial(official, ingredientType)
        : { ingredientName, ingredientType, customized: CustomizedEnum.Custom, auto: feedingOf(ingredientType) ?? AutoEnum.Auto }
      // The draft has to be stored before the form opens, since the form shows it.
      beginAddition({ ...draft, combinationCode: recipeData.deviceProduct?.combinationCode ?? null })
      // Leaving the form unsaved empties the search bar. The optional call covers a bar that is
      // gone by then.
      navigate('AddCustomIngredient', { isGoBack: true, ingredientType: kind, callback: () => searchBar.current?.clear() })
    })

  // Checked for a picker of one kind only. With both kinds on offer the shelves stay in use, and
  // an empty one simply isn't drawn.
  const isEmpty = kind !== undefined && !(kind === Ingredient ? customIngredients : customSupportSeasons).length
  const legend = [
    { mark: <OriginDot official={false} />, meaning: translate('自定义') },
    { mark: <OriginDot official />, meaning: translate('官方') },
    { mark: pot, meaning: translate('设备自动投放') },
  ]
  // The merchantId is added to each search, which keeps the results to this merchant's library.
  // When isEmpty is true the empty view also takes the place of the presets, but typing still
  // searches.
  return (
    <PickerTab
      params={params}
      searchBar={searchBar}
      search={(query) => queryCustomIngredientList({ ...query, merchantId })}
      create={
        isStoreAccount ? undefined : { textOf: (newKeyword) => translate('直接添加“{{newKeyword}}”', { newKeyword }), onPress: create }
      }
      emptyView={isEmpty && <EmptyView emptyText={translate('{{slot0}}为空', { slot0: ingredientTypeEnumToChinese(kind) })} />}
      shelves={[
        kind !== Ingredient && {
          title: translate('我的调料'),
          rows: customSupportSeasons,
          legend: <Legend entries={legend} />,
          // A chip can carry two marks: the pot if the device feeds the item, and a dot that tells
          // official items from the merchant's own.
          marksOf: (row) => (
            <>
              {autoSupportList.includes(row.ingredientCode) && pot}
              <OriginDot official={isOfficial(row)} />
            </>
          ),
        },
        kind !== Seasoning && { title: translate('我的食材'), rows: customIngredients },
      ]}
    />
  )
}
