/*
 * Shows one device as a card with its name, online state, product, id and number of recipes, and a
 * switch for following the store's recipes. A press on the card goes to `onPress`, while the
 * switch reports through `onSyncRead`. The card stores nothing itself: the switch shows
 * `device.autoAssign`, so the parent has to write what is reported back into `device`.
 */
import { StyleSheet, View } from 'react-native'

import { Icon } from '@/components/basics/Icon'
import { Text } from '@/components/basics/Text'
import { BORDER2_COLOR, CARD, CHEVRON_COLOR, HINT_COLOR, ONE_PIXEL, SECONDARY_COLOR, TEXT_COLOR } from '@/components/basics/theme'
import { TrackedPressable } from '@/components/basics/Tracked'
import { translate } from '@/i18n/translate'
import type { CookDevice } from '@/services/devices'

import { OnlineBadge } from '../OnlineBadge'
import { CGID } from '../shared/CGID'
import { AutoSwitch } from './AutoSwitch'

/**
 * `maySync` only disables the switch; the card can still be pressed. `onSyncRead` may come twice
 * for one change, first after the switch succeeded and again with the state read afterwards.
 */
type Props = { device: CookDevice; maySync: boolean; onPress: () => void; onSyncRead: (autoAssign: boolean) => void }

/**
 * The full-size pressable must stay the first child, as later siblings lie above it. Parts with
 * `pointerEvents` "none" let presses through to it, and "box-none" does so for a row's gaps while
 * its children can still be pressed. A new text needs "none" around it, or it would block the card
 * there; a new button must not be put inside such a part. A missing `recipeSum` shows as "--", but
 * 0 shows as 0.
 */
export function CookDeviceRow({ device, maySync, onPress, onSyncRead }: Props) {
  // `||` also passes over an empty alias, which `??` would keep. The result is the button's
  // accessibility label as well.
  const title = device.deviceAlias || device.deviceName || ''
  // The card's own button lies under its content, so that the switch and the tag are buttons beside it, not within it.
  return (
    <View role="listitem" style={styles.card}>
      <TrackedPressable track={false} accessibilityLabel={title} onPress={onPress} style={StyleSheet.absoluteFill} />
      <View pointerEvents="none" style={styles.line}>
        <Text numberOfLines={1} style={styles.title}>
          {title}
        </Text>
        <OnlineBadge isOnline={device.onlineState === 1} />
        <Icon name="chevron-right" size={14} color={CHEVRON_COLOR} style={styles.last} />
      </View>
      <View pointerEvents="box-none" style={styles.line}>
        <View pointerEvents="none" style={styles.shrinks}>
          <Text style={styles.product}>{device.productName}</Text>
        </View>
        <CGID value={device.cgid} />
      </View>
      <View pointerEvents="box-none" style={[styles.line, styles.foot]}>
        <AutoSwitch deviceCgid={device.cgid} value={Boolean(device.autoAssign)} disabled={!maySync} onRead={onSyncRead} />
        <View pointerEvents="none" style={styles.facts}>
          <Text numberOfLines={2} style={[styles.fact, styles.shrinks]}>
            {translate('同步门店菜谱')}
          </Text>
          <View style={[styles.count, styles.last]}>
            <Text style={styles.fact}>{translate('菜谱数量')}</Text>
            <Text style={styles.number}>{device.recipeSum ?? '--'}</Text>
          </View>
        </View>
      </View>
    </View>
  )
}

/**
 * `last` takes up the free space on its left and so pushes its element to the right edge of the
 * row.
 */
const styles = StyleSheet.create({
  card: { ...CARD, gap: 6, marginTop: 10, marginHorizontal: 12, paddingVertical: 12, paddingHorizontal: 14 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  shrinks: { flexShrink: 1 },
  last: { marginLeft: 'auto' },
  title: { flexShrink: 1, color: TEXT_COLOR, fontSize: 16, fontWeight: 'bold' },
  product: { color: HINT_COLOR, fontSize: 12 },
  foot: { marginTop: 4, paddingTop: 10, borderTopWidth: ONE_PIXEL, borderTopColor: BORDER2_COLOR },
  facts: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 8 },
  fact: { color: SECONDARY_COLOR, fontSize: 13 },
  count: { flexDirection: 'row', gap: 2 },
  number: { marginTop: -3, color: TEXT_COLOR, fontSize: 11, fontWeight: 'bold' },
})
