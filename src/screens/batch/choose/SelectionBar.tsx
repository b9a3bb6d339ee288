import { Children, type ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'

import { Text } from '@/components/basics/Text'
import { ACCENT_COLOR, SECONDARY_COLOR } from '@/components/basics/theme'
import { CheckLabel } from '@/components/forms/CheckLabel'
import { isChinese, translate } from '@/i18n/translate'

type Props = {
  /** How many are ticked; without it nothing is counted. */
  count?: number
  limit?: number
  /** With it there is a quick selection. */
  onQuick?: () => void
  isQuick?: boolean
  /** The quick selection takes no press. */
  isHeld?: boolean
  /** The buttons, each with `barButton` as its `wrapperStyle`. */
  children: ReactNode
}

/** The foot of a list in which recipes are ticked. */
export function SelectionBar({ count, limit, onQuick, isQuick = false, isHeld = false, children }: Props) {
  // Only Chinese labels are short enough for two buttons beside the count.
  const layout = Children.count(children) > 1 && !isChinese() ? twoLines : oneLine
  return (
    <View style={layout.bar}>
      <View style={layout.state}>
        {count !== undefined && (
          <Text numberOfLines={1} style={[styles.count, !onQuick && styles.alone]}>
            {translate('已选')} <Text style={styles.number}>{count}</Text>
            {limit !== undefined && `/${limit}`}
          </Text>
        )}
        {onQuick && (
          <CheckLabel
            label={translate('快捷选择')}
            checked={isQuick}
            size={22}
            numberOfLines={1}
            disabled={isHeld}
            hitSlop={12}
            track={{ eventName: '全选' }}
            onPress={onQuick}
            labelStyle={styles.quickText}
          />
        )}
      </View>
      <View style={layout.buttons}>{children}</View>
    </View>
  )
}

export const barButton = { flex: 1, maxWidth: 200, height: 44 } as const

const oneLine = StyleSheet.create({
  bar: { flexDirection: 'row', height: 48, alignItems: 'center', gap: 16 },
  state: { maxWidth: '42%', gap: 4 },
  buttons: { flex: 1, flexDirection: 'row', justifyContent: 'flex-end', gap: 10 },
})

const twoLines = StyleSheet.create({
  bar: { gap: 14 },
  state: { flexDirection: 'row-reverse', alignItems: 'center', justifyContent: 'flex-end', gap: 16 },
  buttons: { flexDirection: 'row', justifyContent: 'flex-end', gap: 10 },
})

const styles = StyleSheet.create({
  count: { color: SECONDARY_COLOR, fontSize: 13 },
  alone: { fontSize: 15 },
  number: { color: ACCENT_COLOR, fontWeight: 'bold' },
  quickText: { fontSize: 14 },
})
