/*
 * Shows the specs of the recipe, where a tap renames one and an adjusting mode moves and deletes
 * them. A rename is sent at once, whereas moves and deletions gather in `order` and `deleted`
 * until the user ends the mode and confirms. Saving joins them with the list that the server holds
 * at that moment. The store is changed only after the server call has succeeded, and the screen
 * then shows the store's list again.
 */
import { useRef, useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { Text } from '@/components/basics/Text'
import { LINK_COLOR, SECONDARY_COLOR, TEXT_COLOR } from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { useAction } from '@/components/hooks/useAction'
import { SortableList } from '@/components/lists/SortableList'
import { EmptyView } from '@/components/page/EmptyView'
import { Page } from '@/components/page/Page'
import { isEqual } from '@/core/isEqual'
import { confirm, tipTop } from '@/core/popup'
import { dispatch } from '@/core/state'
import { translate } from '@/i18n/translate'
import { dataOf } from '@/services/http/dataOf'
import { isSameId, type ServerId } from '@/services/recipes/ServerId'
import { adjustSpecs, getSpecList, type RecipeSpec } from '@/services/recipes/specs'
import { useStore } from '@/store/useStore'

import { AdjustButton } from '../forms/AdjustButton'
import { saving } from '../forms/saving'
import { Chevron, sectionStyles } from '../forms/SectionItem'
import { idsToKeep } from '../lines/draftLines'
import { useFreshRecipe } from '../model/useFreshRecipe'
import { editSpec, figuresOf } from '../shared/editSpec'
import { changeRecipe } from '../shared/recipeQueue'
import { askSpecName } from './askSpecName'

const idsOf = (specs: RecipeSpec[]) => specs.map(({ specId }) => specId)

/** Renames, moves and deletes the specs of a recipe. */
export function SpecManage() {
  // The state keeps the id of the first render, so a later change of the recipe in the store
  // cannot turn a rename or a save towards another recipe.
  const [recipeId] = useState(useStore(({ recipe }) => recipe.recipeData.recipeId) ?? '')
  const saved = useStore(({ recipe }) => recipe.recipeData.recipeSpecs) ?? []
  const { shield } = useFreshRecipe(recipeId)
  /** While adjusting: the specs that are to stay, in their new order. */
  const [order, setOrder] = useState<ServerId[]>()
  // The order holds only ids, and the records come from the store, so a rename also shows while
  // adjusting. With A, B, C saved and an order of C, A the list is C, A; an id that the store no
  // longer has is skipped.
  const specs = order?.flatMap((id) => saved.filter(({ specId }) => specId === id)) ?? saved
  const { run } = useAction(saving())

  const rename = (spec: RecipeSpec, specName: string) =>
    run(async (wait) => {
      const send = () => editSpec({ recipeId, specId: spec.specId }, () => ({ specName, specNameSource: 2 }))
      await wait(changeRecipe(recipeId, send, (renamed) => dispatch({ type: 'recipe/updateSpecFields', payload: renamed })))
    })

  /** A row that fades away is still in the list. */
  const deleted = useRef(new Set<ServerId>())
  // A yes is recorded at once, before the row has gone, so this must be asked only for a real
  // deletion.
  const mayDelete = ({ specId }: RecipeSpec) => {
    // Rows already deleted do not count as remaining. With A, B and C, deleting A and then quickly
    // B is allowed, even if A is still in the list; C is then refused.
    const isLast = specs.every((other) => other.specId === specId || deleted.current.has(other.specId))
    if (isLast) tipTop(translate('至少保留一个菜谱规格'))
    else deleted.current.add(specId)
    return !isLast
  }

  const save = () =>
    run(async (wait) => {
      const send = async () => {
        // Read anew inside `send`, because the specs may have changed on the server since the
        // screen got them. The figures sent are taken from these records, and the screen gives
        // only the order and the deletions.
        const now = dataOf(await getSpecList(recipeId)) ?? []
        const ids = idsToKeep(idsOf(specs), idsOf(now), [...deleted.current])
        const kept = ids.flatMap((id) => now.filter(({ specId }) => isSameId(specId, id)))
        dataOf(await adjustSpecs({ recipeId, specs: kept.map(figuresOf) }))
      }
      await wait(changeRecipe(recipeId, send))
      // Reached only if the save went through: a failure skips both lines, and the adjusted order
      // stays for another try. The store has to get the new list as well, since `specs` falls back
      // to it once the order is cleared.
      dispatch({ type: 'recipe/updateSpecs', payload: specs })
      setOrder(undefined)
    })
  const toggleAdjusting = () => {
    // Starting anew forgets the deletions of a round that was cancelled; otherwise they would be
    // sent with the next save.
    if (!order) deleted.current.clear()
    // The first tap starts with the saved order. The next one ends the mode without a question if
    // nothing differs: with 1, 2, 3 saved, a row moved away and back asks nothing, while 1, 3 goes
    // on to the dialog.
    if (!order || isEqual(order, idsOf(saved))) return setOrder(order ? undefined : idsOf(saved))
    confirm({
      title: translate('保存规格'),
      message: translate('是否保存修改的数据'),
      buttons: [
        { title: translate('取消'), color: SECONDARY_COLOR, onPress: () => setOrder(undefined) },
        { title: translate('确认'), color: LINK_COLOR, onPress: save },
      ],
    })
  }

  return (
    <Page scrolls background="#fff" contentStyle={sectionStyles.form}>
      <SortableList
        id="SpecManage"
        data={specs}
        editable={Boolean(order)}
        scrollEnabled={false}
        separatorHeight={10}
        shouldDeleteByItem={mayDelete}
        onSort={(sorted) => setOrder(idsOf(sorted))}
        renderEmpty={() => !order && <EmptyView emptyText={translate('没有更多规格，你可先增规格')} />}
        renderItem={(spec) => (
          <TrackedTouchable
            onPress={() => askSpecName(spec, saved, (name) => rename(spec, name))}
            style={[sectionStyles.box, sectionStyles.row]}
          >
            <Text numberOfLines={1} style={styles.name}>
              {spec.specName}
            </Text>
            <Chevron />
          </TrackedTouchable>
        )}
        style={styles.list}
      />
      <View style={styles.adjust}>
        <AdjustButton title="调整规格" isAdjusting={Boolean(order)} onPress={toggleAdjusting} />
      </View>
      {shield}
    </Page>
  )
}

const styles = StyleSheet.create({
  list: { flexGrow: 0 },
  name: { flex: 1, color: TEXT_COLOR, fontSize: 15 },
  adjust: { alignItems: 'flex-end' },
})
