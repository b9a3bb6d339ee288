/*
 * Draws a row of equally wide buttons, each an icon above a title of at most two lines. It keeps
 * no state and shows the actions in the order given, so the caller decides which of them apply.
 */
import type { ComponentProps } from 'react'
import { StyleSheet, View } from 'react-native'

import { IconFont } from '@/components/basics/Icon'
import { Text } from '@/components/basics/Text'
import { RED_COLOR, SECONDARY_COLOR } from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'

/**
 * The icon is also the React key of its button, so two actions in one bar need different icons.
 */
export type StepAction = { icon: ComponentProps<typeof IconFont>['name']; title: string; destructive?: boolean; onPress: () => void }

/** The bar at the foot of the step editor. */
export const ActionSelector = ({ actions }: { actions: StepAction[] }) => (
  <View role="toolbar" style={styles.bar}>
    {actions.map(({ icon, title, destructive, onPress }) => {
      const color = destructive ? RED_COLOR : SECONDARY_COLOR
      return (
        <TrackedTouchable key={icon} onPress={onPress} style={styles.action}>
          <IconFont name={icon} size={24} color={color} />
          <Text numberOfLines={2} style={[styles.title, { color }]}>
            {title}
          </Text>
        </TrackedTouchable>
      )
    })}
  </View>
)

/**
 * The negative margin widens the bar by 12 on both sides, into the padding of whatever holds it.
 */
const styles = StyleSheet.create({
  bar: { flexDirection: 'row', marginHorizontal: -12 },
  action: { flex: 1, alignItems: 'center', gap: 4, paddingHorizontal: 2 },
  title: { fontSize: 12, textAlign: 'center' },
})
