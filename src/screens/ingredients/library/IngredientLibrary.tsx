import { useNavigation } from '@react-navigation/native'
import { useEffect } from 'react'
import { StatusBar } from 'react-native'

import { useIsInFront } from '@/components/hooks/useIsInFront'
import { useTitle } from '@/components/page/useTitle'
import type { ScreenProps } from '@/core/navigation'
import { translate } from '@/i18n/translate'

import { MyIngredientLibrary } from '../shared/MyIngredientLibrary'

/** The library as a screen of its own. */
export function IngredientLibrary({ route }: ScreenProps<'MyIngredientLibrary'>) {
  const needRefresh = route.params?.needRefresh
  const navigation = useNavigation()
  const isInFront = useIsInFront()
  useTitle(translate('食材库'))
  useEffect(() => {
    if (isInFront) StatusBar.setBarStyle('dark-content')
  }, [isInFront])
  useEffect(() => {
    if (needRefresh) navigation.setParams({ needRefresh: false } as never)
  }, [navigation, needRefresh])
  return <MyIngredientLibrary needRefresh={needRefresh} />
}
