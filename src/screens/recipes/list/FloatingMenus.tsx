/*
 * Draws up to two round popover buttons over the recipe list and works out how much empty space
 * the list needs beneath them. The hook and the component each read the same three rights, so a
 * right that adds or removes a button has to be handled in both. Positions come from shared
 * constants, and a visible notice raises buttons and list room by the same amount. The parent
 * calls the hook, hands its number to the list and passes the same `hasNotice` to the component.
 */
import { useEffect } from 'react'
import { StyleSheet } from 'react-native'

import { Picture } from '@/components/basics/Picture'
import { PlusDisc } from '@/components/buttons/FloatingButton'
import { useRight } from '@/components/hooks/useRight'
import { PopoverProvider } from '@/components/popups/menus/PopoverProvider'
import { Auth } from '@/core/auth'
import { navigate, type ParamsOf } from '@/core/navigation'
import { dispatch } from '@/core/state'
import { translate } from '@/i18n/translate'
import { useAiState } from '@/screens/recipe-editor/shared/useAiState'

import { menuPictures } from '../shared/menuPictures'

/**
 * Distances from the bottom edge. The lower button is 48 high and ends at 20 + 48 = 68, so 76
 * leaves a gap of 8 between the two.
 */
const CREATE_BOTTOM = 20
const ASSIGN_BOTTOM = 76
/** By this much the buttons make way for the notice of a conversion. */
const NOTICE_ROOM = 52

/** The room that the list leaves below its rows, so that no button covers one. */
export function useRoomForMenus(hasNotice: boolean) {
  const mayAssign = useRight(Auth.分配菜谱)
  const mayRemove = useRight(Auth.移除菜谱)
  const mayCreate = useRight(Auth.创建菜谱)
  // With none of the three rights no button is drawn, so the plain 50 is returned whatever
  // `hasNotice` says. The rights are read into constants first because hooks must run on each
  // render, which a short-circuited `||` would prevent.
  if (!mayAssign && !mayRemove && !mayCreate) return 50
  // The 60 is the button's height of 48 plus 12 of clearance above the topmost one. With the upper
  // button and a notice this gives 76 + 60 + 52 = 188; with the create button alone and no notice,
  // 20 + 60 = 80.
  return (mayAssign || mayRemove ? ASSIGN_BOTTOM : CREATE_BOTTOM) + 60 + (hasNotice ? NOTICE_ROOM : 0)
}

/**
 * Dispatches the reset before navigating, so it is on its way before the `RecipeCreate` screen
 * opens. The conversion entry does not pass through here.
 */
function handleCreateNew(createType: ParamsOf<'RecipeCreate'>['createType']) {
  dispatch({ type: 'recipe/resetData' })
  navigate('RecipeCreate', { createType })
}

type Props = {
  hasNotice: boolean
  /** Absent while the merchant may not convert recipes. */
  onConvert?: () => void
}

/** The round buttons over the list: one hands recipes to organisations and takes them back, the other makes new ones. */
export function FloatingMenus({ hasNotice, onConvert }: Props) {
  const mayAssign = useRight(Auth.分配菜谱)
  const mayRemove = useRight(Auth.移除菜谱)
  const mayCreate = useRight(Auth.创建菜谱)
  const { pass: aiPass } = useAiState({ missDevicePass: true })
  // Copies the answer into the store on mount and whenever it changes. `void` keeps the dispatch's
  // result from being returned, since React would take it for the effect's cleanup.
  useEffect(() => void dispatch({ type: 'app/getAIpass', payload: { aiPass } }), [aiPass])
  const lift = hasNotice ? NOTICE_ROOM : 0

  // An entry whose condition fails leaves a falsy value in `buttons` instead of shortening the
  // array. With both rights the upper button is labelled for assigning; the recall label is used
  // when only that right is held.
  return (
    <>
      {(mayAssign || mayRemove) && (
        <PopoverProvider
          {...upwards}
          accessibilityLabel={translate(mayAssign ? '分配菜谱' : '回收菜谱')}
          buttons={[
            mayAssign && {
              title: translate('分配菜谱'),
              customIcon: menuPictures.assign,
              onPress: () => navigate('BatchOperation', { type: 'Assign' }),
            },
            mayRemove && {
              title: translate('回收菜谱'),
              customIcon: menuPictures.recall,
              onPress: () => navigate('BatchOperation', { type: 'Remove' }),
            },
          ]}
          style={[styles.round, styles.floating, { bottom: ASSIGN_BOTTOM + lift }]}
        >
          <Picture source={require('@/assets/pictures/recipe_assign.png')} style={styles.picture} />
        </PopoverProvider>
      )}
      {mayCreate && (
        <PopoverProvider
          {...upwards}
          accessibilityLabel={translate('新建菜谱')}
          buttons={[
            { title: translate('新建菜谱'), customIcon: menuPictures.newRecipe, onPress: () => handleCreateNew('RecipeEdit') },
            { title: translate('聚合菜谱'), customIcon: menuPictures.aggregate, onPress: () => handleCreateNew('SelectRecipeSpec') },
            aiPass && {
              title: translate('自然语言菜谱'),
              customIcon: menuPictures.natural,
              onPress: () => handleCreateNew('NaturalEditor'),
            },
            onConvert && { title: translate('跨设备转换'), customIcon: menuPictures.convert, onPress: onConvert },
          ]}
          style={[styles.round, styles.floating, { bottom: CREATE_BOTTOM + lift }]}
        >
          <PlusDisc />
        </PopoverProvider>
      )}
    </>
  )
}

/**
 * The slop of 4 on each button uses up the gap of 8 between them: the touch areas meet at 72 and
 * do not overlap.
 */
const upwards = { forceUp: true, offsetY: -4, hitSlop: 4 }

const styles = StyleSheet.create({
  round: { width: 48, height: 48, alignItems: 'center', justifyContent: 'center', borderRadius: 24 },
  floating: { position: 'absolute', right: 30, backgroundColor: '#fff', boxShadow: '0 2px 10px rgba(0, 0, 0, 0.18)' },
  picture: { width: 26, height: 26 },
})
