import { StyleSheet } from 'react-native'

import { translate } from '@/i18n/translate'

import { Icon } from '../basics/Icon'
import { Text } from '../basics/Text'
import { ACCENT_COLOR, SECONDARY_COLOR } from '../basics/theme'
import { TrackedTouchable } from '../basics/Tracked'

/** Opens the drawer of a filter bar, at whose right end it stands; it is lit while something is chosen. */
export function FilterButton({ isActive, onPress }: { isActive: boolean; onPress: () => void }) {
  const color = isActive ? ACCENT_COLOR : SECONDARY_COLOR
  return (
    <TrackedTouchable onPress={onPress} style={styles.button}>
      <Text style={{ color, fontSize: 13 }}>{translate('筛选')}</Text>
      <Icon name="filter" size={14} color={color} />
    </TrackedTouchable>
  )
}

const styles = StyleSheet.create({
  button: { flexDirection: 'row', height: 48, alignItems: 'center', gap: 4, paddingHorizontal: 12 },
})
