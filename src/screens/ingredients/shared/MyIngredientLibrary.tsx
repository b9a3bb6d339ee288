/*
 * Shows the merchant's seasonings and foods in two tabs, with a button for adding an item if the
 * user has the right to. The screen holds a ref to each tab and reloads both lists through their
 * handleRefresh. That happens when needRefresh turns from false to true and after a new item is
 * saved.
 */
import { useEffect, useEffectEvent, useRef, useState } from 'react'

import { FloatingButton } from '@/components/buttons/FloatingButton'
import { useRight } from '@/components/hooks/useRight'
import { Page } from '@/components/page/Page'
import { renderTabBar } from '@/components/page/renderTabBar'
import { Auth } from '@/core/auth'
import { navigate } from '@/core/navigation'
import { translate } from '@/i18n/translate'
import { TabView } from '@/platform/views/TabView'
import { IngredientTypeEnum } from '@/services/recipes/ingredients'
import { useMerchantId } from '@/store/useMerchantId'

import { beginAddition } from '../adding/drafts'
import { type LibraryTab, MyIngredientLibraryTabView } from '../library/MyIngredientLibraryTabView'

/** The merchant's own seasonings and foods. Both lists load anew each time that `needRefresh` turns true, and on return. */
export function MyIngredientLibrary({ needRefresh = false }: { needRefresh?: boolean }) {
  const merchantId = useMerchantId()
  const mayAdd = useRight(Auth.新建食材)
  const [index, setIndex] = useState(0)
  const seasonings = useRef<LibraryTab>(null)
  const foods = useRef<LibraryTab>(null)
  const routes = [
    { key: 'first', title: translate('调料'), kind: IngredientTypeEnum.Seasoning },
    { key: 'second', title: translate('食材'), kind: IngredientTypeEnum.Ingredient },
  ]

  // A tab that isn't mounted has a null ref and is skipped.
  const refresh = () => {
    seasonings.current?.handleRefresh()
    foods.current?.handleRefresh()
  }
  // Starts with the first value of the prop, so a screen that mounts with needRefresh already true
  // doesn't refresh on top of the first load.
  const wasNeeded = useRef(needRefresh)
  const refreshNow = useEffectEvent(refresh)
  // Going from false to true refreshes; staying true does nothing; going back to false merely arms
  // the next refresh.
  useEffect(() => {
    if (needRefresh && !wasNeeded.current) refreshNow()
    wasNeeded.current = needRefresh
  }, [needRefresh])

  const add = () => {
    // The draft takes the kind of the open tab: index 0 begins a seasoning, index 1 a food.
    beginAddition({ ingredientType: routes[index]!.kind })
    navigate('InputIngredientName', { onSaveSuccess: refresh })
  }

  return (
    <Page>
      <TabView
        navigationState={{ index, routes }}
        onIndexChange={setIndex}
        animationEnabled={false}
        renderTabBar={renderTabBar}
        renderScene={({ route }) => (
          <MyIngredientLibraryTabView
            ref={route.key === 'first' ? seasonings : foods}
            ingredientType={route.kind}
            merchantId={merchantId}
            onReturn={needRefresh}
          />
        )}
      />
      {mayAdd && <FloatingButton label={translate('新建食材')} onPress={add} />}
    </Page>
  )
}
