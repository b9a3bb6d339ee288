/*
 * Draws one tab of the library picker: a search bar above either the search results or the presets
 * and shelves. The typed text lives in asked, which drives the load of the results; the caller
 * supplies the search request, the shelves and, if allowed, the action for a typed name. Rows and
 * chips both end in pick, which passes the items to onSelect and closes the screen.
 */
import { type ReactNode, type Ref, useState } from 'react'
import { ScrollView, StyleSheet, View } from 'react-native'

import { Spin } from '@/components/basics/Spin'
import { ACCENT_COLOR } from '@/components/basics/theme'
import { SearchBar, type SearchBarHandle } from '@/components/forms/SearchBar'
import { useAction } from '@/components/hooks/useAction'
import { useLoad } from '@/components/hooks/useLoad'
import { EmptyView } from '@/components/page/EmptyView'
import { goBack, type ParamsOf } from '@/core/navigation'
import { translate } from '@/i18n/translate'
import { resetAuto } from '@/screens/lanes/shared/autoDescriptions'
import { dataOf } from '@/services/http/dataOf'
import type { IngredientQuery, LibraryIngredient, querySystemIngredientLibrary } from '@/services/recipes/ingredients'
import { useStore } from '@/store/useStore'

import { NAME_MAX_LENGTH } from '../adding/drafts'
import { Chip, ChipBox } from '../choosing/ChipBox'
import { hasExactMatch } from '../choosing/hasExactMatch'
import { nameFits } from '../choosing/nameFits'
import { CreateRow, isSameItem, ResultRow } from '../choosing/ResultRow'
import type { Chosen } from '../routes'
import { ingredientTypeEnumToChinese } from '../shared/ingredientLabels'
import { presetEntries } from './presetEntries'

export type PickerParams = ParamsOf<'SelectIngredient'>

/** A box of chips that shows while nothing is searched for. */
type Shelf = { title: string; rows: LibraryIngredient[]; legend?: ReactNode; marksOf?: (row: LibraryIngredient) => ReactNode }

type Props = {
  params: PickerParams
  search: (query: IngredientQuery) => ReturnType<typeof querySystemIngredientLibrary>
  /**
   * A caller may put false in place of a shelf that doesn't apply to the wanted kind; Shelves
   * drops it.
   */
  shelves: (Shelf | false)[]
  /** Without it the tab offers no typed name. */
  create?: { textOf: (name: string) => string; onPress: (name: string) => void }
  /** In place of the presets and shelves. */
  emptyView?: ReactNode
  searchBar?: Ref<SearchBarHandle>
}

/** What both tabs of the library picker are made of. */
export function PickerTab({ params, search, shelves, create, emptyView, searchBar }: Props) {
  const { ingredientType, selected = [], onSelect } = params
  // The first selected item's name fills the search field, so a picker opened for a filled line
  // starts with results and not with the shelves.
  const prefilled = selected[0]?.ingredientName ?? ''
  const autoCodes = useStore(({ recipe }) => recipe.autoSupportList)
  const [chosen, setChosen] = useState<Chosen[]>(selected)

  // A new list of what the machine feeds means that an item was added: the tab starts over.
  const [asked, setAsked] = useState({ text: prefilled, round: 0, autoCodes })
  // Setting state during render makes React render again at once, before the children. Storing the
  // new autoCodes makes the comparison equal and ends the loop. The round goes up so that asked
  // differs from before even if the text is the same.
  if (asked.autoCodes !== autoCodes) setAsked({ text: prefilled, round: asked.round + 1, autoCodes })

  const keyword = asked.text.trim()
  // An empty keyword gives an empty list without a request. Found rows pass through resetAuto with
  // the current autoCodes, which is why a new list has to start a new search.
  const find = async () =>
    keyword ? resetAuto(autoCodes, dataOf(await search({ ingredientNameLike: keyword, ingredientType }))?.content ?? []) : []
  // The load function takes its keyword from the closure; asked is handed over to tie the load to
  // the text and the round.
  const { data: rows, failed, loading, reload } = useLoad(find, asked, { tell: 'quiet' })

  const { isInFront } = useAction()
  // Takes a list because a preset group hands over all its items in one tap; a row or a single
  // chip passes a list of one.
  const pick = (items: LibraryIngredient[]) => {
    if (!isInFront()) return
    setChosen(items)
    onSelect(items)
    goBack()
  }

  // The row for a typed name waits until rows are there and none matches the keyword exactly, so
  // it doesn't flash up during the first load. The length and form of the name are checked at the
  // tap. The reload view appears only if a failed load left no rows to show.
  const results = (
    <View style={styles.results}>
      {failed && !rows && <EmptyView type="reload" onReloadPress={reload} />}
      {create && rows && !hasExactMatch(rows, 'ingredientName', keyword) && (
        <CreateRow text={create.textOf(keyword)} onPress={() => nameFits(keyword) && create.onPress(keyword)} />
      )}
      {rows?.map((row) => (
        <ResultRow
          key={row.ingredientCode}
          row={row}
          keyword={keyword}
          isChosen={chosen.some((item) => isSameItem(row, item))}
          onPress={() => pick([row])}
        />
      ))}
      <Spin spinning={loading} color={ACCENT_COLOR} style={styles.spinner} />
    </View>
  )

  const label = ingredientType === undefined ? translate('食材或调料') : ingredientTypeEnumToChinese(ingredientType)
  // The raw text decides what is shown, so a lone space already leads to the results, with an
  // empty keyword. An emptyView of false or undefined falls through to the shelves.
  return (
    <View style={styles.tab}>
      <SearchBar
        ref={searchBar}
        placeholder={translate('输入{{slot0}}进行搜索', { slot0: label })}
        defaultValue={prefilled}
        maxLength={NAME_MAX_LENGTH}
        showClearIcon
        onChangeText={(text) => setAsked((last) => ({ ...last, text }))}
        onCancel={goBack}
        style={styles.search}
      />
      <ScrollView keyboardShouldPersistTaps="handled" keyboardDismissMode="on-drag" contentContainerStyle={styles.content}>
        {asked.text ? results : emptyView || <Shelves params={params} shelves={shelves} chosen={chosen} onPick={pick} />}
      </ScrollView>
    </View>
  )
}

type ShelvesProps = Pick<Props, 'params' | 'shelves'> & { chosen: Chosen[]; onPick: (items: LibraryIngredient[]) => void }

function Shelves({ params, shelves, chosen, onPick }: ShelvesProps) {
  const presets = presetEntries(params)
  // Chips compare by name alone, unlike result rows, which use isSameItem. Two chips with the same
  // name are therefore marked together.
  const isChosen = (name: string) => chosen.some(({ ingredientName }) => ingredientName === name)
  // The false entries must go first, since they have no rows to count. Empty shelves are then left
  // out, title included.
  const filled = shelves.filter((shelf) => shelf !== false).filter(({ rows }) => rows.length)
  // Preset chips are keyed by index because titles can repeat among the presets. A group such as
  // “生抽、料酒” is never marked as chosen, as its title joins several names.
  return (
    <View style={styles.shelves}>
      {presets.length > 0 && (
        <ChipBox title={translate('预设用料')}>
          {presets.map(({ title, items, isGroup }, index) => (
            <Chip key={index} name={title} isChosen={!isGroup && isChosen(title)} onPress={() => onPick(items)} style={styles.chip} />
          ))}
        </ChipBox>
      )}
      {filled.map(({ title, rows, legend, marksOf }) => (
        <ChipBox key={title} title={title} aside={legend}>
          {rows.map((row) => (
            <Chip
              key={row.ingredientCode}
              name={row.ingredientName}
              isChosen={isChosen(row.ingredientName)}
              marks={marksOf?.(row)}
              onPress={() => onPick([row])}
              style={styles.chip}
            />
          ))}
        </ChipBox>
      ))}
    </View>
  )
}

const styles = StyleSheet.create({
  tab: { flex: 1 },
  search: { paddingVertical: 8, paddingHorizontal: 16, backgroundColor: '#fff' },
  content: { flexGrow: 1 },
  results: { flexGrow: 1, backgroundColor: '#fff' },
  spinner: { alignSelf: 'center', margin: 16 },
  shelves: { gap: 12, padding: 12 },
  chip: { minWidth: '23%', height: 28 },
})
