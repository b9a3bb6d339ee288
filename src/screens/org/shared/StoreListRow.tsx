/*
 * Lays out a store as logo, two lines of text and an optional chevron inside a ListRow.
 */
import type { ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'

import { Icon } from '@/components/basics/Icon'
import { Text } from '@/components/basics/Text'
import { CHEVRON_COLOR, HINT_COLOR, TEXT_COLOR } from '@/components/basics/theme'

import { ListRow } from '../tree/ListRow'
import { StoreLogo } from './StoreLogo'

/**
 * With onPress the row is touchable and ends in a chevron; without it ListRow draws a plain View,
 * so nothing hints at a further screen.
 */
type Props = { logo?: string | null; name: ReactNode; address?: string | null; onPress?: () => void }

/** A store in a list, with its picture and where it stands. */
export const StoreListRow = ({ logo, name, address, onPress }: Props) => (
  <ListRow onPress={onPress}>
    <StoreLogo logo={logo} />
    <View style={styles.texts}>
      <Text numberOfLines={1} style={styles.name}>
        {name}
      </Text>
      <Text numberOfLines={1} style={styles.address}>
        {address}
      </Text>
    </View>
    {onPress && <Icon name="chevron-right" size={14} color={CHEVRON_COLOR} />}
  </ListRow>
)

/**
 * The flex of 1 gives the texts the width that logo and chevron leave, so a long name is cut and
 * does not push the chevron out.
 */
const styles = StyleSheet.create({
  texts: { flex: 1, gap: 4 },
  name: { color: TEXT_COLOR, fontSize: 15, lineHeight: 20 },
  address: { color: HINT_COLOR, fontSize: 12, lineHeight: 16 },
})
