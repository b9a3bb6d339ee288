/*
 * Lets the user edit a recipe's store groups, merchant groups and tags in up to three tabs and
 * saves them with one press. The cuisine and the tags live in this component's state, while the
 * ticks live in the two list components and are read through refs at save time. The recipe as it
 * was at mount is what changes are measured against. A save sends the cuisine and the tags first
 * and the groups of both kinds after them, then goes back. The back button gets the same save
 * through useExitQuestion.
 */
import { useRef, useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

import { HeaderBack } from '@/components/buttons/HeaderBack'
import { HeaderRightButton } from '@/components/buttons/HeaderRightButton'
import { useAction } from '@/components/hooks/useAction'
import { Page } from '@/components/page/Page'
import { UnderlinedTab } from '@/components/page/UnderlinedTab'
import { useExitQuestion } from '@/components/page/useExitQuestion'
import { Failure } from '@/core/Failure'
import { isEqual } from '@/core/isEqual'
import { goBack, type ScreenProps } from '@/core/navigation'
import { dispatch } from '@/core/state'
import { isChinese, translate } from '@/i18n/translate'
import { TabView } from '@/platform/views/TabView'
import { changeRecipe } from '@/screens/recipe-editor/shared/recipeQueue'
import type { RecipeGroup } from '@/services/recipes/groups'
import { updateAttributes } from '@/services/recipes/recipe'
import { useStore } from '@/store/useStore'

import { Tags } from '../shared/Tags'
import { type GroupListHandle, MerchantGroupList, StoreGroupList } from './GroupList'
import { isSameGroup } from './groupOwner'
import { saveGroups } from './saveGroups'

/** The groups, the cuisine and the tags of the recipe that is being edited, saved together. */
export function GroupsAndTags({ route }: ScreenProps<'GroupsAndTags'>) {
  const { showStoreGroup, showMerchantGroup, storeId = '' } = route.params ?? {}
  const recipeData = useStore(({ recipe }) => recipe.recipeData)
  // A state without a setter keeps the recipe as it was at mount. Read live, the comparison below
  // and the held groups would shift whenever the store changes, also during a save.
  const [{ recipeId, recipeGroups, cuisine: firstCuisine, recipeTags: firstTags }] = useState(recipeData)
  // Whatever isn't marked 'merchant', a missing source included, counts as a store's group, so the
  // two halves never overlap and no group is lost between them.
  const storeGroups = recipeGroups?.filter(({ source }) => source !== 'merchant') ?? []
  const merchantGroups = recipeGroups?.filter(({ source }) => source === 'merchant') ?? []

  const [{ cuisine, tags }, setAttributes] = useState({ cuisine: firstCuisine, tags: firstTags ?? [] })
  const [touched, setTouched] = useState({ store: false, merchant: false })
  const cuisineCode = cuisine?.cuisineCode ?? ''
  const tagCodes = tags.map(({ tagCode }) => tagCode)
  // Groups count as changed once their list has reported it. Cuisine and tags are compared with
  // their first values instead, so going from tag A to B and back to A disables the button again.
  // A missing cuisine gets the same fallback on both sides and so is no change.
  const isChanged =
    touched.store ||
    touched.merchant ||
    cuisineCode !== (firstCuisine?.cuisineCode ?? '') ||
    !isEqual(tagCodes, firstTags?.map(({ tagCode }) => tagCode) ?? [])

  const storeList = useRef<GroupListHandle>(null)
  const merchantList = useRef<GroupListHandle>(null)
  const { run } = useAction({ cover: 'toast', tell: 'toast', fallback: translate('保存失败') })
  const save = () =>
    run(async (wait) => {
      if (recipeId === undefined) throw new Failure()
      // The groups go out as one whole set, so both kinds belong in it even when one was touched:
      // with store group 3 held and merchant group 7 newly ticked it is 3 and 7. The lists are
      // read here, before the first await.
      const groups = [
        ...groupsToKeep(storeGroups, storeList.current?.getCurrentList(), touched.store),
        ...groupsToKeep(merchantGroups, merchantList.current?.getCurrentList(), touched.merchant),
      ]
      const sendTags = async () => {
        const { code, msg } = await updateAttributes({ recipeId, cuisineCode, recipeTags: tagCodes })
        // A refusal arrives as a normal answer with another code. Without the throw it would pass
        // for a success.
        if (code !== 0) throw new Failure(msg || translate('保存标签失败'))
      }
      const showTags = () => dispatch({ type: 'recipe/updateTag', payload: { tagSelected: tags, cuisineSelected: cuisine } })
      // The two requests run one after the other, and each save sends both, whichever tab was
      // changed.
      await wait(changeRecipe(recipeId, sendTags, showTags))
      await wait(saveGroups(recipeId, groups, translate('保存分组失败')))
      goBack()
    })

  const leave = useExitQuestion(isChanged, save)

  const [index, setIndex] = useState(0)
  // The index counts the tabs that are shown, not the possible ones: with merchant groups but no
  // store groups, 0 is the merchant's tab and 1 the tags.
  const routes = [
    ...(showStoreGroup ? [{ key: 'storeGroup', title: translate('门店分组') }] : []),
    ...(showMerchantGroup ? [{ key: 'merchantGroup', title: translate('分组') }] : []),
    { key: 'tags', title: translate('标签') },
  ]
  const pageOf = (key: string) => {
    // The parameters of onChange hide the outer cuisine and tags, so the new values are stored,
    // not the current ones.
    if (key === 'tags') return <Tags cuisine={cuisine} tags={tags} onChange={(cuisine, tags) => setAttributes({ cuisine, tags })} />
    if (key === 'merchantGroup') {
      return (
        <MerchantGroupList
          ref={merchantList}
          canSelect
          oriSelected={merchantGroups}
          onChange={() => setTouched({ ...touched, merchant: true })}
        />
      )
    }
    return (
      <StoreGroupList
        ref={storeList}
        storeId={storeId}
        canSelect
        oriSelected={storeGroups}
        onChange={() => setTouched({ ...touched, store: true })}
      />
    )
  }

  return (
    <Page
      background="#fff"
      header={
        <View style={[styles.bar, { marginTop: useSafeAreaInsets().top }]}>
          <View style={[styles.side, styles.left]}>
            <HeaderBack onBack={leave} />
          </View>
          <View role="tablist" style={styles.tabs}>
            {routes.map(({ key, title }, at) => (
              <UnderlinedTab
                key={key}
                title={title}
                isCurrent={at === index}
                fitsTitle
                onPress={() => setIndex(at)}
                style={styles.tab}
                titleStyle={isChinese() ? at === index && styles.current : styles.narrow}
              />
            ))}
          </View>
          <View style={[styles.side, styles.right]}>
            <HeaderRightButton text={translate('保存')} disable={!isChanged} onPress={save} />
          </View>
        </View>
      }
    >
      <TabView
        lazy
        navigationState={{ index, routes }}
        onIndexChange={setIndex}
        renderTabBar={() => null}
        renderScene={({ route }) => pageOf(route.key)}
      />
    </Page>
  )
}

/** What is saved of one kind of groups. Without a list, as of the kind that isn't shown, they stay as they are. */
function groupsToKeep(held: RecipeGroup[], rows: RecipeGroup[] | undefined, isTouched: boolean): RecipeGroup[] {
  if (!rows) return held
  // After a change the rows decide alone: a held group that is unticked or no longer among them is
  // dropped.
  if (isTouched) return rows.filter(({ selected }) => selected)
  // Untouched groups keep their own fields but take the name from the matching row, which may have
  // been renamed since. A group without a matching row falls out: held 1 and 2 against rows 2 and
  // 3 leaves only 2.
  return held.flatMap((group) => rows.filter((row) => isSameGroup(row, group)).map(({ groupName }) => ({ ...group, groupName })))
}

/**
 * Both sides grow from a basis of 0 and so share the free width, which keeps the tabs in the
 * middle while neither side is down to its minimum.
 */
const styles = StyleSheet.create({
  bar: { flexDirection: 'row', height: 44 },
  side: { flexGrow: 1, flexBasis: 0, flexDirection: 'row' },
  left: { minWidth: 44, paddingLeft: 8 },
  right: { minWidth: 84, justifyContent: 'flex-end' },
  tabs: { flexShrink: 1, flexDirection: 'row' },
  tab: { paddingHorizontal: 8 },
  current: { fontSize: 17 },
  narrow: { fontSize: 13, lineHeight: 15 },
})
