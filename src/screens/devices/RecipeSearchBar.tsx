/*
 * Wraps the shared search bar with one placeholder and style for the recipe screens, and turns a
 * cancel into a search for the empty text, so that a screen handles both through one callback.
 */
import type { Ref } from 'react'
import { StyleSheet } from 'react-native'

import { SearchBar, type SearchBarHandle } from '@/components/forms/SearchBar'
import { translate } from '@/i18n/translate'

type Props = {
  ref?: Ref<SearchBarHandle>
  /** Gets the empty text when the search is cancelled. */
  onSearch: (text: string) => void
  /**
   * A screen needs this only if it also uses text that hasn't been submitted yet.
   */
  onChangeText?: (text: string) => void
}

export const RecipeSearchBar = ({ ref, onSearch, onChangeText }: Props) => (
  <SearchBar
    ref={ref}
    placeholder={translate('输入菜谱名称')}
    onSubmitEditing={onSearch}
    onCancel={() => onSearch('')}
    onChangeText={onChangeText}
    style={styles.bar}
  />
)

const styles = StyleSheet.create({
  bar: { paddingVertical: 8, paddingHorizontal: 12, backgroundColor: '#fff' },
})
