/*
 * Lists the device combinations and applies the chosen one in one of two ways. For a recipe still
 * being created the choice goes into the store alone; for an existing one the user is asked first,
 * and `save` then sends it through the recipe's change queue. The weights are dealt with around
 * that change: marked as owed before it, and paid after it. Choosing the current device just goes
 * back.
 */
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { NoticeBand } from '@/components/basics/NoticeBand'
import { Select } from '@/components/forms/Select'
import { useAction } from '@/components/hooks/useAction'
import { useLoad } from '@/components/hooks/useLoad'
import { EmptyView } from '@/components/page/EmptyView'
import { Page } from '@/components/page/Page'
import { askUser } from '@/components/popups/askUser'
import { showFailure } from '@/components/popups/showFailure'
import { goBack, type ScreenProps } from '@/core/navigation'
import { dispatch } from '@/core/state'
import { translate } from '@/i18n/translate'
import { type DeviceCombination, getDeviceListFilter, updateDeviceProduct } from '@/services/recipes/combinations'
import { isSameId } from '@/services/recipes/ServerId'
import { useStore } from '@/store/useStore'

import { saveFailed, saving } from '../forms/saving'
import { oweWeight, payOwedWeights } from '../shared/owedWeights'
import { changeRecipe } from '../shared/recipeQueue'
import { deviceOf, isCurrent, warningOf } from './deviceChoice'

/** The machines that a recipe can be written for. */
export function RecipeDevices({ route }: ScreenProps<'RecipeDevices'>) {
  // A snapshot from opening, so the id, the device and the specs stay those the user chose for,
  // even if the store changes during a save.
  const [{ recipeId = '', deviceProduct, recipeSpecs }] = useState(useStore(({ recipe }) => recipe.recipeData))
  const { data, emptyType, reload } = useLoad(getDeviceListFilter, undefined, { tell: 'toast' })
  const { run } = useAction({ ...saving(), fallback: translate('请求失败') })
  // Positions in this array serve as the list's values: the third entry is "2", and `onChange`
  // turns that back into `combinations[2]`. If no entry is the current device, the value is "-1"
  // and matches none.
  const combinations = data ?? []

  // Returns at once instead of passing the promise on, so the save doesn't wait for the weights.
  // Their failure would not reach `run` and is therefore shown here.
  const weighAll = () => void payOwedWeights(recipeId).catch((failure) => showFailure(failure, saveFailed()))
  const save = (combination: DeviceCombination) =>
    run(async (wait) => {
      const { combinationCode, productNameList } = deviceOf(combination)
      // Each machine allows weights of its own.
      for (const { specId } of recipeSpecs ?? []) oweWeight({ recipeId, specId })
      // The payment hangs on the change itself and not on the lines after `wait`, so it starts
      // once the change succeeds, whatever becomes of the screen. If the change fails, it is
      // skipped.
      const change = changeRecipe(recipeId, () => updateDeviceProduct({ recipeId, combinationCode, productNameList }))
      await wait(change.then(weighAll))
      void dispatch({ type: 'home/updateRecipeList', payload: { recipeItem: { recipeId } } })
      goBack()
    })

  const choose = async (combination: DeviceCombination) => {
    const [option] = combination.optional ?? []
    // Ends before the question and the request, since the recipe has this device already.
    if (isSameId(deviceProduct?.optionalNo, option?.optionalNo)) return goBack()
    // There is no recipe on the server yet, so nothing is sent or asked. The scope and the number
    // of specs belong to the option and must change along with the device.
    if (route.params?.type === 'create') {
      dispatch({ type: 'recipe/updateDevice', payload: deviceOf(combination) })
      dispatch({ type: 'recipe/updateSpecValueScope', payload: option?.specValueScope })
      dispatch({ type: 'recipe/updateSupportMultiSpecSum', payload: option?.supportMultiSpecSum })
      return goBack()
    }
    const warning = warningOf(recipeSpecs?.length ?? 0, option?.supportMultiSpecSum)
    // Declining leaves the recipe and this screen as they are.
    if (await askUser(translate('提示'), warning, translate('确定'))) await save(combination)
  }

  return (
    <Page scrolls header={<NoticeBand text={translate('您可选择商家已绑定或创建过菜谱的设备进行菜谱创作')} />}>
      {combinations.length ? (
        <View style={styles.list}>
          <Select
            data={combinations.map(({ combinationName }, at) => ({ value: String(at), name: combinationName }))}
            value={String(combinations.findIndex((combination) => isCurrent(combination, deviceProduct)))}
            onChange={(at) => void choose(combinations[Number(at)]!)}
          />
        </View>
      ) : (
        <EmptyView type={emptyType} onReloadPress={reload} />
      )}
    </Page>
  )
}

const styles = StyleSheet.create({ list: { padding: 12 } })
