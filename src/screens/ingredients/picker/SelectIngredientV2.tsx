/*
 * Lets the user pick one food or seasoning and hands it to the caller through onSelect. While the
 * search field is empty it shows the recently used items and a box of common items for each kind
 * on offer; once something is typed, search results take their place. Taps in the boxes and in the
 * results go through pick to handBack, which records the item, calls onSelect and leaves the
 * screen. A name typed for creation goes through the add form instead, which gets handBack as its
 * onConfirm.
 */
import { useState } from 'react'
import { ScrollView, StyleSheet, View } from 'react-native'

import { SearchBar } from '@/components/forms/SearchBar'
import { useAction } from '@/components/hooks/useAction'
import { useLoad } from '@/components/hooks/useLoad'
import { usePagedList } from '@/components/lists/usePagedList'
import { CustomHeader } from '@/components/page/CustomHeader'
import { Page } from '@/components/page/Page'
import { askToDelete } from '@/components/popups/askUser'
import { showFailure } from '@/components/popups/showFailure'
import { goBack, navigate, type ScreenProps } from '@/core/navigation'
import { isChinese, translate } from '@/i18n/translate'
import { dataOf } from '@/services/http/dataOf'
import {
  addRecentIngredients,
  clearRecentIngredients,
  getAllIngredients,
  getRecentIngredients,
  type IngredientType,
  IngredientTypeEnum,
  type LibraryIngredient,
} from '@/services/recipes/ingredients'
import { useMerchantId } from '@/store/useMerchantId'
import { useStore } from '@/store/useStore'

import { beginAddition, draftOfName, NAME_MAX_LENGTH } from '../adding/drafts'
import { Legend, OriginDot } from '../choosing/marks'
import { nameFits } from '../choosing/nameFits'
import type { Chosen } from '../routes'
import { FeedingMark } from '../shared/FeedingMark'
import { ingredientTypeEnumToChinese } from '../shared/ingredientLabels'
import { Box } from './Box'
import { commonTitle, type Offer, SearchResults } from './SearchResults'

const { Ingredient, Seasoning } = IngredientTypeEnum

/**
 * Catches a failed request to record a recent item, so the failure neither stops the pick nor ends
 * as an unhandled rejection.
 */
const keepQuiet = (failure: unknown) => showFailure(failure, { tell: 'quiet' })

/** Picks one food or seasoning for the recipe that is being edited. */
export function SelectIngredientV2({ route }: ScreenProps<'SelectIngredientV2'>) {
  const { ingredientType: kind, initSelected, onSelect } = route.params
  const merchantId = useMerchantId()
  const userId = useStore(({ user }) => user.userInfo.userUid) ?? undefined
  const combinationCode = useStore(({ recipe }) => recipe.recipeData.deviceProduct?.combinationCode) || undefined
  // An undefined kind means that both are offered. The order here is also the order of the common
  // boxes, so foods come before seasonings.
  const offer: Offer = { kinds: kind === undefined ? [Ingredient, Seasoning] : [kind], merchantId, combinationCode }
  const [typed, setTyped] = useState('')
  const [chosen, setChosen] = useState<Chosen | undefined>(initSelected)
  const { isInFront } = useAction()

  // Serves both a tap on this screen and the confirmation from the add form. The front check
  // therefore sits in pick and not here.
  const handBack = (row: LibraryIngredient) => {
    setChosen(row)
    // Not awaited, so the pick is handed over at once and doesn't depend on the recording.
    addRecentIngredients({ ingredientType: kind, merchantId, userId, ingredientCode: row.ingredientCode }).catch(keepQuiet)
    onSelect([row])
    goBack()
  }
  const pick = (row: LibraryIngredient) => {
    // A tap that arrives when the screen is no longer in front is dropped; otherwise a second tap
    // could call onSelect and goBack again.
    if (isInFront()) handBack(row)
  }
  const create = () => {
    // A name that doesn't fit ends the attempt before a draft is begun or a screen is opened.
    if (!nameFits(typed.trim())) return
    // The form shows the stored draft, so the draft has to be in place before navigating.
    beginAddition({ ...draftOfName(typed.trim(), kind ?? null), combinationCode })
    navigate({ name: 'AddCustomIngredient', params: { isGoBack: true, ingredientType: kind, onConfirm: handBack }, merge: true })
  }

  // Without a kind this becomes the general word for ingredients, which then appears in both the
  // title and the placeholder.
  const label = ingredientTypeEnumToChinese(kind)
  const boxes = { offer, value: chosen?.ingredientCode, onPress: pick }
  const header = (
    <>
      <CustomHeader title={translate('选择{{slot0}}', { slot0: label })} titleStyle={{ fontSize: isChinese() ? 15 : 12 }} />
      <View style={styles.search}>
        <SearchBar
          placeholder={translate('请输入{{name}}进行搜索…', { name: label })}
          maxLength={NAME_MAX_LENGTH}
          onChangeText={setTyped}
        />
        <Legend
          entries={[
            { mark: <OriginDot official />, meaning: translate('为官方') },
            { mark: <OriginDot official={false} />, meaning: translate('为商家') },
            kind !== Ingredient && { mark: <FeedingMark auto />, meaning: translate('为设备自动投料') },
          ]}
        />
      </View>
    </>
  )
  // The boxes are hidden and not unmounted during a search, so their loaded rows are still there
  // when the field is emptied. The switch looks at the untrimmed text: typing two spaces already
  // hides the boxes and opens the results with an empty keyword.
  return (
    <Page header={header}>
      <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.boxes} style={typed !== '' && styles.covered}>
        <Recents {...boxes} kind={kind} userId={userId} />
        {offer.kinds.map((common) => (
          <Common key={common} {...boxes} kind={common} />
        ))}
      </ScrollView>
      {typed !== '' && <SearchResults offer={offer} keyword={typed.trim()} chosen={chosen} onPick={pick} onCreate={create} />}
    </Page>
  )
}

type BoxProps = { offer: Offer; value?: string | null; onPress: (row: LibraryIngredient) => void }

function Recents({ offer, kind, userId, ...box }: BoxProps & { kind?: IngredientType; userId?: string }) {
  const { merchantId, combinationCode } = offer
  // The kind may be undefined here, in which case the request isn't narrowed to foods or
  // seasonings.
  const { data, emptyType } = useLoad(
    getRecentIngredients,
    { merchantId, ingredientType: kind, combinationCode, userId },
    { tell: 'quiet' },
  )
  // Once set, it hides the loaded rows for as long as this component stays mounted, without asking
  // the server again.
  const [isCleared, setCleared] = useState(false)

  // The rows disappear after the request has gone through. If it rejects, setCleared isn't reached
  // and the list stays as it was.
  const clear = async () => {
    dataOf(await clearRecentIngredients({ ingredientType: kind, userId }))
    setCleared(true)
  }
  const askToClear = () => askToDelete(translate('是否清空最近使用？'), clear, { title: translate('删除提示') })

  return (
    <Box
      {...box}
      title={translate('最近使用')}
      data={(!isCleared && data) || []}
      emptyText={
        emptyType === 'reload' ? translate('加载失败') : translate('没有最近使用{{name}}', { name: ingredientTypeEnumToChinese(kind) })
      }
      onDelete={askToClear}
    />
  )
}

/**
 * Takes kinds out of the offer, so that the query gets the merchant, the device combination and
 * the one kind of this box.
 */
function Common({ offer: { kinds, ...forDevice }, kind, ...box }: BoxProps & { kind: IngredientType }) {
  // Pages count from 0. A picker of one kind loads 50 rows a page; with two kinds each box loads
  // 30, so the first pages bring up to 60 rows together.
  const { list, data, loading, handleLoadMore } = usePagedList(
    getAllIngredients,
    { ...forDevice, ingredientType: kind },
    {
      initPage: 0,
      size: kinds.length > 1 ? 30 : 50,
      uniqKey: 'ingredientCode',
      tell: 'quiet',
    },
  )
  return <Box {...box} title={commonTitle(kind)} data={list} loading={loading} isLast={data?.last} onMore={handleLoadMore} />
}

const styles = StyleSheet.create({
  search: { gap: 10, paddingTop: 4, paddingBottom: 10, paddingHorizontal: 16 },
  boxes: { gap: 12, padding: 12 },
  covered: { display: 'none' },
})
