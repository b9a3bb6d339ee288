import { useEffect, useEffectEvent } from 'react'
import { StyleSheet, View } from 'react-native'

import { FILL } from '@/components/basics/theme'
import { useIsInFront } from '@/components/hooks/useIsInFront'
import { useLoad } from '@/components/hooks/useLoad'
import { useNews } from '@/components/hooks/useNews'
import { EmptyView } from '@/components/page/EmptyView'
import { EVENT_BACK_ONLINE } from '@/core/eventBus'
import { dispatch, getState } from '@/core/state'
import { translate } from '@/i18n/translate'
import { isSameId, type ServerId } from '@/services/recipes/ServerId'
import { useStore } from '@/store/useStore'

const isHeld = (recipeId: ServerId) => isSameId(getState().recipe?.recipeData.recipeId, recipeId)

/**
 * Reads the recipe that is being edited whenever its screen comes to the front, and again when a change has left open what the server
 * holds. Until that is known `shield` lies over the content, and nothing can be pressed.
 */
export function useFreshRecipe(recipeId: ServerId) {
  const isInFront = useIsInFront()
  const isStale = useStore(({ recipe }) => recipe.isStale)
  const isOpen = useStore(({ recipe }) => isSameId(recipe.recipeData.recipeId, recipeId))
  const read = () => dispatch({ type: 'recipe/getDetail', payload: { recipeId, from: isHeld(recipeId) ? 'Refresh' : undefined } })
  const { data, loading, failed, reload } = useLoad(read, recipeId, {
    ready: isInFront,
    tell: isOpen ? 'quiet' : 'tip',
    fallback: translate('获取菜谱详情失败'),
  })

  const readAgain = useEffectEvent(() => void (isInFront && reload()))
  useEffect(() => {
    if (isStale) readAgain()
  }, [isStale])
  useNews(EVENT_BACK_ONLINE, () => void (isStale && isInFront && reload()))

  const shield = isOpen && isStale && (
    <View style={[styles.shield, loading && styles.clear]}>
      <EmptyView type={loading ? 'loading' : 'reload'} onReloadPress={reload} />
    </View>
  )
  return { isOpen, isFresh: isOpen && !isStale, hasFailed: !loading && (failed || data === false), loading, shield }
}

const styles = StyleSheet.create({
  shield: { ...FILL, zIndex: 1, backgroundColor: '#fff' },
  clear: { backgroundColor: 'rgba(255, 255, 255, 0.8)' },
})
