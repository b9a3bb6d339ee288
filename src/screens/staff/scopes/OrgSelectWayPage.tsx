/*
 * Offers two ways to set an account's scope and opens the page for the one pressed. Both end in
 * `OrgSettingPage`, the first by way of choosing another account. The page keeps no state and
 * changes nothing itself: the caller's `onChange` is passed on either way.
 */
import { ScrollView, StyleSheet, View } from 'react-native'

import { Icon } from '@/components/basics/Icon'
import { Text } from '@/components/basics/Text'
import { CHEVRON_COLOR, PAGE_COLOR, SLATE_COLOR, TEXT_COLOR } from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { CustomHeader } from '@/components/page/CustomHeader'
import { navigate, type ScreenProps } from '@/core/navigation'
import { translate } from '@/i18n/translate'

/** How to say what an account manages: like another account does, or from the tree. */
export function OrgSelectWayPage({ route }: ScreenProps<'OrgSelectWayPage'>) {
  // Only `onChange` goes to the account list, because the keys to start from will be those of the
  // account picked there. Starting from the tree passes all of the parameters, so the present keys
  // and recipe rights come along.
  const { onChange } = route.params
  return (
    <View style={styles.page}>
      <CustomHeader title={translate('账号管理范围')} />
      <ScrollView contentContainerStyle={styles.content}>
        <Text style={styles.question}>{translate('设置账号管理范围方式')}</Text>
        <Way title={translate('复制其他账号的管理范围进行调整')} onPress={() => navigate('OrgAccountZoneSelectPage', { onChange })} />
        <Way title={translate('重新设置管理范围')} onPress={() => navigate('OrgSettingPage', route.params)} />
      </ScrollView>
    </View>
  )
}

/**
 * A row for one of the ways; the title takes all the free width and so keeps the chevron at the
 * right.
 */
const Way = ({ title, onPress }: { title: string; onPress: () => void }) => (
  <TrackedTouchable onPress={onPress} style={styles.way}>
    <Text style={styles.title}>{title}</Text>
    <Icon name="chevron-right" size={14} color={CHEVRON_COLOR} />
  </TrackedTouchable>
)

/**
 * `way` has a least height, not a fixed one, so a long title can wrap: one line needs 22 + 24 = 46
 * and stays at 64, two need 44 + 24 = 68 and the row grows.
 */
const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: PAGE_COLOR },
  content: { gap: 12, padding: 12 },
  question: { marginTop: 8, marginHorizontal: 4, color: SLATE_COLOR, fontSize: 14, lineHeight: 20 },
  way: {
    minHeight: 64,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingVertical: 12,
    paddingHorizontal: 16,
    borderRadius: 12,
    backgroundColor: '#fff',
  },
  title: { flex: 1, color: TEXT_COLOR, fontSize: 16, lineHeight: 22 },
})
