import { StyleSheet, View } from 'react-native'

import { Icon } from '@/components/basics/Icon'
import { RED_COLOR } from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { navigate } from '@/core/navigation'
import { translate } from '@/i18n/translate'
import { useStore } from '@/store/useStore'

/** Leads to the merchant's reports; a dot tells that some are unread. */
export function MessageCenterButton() {
  const hasUnread = useStore(({ app }) => app.reportUnread)
  return (
    <TrackedTouchable accessibilityLabel={translate('消息中心')} onPress={() => navigate('MessageCenter')} style={styles.button}>
      <Icon name="bell" size={24} />
      {hasUnread && <View style={styles.dot} />}
    </TrackedTouchable>
  )
}

const styles = StyleSheet.create({
  button: { width: 44, height: 44, marginRight: -10, alignItems: 'center', justifyContent: 'center' },
  dot: {
    position: 'absolute',
    top: 9,
    right: 9,
    width: 9,
    height: 9,
    borderWidth: 1,
    borderColor: '#fff',
    borderRadius: 5,
    backgroundColor: RED_COLOR,
  },
})
