/*
 * Shows a sheet in which the user picks one space to share with and confirms it. Tab, search text
 * and chosen space sit together in one `choice` state; tab and text form the question for
 * `useLoad`, whose answer fills the list. Changing an earlier step clears the later ones: a new
 * tab drops text and choice, a new search drops the choice. Hiding the sheet resets everything.
 */
import { useState } from 'react'
import { Image, StyleSheet, View } from 'react-native'

import { Icon } from '@/components/basics/Icon'
import { Text } from '@/components/basics/Text'
import { ACCENT_COLOR, HINT_COLOR, IS_ANDROID, TEXT_COLOR } from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { RadioMark } from '@/components/forms/Checkbox'
import { UserSearchBar } from '@/components/forms/UserSearchBar'
import { useLoad } from '@/components/hooks/useLoad'
import { List } from '@/components/lists/List'
import { EmptyView } from '@/components/page/EmptyView'
import { SegmentTabs } from '@/components/page/SegmentTabs'
import { BottomActionSheet } from '@/components/popups/BottomActionSheet'
import { overHttps } from '@/core/pictureUrl'
import { tip } from '@/core/popup'
import { translate } from '@/i18n/translate'
import { queryShareTargetSpaceList, type ShareTarget } from '@/services/recipes/sharing'
import { useIsPersonalSpace } from '@/store/useIsPersonalSpace'
import { useMerchantId } from '@/store/useMerchantId'

type Props = { visible: boolean; onCancel: () => void; onConfirm: (spaceId: string) => unknown }

/** By the type of the spaces that each lists. */
const TABS = ['商家空间', '个人空间']
/**
 * The reset below compares with this object by identity, so it must stay one constant outside the
 * component. `targetSpaceType` is also the index of a tab in `TABS`.
 */
const START = { targetSpaceType: 0, searchText: '', spaceId: '' }

/** Asks for the one space that recipes go to: a merchant's partners are listed, a personal space has to search. */
export function ShareTo({ visible, onCancel, onConfirm }: Props) {
  const isPersonal = useIsPersonalSpace()
  const merchantId = useMerchantId()
  const [choice, setChoice] = useState(START)
  // Sets state during render, which ends after one more pass because `choice` is then `START`
  // itself. The next opening therefore begins on the first tab with nothing chosen.
  if (!visible && choice !== START) setChoice(START)
  const { targetSpaceType, searchText, spaceId } = choice

  const keyword = searchText.trim()
  // In a personal space a search of blanks only is trimmed to nothing and sends no request; a
  // merchant's list loads without a keyword.
  const canList = !isPersonal || keyword !== ''
  // Both type fields use 0 for a merchant's space and 1 for a personal one. The trimmed keyword is
  // sent, so blanks around a name make no difference.
  const question = { currentSpaceType: isPersonal ? 1 : 0, targetSpaceType, merchantId, keyword }
  const { data, loading, failed, reload } = useLoad(queryShareTargetSpaceList, question, { ready: visible && canList })
  // After a failure the list is empty even if `data` still holds something, so no space from an
  // earlier answer can be confirmed.
  const targets = (!failed && data) || []
  // The chosen id has to be in the list as it is now, since a refresh keeps the choice but may
  // return without that space. The result of `onConfirm` is passed on to the sheet, while the hint
  // returns undefined.
  const confirm = () =>
    targets.some((target) => target.spaceId === spaceId) ? onConfirm(spaceId) : void tip(translate('请先选择分享对象'))

  // The search bar's key is the tab, so switching tabs mounts a new one and any text typed but not
  // submitted goes with the old. The empty view waits until a request is possible and none is
  // running; before the first search in a personal space the list stays blank.
  return (
    <BottomActionSheet
      show={visible}
      title={translate('分享给')}
      okText={translate('确定')}
      onOk={confirm}
      onCancel={onCancel}
      wrapperStyle={styles.sheet}
    >
      <SegmentTabs
        tabs={TABS.map((title, key) => ({ key, title: translate(title) }))}
        value={targetSpaceType}
        onChange={(type) => setChoice({ ...START, targetSpaceType: type })}
        style={styles.segments}
      />
      {isPersonal && (
        <View style={styles.search}>
          <UserSearchBar
            key={targetSpaceType}
            searchText={searchText}
            placeholder={translate('请输入姓名、账号或手机号进行搜索')}
            onSubmitEditing={(text) => setChoice({ ...choice, searchText: text, spaceId: '' })}
          />
        </View>
      )}
      <List
        data={targets}
        keyExtractor={(target) => `${target.spaceType}-${target.spaceId}`}
        renderItem={({ item }) => (
          <TargetRow target={item} isChosen={item.spaceId === spaceId} onPress={() => setChoice({ ...choice, spaceId: item.spaceId })} />
        )}
        refreshing={loading}
        onRefresh={() => void reload()}
        ListEmptyComponent={canList && !loading ? <EmptyView style={styles.empty} /> : null}
      />
    </BottomActionSheet>
  )
}

type RowProps = { target: ShareTarget; isChosen: boolean; onPress: () => void }

/**
 * A person is marked as chosen by a tick at the end of the row, since the avatar takes the front;
 * a merchant's space has a radio mark in front and a coloured title. `aria-checked` tells a screen
 * reader the same for both.
 */
function TargetRow({ target: { spaceType, title, subTitle, logo }, isChosen, onPress }: RowProps) {
  const isPerson = spaceType === 1
  return (
    <TrackedTouchable accessibilityRole="radio" aria-checked={isChosen} onPress={onPress} style={styles.row}>
      {isPerson ? (
        <Image source={logo ? { uri: overHttps(logo) } : require('@/assets/pictures/space_personal.png')} style={styles.avatar} />
      ) : (
        <RadioMark checked={isChosen} />
      )}
      <View style={styles.names}>
        <Text style={[styles.title, isChosen && !isPerson && styles.chosen]}>{title}</Text>
        <Text numberOfLines={1} style={styles.subTitle}>
          {subTitle}
        </Text>
      </View>
      {isPerson && isChosen && <Icon name="check" size={18} color={ACCENT_COLOR} />}
    </TrackedTouchable>
  )
}

/**
 * `chosen` repeats the title's bold weight and changes only its colour, so choosing a row does not
 * shift its text.
 */
const styles = StyleSheet.create({
  sheet: { height: IS_ANDROID ? 358 : 558, borderTopLeftRadius: 12, borderTopRightRadius: 12 },
  segments: { marginBottom: 6 },
  chosen: { color: ACCENT_COLOR, fontWeight: 'bold' },
  search: { paddingVertical: 4, paddingHorizontal: 16 },
  empty: { padding: 0 },
  row: { flexDirection: 'row', minHeight: 64, alignItems: 'center', gap: 12, paddingVertical: 7, paddingHorizontal: 16 },
  avatar: { width: 50, height: 50, borderRadius: 25 },
  names: { flex: 1, gap: 3 },
  title: { color: TEXT_COLOR, fontSize: 15, fontWeight: 'bold' },
  subTitle: { color: HINT_COLOR, fontSize: 13 },
})
