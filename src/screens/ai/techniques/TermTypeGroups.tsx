/*
 * Lets the user pick one category for a technique and hands it to the opener through onSelect when
 * saved. The choice is kept apart from the category the screen was opened with, so leaving without
 * saving keeps the opener's choice. With the rights for it, the merchant's own categories can also
 * be added, renamed and deleted; those changes go to the server at once, and the list is then
 * loaded again. A rename or deletion of the selected category is carried over into the choice, so
 * that saving never hands over an outdated one.
 */
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { IconFont } from '@/components/basics/Icon'
import { Picture } from '@/components/basics/Picture'
import { Text } from '@/components/basics/Text'
import { BLUE_COLOR, BORDER2_COLOR, CHEVRON_COLOR, ONE_PIXEL, RED_COLOR, TEXT_COLOR } from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { Button } from '@/components/buttons/Button'
import { HeaderRightButton } from '@/components/buttons/HeaderRightButton'
import { useAction } from '@/components/hooks/useAction'
import { useLoad } from '@/components/hooks/useLoad'
import { useLoadingToast } from '@/components/hooks/useLoadingToast'
import { useRight } from '@/components/hooks/useRight'
import { List } from '@/components/lists/List'
import { CustomHeader } from '@/components/page/CustomHeader'
import { EmptyView } from '@/components/page/EmptyView'
import { Page } from '@/components/page/Page'
import { confirmInput } from '@/components/popups/confirmInput'
import { Auth } from '@/core/auth'
import { goBack, type ScreenProps } from '@/core/navigation'
import { tipTop } from '@/core/popup'
import type { Translated } from '@/core/translated'
import { translate } from '@/i18n/translate'
import {
  type GlossaryCategory,
  requestDeleteGlossaryCategory,
  requestGlossaryCategory,
  requestSaveGlossaryCategory,
} from '@/services/recipes/glossary'
import { isSameId } from '@/services/recipes/ServerId'
import { useMerchantId } from '@/store/useMerchantId'

import { askToDeleteTechnique } from './askToDeleteTechnique'

/**
 * Shared by the loading of the list and the saving of a category, so that both tell their failures
 * alike.
 */
const telling = { tell: 'toast', duration: 1 } as const

/** Chooses a technique's category. Who has the rights also adds, renames and deletes the merchant's. */
export function TermTypeGroups({ route }: ScreenProps<'TermTypeGroups'>) {
  const { categoryType, onSelect } = route.params
  const merchantId = useMerchantId()
  // System categories are offered for choosing only; both rights below count for nothing with
  // them.
  const isOwn = categoryType === 'merchant'
  // The hook stands before the && on purpose: after it, a false isOwn would skip the call, and
  // React needs the same hooks in the same order on each render.
  const mayAdd = useRight(Auth.新增商家菜谱分组) && isOwn
  const mayManage = useRight(Auth.修改商家菜谱分组) && isOwn
  const { data, loading, emptyType, reload } = useLoad(
    requestGlossaryCategory,
    { merchantId: isOwn ? merchantId : '', type: categoryType },
    telling,
  )
  useLoadingToast(loading)
  const categories = data ?? []
  const { run } = useAction({ cover: 'toast' })
  const [isManaging, setManaging] = useState(false)

  /** None until something has changed. */
  const [choice, setChoice] = useState<{ category?: GlossaryCategory }>()
  // Tests the wrapper and not its category; otherwise a deleted selection would fall back to the
  // category from the route.
  const selected = choice ? choice.category : route.params.category
  // Replaces the choice only if the changed category is the selected one. With 5 selected,
  // renaming 5 puts in its new name, deleting 5 leaves an empty choice, and changing 6 does
  // nothing. Both of the first two also enable the save button.
  const follow = ({ id }: GlossaryCategory, category?: GlossaryCategory) => isSameId(id, selected?.id) && setChoice({ category })

  // Adds or renames, depending on whether the category carries an id. The steps after the request
  // run only if it succeeds.
  const store = (category: Parameters<typeof requestSaveGlossaryCategory>[0]) =>
    run(
      async (wait) => {
        await wait(requestSaveGlossaryCategory(category))
        // A new category has no id yet and isn't selected automatically, so there is nothing to
        // follow.
        if ('id' in category) {
          follow(category, category)
          // The opener shows its name, also to a user who leaves the choice as it was.
          if (isSameId(category.id, route.params.category?.id)) onSelect?.(category)
        }
        // Not awaited, so the action ends with the save and the list catches up on its own.
        void reload()
      },
      { fallback: translate('保存失败'), ...telling },
    )
  const onAdd = () => askForName(translate('新增分类'), categories, undefined, (name) => store({ name, type: 'merchant', merchantId }))
  // Spreads the whole category, so the id goes along and store takes it for a rename.
  const onEditName = (category: GlossaryCategory) =>
    askForName(translate('编辑分类'), categories, category, (name) => store({ ...category, name }))
  // Deletes after a confirmation. The opener isn't told here, unlike after a rename; it learns of
  // an emptied choice when the user saves.
  const onDelete = (category: GlossaryCategory) =>
    askToDeleteTechnique(translate('确定删除当前分类？'), () =>
      run(
        async (wait) => {
          await wait(requestDeleteGlossaryCategory(category.id))
          follow(category, undefined)
          void reload()
        },
        { tell: 'top' },
      ),
    )

  // Passes undefined when the selected category was deleted, so onSelect has to accept that.
  function save() {
    onSelect?.(selected)
    goBack()
  }
  // Saving stays disabled until a choice exists, which a rename or deletion of the selected
  // category brings about too.
  const header = (
    <CustomHeader title={translate('技法分类')}>
      <HeaderRightButton text={translate('保存')} disable={!choice} onPress={save} />
    </CustomHeader>
  )
  // Managing needs at least one category to work on. The footer tests isManaging first, so the way
  // out remains even after the last category has been deleted.
  const offersManaging = mayManage && categories.length > 0
  const footer = isManaging ? (
    <Button type="soft" title={translate('退出管理')} onPress={() => setManaging(false)} wrapperStyle={styles.fill} />
  ) : (
    (mayAdd || offersManaging) && (
      <>
        {offersManaging && (
          <Button type="soft" title={translate('管理分类')} onPress={() => setManaging(true)} wrapperStyle={styles.fill} />
        )}
        {mayAdd && <Button type="plain" title={translate('新增分类')} onPress={onAdd} wrapperStyle={styles.fill} />}
      </>
    )
  )

  return (
    <Page header={header} footer={footer} footerStyle={styles.footer} background="#fff">
      <List
        data={categories}
        keyExtractor={({ id }) => String(id)}
        contentContainerStyle={styles.rows}
        ListEmptyComponent={loading ? null : <EmptyView type={emptyType} emptyText={translate('暂无分类')} onReloadPress={reload} />}
        renderItem={({ item }) => (
          <CategoryRow
            name={item.name}
            isSelected={isSameId(item.id, selected?.id)}
            isManaging={isManaging}
            onPress={() => setChoice({ category: item })}
            onEditName={() => onEditName(item)}
            onDelete={() => onDelete(item)}
          />
        )}
      />
    </Page>
  )
}

/**
 * Asks for a category name and calls onName with the trimmed text once it passes the checks. Pass
 * the category as renamed to change its name, or undefined to add one.
 */
function askForName(title: Translated, all: GlossaryCategory[], renamed: GlossaryCategory | undefined, onName: (name: string) => unknown) {
  // Tells the reason and gives 'nohide' back to confirmInput as the result of onConfirm, in place
  // of calling onName.
  const refuse = (reason: Translated) => {
    tipTop(reason)
    return 'nohide'
  }
  confirmInput({
    title,
    placeholder: translate('请填写分类名称...'),
    maxLength: 100,
    defaultValue: renamed?.name ?? '',
    supportZero: true,
    // The order matters: an unchanged name returns first, because the renamed category is itself
    // in the list and would be refused as a duplicate. For example, " Soup " becomes "Soup"; if
    // that is the old name nothing is sent, and if another category has it the input is refused.
    // When adding, the first test can't match, as there is no old name.
    onConfirm(text) {
      const name = text.trim()
      if (name === renamed?.name) return
      if (!name) return refuse(translate('分类名称不能为空'))
      if (all.some((category) => category.name === name)) return refuse(translate('该分类已存在'))
      return onName(name)
    },
  })
}

/**
 * The name may be missing, in which case the row shows an empty text.
 */
type RowProps = {
  name?: string | null
  isSelected: boolean
  isManaging: boolean
  onPress: () => void
  onEditName: () => void
  onDelete: () => void
}

/**
 * While managing, the delete and edit buttons take the place of the selection mark. The middle
 * part stays pressable, so a category can still be chosen then.
 */
function CategoryRow({ name, isSelected, isManaging, onPress, onEditName, onDelete }: RowProps) {
  const mark = isSelected ? (
    <Picture source={require('@/assets/pictures/checked.png')} style={styles.mark} />
  ) : (
    <IconFont name="circle" size={22} color={CHEVRON_COLOR} />
  )
  return (
    <View style={styles.row}>
      {isManaging && (
        <TrackedTouchable accessibilityLabel={translate('删除')} onPress={onDelete} style={styles.delete}>
          <IconFont name="sort-delete" size={22} color={RED_COLOR} />
        </TrackedTouchable>
      )}
      <TrackedTouchable accessibilityRole="radio" aria-checked={isSelected} onPress={onPress} style={styles.choice}>
        {!isManaging && mark}
        <Text style={styles.name}>{name}</Text>
      </TrackedTouchable>
      {isManaging && (
        <TrackedTouchable accessibilityLabel={translate('编辑')} onPress={onEditName} style={styles.edit}>
          <IconFont name="edit" size={20} color={BLUE_COLOR} />
        </TrackedTouchable>
      )}
    </View>
  )
}

/**
 * The name takes the free width, which keeps the edit button at the right edge.
 */
const styles = StyleSheet.create({
  fill: { flex: 1 },
  footer: { flexDirection: 'row', gap: 12 },
  rows: { flexGrow: 1 },
  row: { flexDirection: 'row', marginLeft: 16, borderBottomWidth: ONE_PIXEL, borderBottomColor: BORDER2_COLOR },
  choice: { flex: 1, minHeight: 54, flexDirection: 'row', alignItems: 'center', gap: 12, paddingVertical: 10, paddingRight: 16 },
  mark: { width: 22, height: 22 },
  name: { flex: 1, color: TEXT_COLOR, fontSize: 15, lineHeight: 20 },
  delete: { justifyContent: 'center', paddingRight: 12 },
  edit: { justifyContent: 'center', paddingHorizontal: 16 },
})
