/*
 * Shows the recipes on a Bluetooth stove and lets the user mark deletions and additions before
 * sending them together. The rows live in the shared `runAccredit` state, where this tab and
 * `AddRecipe` both edit them. Managing starts with a fresh read, which clears earlier edits;
 * finishing reads the stove again, lays the edits over the result, checks the limit and sends what
 * there is to change. A failure on the way leaves the tab in managing mode with the edits still in
 * the list.
 */
import { useEffect, useEffectEvent, useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { Icon } from '@/components/basics/Icon'
import { Text } from '@/components/basics/Text'
import { ACCENT_COLOR } from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { Button } from '@/components/buttons/Button'
import { useAction, type Wait } from '@/components/hooks/useAction'
import { useOnReturn } from '@/components/hooks/useIsInFront'
import { List } from '@/components/lists/List'
import { EmptyView } from '@/components/page/EmptyView'
import { Page } from '@/components/page/Page'
import { EndedError, Failure } from '@/core/Failure'
import { navigate } from '@/core/navigation'
import { toast } from '@/core/popup'
import { dispatch, getState } from '@/core/state'
import { translate } from '@/i18n/translate'
import { getDeviceRecipeList, updateDeviceRecipeList } from '@/services/deviceRecipes'
import type { ServerId } from '@/services/recipes/ServerId'
import { useStore } from '@/store/useStore'

import { RecipeItem, recipeKey } from '../RecipeItem'
import { type StoveRow, useCurrentDevice } from '../shared/currentDevice'
import { changesOf, isSameRecipe, keptCount, rowsOfStove, STOVE_LIMIT, withEdits } from './stoveEdits'

/**
 * Derives the picks from the rows and stores both at once, so the two can't drift apart. Rows
 * fresh from the stove hold no added ones, so showing them also empties the picks.
 */
function show(deviceRecipeList: StoveRow[]) {
  const newAddRecipe = deviceRecipeList.filter(({ from }) => from === 'add')
  dispatch({ type: 'runAccredit/updateState', payload: { deviceRecipeList, newAddRecipe } })
}

/**
 * Reads the state at the moment of the press, not at render time, which is why the handlers can be
 * built once outside the component. Only the mark changes; the row stays in the list so that the
 * deletion can be taken back.
 */
const marker = (isDel: boolean) => (recipeId: ServerId) => {
  const deviceRecipeList = getState().runAccredit!.deviceRecipeList.map((row) => (row.recipeId === recipeId ? { ...row, isDel } : row))
  dispatch({ type: 'runAccredit/updateState', payload: { deviceRecipeList } })
}

/**
 * An added recipe is taken out of both lists. Left in `newAddRecipe`, it would still be ticked the
 * next time `AddRecipe` opens.
 */
function cancelAdd(recipeId: ServerId) {
  const { deviceRecipeList, newAddRecipe } = getState().runAccredit!
  const stays = (row: { recipeId: ServerId }) => !isSameRecipe({ recipeId })(row)
  const payload = { deviceRecipeList: deviceRecipeList.filter(stays), newAddRecipe: newAddRecipe.filter(stays) }
  dispatch({ type: 'runAccredit/updateState', payload })
}

const edits = { onDel: marker(true), onCancelDel: marker(false), onCancelAdd: cancelAdd }

/** The recipes on a Bluetooth stove. Edits stay on the phone until "完成" has sent them. */
export function Recipe() {
  const { deviceCgid } = useCurrentDevice()
  const rows = useStore(({ runAccredit }) => runAccredit.deviceRecipeList)
  const [isManaging, setManaging] = useState(false)
  // Undefined until a read has ended with a result or a real failure; the empty view shows loading
  // for that time.
  const [outcome, setOutcome] = useState<'read' | 'failed'>()
  const { run } = useAction({ cover: 'toast' })
  // No toast covers this read: the stove may take its time, and the user can turn to the device's other tabs.
  const { run: runRead, running: reading } = useAction()

  // Only reads and notes the outcome, leaving the display to the caller: `load` shows the rows as
  // they are, while `finish` must first merge the edits into them.
  const read = async (wait: Wait) => {
    try {
      const held = rowsOfStove(await wait(getDeviceRecipeList({ deviceCgid })))
      setOutcome('read')
      return held
    } catch (failure) {
      // An ended read is no failure of the stove, so it leaves the outcome as it was. The error is
      // thrown on in both cases, which keeps callers from going on without rows.
      if (!(failure instanceof EndedError)) setOutcome('failed')
      throw failure
    }
  }
  const load = () => runRead(async (wait) => show(await read(wait)))
  // As an effect event it isn't a dependency of the effect, which therefore loads once on mount
  // and not after each render.
  const start = useEffectEvent(() => void load())
  useEffect(() => start(), [])
  // What came while another screen lay over this one was dropped.
  useOnReturn(() => void (outcome || load()))

  // The result of the load decides whether managing begins, so editing doesn't start on rows that
  // couldn't be read.
  const manage = async () => setManaging(await load())
  const finish = () =>
    run(async (wait) => {
      const held = await read(wait)
      // A colleague may have changed the stove's recipes meanwhile.
      const edited = withEdits(held, rows)
      // Shown before the limit is checked, so that a user who is refused sees the merged rows and
      // can unmark or remove some. With 39 kept and 2 added the count is 41 and the action stops;
      // exactly 40 passes.
      show(edited)
      if (keptCount(edited) > STOVE_LIMIT) throw new Failure(translate('设备不能超过 40 道菜谱数据'))
      const changes = changesOf(rows)
      if (changes) {
        // `finally` takes this toast away after a failure too; otherwise it would stay over the
        // error.
        const hide = toast({ title: translate('菜谱同步中...') })
        await wait(updateDeviceRecipeList({ deviceCgid, ...changes }).finally(hide))
        toast({ type: 'success', title: translate('同步成功，请稍后刷新查看'), duration: 1 })
      }
      // These are the rows read before sending, without the edits. The success message asks the
      // user to refresh later for the new state.
      show(held)
      setManaging(false)
    })

  const footer = (
    <View style={styles.bar}>
      {isManaging ? (
        <TrackedTouchable onPress={() => navigate('AddRecipe')} style={styles.add}>
          <Icon name="plus" size={16} color={ACCENT_COLOR} />
          <Text style={styles.addText}>{translate('添加')}</Text>
        </TrackedTouchable>
      ) : (
        <Button type="ghost" title={translate('刷新')} loading={reading} onPress={load} wrapperStyle={styles.button} />
      )}
      <Button title={translate(isManaging ? '完成' : '管理')} onPress={isManaging ? finish : manage} wrapperStyle={styles.button} />
    </View>
  )
  return (
    <Page footer={footer}>
      <List
        data={rows}
        keyExtractor={recipeKey}
        renderItem={({ item }) => <RecipeItem data={item} isOperate={isManaging} {...edits} />}
        contentContainerStyle={styles.list}
        ListEmptyComponent={
          <EmptyView
            type={reading || !outcome ? 'loading' : outcome === 'read' ? 'empty' : 'reload'}
            emptyText={translate('暂无菜谱')}
            reloadText={translate('数据加载失败,点击重新获取')}
            onReloadPress={load}
          />
        }
      />
    </Page>
  )
}

const styles = StyleSheet.create({
  list: { paddingBottom: 10 },
  bar: { flexDirection: 'row', justifyContent: 'flex-end', gap: 10 },
  add: { flexDirection: 'row', alignItems: 'center', gap: 6, marginRight: 'auto', paddingRight: 16 },
  addText: { color: ACCENT_COLOR, fontSize: 16 },
  button: { minWidth: 110, height: 44 },
})
