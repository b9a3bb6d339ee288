/*
 * Draws the card shared by the upkeep lists and the detail screen: a head line with picture, type
 * and state, then an optional product tag, then the facts given as children. Whether it can be
 * pressed follows from onPress alone, which decides both the chevron and the outer element.
 */
import type { ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'

import { Icon } from '@/components/basics/Icon'
import { Picture } from '@/components/basics/Picture'
import { Tag } from '@/components/basics/Tag'
import { Text } from '@/components/basics/Text'
import { CARD, CHEVRON_COLOR, TEXT_COLOR } from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { translate } from '@/i18n/translate'

import type { JobKind } from './upkeepKinds'

type Props = {
  /**
   * Type and state bring source texts as names, which are translated when the card is drawn.
   */
  kind: JobKind
  productType?: string | null
  onPress?: () => void
  /** Its facts. */
  children: ReactNode
}

/** One job or reminder: its type and state above its facts. */
export function JobCard({ kind: { type, state }, productType, onPress, children }: Props) {
  const content = (
    <>
      <View style={styles.head}>
        <Picture source={type.picture} style={styles.picture} />
        <Text style={styles.type}>{translate(type.name)}</Text>
        <Text style={[styles.state, { color: state.color }]}>{translate(state.name)}</Text>
        {onPress && <Icon name="chevron-right" size={12} color={CHEVRON_COLOR} />}
      </View>
      {productType ? <Tag look="kind" text={productType} style={styles.tag} /> : null}
      {children}
    </>
  )
  // Without a handler the card is a plain View, so it neither reacts to touch nor shows a chevron.
  if (!onPress) return <View style={cardStyle}>{content}</View>
  return (
    <TrackedTouchable onPress={onPress} style={cardStyle}>
      {content}
    </TrackedTouchable>
  )
}

/**
 * Also used by MaintainDetail for its second card, so a change here moves both. JobCard reads it
 * while rendering, after the module has loaded, which is why it may stand below.
 */
export const cardStyle = { ...CARD, marginHorizontal: 12, marginTop: 10, paddingVertical: 12, paddingHorizontal: 14 }

const styles = StyleSheet.create({
  head: { flexDirection: 'row', alignItems: 'center', gap: 6, marginBottom: 6 },
  picture: { width: 16, height: 16 },
  type: { flex: 1, color: TEXT_COLOR, fontSize: 16, fontWeight: 'bold' },
  state: { maxWidth: '40%', fontSize: 13, textAlign: 'right' },
  tag: { alignSelf: 'flex-start', marginBottom: 8 },
})
