/*
 * Lists the options of one section as chips and marks those whose ids are in `chosen`. Missing
 * options show the placeholder, while an empty list says that there is nothing to choose.
 */
import type { ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'

import type { Translated } from '@/core/translated'
import { translate } from '@/i18n/translate'

import { Text } from '../basics/Text'
import { MUTED_COLOR, TEXT_COLOR } from '../basics/theme'
import { OptionChip } from './OptionChip'

/**
 * `Id` can be any type, hence chips are keyed by their position and not by id.
 */
type Props<Id> = {
  title: Translated
  /** Missing while they are not known. */
  options?: { id: Id; name: string }[]
  /** Stands for options that are not known. */
  placeholder?: ReactNode
  /**
   * Searched with `includes`, so ids that are objects have to be the same objects as in `options`.
   */
  chosen: Id[]
  /**
   * Reports chosen and unchosen chips alike; the owner works out the new `chosen`.
   */
  onPress: (id: Id) => void
}

/** One section of a filter's drawer: its title over its chips. */
export const OptionGroup = <Id,>({ title, options, placeholder, chosen, onPress }: Props<Id>) => (
  <View role="group" aria-label={title} style={styles.group}>
    <Text style={styles.title}>{title}</Text>
    {options ? (
      <View style={styles.chips}>
        {options.map(({ id, name }, at) => (
          <OptionChip key={at} name={name} selected={chosen.includes(id)} onPress={() => onPress(id)} />
        ))}
        {options.length === 0 && <Text style={styles.none}>{translate('无可选项')}</Text>}
      </View>
    ) : (
      placeholder
    )}
  </View>
)

/**
 * The gap of 8 between chips leaves room for the `hitSlop` of 4 around each.
 */
const styles = StyleSheet.create({
  group: { gap: 12, padding: 12 },
  title: { color: TEXT_COLOR, fontSize: 15, fontWeight: '500' },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  none: { color: MUTED_COLOR, fontSize: 12 },
})
