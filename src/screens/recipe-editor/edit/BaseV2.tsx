/*
 * Draws the first block of the editor, with the cover, name, device, groups and tags, and
 * description of a recipe. What it shows is read from the recipe in the store. Most rows open a
 * screen of their own to change their value, whereas the cover and the switch for flexible
 * portions are changed on the spot. Those changes are dispatched to the store and come back from
 * there, so no copy of them is held here.
 */
import type { ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'

import { Icon } from '@/components/basics/Icon'
import { Picture } from '@/components/basics/Picture'
import { Text } from '@/components/basics/Text'
import { ACCENT_COLOR, TEXT_COLOR } from '@/components/basics/theme'
import { Switch } from '@/components/forms/Switch'
import { useAction } from '@/components/hooks/useAction'
import { usePictureUrl } from '@/components/hooks/usePictureUrl'
import { chooseImage } from '@/components/media/chooseImage'
import { navigate } from '@/core/navigation'
import { dispatch } from '@/core/state'
import { track } from '@/core/track'
import { translate } from '@/i18n/translate'
import { enableDynamicSpecQty } from '@/services/recipes/recipe'
import type { ServerId } from '@/services/recipes/ServerId'
import { useStore } from '@/store/useStore'

import { AddImage } from '../forms/AddImage'
import { SectionItem, sectionStyles } from '../forms/SectionItem'
import { changeRecipe } from '../shared/recipeQueue'

/**
 * The crop keeps a ratio of 23 to 11: at a width of 1080 the height comes to about 516.5.
 */
const COVER = { cropping: true, CropW: 1080, CropH: (1080 * 11) / 23 }
/**
 * Recipes with this orgType choose among the groups of a store, others among those of the
 * merchant.
 */
const STORE_ORG_TYPE = 11

/** What a recipe is called, looks like and is cooked on. */
export function BaseV2({ recipeId }: { recipeId: ServerId }) {
  // Takes the recipe that is open in the model, not one looked up by recipeId. The prop merely
  // tells the changes which recipe they belong to, so both have to mean the same recipe.
  const recipeData = useStore(({ recipe }) => recipe.recipeData)
  const { recipeName, recipeDesc, deviceProduct, recipeGroups, cuisine, recipeTags, orgType, orgId, supportMultiSpecSum } = recipeData
  const cover = usePictureUrl(recipeData.recipeCoverPhotoid)
  const ownStoreId = useStore(({ user }) => user.storeId)

  // Sends a list with the one new key, as the cover is the single picture chosen here.
  const saveCover = (key: string) => void dispatch({ type: 'recipe/updateRecipeImages', payload: { images: [key], recipeId } })
  // Exactly one of the two kinds of groups is offered. For a store's recipe the store comes from
  // orgId, and from the user's own store if orgId is empty.
  const openGroups = () => {
    track({ eventName: '选择菜谱分组' })
    navigate(
      'GroupsAndTags',
      orgType === STORE_ORG_TYPE
        ? { showMerchantGroup: false, showStoreGroup: true, storeId: orgId || ownStoreId }
        : { showStoreGroup: false, showMerchantGroup: true },
    )
  }

  // The cuisine stands first and is treated like a tag. Missing and empty names are taken out, so
  // that neither draws an empty chip nor counts as a chosen tag below.
  const tags = [cuisine?.cuisineName, ...(recipeTags ?? []).map(({ tagName }) => tagName)].filter((name) => name)
  // Group keys join source and id, which keeps a merchant group and a store group with the same id
  // apart. Tags use their position, because a tag may carry the same name as the cuisine.
  const chips = (
    <View style={styles.chips}>
      {recipeGroups?.map(({ groupId, groupName, source }) => (
        <Chip key={`${source}${groupId}`} name={groupName}>
          <Icon name={source === 'merchant' ? 'organisation' : 'store'} size={14} color={ACCENT_COLOR} />
        </Chip>
      ))}
      {tags.map((name, index) => (
        <Chip key={index} name={name}>
          <Picture source={require('@/assets/pictures/recipe_tag.png')} style={styles.tag} />
        </Chip>
      ))}
    </View>
  )

  // The chips are handed over as a function just when there is a group or a tag, and otherwise the
  // row is left with its placeholder. The portions switch needs room for more than one spec: a
  // limit of 2 shows it, while 1, null and undefined don't.
  return (
    <View style={styles.section}>
      <AddImage
        title={translate('上传菜谱图片')}
        subtitle={translate('优质有食欲的图片可以更具吸引关注哦')}
        imageUrl={cover}
        onPress={() => chooseImage(COVER, saveCover, 'recipe')}
      />
      <SectionItem
        isRequired
        title={translate('菜谱名称')}
        subtitle={recipeName}
        onPress={() => navigate('RecipeName', { name: recipeName, disableRightButton: true })}
      />
      <SectionItem
        isRequired
        title={translate('烹饪设备')}
        subtitle={deviceProduct?.combinationName}
        onPress={() => navigate('RecipeDevices')}
      />
      <SectionItem
        title={translate('分组/标签')}
        placeholder={translate('请选择')}
        renderCustomSub={recipeGroups?.length || tags.length ? () => chips : undefined}
        onPress={openGroups}
      />
      <SectionItem
        subtitleNextLine
        title={translate('菜谱简介')}
        subtitle={recipeDesc}
        onPress={() => navigate('RecipeDesc', { disableRightButton: true })}
      />
      {(supportMultiSpecSum ?? 0) > 1 && <DynamicPortions recipeId={recipeId} isOn={Boolean(recipeData.enableDynamicSpecQty)} />}
    </View>
  )
}

/**
 * A long name is cut to one line: the chip can't grow wider than its row, and the text shrinks
 * beside the icon.
 */
const Chip = ({ name, children }: { name?: string; children: ReactNode }) => (
  <View style={styles.chip}>
    {children}
    <Text numberOfLines={1} style={styles.chipText}>
      {name}
    </Text>
  </View>
)

/** The switch moves only once the server has agreed. */
function DynamicPortions({ recipeId, isOn }: { recipeId: ServerId; isOn: boolean }) {
  // The toast covers the time until the change is through, in which the switch still shows its old
  // position.
  const { run } = useAction({ cover: 'toast', title: translate('切换中...') })
  // The first function asks the server, the second brings the agreed value into the store, from
  // which isOn is read again. As the switch holds no state of its own, there is nothing to turn
  // back after a failure.
  const save = (wanted: boolean) =>
    void run(() =>
      changeRecipe(
        recipeId,
        () => enableDynamicSpecQty({ enableDynamicSpecQty: wanted, recipeId }),
        () => dispatch({ type: 'recipe/updateEnableDynamic', payload: wanted }),
      ),
    )
  return (
    <View style={[sectionStyles.box, sectionStyles.row]}>
      <Text style={[sectionStyles.title, styles.switchTitle]}>{translate('允许设备临时份量烹饪')}</Text>
      <Switch checked={isOn} onChange={save} />
    </View>
  )
}

/**
 * The chips are aligned to the right edge and wrap there, so that several lines still end where
 * the other rows have their values.
 */
const styles = StyleSheet.create({
  section: { gap: 10, marginBottom: 10, padding: 15, backgroundColor: '#fff' },
  chips: { flex: 1, flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'flex-end', gap: 6, paddingVertical: 10 },
  chip: {
    flexDirection: 'row',
    maxWidth: '100%',
    height: 24,
    alignItems: 'center',
    gap: 4,
    paddingHorizontal: 8,
    borderRadius: 12,
    backgroundColor: '#fff',
  },
  chipText: { flexShrink: 1, color: TEXT_COLOR, fontSize: 12 },
  tag: { width: 14, height: 14 },
  switchTitle: { flex: 1, paddingVertical: 8 },
})
