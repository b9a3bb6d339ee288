/*
 * Turns what is submitted in a search bar into either a new keyword or a repeat of the current
 * one.
 */
import { StyleSheet } from 'react-native'

import { SearchBar } from '@/components/forms/SearchBar'
import { translate } from '@/i18n/translate'

type Props = {
  keyword: string
  onChange: (keyword: string) => void
  /** The user searches for the same again. */
  onRepeat: () => void
}

export function RecipeSearch({ keyword, onChange, onRepeat }: Props) {
  // Cancelling searches for an empty text, which counts as a repeat if the keyword is already
  // empty.
  const search = (text: string) => (text === keyword ? onRepeat() : onChange(text))
  return <SearchBar placeholder={translate('输入菜谱名称…')} onSubmitEditing={search} onCancel={() => search('')} style={styles.search} />
}

const styles = StyleSheet.create({ search: { paddingTop: 8, paddingHorizontal: 16 } })
