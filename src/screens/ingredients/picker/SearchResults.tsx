import { useState } from 'react'
import { StyleSheet } from 'react-native'

import { Spin } from '@/components/basics/Spin'
import { Text } from '@/components/basics/Text'
import { ACCENT_COLOR, FILL, HINT_COLOR } from '@/components/basics/theme'
import { useLoad } from '@/components/hooks/useLoad'
import { List } from '@/components/lists/List'
import { translate } from '@/i18n/translate'
import { getAllIngredients, type IngredientType, IngredientTypeEnum, type LibraryIngredient } from '@/services/recipes/ingredients'

import { hasExactMatch } from '../choosing/hasExactMatch'
import { CreateRow, isSameItem, ResultRow } from '../choosing/ResultRow'
import type { Chosen } from '../routes'

/** What a picker offers: these kinds, of what this merchant has for this machine. */
export type Offer = { kinds: IngredientType[]; merchantId?: string; combinationCode?: string }

export const commonTitle = (kind: IngredientType) =>
  kind === IngredientTypeEnum.Ingredient ? translate('常用食材') : translate('常用调料')

type Found = Partial<Record<IngredientType, LibraryIngredient[]>>

/** A kind that the server refuses is left out. */
async function search({ keyword, kinds, ...forDevice }: Offer & { keyword: string }): Promise<Found> {
  const found: Found = {}
  for (const ingredientType of keyword ? kinds : []) {
    const { code, data } = await getAllIngredients({ ...forDevice, ingredientType, ingredientNameLike: keyword, page: 0, size: 999 })
    if (code === 0) found[ingredientType] = data?.content ?? []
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

/** Lies over the picker's boxes. The rows of the last keyword stay until those of the next have come. */
export function SearchResults({ offer, keyword, chosen, onPick, onCreate }: Props) {
  const [found, setFound] = useState<Found>({})
  const { loading } = useLoad(
    search,
    { ...offer, keyword },
    { tell: 'quiet', onData: (answer) => setFound((last) => (keyword ? { ...last, ...answer } : {})) },
  )
  const all = offer.kinds.flatMap((kind) => found[kind] ?? [])
  const entries = offer.kinds.flatMap((kind) => (found[kind]?.length ? [commonTitle(kind), ...found[kind]] : []))

  return (
    <List
      data={entries}
      keyExtractor={(entry) => (typeof entry === 'string' ? entry : entry.ingredientCode)}
      ListHeaderComponent={
        loading || hasExactMatch(all, 'ingredientName', keyword) ? null : (
          <CreateRow text={translate('创建“{{newKeyword}}”', { newKeyword: keyword })} onPress={onCreate} />
        )
      }
      renderItem={({ item }) =>
        typeof item === 'string' ? (
          <Text style={styles.heading}>{item}</Text>
        ) : (
          <ResultRow row={item} keyword={keyword} isChosen={isSameItem(item, chosen)} onPress={onPick} showsMarks />
        )
      }
      ListFooterComponent={<Spin spinning={loading} color={ACCENT_COLOR} style={styles.spinner} />}
      style={styles.overlay}
    />
  )
}

const styles = StyleSheet.create({
  overlay: { ...FILL, backgroundColor: '#fff' },
  heading: { paddingTop: 16, paddingBottom: 4, paddingHorizontal: 16, color: HINT_COLOR, fontSize: 13 },
  spinner: { alignSelf: 'center', margin: 16 },
})
