import { useEffect, useRef } from 'react'

import type { Translated } from '@/core/translated'
import { translate } from '@/i18n/translate'

import { SearchBar, type SearchBarHandle } from './SearchBar'

type Props = {
  placeholder?: Translated
  /** What is searched for; empty while no search runs. */
  keyword: string
  onSearch: (keyword: string) => void
}

/** The search field over a tree. Its owner ends the search, and empties the field, by an empty keyword. */
export function OrgSearchBar({ placeholder = translate('输入组织名称搜索…'), keyword, onSearch }: Props) {
  const bar = useRef<SearchBarHandle>(null)
  useEffect(() => {
    if (!keyword) bar.current?.clear()
  }, [keyword])

  const submit = (text: string) => {
    if (text.trim()) return onSearch(text)
    bar.current?.clear()
    // An empty field also submits when it opens or is left, without a search to end.
    if (keyword) onSearch('')
  }
  return <SearchBar ref={bar} placeholder={placeholder} hideCancel={!keyword} onSubmitEditing={submit} onCancel={() => onSearch('')} />
}
