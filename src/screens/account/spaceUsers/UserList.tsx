/*
 * Shows a paged list of users for whichever service the caller passes, and leaves the end of each
 * row to the caller's renderSide. usePagedList holds the rows and the state of loading, which
 * choose between rows, loading icon, retry and empty text. A parent reloads through the ref, and a
 * cover then lies over the rows, so that nobody presses a button on a row about to move.
 */
import { type ReactNode, type Ref, useImperativeHandle, useState } from 'react'
import { Image, StyleSheet, View } from 'react-native'

import { LoadingIcon } from '@/components/basics/LoadingIcon'
import { Text } from '@/components/basics/Text'
import { BORDER2_COLOR, ONE_PIXEL, SLATE_COLOR, TEXT_COLOR } from '@/components/basics/theme'
import { List } from '@/components/lists/List'
import { ListFooter } from '@/components/lists/ListFooter'
import { usePagedList } from '@/components/lists/usePagedList'
import { EmptyView } from '@/components/page/EmptyView'
import { LoadingCover } from '@/components/popups/PageLoadingView'
import { overHttps } from '@/core/pictureUrl'
import type { Translated } from '@/core/translated'
import type { PageEnvelope } from '@/services/http/businessRequest'
import type { PageQuery, UserPaddingItem } from '@/services/spaceUsers'

export type UserListHandle = {
  /** Covers the rows until they have been read again, as they may move then. */
  reload(): void
}

type Props = {
  ref?: Ref<UserListHandle>
  /**
   * Gets the page to read; a service may ignore it, as the keyword search does.
   */
  service: (query: PageQuery) => Promise<PageEnvelope<UserPaddingItem>>
  /**
   * Without it, an empty list shows nothing at all.
   */
  emptyText?: Translated
  /** What stands at the end of a user's row. */
  renderSide: (user: UserPaddingItem) => ReactNode
}

/** Users on their way into the space. */
export function UserList({ ref, service, emptyText, renderSide }: Props) {
  // Pages hold 10 users and count from 0.
  const { list, loading, hasError, isLast, handleRefresh, listBinding } = usePagedList(
    service,
    {},
    { size: 10, initPage: 0, uniqKey: 'processId' },
  )
  // Tells a reload asked for by the parent from a pull by the user: the first shows the cover, the
  // second the list's own refresh sign, never both.
  const [isCovered, setCovered] = useState(false)
  const reload = async () => {
    setCovered(true)
    await handleRefresh()
    setCovered(false)
  }
  // Without a list of dependencies the handle is made anew on each render, so it calls the
  // handleRefresh of the latest render. It returns nothing to wait for.
  useImperativeHandle(ref, () => ({ reload: () => void reload() }))

  return (
    <View style={styles.list}>
      <List
        {...listBinding}
        refreshing={loading && list.length > 0 && !isCovered}
        data={list}
        keyExtractor={({ processId, userUid, merchantId, phone }, index) => processId || [userUid, merchantId, phone, index].join('_')}
        renderItem={({ item }) => <UserRow user={item}>{renderSide(item)}</UserRow>}
        ListEmptyComponent={
          loading ? (
            <View style={styles.loading}>
              <LoadingIcon size={32} />
            </View>
          ) : hasError ? (
            <EmptyView type="reload" onReloadPress={listBinding.onRefresh} />
          ) : (
            (emptyText && <EmptyView emptyText={emptyText} />) || null
          )
        }
        ListFooterComponent={<ListFooter list={list} loading={loading} hasError={hasError} isLast={isLast} />}
      />
      {isCovered && list.length > 0 && <LoadingCover />}
    </View>
  )
}

/**
 * A missing or empty userLogo gives the default avatar.
 */
const UserRow = ({ user, children }: { user: UserPaddingItem; children: ReactNode }) => (
  <View style={styles.row}>
    <Image
      source={user.userLogo ? { uri: overHttps(user.userLogo) } : require('@/assets/pictures/avatar_default.png')}
      style={styles.picture}
    />
    <View style={styles.facts}>
      <View style={styles.texts}>
        <Text numberOfLines={1} style={styles.name}>
          {user.name}
        </Text>
        <Text style={styles.phone}>{user.phone}</Text>
      </View>
      <View style={styles.side}>{children}</View>
    </View>
  </View>
)

/**
 * The texts ask for 90 first and then grow. The side's automatic margin keeps it at the right
 * edge, also when it has wrapped below the name.
 */
const styles = StyleSheet.create({
  list: { flex: 1 },
  loading: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    marginHorizontal: 16,
    paddingVertical: 12,
    borderBottomWidth: ONE_PIXEL,
    borderBottomColor: BORDER2_COLOR,
  },
  picture: { width: 50, height: 50, borderRadius: 25 },
  // Where the texts are long, the end of the row goes below the name.
  facts: { flex: 1, flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 8 },
  texts: { flexGrow: 1, flexBasis: 90, gap: 4 },
  name: { color: TEXT_COLOR, fontSize: 16 },
  phone: { color: SLATE_COLOR, fontSize: 14 },
  side: { marginLeft: 'auto' },
})
