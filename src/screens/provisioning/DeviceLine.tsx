/*
 * A card shows a device's picture, title and address, and leaves its right end to the children.
 * AddButton is a control for such a place: it reports a press, or says that the device is already
 * there, and keeps no state of its own.
 */
import type { ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'

import { Icon } from '@/components/basics/Icon'
import { Picture } from '@/components/basics/Picture'
import { Text } from '@/components/basics/Text'
import { ACCENT_COLOR, CARD, HINT_COLOR, TEXT_COLOR } from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { translate } from '@/i18n/translate'

/**
 * The kinds are the keys of pictures, so a new entry there is enough to allow a new kind.
 */
type Props = { kind: keyof typeof pictures; title?: string | null; address?: string | null; children: ReactNode }

const pictures = { stove: require('@/assets/pictures/stove.png'), wok: require('@/assets/pictures/wok.png') }

/** A stove or a wok by its Bluetooth address, with a control at the right. */
export const DeviceLine = ({ kind, title, address, children }: Props) => (
  <View role="listitem" style={styles.card}>
    <Picture source={pictures[kind]} fit="contain" style={styles.picture} />
    <View style={styles.texts}>
      <Text numberOfLines={1} style={styles.title}>
        {title}
      </Text>
      <Text style={styles.hint}>{address}</Text>
    </View>
    {children}
  </View>
)

/** Adds a device that a scan has found, unless the merchant has it already. */
export function AddButton({ isAdded, onPress }: { isAdded: boolean; onPress: () => unknown }) {
  // A device already added gets plain text in place of the button, so it can't be added a second
  // time from here.
  if (isAdded) return <Text style={[styles.hint, styles.added]}>{translate('已添加')}</Text>
  return (
    <TrackedTouchable accessibilityLabel={translate('添加')} onPress={onPress} style={styles.button}>
      <View style={styles.disc}>
        <Icon name="plus" size={14} color="#fff" />
      </View>
    </TrackedTouchable>
  )
}

/**
 * The const assertion keeps 'center' a literal type; widened to string, it would not fit the style
 * types where it is spread below.
 */
const centred = { alignItems: 'center', justifyContent: 'center' } as const

/**
 * The disc of 28 sits centred in a button of 48, which leaves 10 at its right; with the card's 6
 * it ends 16 from the edge. The text for an added device reaches the same 16 by its marginRight of
 * 10.
 */
const styles = StyleSheet.create({
  card: { ...CARD, minHeight: 76, flexDirection: 'row', alignItems: 'center', gap: 12, paddingLeft: 12, paddingRight: 6 },
  picture: { width: 56, height: 56 },
  texts: { flex: 1, gap: 4 },
  title: { color: TEXT_COLOR, fontSize: 16, fontWeight: '500' },
  hint: { color: HINT_COLOR, fontSize: 13 },
  added: { maxWidth: '30%', marginRight: 10, textAlign: 'right' },
  button: { ...centred, width: 48, height: 48 },
  disc: { ...centred, width: 28, height: 28, borderRadius: 14, backgroundColor: ACCENT_COLOR },
})
