/*
 * Joins a `SearchBar` to an owner that holds the text searched for: submitting, leaving and
 * cancelling all end in `onSubmitEditing`. Leaving counts only if the text differs from
 * `searchText`.
 */
import { useEffect, useRef } from 'react'

import type { Translated } from '@/core/translated'

import { SearchBar, type SearchBarHandle } from './SearchBar'

type Props = { searchText: string; placeholder: Translated; onSubmitEditing: (text: string) => void }

/** A search for people, which also begins when the field is left. */
export function UserSearchBar({ searchText, placeholder, onSubmitEditing }: Props) {
  const bar = useRef<SearchBarHandle>(null)
  // Runs on opening too, so the field starts with the owner's text.
  useEffect(() => bar.current?.setTextBox(searchText), [searchText])
  return (
    <SearchBar
      ref={bar}
      isAsTyped
      placeholder={placeholder}
      onSubmitEditing={onSubmitEditing}
      onBlur={(text) => text !== searchText && onSubmitEditing(text)}
      onCancel={() => onSubmitEditing('')}
    />
  )
}
