/*
 * Draws a recipe's picture at the size the caller gives, or a placeholder when there is no address
 * for it, and lays up to three marks over it. The marks are independent of each other and have
 * places of their own: draft at the top left, trained at the top right, disabled along the bottom.
 */
import { StyleSheet, View } from 'react-native'

import { AccentGradient } from '@/components/basics/AccentGradient'
import { Picture } from '@/components/basics/Picture'
import { Text } from '@/components/basics/Text'
import { PAGE_COLOR } from '@/components/basics/theme'
import { translate } from '@/i18n/translate'
import { generateQiNiuFullUrl } from '@/services/fileStorage'
import type { RecipeListItem } from '@/services/recipes/library'
import { useStore } from '@/store/useStore'

type Props = { recipe: Pick<RecipeListItem, 'recipeImage' | 'recipeStatus' | 'enabled' | 'fromType'>; width: number; height: number }

/** A recipe's picture in a list, with the marks of a draft, of a disabled and of a trained recipe. */
export function RecipeCover({ recipe: { recipeImage, recipeStatus, enabled, fromType }, width, height }: Props) {
  // The address is built inside the store's selector, so it is worked out again as the store
  // changes. Width and height go into the request as well as into the style, which ties the
  // picture asked for to the size shown.
  const uri = useStore(() => generateQiNiuFullUrl(recipeImage, { mode: 1, width, height }))
  // The marks follow the picture because later siblings are drawn on top. `enabled` is compared
  // with false itself, so a recipe that does not say whether it is enabled gets no disabled mark.
  return (
    <View style={[styles.frame, { width, height }]}>
      {uri ? (
        <Picture source={{ uri }} style={{ width, height }} />
      ) : (
        <Picture source={require('@/assets/pictures/recipe_placeholder.png')} style={styles.placeholder} />
      )}
      {recipeStatus === -1 && (
        <AccentGradient style={styles.draft}>
          <Text style={styles.mark}>{translate('草稿')}</Text>
        </AccentGradient>
      )}
      {fromType === 1 && (
        <View style={styles.trained}>
          <Picture source={require('@/assets/pictures/recipe_trained.png')} style={styles.badge} />
        </View>
      )}
      {enabled === false && (
        <Text numberOfLines={1} style={[styles.mark, styles.disabled]}>
          {translate('停用（状态）')}
        </Text>
      )}
    </View>
  )
}

/**
 * `overflow: 'hidden'` cuts the picture and the marks to the frame's rounded corners. The smaller
 * placeholder is centred by the frame, while the marks are positioned absolutely and do not shift
 * it.
 */
const styles = StyleSheet.create({
  frame: { alignItems: 'center', justifyContent: 'center', borderRadius: 8, backgroundColor: PAGE_COLOR, overflow: 'hidden' },
  placeholder: { width: 48, height: 48 },
  mark: { color: '#fff', fontSize: 11, lineHeight: 20 },
  draft: { position: 'absolute', top: 0, left: 0, paddingHorizontal: 8, borderBottomRightRadius: 8 },
  trained: { position: 'absolute', top: 2, right: 2 },
  badge: { width: 24, height: 24 },
  disabled: { position: 'absolute', left: 0, right: 0, bottom: 0, backgroundColor: 'rgba(0, 0, 0, 0.55)', textAlign: 'center' },
})
