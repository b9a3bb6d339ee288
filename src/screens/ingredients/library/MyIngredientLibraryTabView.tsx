/*
 * Lists the merchant's items of one kind with a search bar, and lets the user change how a
 * seasoning is fed or take an item out of the library. Typing changes the question of the paged
 * list. A row's press opens an action sheet or a confirmation, whose answer goes through send:
 * request, success tip, reload. A parent can trigger the same reload through the ref.
 */
import { type Ref, useImperativeHandle, useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { SearchBar } from '@/components/forms/SearchBar'
import { useAction } from '@/components/hooks/useAction'
import { useRight } from '@/components/hooks/useRight'
import { PagedList } from '@/components/lists/PagedList'
import { usePagedList } from '@/components/lists/usePagedList'
import { askToDelete } from '@/components/popups/askUser'
import { Auth, checkAuthority } from '@/core/auth'
import { actionSheet, tip } from '@/core/popup'
import type { Translated } from '@/core/translated'
import { joinPieces } from '@/i18n/joinPieces'
import { translate } from '@/i18n/translate'
import { keyboard } from '@/platform/device/keyboard'
import type { ApiEnvelope } from '@/services/http/businessRequest'
import { dataOf } from '@/services/http/dataOf'
import {
  AutoEnum,
  type IngredientType,
  IngredientTypeEnum,
  type LibraryIngredient,
  queryCustomIngredientList,
  removeCustomIngredient,
  updateAutoState,
} from '@/services/recipes/ingredients'

import { isOfficial } from '../choosing/marks'
import { autoEnumToChinese, ingredientTypeEnumToChinese } from '../shared/ingredientLabels'
import { LibraryRow } from './LibraryRow'

/**
 * What a parent can call through the ref.
 */
export type LibraryTab = { handleRefresh(): void }

type Props = { ref?: Ref<LibraryTab>; ingredientType: IngredientType; merchantId?: string; onReturn?: boolean }

/** The merchant's items of one kind. */
export function MyIngredientLibraryTabView({ ref, ingredientType, merchantId, onReturn }: Props) {
  const [keyword, setKeyword] = useState('')
  // Checked while rendering, so the removal button is absent without the right. The right to edit
  // is checked only when a row is pressed.
  const mayRemove = useRight(Auth.删除食材)
  const question = { ingredientNameLike: keyword, ingredientType, merchantId }
  const rows = usePagedList(queryCustomIngredientList, question, { initPage: 0, uniqKey: 'ingredientCode', onReturn })
  const { handleRefresh, listBinding } = rows
  // Without a dependency list the handle is rebuilt after each render, so the parent always
  // reaches the current handleRefresh.
  useImperativeHandle(ref, () => ({ handleRefresh }))

  // The toast takes all presses while a change is sent, as `run` would ignore a second change.
  const { run } = useAction({ cover: 'toast' })
  // Common path of both changes. The request comes as a function so that it starts only inside
  // run.
  const send = (request: () => Promise<ApiEnvelope>, done: Translated) =>
    run(async () => {
      // If the request or dataOf throws, neither the success tip nor the reload happens.
      dataOf(await request())
      tip(done)
      // Not awaited, so the action ends without waiting for the list to reload.
      void handleRefresh()
    })

  // The current mode is renamed to held because auto names each offered mode in the map below. The
  // mode equal to held is marked as selected.
  function chooseFeeding({ customized, ingredientCode, auto: held }: LibraryIngredient) {
    if (!checkAuthority(Auth.编辑食材)) return
    const modes = [AutoEnum.Manual, AutoEnum.Auto].map((auto) => ({
      title: autoEnumToChinese(auto),
      selected: auto === held,
      onPress: () => send(() => updateAutoState({ customized, ingredientCode, auto }), translate('更新成功')),
    }))
    actionSheet({ title: translate('选择投料方式'), buttons: [...modes, { title: translate('取消') }] })
  }

  // Official items are removed and others deleted. The chosen word goes into both the question and
  // the success tip, so an official item asks with 移除 and reports 移除成功.
  function askToRemove({ customized, ingredientCode }: LibraryIngredient) {
    const actionTypeText = isOfficial({ customized }) ? translate('移除') : translate('删除')
    const remove = () =>
      send(() => removeCustomIngredient({ customized, ingredientCode }), translate('{{actionTypeText}}成功', { actionTypeText }))
    askToDelete(translate('确定要{{actionTypeText}}?', { actionTypeText }), remove, { title: translate('提示'), yes: translate('确定') })
  }

  const label = ingredientTypeEnumToChinese(ingredientType)
  // Decides whether the rows get a feeding handler at all; for foods they get none.
  const isSeasoning = ingredientType === IngredientTypeEnum.Seasoning
  return (
    <View style={styles.tab}>
      <SearchBar
        placeholder={translate('输入{{slot0}}进行搜索…', { slot0: label })}
        cancelText={translate('清空')}
        onChangeText={setKeyword}
        style={styles.search}
      />
      <PagedList
        rows={rows}
        keyExtractor={(row) => row.ingredientCode}
        renderItem={({ item }) => (
          <LibraryRow row={item} onFeedingPress={isSeasoning ? chooseFeeding : undefined} onRemove={mayRemove ? askToRemove : undefined} />
        )}
        emptyText={joinPieces(label, translate('为空'))}
        onScrollBeginDrag={() => {
          // The list has its own handler for this event, so it is called by hand after the
          // keyboard is closed.
          keyboard.dismiss()
          listBinding.onScrollBeginDrag()
        }}
        contentContainerStyle={styles.rows}
      />
    </View>
  )
}

const styles = StyleSheet.create({
  tab: { flex: 1 },
  search: { paddingVertical: 8, paddingHorizontal: 12, backgroundColor: '#fff' },
  // The add button covers no row.
  rows: { gap: 8, padding: 12, paddingBottom: 60 },
})
