/*
 * Draws rows of ready-made texts as cards in a list that can be pulled to refresh. It fetches
 * nothing itself: the caller maps its data to `rows` and passes the state of its load beside them.
 */
import type { ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'

import { Tag } from '@/components/basics/Tag'
import { Text } from '@/components/basics/Text'
import { CARD, HINT_COLOR, TEXT_COLOR } from '@/components/basics/theme'
import type { useLoad } from '@/components/hooks/useLoad'
import { List } from '@/components/lists/List'
import { EmptyView } from '@/components/page/EmptyView'

/**
 * `id` is the list's key and has to be unique among the rows. An empty or missing `note` or `tag`
 * draws nothing.
 */
type Row = { id: string; name: string; note?: string | null; tag?: string; picture?: ReactNode }
/**
 * The refresh spinner turns only when there are rows to keep showing; during a first load the
 * `EmptyView` alone tells the state, through `emptyType`.
 */
type Props = { rows: Row[]; load: Pick<ReturnType<typeof useLoad>, 'loading' | 'emptyType' | 'reload'> }

/** Accounts or roles, only to be read. */
export const NameList = ({ rows, load: { loading, emptyType, reload } }: Props) => (
  <List
    data={rows}
    keyExtractor={({ id }) => id}
    refreshing={loading && rows.length > 0}
    onRefresh={() => void reload()}
    ListEmptyComponent={<EmptyView type={emptyType} onReloadPress={reload} />}
    contentContainerStyle={styles.rows}
    renderItem={({ item: { name, note, tag, picture } }) => (
      <View style={styles.card}>
        {picture}
        <View style={styles.texts}>
          <Text style={styles.name}>{name}</Text>
          {note ? <Text style={styles.note}>{note}</Text> : null}
        </View>
        {tag ? <Tag text={tag} /> : null}
      </View>
    )}
  />
)

/**
 * `flexGrow` stretches the content to the list's height, so an empty view has the room to fill.
 */
const styles = StyleSheet.create({
  rows: { flexGrow: 1, paddingHorizontal: 12, paddingBottom: 12 },
  card: { ...CARD, flexDirection: 'row', alignItems: 'center', gap: 12, marginTop: 10, paddingVertical: 14, paddingHorizontal: 16 },
  texts: { flex: 1, gap: 2 },
  name: { color: TEXT_COLOR, fontSize: 15 },
  note: { color: HINT_COLOR, fontSize: 12 },
})
