/*
 * Lets the user pick or type the name of an item to add, then opens the form for the rest. Typed
 * text becomes the keyword after a pause, the keyword drives a paged search of the official
 * library, and the list offers the matches plus a row that creates the keyword itself. A chosen
 * match goes on through the header button, a new name through that row; both end in goOn, which
 * checks the merchant's own library, fills the shared draft and navigates.
 */
import { useState } from 'react'
import { StyleSheet } from 'react-native'

import { HINT_COLOR, PAGE_COLOR, TEXT_COLOR } from '@/components/basics/theme'
import { TextInput } from '@/components/forms/TextInput'
import { useAction } from '@/components/hooks/useAction'
import { useDebounce } from '@/components/hooks/useDebounce'
import { useOnReturn } from '@/components/hooks/useIsInFront'
import { List } from '@/components/lists/List'
import { usePagedList } from '@/components/lists/usePagedList'
import { Page } from '@/components/page/Page'
import { useHeaderAction } from '@/components/page/useHeaderAction'
import { useTitle } from '@/components/page/useTitle'
import { showFailure } from '@/components/popups/showFailure'
import { navigate, type ScreenProps } from '@/core/navigation'
import { tipTop } from '@/core/popup'
import { translate } from '@/i18n/translate'
import { dataOf } from '@/services/http/dataOf'
import {
  type IngredientDraft,
  IngredientTypeEnum,
  type LibraryIngredient,
  queryExistInCustomLibrary,
  querySystemIngredientLibrary,
} from '@/services/recipes/ingredients'
import { useStore } from '@/store/useStore'

import { hasExactMatch } from '../choosing/hasExactMatch'
import { CreateRow, ResultRow } from '../choosing/ResultRow'
import { ingredientTypeEnumToChinese } from '../shared/ingredientLabels'
import { beginAddition, draftOfName, draftOfOfficial, NAME_MAX_LENGTH } from './drafts'

/** The first step of an addition: a new name, or an item of the official library. Each return to it starts anew. */
export function InputIngredientName({ route }: ScreenProps<'InputIngredientName'>) {
  // Used as the key of NameEntry: when it goes from 0 to 1, React mounts a new NameEntry, so the
  // keyword, the selection, the pulled flag and the text in the input all start empty.
  const [visit, setVisit] = useState(0)
  useOnReturn(() => setVisit(visit + 1))
  return <NameEntry key={visit} onSaveSuccess={route.params?.onSaveSuccess} />
}

/** When the check fails the user goes on: the server refuses a taken name anyway. */
const isInLibrary = (ingredientName: string) =>
  queryExistInCustomLibrary({ ingredientName })
    .then(dataOf)
    .catch((failure) => showFailure(failure, translate('请求出错')))

function NameEntry({ onSaveSuccess }: { onSaveSuccess?: () => void }) {
  // The kind is read from the same draft that beginAddition later resets. Both draft builders
  // therefore get it as an argument, or the reset would put the initial kind in its place.
  const kind = useStore((state) => state.customIngredientLibrary.ingredientType)
  const label = ingredientTypeEnumToChinese(kind)
  const [keyword, setKeyword] = useState('')
  const [selected, setSelected] = useState<LibraryIngredient>()
  // An empty keyword is a valid question too: after a pull it asks for items of this kind without
  // a name to match.
  const question = { ingredientType: kind, ingredientNameLike: keyword }
  // Without a typed name nothing is listed until the user pulls the list down.
  const [isPulled, setPulled] = useState(false)
  const ready = keyword !== '' || isPulled
  const found = usePagedList(querySystemIngredientLibrary, question, { initPage: 0, uniqKey: 'ingredientCode', ready })
  // Runs 300 ms after the last keystroke. Dropping the pulled flag means that clearing the input
  // empties ready again, so the user has to pull once more to see the unfiltered list.
  const typing = useDebounce((typed: string) => {
    setKeyword(typed)
    setPulled(false)
  }, 300)
  // Replaces the list's own refresh handler, which it still calls. Setting the flag makes ready
  // true even without a keyword.
  const pull = () => {
    setPulled(true)
    found.listBinding.onRefresh()
  }
  const rows = found.list

  const { run } = useAction()
  // Shared by both ways forward. The name is passed apart from the draft because the draft's
  // fields are optional, while the check needs a name.
  const goOn = (name: string, draft: Partial<IngredientDraft>) =>
    run(async (wait) => {
      // A name already in the merchant's library ends here with a tip, before the draft is
      // touched.
      if (await wait(isInLibrary(name))) return tipTop(translate('你已添加, 请勿重复提交'))
      // The draft has to be in the store before the form opens, since it is not among the
      // navigation parameters.
      beginAddition(draft)
      navigate('AddCustomIngredient', { successPopCount: 2, onSaveSuccess })
    })
  useTitle(translate(kind === IngredientTypeEnum.Ingredient ? '食材名称' : '调料名称'))
  // Disabled until a row is chosen. The guard inside the handler also narrows selected to a
  // defined row for the calls after it.
  useHeaderAction(translate('下一步'), () => selected && goOn(selected.ingredientName, draftOfOfficial(selected, kind)), !selected)

  // Takes the debounced keyword, the same text that the create row shows, and not what was typed
  // within the last 300 ms.
  const create = () => goOn(keyword, draftOfName(keyword, kind))
  return (
    <Page background="#fff">
      <TextInput
        placeholder={translate('请填写{{slot0}}名称…', { slot0: label })}
        placeholderTextColor={HINT_COLOR}
        maxLength={NAME_MAX_LENGTH}
        onChangeText={typing.call}
        style={styles.input}
      />
      <List
        {...found.listBinding}
        onRefresh={pull}
        data={rows}
        keyExtractor={(row) => row.ingredientCode}
        ListHeaderComponent={
          found.refreshing || hasExactMatch(rows, 'ingredientName', keyword) ? null : (
            <CreateRow text={translate('创建“{{newKeyword}}”', { newKeyword: keyword })} onPress={create} />
          )
        }
        renderItem={({ item }) => (
          <ResultRow
            row={item}
            keyword={keyword}
            isChosen={item.ingredientCode === selected?.ingredientCode}
            onPress={setSelected}
            showsBrand
          />
        )}
      />
    </Page>
  )
}

const styles = StyleSheet.create({
  input: {
    flexShrink: 0,
    height: 44,
    marginVertical: 8,
    marginHorizontal: 16,
    paddingHorizontal: 14,
    borderRadius: 10,
    backgroundColor: PAGE_COLOR,
    color: TEXT_COLOR,
    fontSize: 15,
  },
})
