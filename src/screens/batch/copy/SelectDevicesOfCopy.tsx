/*
 * Lists the merchant's device combinations as radio rows and starts one server task that copies
 * the recipes named by the route. At most one combination is held in `chosen`; both footer buttons
 * lead to `copy`, which hands the ids and the device choice to `useServerWork`. `ShareProgress`
 * shows the task while it goes on, and `end` calls the opener back, leaves the screen if it is
 * still seen, and shows the outcome.
 */
import { useRef, useState } from 'react'
import { StyleSheet } from 'react-native'

import { NoticeBand } from '@/components/basics/NoticeBand'
import { Text } from '@/components/basics/Text'
import { BORDER2_COLOR, ONE_PIXEL, TEXT_COLOR } from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { Button } from '@/components/buttons/Button'
import { Checkbox } from '@/components/forms/Checkbox'
import { SearchBar, type SearchBarHandle } from '@/components/forms/SearchBar'
import { useLoad } from '@/components/hooks/useLoad'
import { List } from '@/components/lists/List'
import { CustomHeader } from '@/components/page/CustomHeader'
import { EmptyView } from '@/components/page/EmptyView'
import { Page } from '@/components/page/Page'
import { pop, type ScreenProps } from '@/core/navigation'
import { joinPieces } from '@/i18n/joinPieces'
import { translate } from '@/i18n/translate'
import { useServerWork } from '@/screens/recipes/shared/useServerWork'
import { type DeviceCombination, getCombinationNames } from '@/services/recipes/combinations'
import { batchCopy } from '@/services/recipes/library'
import type { DeviceChoice } from '@/services/recipes/recipe'
import type { MerchantTask } from '@/services/tasks'
import { useMerchantId } from '@/store/useMerchantId'

import { BATCH_PAUSE, endingOf } from '../tasks/batchTask'
import { showEnding } from '../tasks/results'
import { ShareProgress } from '../tasks/ShareProgress'

/**
 * Takes the product names from the first entry of `optional` and ignores further entries. Without
 * such an entry `productNames` is undefined and the combination code goes alone.
 */
const deviceProductOf = ({ combinationCode, optional }: DeviceCombination): DeviceChoice => ({
  combinationCode,
  productNames: optional?.[0]?.productItems?.map(({ productName }) => productName),
})

/** Copies recipes, for the machines that the user chooses or for those of each original. */
export function SelectDevicesOfCopy({ route }: ScreenProps<'SelectDevicesOfCopy'>) {
  // The route carries a function and not the rows themselves; it is called on each render, and the
  // ids are taken from its answer.
  const { getRecipes, cb, popN = 0 } = route.params
  const merchantId = useMerchantId()
  // The load counts as ready once there is a merchant id; until then the list has no data and
  // shows the empty view.
  const { data, emptyType, reload } = useLoad(() => getCombinationNames(), merchantId, { ready: merchantId !== '', tell: 'quiet' })
  // Held apart from the keyword, so a combination stays chosen, and is sent, even when a later
  // search hides its row.
  const [chosen, setChosen] = useState<DeviceCombination>()

  const field = useRef<SearchBarHandle>(null)
  const [keyword, setKeyword] = useState('')
  // Text of nothing but spaces counts as no search: "  " empties the box and sets the keyword to
  // ''. Other text is kept just as typed, so "ab " looks for names with that trailing space.
  const search = (typed: string) => {
    if (!typed.trim()) field.current?.setTextBox('')
    setKeyword(typed.trim() && typed)
  }

  const title = translate('批量创建副本结果')
  const work = useServerWork(BATCH_PAUSE)
  // Runs when the server work is over. The opener's callback comes first and doesn't depend on
  // `isSeen`; the screens are popped only if the user is still looking. The number of recipes
  // asked for goes to `endingOf` together with the task.
  const end = (task: MerchantTask, _answer: unknown, isSeen: boolean) => {
    cb?.()
    if (isSeen) pop(popN)
    const [success, fail] = [joinPieces(translate('创建成功'), '：'), joinPieces(translate('创建失败'), '：')]
    showEnding(endingOf(task, recipeIds.length), { title, success, fail, allDone: translate('批量创建副本成功') })
  }
  // Declared below `end`, which reads it too: that works because `end` runs only after the render
  // has finished.
  const recipeIds = getRecipes().map(({ recipeId }) => recipeId)
  // Without a combination `deviceProduct` is null, which leaves each copy with the machines of its
  // original. Skipping gets here that way, and so does confirming while nothing is chosen.
  const copy = (combination?: DeviceCombination) =>
    work.begin(batchCopy, { recipeIds, deviceProduct: combination ? deviceProductOf(combination) : null }, end)

  const footer = (
    <>
      <Button type="ghost" title={translate('跳过')} onPress={() => copy()} wrapperStyle={styles.button} />
      <Button
        type="linearGradient"
        title={translate('确定')}
        loading={work.isStarting}
        onPress={() => copy(chosen)}
        wrapperStyle={styles.button}
      />
    </>
  )
  // The keyword narrows what is already loaded, without another request. '' is part of every
  // string, so an empty keyword lets all rows through; a combination without a name counts as ''
  // and drops out as soon as there is a keyword.
  return (
    <Page background="#fff" header={<CustomHeader title={translate('选择设备类型')} />} footer={footer} footerStyle={styles.footer}>
      <NoticeBand text={translate('菜谱的设备类型改为非同系列设备类型，菜谱需调整后才能使用')} />
      <SearchBar
        ref={field}
        placeholder={translate('请输入设备类型')}
        onSubmitEditing={search}
        onCancel={() => setKeyword('')}
        style={styles.search}
      />
      <List
        data={data?.filter(({ combinationName }) => (combinationName ?? '').includes(keyword)) ?? []}
        keyExtractor={({ combinationCode }) => combinationCode}
        ListEmptyComponent={<EmptyView type={emptyType} onReloadPress={reload} />}
        renderItem={({ item }) => {
          // Compared by code and not by object, so that the choice still shows after a reload has
          // brought new objects.
          const isChosen = item.combinationCode === chosen?.combinationCode
          // A press on the chosen row takes the choice back, which ordinary radio buttons don't
          // allow; without it the user could not return to having none.
          return (
            <TrackedTouchable
              accessibilityRole="radio"
              aria-checked={isChosen}
              onPress={() => setChosen(isChosen ? undefined : item)}
              style={styles.row}
            >
              <Checkbox checked={isChosen} size={22} />
              <Text style={styles.name}>{item.combinationName}</Text>
            </TrackedTouchable>
          )
        }}
      />
      <ShareProgress title={title} task={work.task} count={recipeIds.length} />
    </Page>
  )
}

const styles = StyleSheet.create({
  search: { paddingVertical: 10, paddingHorizontal: 16 },
  row: {
    flexDirection: 'row',
    minHeight: 54,
    alignItems: 'center',
    gap: 12,
    marginLeft: 16,
    paddingVertical: 8,
    paddingRight: 16,
    borderBottomWidth: ONE_PIXEL,
    borderBottomColor: BORDER2_COLOR,
  },
  name: { flex: 1, color: TEXT_COLOR, fontSize: 15 },
  footer: { flexDirection: 'row', gap: 12 },
  button: { flex: 1 },
})
