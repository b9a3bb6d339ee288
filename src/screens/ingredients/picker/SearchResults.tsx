/*
 * Searches the items of one or more kinds by name and shows them in one list, grouped under a
 * heading per kind. A change of offer or keyword feeds useLoad, which calls search; the groups it
 * returns are then flattened into headings and rows. Above them stands an offer to create the
 * keyword when no found item bears that exact name, and below them a spinner or a way to retry.
 */
import { StyleSheet } from 'react-native'

import { Spin } from '@/components/basics/Spin'
import { Text } from '@/components/basics/Text'
import { ACCENT_COLOR, FILL, HINT_COLOR } from '@/components/basics/theme'
import { useLoad } from '@/components/hooks/useLoad'
import { List } from '@/components/lists/List'
import { EmptyView } from '@/components/page/EmptyView'
import { translate } from '@/i18n/translate'
import { dataOf } from '@/services/http/dataOf'
import { getAllIngredients, type IngredientType, IngredientTypeEnum, type LibraryIngredient } from '@/services/recipes/ingredients'

import { hasExactMatch } from '../choosing/hasExactMatch'
import { CreateRow, isSameItem, ResultRow } from '../choosing/ResultRow'
import type { Chosen } from '../routes'

/** What a picker offers: these kinds, of what this merchant has for this machine. */
export type Offer = { kinds: IngredientType[]; merchantId?: string; combinationCode?: string }

export const commonTitle = (kind: IngredientType) =>
  kind === IngredientTypeEnum.Ingredient ? translate('常用食材') : translate('常用调料')

/**
 * Keeps the order of the offered kinds, including kinds without a match.
 */
type Found = { kind: IngredientType; rows: LibraryIngredient[] }[]

/**
 * The kinds are asked one after another, and an error in any of them rejects the whole search, so
 * a partial result is not shown.
 */
async function search({ keyword, kinds, ...forDevice }: Offer & { keyword: string }): Promise<Found> {
  const found: Found = []
  // An empty keyword loops over nothing and gives an empty result without a request.
  for (const kind of keyword ? kinds : []) {
    // Only this first page is ever requested, so at most 999 rows per kind are asked for.
    const query = { ...forDevice, ingredientType: kind, ingredientNameLike: keyword, page: 0, size: 999 }
    found.push({ kind, rows: dataOf(await getAllIngredients(query))?.content ?? [] })
  }
  return found
}

type Props = {
  offer: Offer
  keyword: string
  chosen?: Chosen
  onPick: (row: LibraryIngredient) => void
  onCreate: () => void
}

/** Lies over the picker's boxes. */
export function SearchResults({ offer, keyword, chosen, onPick, onCreate }: Props) {
  const { data: found, failed, loading, reload } = useLoad(search, { ...offer, keyword }, { tell: 'quiet', onReturn: true })
  // Stays undefined until a first result is there, which keeps the create row away while it is
  // still unknown whether the name exists. The match is sought across all kinds together.
  const all = found?.flatMap(({ rows }) => rows)
  // Strings are headings and objects are items; the key and the renderer tell them apart by
  // typeof. Two foods and no seasoning give three entries: the food heading and two rows, as a
  // kind without rows gets no heading.
  const entries = (found ?? []).flatMap(({ kind, rows }) => (rows.length ? [commonTitle(kind), ...rows] : []))

  return (
    <List
      data={entries}
      keyExtractor={(entry) => (typeof entry === 'string' ? entry : entry.ingredientCode)}
      ListHeaderComponent={
        all && !hasExactMatch(all, 'ingredientName', keyword) ? (
          <CreateRow text={translate('创建“{{newKeyword}}”', { newKeyword: keyword })} onPress={onCreate} />
        ) : null
      }
      renderItem={({ item }) =>
        typeof item === 'string' ? (
          <Text style={styles.heading}>{item}</Text>
        ) : (
          <ResultRow row={item} keyword={keyword} isChosen={isSameItem(item, chosen)} onPress={onPick} showsMarks />
        )
      }
      ListFooterComponent={
        failed && !found ? (
          <EmptyView type="reload" onReloadPress={reload} />
        ) : (
          <Spin spinning={loading} color={ACCENT_COLOR} style={styles.spinner} />
        )
      }
      style={styles.overlay}
    />
  )
}

/**
 * The opaque background hides what lies beneath.
 */
const styles = StyleSheet.create({
  overlay: { ...FILL, backgroundColor: '#fff' },
  heading: { paddingTop: 16, paddingBottom: 4, paddingHorizontal: 16, color: HINT_COLOR, fontSize: 13 },
  spinner: { alignSelf: 'center', margin: 16 },
})
