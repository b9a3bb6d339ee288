/*
 * Puts a store's logo beside its name and address in a ListRow, which reacts to touch when onPress
 * is given.
 */
import type { ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'

import { Icon } from '@/components/basics/Icon'
import { Text } from '@/components/basics/Text'

import { ListRow } from '../tree/ListRow'
import { StoreLogo } from './StoreLogo'

/**
 * Logo and address may be left out but not be null; name may be a node, such as a text with a
 * highlighted part.
 */
type Props = { logo?: string; name: ReactNode; address?: string; onPress?: () => void }

/** A store in a list, with its picture and where it stands. */
export const StoreRow = ({ logo, name, address, onPress }: Props) => (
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
    {onPress && <Icon name="chevron-right" size={14} color="#A9B4C0" />}
  </ListRow>
)

/**
 * The two lines take 20 + 4 + 16 = 40, which fits beside the logo's 44 and within the row's 68.
 */
const styles = StyleSheet.create({
  texts: { flex: 1, gap: 4 },
  name: { color: '#2C2F34', fontSize: 15, lineHeight: 20 },
  address: { color: '#7B8794', fontSize: 12, lineHeight: 16 },
})
