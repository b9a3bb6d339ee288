/*
 * Lets the user pick library recipes for the open stove without sending anything. The picks live
 * in local state, starting from those made earlier, and reach the shared `runAccredit` state only
 * when confirmed; leaving the screen any other way drops them. Recipes the stove already holds
 * can't be picked, but they count towards its limit unless they are marked for deletion.
 */
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { NoticeBand } from '@/components/basics/NoticeBand'
import { Text } from '@/components/basics/Text'
import { ACCENT_COLOR, TEXT_COLOR } from '@/components/basics/theme'
import { Button } from '@/components/buttons/Button'
import { usePagedList } from '@/components/lists/usePagedList'
import { Page } from '@/components/page/Page'
import { goBack } from '@/core/navigation'
import { tip } from '@/core/popup'
import { dispatch } from '@/core/state'
import { translate } from '@/i18n/translate'
import type { DeviceRecipeFacts } from '@/services/deviceRecipes'
import { MACHINES } from '@/services/recipes/combinations'
import { type RecipeListQuery, searchMyRecipe } from '@/services/recipes/library'
import { useStore } from '@/store/useStore'

import { DeviceList } from '../DeviceList'
import { RecipeItem, recipeKey } from '../RecipeItem'
import { RecipeSearchBar } from '../RecipeSearchBar'
import { isSameRecipe, keptCount, STOVE_LIMIT, withAdded } from './stoveEdits'

/** The enabled formal recipes of the Bluetooth stove's device combination. */
const FOR_STOVES: RecipeListQuery = { combinationCode: MACHINES.bluetoothStove, enabled: true, recipeStatusIn: [0, 1] }

/** Chooses recipes for the open stove; the tab of its recipes sends them. */
export function AddRecipe() {
  const newAddRecipe = useStore(({ runAccredit }) => runAccredit.newAddRecipe)
  const listed = useStore(({ runAccredit }) => runAccredit.deviceRecipeList)
  // Rows added earlier are left out here because `choice` already contains them; counting both
  // would use up their places twice.
  const held = listed.filter(({ from }) => from === 'device')
  // The store gives only the first value. Later taps change this copy, so the earlier picks
  // survive if the user goes back without confirming.
  const [choice, setChoice] = useState(newAddRecipe)
  const [recipeName, setRecipeName] = useState<string>()
  const rows = usePagedList(searchMyRecipe, { ...FOR_STOVES, recipeName }, { size: 10, uniqKey: 'recipeId' })

  const toggle = (recipe: DeviceRecipeFacts) => {
    const isIt = isSameRecipe(recipe)
    // Removal is tested before the limit, so a full stove never keeps the user from unticking.
    // With 38 kept recipes and 1 pick, 39 is below 40 and another fits; with 2 picks the sum is 40
    // and the next is refused.
    if (choice.some(isIt)) setChoice(choice.filter((chosen) => !isIt(chosen)))
    else if (keptCount(held) + choice.length >= STOVE_LIMIT) tip(translate('设备已超出 40 道菜谱数据'))
    else setChoice([...choice, recipe])
  }
  const handBack = () => {
    // Both fields change in one dispatch, as they describe the same picks: the bare list for
    // reopening this screen, and the rows for the tab that shows them. `withAdded` replaces the
    // earlier added rows, so confirming twice doesn't double them.
    dispatch({ type: 'runAccredit/updateState', payload: { newAddRecipe: choice, deviceRecipeList: withAdded(listed, choice) } })
    goBack()
  }

  const header = (
    <>
      <NoticeBand text={translate('设备本地最多允许保存 40 道菜谱数据')} />
      <RecipeSearchBar onSearch={(text) => rows.asking(setRecipeName)(text || undefined)} />
    </>
  )
  // Confirming stays possible with no picks if there were some before, since that is how the
  // earlier ones are cleared.
  const footer = (
    <View style={styles.bar}>
      <Text style={styles.count}>
        {translate('已选')} <Text style={[styles.count, choice.length > 0 && styles.some]}>{choice.length}</Text>
      </Text>
      <Button title={translate('确定')} disabled={!choice.length && !newAddRecipe.length} onPress={handBack} wrapperStyle={styles.button} />
    </View>
  )
  return (
    <Page header={header} footer={footer}>
      <DeviceList
        rows={rows}
        keyExtractor={recipeKey}
        renderItem={({ item }) => (
          <RecipeItem
            checkbox
            data={item}
            checked={choice.some(isSameRecipe(item))}
            disabled={held.some(isSameRecipe(item))}
            onChange={toggle}
          />
        )}
      />
    </Page>
  )
}

const styles = StyleSheet.create({
  bar: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  count: { color: TEXT_COLOR, fontSize: 15 },
  some: { color: ACCENT_COLOR },
  button: { minWidth: 110, height: 44 },
})
