/*
 * Draws a paged list of users whose spinner, empty view, cover and footer all follow from what
 * usePages returns. Pulling down refreshes, while scrolling near the end or pressing the footer
 * asks for the next page. The owner supplies the service and the end of each row, and can start a
 * load itself through the ref.
 */
import { type ReactNode, type Ref, useImperativeHandle } from 'react'
import {
  FlatList,
  Image,
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  Pressable,
  RefreshControl,
  StyleSheet,
  View,
} from 'react-native'

import { EmptyView } from '@/components/EmptyView'
import { LoadingIcon } from '@/components/LoadingIcon'
import { Text } from '@/components/Text'
import { BORDER2_COLOR, FILL, ONE_PIXEL } from '@/components/theme'
import { translate } from '@/i18n/translate'
import type { PageEnvelope } from '@/services/businessRequest'
import type { PageQuery, UserPaddingItem } from '@/services/spaceUsers'

import { usePages } from './usePages'

/**
 * Lets the owner load the list again from outside; both functions come straight from usePages.
 */
export type UserListHandle = { reload(): void; refresh(): void }

type Props = {
  ref?: Ref<UserListHandle>
  /** Read when the list opens. */
  service: (query: PageQuery) => Promise<PageEnvelope<UserPaddingItem>>
  /**
   * Without it, an empty list stays blank.
   */
  emptyText?: string
  /** What stands at the end of a user's row. */
  renderSide: (user: UserPaddingItem) => ReactNode
}

/** Users on their way into the space. Scrolling to the end brings the next page. */
export function UserList({ ref, service, emptyText, renderSide }: Props) {
  // work names the load under way: 'first' covers the list, 'refresh' turns the pull spinner and
  // 'more' changes the footer's text. A falsy value means that none runs.
  const { rows, isLast, work, reload, refresh, loadMore } = usePages(service)
  // There is no dependency list, so the handle is renewed with each render and holds the current
  // functions.
  useImperativeHandle(ref, () => ({ reload, refresh }))

  const onScroll = ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
    const { contentOffset, contentSize, layoutMeasurement } = nativeEvent
    // The height still hidden below the visible part. With content of 2000, a visible height of
    // 600 and an offset of 1250, it is 150; that is under 0.3 * 600 = 180, so the next page is
    // asked for.
    const below = contentSize.height - layoutMeasurement.height - contentOffset.y
    // Each scroll event in this zone calls loadMore, even while a page loads or after the last
    // one, so loadMore has to bear repeated calls.
    if (below < 0.3 * layoutMeasurement.height) loadMore()
  }
  // Rows without a processId get a key that ends in their index, which keeps otherwise equal users
  // apart. The empty view waits until no load runs, so it doesn't flash up before the first page.
  return (
    <View style={styles.area}>
      <FlatList
        data={rows}
        keyExtractor={({ processId, userUid, merchantId, phone }, index) => processId || [userUid, merchantId, phone, index].join('_')}
        keyboardShouldPersistTaps="handled"
        scrollEventThrottle={50}
        onScroll={onScroll}
        refreshControl={<RefreshControl refreshing={work === 'refresh'} onRefresh={refresh} />}
        renderItem={({ item }) => <UserRow user={item}>{renderSide(item)}</UserRow>}
        ListEmptyComponent={!work && emptyText ? <EmptyView emptyText={emptyText} /> : null}
        ListFooterComponent={
          rows.length ? (
            <Pressable accessibilityRole="button" disabled={Boolean(work) || isLast} onPress={loadMore} style={styles.footer}>
              <Text style={styles.footerText}>{translate(work === 'more' ? '加载中...' : isLast ? '到底了' : '加载更多')}</Text>
            </Pressable>
          ) : null
        }
      />
      {work === 'first' && (
        <View style={styles.cover}>
          <LoadingIcon size={32} />
        </View>
      )}
    </View>
  )
}

/**
 * Shows the default avatar when the user has no userLogo; children is what renderSide returned for
 * this user.
 */
const UserRow = ({ user, children }: { user: UserPaddingItem; children: ReactNode }) => (
  <View style={styles.row}>
    <Image source={user.userLogo ? { uri: user.userLogo } : require('@/assets/pictures/avatar_default.png')} style={styles.picture} />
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

const styles = StyleSheet.create({
  area: { flex: 1 },
  cover: { ...FILL, alignItems: 'center', justifyContent: 'center', backgroundColor: 'rgba(255, 255, 255, 0.6)' },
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
  name: { color: '#2C2F34', fontSize: 16 },
  phone: { color: '#65768E', fontSize: 14 },
  side: { marginLeft: 'auto' },
  footer: { minHeight: 50, alignItems: 'center', justifyContent: 'center' },
  footerText: { color: '#7B8794', fontSize: 14 },
})
