/*
 * Searches the platform's users by keyword and offers to add those who haven't joined the space,
 * or shows the users from earlier invitations. Both views share UserList and differ in the service
 * and in what stands at the end of a row. Adding goes through openCreateSpaceUser, which gets a
 * callback that reads the results again.
 */
import { useRef, useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { Text } from '@/components/basics/Text'
import { SLATE_COLOR } from '@/components/basics/theme'
import { UserSearchBar } from '@/components/forms/UserSearchBar'
import { useRight } from '@/components/hooks/useRight'
import { EmptyView } from '@/components/page/EmptyView'
import { Auth } from '@/core/auth'
import { translate } from '@/i18n/translate'
import { findUserList, getUserSearchList, type PageQuery } from '@/services/spaceUsers'

import { openCreateSpaceUser } from './openCreateSpaceUser'
import { UserAction, UserNote } from './UserAction'
import { UserList, type UserListHandle } from './UserList'

/** A search for users of the platform, to invite them; or those who were invited. */
export function SearchUserScene({ isHistory }: { isHistory: boolean }) {
  const canAdd = useRight(Auth.我的空间手动添加用户)
  const canSeeHistory = useRight(Auth.我的空间手动添加历史)
  const [searchText, setSearchText] = useState('')
  // Trimmed, so that blanks alone count as no search and show the prompt: "  " gives "", and " tea
  // " gives "tea".
  const keyword = searchText.trim()
  const list = useRef<UserListHandle>(null)

  // The history has no search bar of its own. An empty keyword is left out of its query altogether
  // instead of being sent as an empty filter.
  if (isHistory) {
    if (!canSeeHistory) return null
    return (
      <UserList
        service={(query: PageQuery) => getUserSearchList({ ...query, ...(keyword && { keywordsLike: keyword }) })}
        renderSide={({ pass }) => (pass ? <UserNote text="已添加" /> : <UserNote isBad text="已拒绝" />)}
      />
    )
  }
  return (
    <View style={styles.scene}>
      <View style={styles.search}>
        <UserSearchBar searchText={searchText} placeholder={translate('请输入手机号或账号添加空间用户')} onSubmitEditing={setSearchText} />
      </View>
      <Text style={styles.caption}>{translate('商家、联系人')}</Text>
      {keyword ? (
        <UserList
          key={keyword}
          ref={list}
          service={() => findUserList({ keywordsLike: keyword })}
          emptyText={translate('暂无数据')}
          renderSide={(user) => {
            // Who has joined already gets this note even where the right to add is lacking.
            if (user.joinedSpace) return <UserNote text="已添加" />
            if (!canAdd) return <UserNote text="无添加权限" />
            return <UserAction title={translate('添加')} onPress={() => openCreateSpaceUser(user, () => list.current?.reload())} />
          }}
        />
      ) : (
        <EmptyView emptyText={translate('请输入关键词搜索')} />
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  scene: { flex: 1 },
  search: { paddingTop: 8, paddingHorizontal: 16 },
  caption: { paddingTop: 12, paddingHorizontal: 16, color: SLATE_COLOR, fontSize: 14 },
})
