/*
 * Edits the list of preparations, each a photo with a description, for the spec that was open when
 * the screen appeared. The outer component loads the saved list and mounts the editor only once
 * it's there. The editor works on its own keyed rows, and the store sees nothing of them until a
 * save. Saving goes through the recipe model, which tells a failure and leaves the screen on
 * success.
 */
import { useEffect, useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { Text } from '@/components/basics/Text'
import { HINT_COLOR, LINK_COLOR, MUTED_COLOR, TEXT_COLOR, WIDTH } from '@/components/basics/theme'
import { HeaderRightButton } from '@/components/buttons/HeaderRightButton'
import { IconButton } from '@/components/buttons/IconButton'
import { TextInput } from '@/components/forms/TextInput'
import { useAction } from '@/components/hooks/useAction'
import { useLoad } from '@/components/hooks/useLoad'
import { usePictureUrl } from '@/components/hooks/usePictureUrl'
import { SortableList } from '@/components/lists/SortableList'
import { chooseImage } from '@/components/media/chooseImage'
import { CustomHeader } from '@/components/page/CustomHeader'
import { EmptyView } from '@/components/page/EmptyView'
import { Page } from '@/components/page/Page'
import { useExitQuestion } from '@/components/page/useExitQuestion'
import { Failure } from '@/core/Failure'
import { isEqual } from '@/core/isEqual'
import { dispatch } from '@/core/state'
import { translate } from '@/i18n/translate'
import { keyboard } from '@/platform/device/keyboard'
import type { ServerId } from '@/services/recipes/ServerId'
import type { RecipePreparation } from '@/services/recipes/specs'
import { useStore } from '@/store/useStore'

import { AddImage } from '../forms/AddImage'
import { AdjustButton } from '../forms/AdjustButton'
import { sectionStyles } from '../forms/SectionItem'

/** Its key finds it again when its photo has been uploaded. */
type Row = { key: number; item: RecipePreparation }

/**
 * Shared by the whole module, so a key isn't given out twice while the app runs. Starting from 0,
 * three blank rows get 1, 2 and 3, and the next one added gets 4.
 */
let lastKey = 0
const rowOf = (item: RecipePreparation = {}): Row => ({ key: ++lastKey, item })

const isFilled = ({ image, description }: RecipePreparation) => Boolean(image || description)
/**
 * Reduces the rows to what counts as a change: photo, text and order. Blank rows are left out and
 * null equals a missing value, so adding an empty row doesn't make the list changed, while
 * swapping two filled rows does.
 */
const contentOf = (items: RecipePreparation[]) => items.filter(isFilled).map(({ image, description }) => [image || '', description || ''])

/**
 * Turns a refusal into a thrown failure, since `useLoad` would otherwise take it for a loaded
 * list. Null from the server means that nothing is saved yet.
 */
async function getSaved(specId: ServerId): Promise<RecipePreparation[]> {
  const { code, data } = await dispatch({ type: 'recipe/getPreparationMaterial', payload: specId })
  if (code !== 0) throw new Failure(translate('获取数据失败'))
  return data ?? []
}

/** What is done to the ingredients of a spec before cooking. A save replaces the whole list, so none is offered before it has loaded. */
export function RecipePrepareMaterial() {
  // The state keeps the id of the first render, so a later change of the open spec can't swap the
  // list under the user's edits or redirect the save.
  const [specId] = useState(useStore(({ recipe }) => recipe.currentSpec.specId) ?? '')
  const { data: saved, emptyType, reload } = useLoad(getSaved, specId, { fallback: translate('获取数据失败') })
  useEffect(() => () => void dispatch({ type: 'record/clear' }), [])

  // An empty list is truthy and opens the editor too; only a list that hasn't arrived keeps the
  // placeholder.
  if (saved) return <Preparations specId={specId} saved={saved} />
  return (
    <Page background="#fff" header={<Header />}>
      <EmptyView type={emptyType} onReloadPress={reload} />
    </Page>
  )
}

function Preparations({ specId, saved }: { specId: ServerId; saved: RecipePreparation[] }) {
  // The saved list is copied once, on mounting. An empty one starts with three blank rows, which
  // don't count as a change.
  const [rows, setRows] = useState(() => (saved.length ? saved : [{}, {}, {}]).map(rowOf))
  const [isAdjusting, setAdjusting] = useState(false)
  const items = rows.map(({ item }) => item)
  const isChanged = !isEqual(contentOf(items), contentOf(saved))

  const { run } = useAction()
  const save = () =>
    run(() => {
      keyboard.dismiss()
      // Blank rows go first and the numbering follows, so the indexes have no gaps: a filled, a
      // blank and a filled row are saved as 0 and 1.
      const preparations = items.filter(isFilled).map((item, index) => ({ ...item, index }))
      return dispatch({ type: 'recipe/updatePreparationMaterial', payload: { specId, preparations } })
    })
  const leave = useExitQuestion(isChanged, save)

  // Works on the latest rows and finds its row by key, because a photo may arrive after the user
  // has typed or sorted. If the row is gone, nothing changes.
  const change = (key: number, fields: RecipePreparation) =>
    setRows((last) => last.map((row) => (row.key === key ? { key, item: { ...row.item, ...fields } } : row)))
  const add = () => {
    keyboard.dismiss()
    setRows([...rows, rowOf()])
  }

  return (
    <Page scrolls background="#fff" header={<Header onBack={leave} onSave={isChanged ? save : undefined} />} contentStyle={styles.content}>
      <SortableList
        id="RecipePrepareMaterial"
        data={rows}
        editable={isAdjusting}
        scrollEnabled={false}
        separatorHeight={20}
        onSort={setRows}
        renderEmpty={() => <EmptyView emptyText={translate('未添加备菜')} />}
        renderItem={(row) => <Preparation row={row} onChange={change} />}
        style={styles.list}
      />
      <View style={styles.buttons}>
        <IconButton title={translate('新增一条')} icon="add" iconColor={LINK_COLOR} disabled={isAdjusting} onPress={add} />
        <AdjustButton title="调整备菜" isAdjusting={isAdjusting} onPress={() => setAdjusting(!isAdjusting)} />
      </View>
    </Page>
  )
}

/**
 * Without `onSave` the save button is disabled, which covers both the time before loading and a
 * list without changes.
 */
function Header({ onBack, onSave }: { onBack?: () => void; onSave?: () => unknown }) {
  const specName = useStore(({ recipe }) => recipe.currentSpec.specName)
  const title = (
    <>
      {translate('添加备菜')}
      {specName ? <Text style={styles.specName}>（{specName}）</Text> : null}
    </>
  )
  return (
    <CustomHeader title={title} onBack={onBack}>
      <HeaderRightButton text={translate('保存')} disable={!onSave} onPress={onSave} />
    </CustomHeader>
  )
}

/**
 * The crop has a ratio of 517 / 1080, about 0.479, which nearly matches the 165 / 345 of the frame
 * below, so little of the photo is lost.
 */
const PHOTO = { cropping: true, isGif: true, CropW: 1080, CropH: 517 }

/**
 * The frame's width is the screen less the 15 of padding on each side. At a width of 375 that is
 * 345, so a photo is 165 high and the empty frame 138.
 */
function Preparation({ row: { key, item }, onChange }: { row: Row; onChange: (key: number, fields: RecipePreparation) => void }) {
  const url = usePictureUrl(item.image)
  return (
    <View role="listitem" style={styles.row}>
      <AddImage
        title={translate('上传备菜图片')}
        imageUrl={url}
        height={(WIDTH - 30) * (url ? 165 / 345 : 1 / 2.5)}
        onPress={() => chooseImage(PHOTO, (image) => onChange(key, { image }), 'recipe')}
      />
      <TextInput
        multiline
        maxLength={500}
        value={item.description ?? ''}
        placeholder={translate('请输入备菜说明…')}
        placeholderTextColor={MUTED_COLOR}
        onChangeText={(description) => onChange(key, { description })}
        style={[sectionStyles.box, styles.text]}
      />
    </View>
  )
}

const styles = StyleSheet.create({
  content: { paddingTop: 5, paddingBottom: 20, paddingHorizontal: 15 },
  specName: { color: HINT_COLOR, fontWeight: 'normal' },
  list: { flexGrow: 0 },
  row: { gap: 8 },
  text: { minHeight: 68, maxHeight: 600, paddingVertical: 12, color: TEXT_COLOR, fontSize: 15, lineHeight: 22, verticalAlign: 'top' },
  buttons: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'flex-end', gap: 10, marginTop: 6 },
})
