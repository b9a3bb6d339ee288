import { type ReactElement, type ReactNode, useState } from 'react'
import { StyleSheet, View } from 'react-native'

import type { Translated } from '@/core/translated'

import { HighLightText } from '../basics/HighLightText'
import { ACCENT_COLOR } from '../basics/theme'
import { OrgSearchBar } from '../forms/OrgSearchBar'
import { OrgList } from '../lists/OrgList'
import { CustomHeader } from './CustomHeader'
import { EmptyView } from './EmptyView'
import { Page } from './Page'

type Props<R> = {
  title: Translated
  /** Of the search field. */
  placeholder?: Translated
  /** None until they are loaded, or when that has failed. */
  rows?: R[]
  failed: boolean
  onReload: () => void
  /** In which the keyword is looked for. */
  textsOf: (row: R) => string[]
  rowHeight: number
  /** The row with which the list opens. */
  start?: number
  /** `marked` draws a text with the keyword standing out. */
  renderRow: (row: R, marked: (text: string) => ReactNode) => ReactElement
}

/** A page on which one row of many is looked for. */
export function SearchPage<R>({ title, placeholder, rows, failed, onReload, textsOf, rowHeight, start, renderRow }: Props<R>) {
  const [keyword, setKeyword] = useState('')
  const marked = (text: string) => <HighLightText text={text} keyword={keyword} highLightStyle={styles.keyword} />
  return (
    <Page background="#fff" header={<CustomHeader title={title} />}>
      {rows ? (
        <>
          <View style={styles.search}>
            <OrgSearchBar placeholder={placeholder} keyword={keyword} onSearch={setKeyword} />
          </View>
          <OrgList
            key={keyword}
            rowHeight={rowHeight}
            rows={rows.filter((row) => textsOf(row).some((text) => text.includes(keyword)))}
            start={keyword ? 0 : start}
            renderRow={(row) => renderRow(row, marked)}
          />
        </>
      ) : (
        <EmptyView type={failed ? 'reload' : 'loading'} onReloadPress={onReload} />
      )}
    </Page>
  )
}

const styles = StyleSheet.create({
  search: { paddingVertical: 8, paddingHorizontal: 16 },
  keyword: { color: ACCENT_COLOR },
})
