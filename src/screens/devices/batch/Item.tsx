import { StyleSheet, View } from 'react-native'

import { Text } from '@/components/basics/Text'
import { MUTED_COLOR, TEXT_COLOR } from '@/components/basics/theme'
import { OptionChip } from '@/components/filters/OptionChip'
import { translate } from '@/i18n/translate'
import type { ServerId } from '@/services/recipes/calls'

import { STATUSES } from '../storeRecipes/deviceRecipeFilter'

export type Option = { label: string; value: ServerId }

export const statusOptions = (): Option[] => STATUSES.map((value) => ({ label: translate(value), value }))

type Props = { title: string; list: Option[]; chosen: ServerId[]; onPress: (value: ServerId) => void }

/** One group of a drawer's options. */
export const Item = ({ title, list, chosen, onPress }: Props) => (
  <View style={styles.group}>
    <Text style={styles.title}>{title}</Text>
    <View style={styles.options}>
      {list.map(({ label, value }) => (
        <OptionChip key={value} name={label} selected={chosen.includes(value)} onPress={() => onPress(value)} />
      ))}
      {list.length === 0 && <Text style={styles.none}>{translate('无可选项')}</Text>}
    </View>
  </View>
)

const styles = StyleSheet.create({
  group: { gap: 12, padding: 12 },
  title: { color: TEXT_COLOR, fontSize: 15, fontWeight: '500' },
  options: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  none: { color: MUTED_COLOR, fontSize: 12 },
})
