import { useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { Text } from '@/components/basics/Text'
import { TEXT_COLOR } from '@/components/basics/theme'
import { Drawer } from '@/components/filters/Drawer'
import { OptionChip } from '@/components/filters/OptionChip'
import { translate } from '@/i18n/translate'
import type { StoreRow } from '@/services/authorisation'

type Props = {
  show: boolean
  stores: StoreRow[]
  /** Gets the empty text for all stores. */
  onOk: (storeId: string) => void
  onCancel: () => void
}

/** Chooses one store, or all. What was lit last stays so from one opening to the next. */
export function StoreDrawer({ show, stores, onOk, onCancel }: Props) {
  const [lit, setLit] = useState('')
  return (
    <Drawer show={show} onOk={() => onOk(lit)} onCancel={onCancel}>
      <Text accessibilityRole="header" style={styles.heading}>
        {translate('按店铺')}
      </Text>
      <View style={styles.chips}>
        {[{ storeId: '', storeName: translate('全部店铺') }, ...stores].map(({ storeId, storeName }) => (
          <OptionChip key={storeId} name={storeName ?? ''} selected={storeId === lit} onPress={() => setLit(storeId)} />
        ))}
      </View>
    </Drawer>
  )
}

const styles = StyleSheet.create({
  heading: { padding: 16, color: TEXT_COLOR, fontSize: 15, fontWeight: '500' },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: 10, paddingHorizontal: 16 },
})
