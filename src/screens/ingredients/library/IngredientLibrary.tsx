/*
 * Shows the merchant's ingredient library as a full screen and passes a refresh request from the
 * route on to it.
 */
import { useNavigation } from '@react-navigation/native'
import { useEffect } from 'react'

import { useDarkStatusBar } from '@/components/hooks/useDarkStatusBar'
import { useTitle } from '@/components/page/useTitle'
import type { ScreenProps } from '@/core/navigation'
import { translate } from '@/i18n/translate'

import { MyIngredientLibrary } from '../shared/MyIngredientLibrary'

/** The library as a screen of its own. */
export function IngredientLibrary({ route }: ScreenProps<'MyIngredientLibrary'>) {
  const needRefresh = route.params?.needRefresh
  const navigation = useNavigation()
  useTitle(translate('食材库'))
  useDarkStatusBar()
  // Lowers the flag once it has been rendered, so that a later navigation with true is a change
  // again. The effect then runs with false and does nothing.
  useEffect(() => {
    if (needRefresh) navigation.setParams({ needRefresh: false } as never)
  }, [navigation, needRefresh])
  return <MyIngredientLibrary needRefresh={needRefresh} />
}
