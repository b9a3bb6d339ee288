/*
 * Draws the tappable head of the account tab from the store's user record: picture, name and a
 * line on the current space. A personal space shows just its label, while a merchant's space shows
 * the role, if there is one, and the merchant's name. What a tap does is up to the parent.
 */
import { StyleSheet, View } from 'react-native'

import { Avatar } from '@/components/basics/Avatar'
import { Icon } from '@/components/basics/Icon'
import { Tag } from '@/components/basics/Tag'
import { Text } from '@/components/basics/Text'
import { CHEVRON_COLOR, SLATE_COLOR, TEXT_COLOR } from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { translate } from '@/i18n/translate'
import { useIsPersonalSpace } from '@/store/useIsPersonalSpace'
import { useStore } from '@/store/useStore'

/** The user's name and picture, with their role in the current space. */
export function ProfileCard({ onPress }: { onPress: () => void }) {
  const { userInfo, employeeInfo, storeInfo, 商家主账号: isMainAccount } = useStore(({ user }) => user)
  const isPersonal = useIsPersonalSpace()
  // The main account goes before the employee's role, so a `roleName` is ignored for it. Without
  // either, the tag is left out. The value is worked out in a personal space too, but not shown
  // there.
  const role = isMainAccount ? translate('超级管理员') : employeeInfo.roleName
  return (
    <TrackedTouchable onPress={onPress} style={styles.card}>
      <Avatar logo={userInfo.logo} size={60} />
      <View style={styles.texts}>
        <Text numberOfLines={1} style={styles.name}>
          {userInfo.name || userInfo.username}
        </Text>
        {isPersonal ? (
          <Text style={styles.space}>{translate('个人空间')}</Text>
        ) : (
          <>
            {role && <Tag text={role} />}
            <Text numberOfLines={1} style={styles.space}>
              {storeInfo.merchantName}
            </Text>
          </>
        )}
      </View>
      <Icon name="chevron-right" size={14} color={CHEVRON_COLOR} />
    </TrackedTouchable>
  )
}

const styles = StyleSheet.create({
  card: { flexDirection: 'row', alignItems: 'center', gap: 14, paddingVertical: 16, paddingHorizontal: 16 },
  texts: { flex: 1, alignItems: 'flex-start', gap: 5 },
  name: { color: TEXT_COLOR, fontSize: 20, fontWeight: '600' },
  space: { color: SLATE_COLOR, fontSize: 13 },
})
