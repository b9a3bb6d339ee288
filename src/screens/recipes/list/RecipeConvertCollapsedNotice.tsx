/*
 * Shows a bar along the bottom of its parent with a hint, a button to go and look, and a cross to
 * close it. It keeps no state: both presses only call the parent, which has to set `visible` to
 * false itself.
 */
import { StyleSheet, View } from 'react-native'

import { Icon } from '@/components/basics/Icon'
import { Text } from '@/components/basics/Text'
import { RED_COLOR } from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { translate } from '@/i18n/translate'

/**
 * `bottomOffset` falls back to 0, which puts the bar on the parent's bottom edge.
 */
type Props = { visible: boolean; bottomOffset?: number; onClose: () => void; onView: () => void }

/** Tells where a conversion that runs unseen can be followed. */
export const RecipeConvertCollapsedNotice = ({ visible, bottomOffset = 0, onClose, onView }: Props) =>
  visible && (
    <View style={[styles.bar, { bottom: bottomOffset }]}>
      <Icon name="bell" size={16} color={RED_COLOR} />
      <Text style={styles.text}>{translate('可在任务中心查看进度')}</Text>
      <TrackedTouchable hitSlop={6} onPress={onView} style={styles.view}>
        <Text style={styles.viewText}>{translate('去查看')}</Text>
      </TrackedTouchable>
      <TrackedTouchable accessibilityLabel={translate('关闭')} onPress={onClose} style={styles.close}>
        <Icon name="times" size={11} color={RED_COLOR} />
      </TrackedTouchable>
    </View>
  )

/**
 * `minHeight` lets the bar grow when a translation wraps. At 36 it stays clear of the lowest
 * floating button, which a notice lifts to 20 + 52 = 72.
 */
const styles = StyleSheet.create({
  bar: {
    position: 'absolute',
    left: 0,
    right: 0,
    flexDirection: 'row',
    minHeight: 36,
    alignItems: 'center',
    paddingLeft: 16,
    backgroundColor: '#FFF1F0',
  },
  text: { flex: 1, marginVertical: 6, marginHorizontal: 8, color: RED_COLOR, fontSize: 13 },
  view: { height: 24, justifyContent: 'center', paddingHorizontal: 10, borderRadius: 12, backgroundColor: RED_COLOR },
  viewText: { color: '#fff', fontSize: 12 },
  close: { width: 40, height: 36, alignItems: 'center', justifyContent: 'center' },
})
