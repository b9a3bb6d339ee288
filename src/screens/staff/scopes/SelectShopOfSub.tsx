/*
 * Loads the stores and shows them as a searchable list of radio rows. Pressing a store that isn't
 * marked reports its id and name through onChange and goes straight back, so there is no button to
 * confirm with. The marked store is local state that starts from the caller's orgItem.
 */
import { useState } from 'react'
import { StyleSheet } from 'react-native'

import { Text } from '@/components/basics/Text'
import { BORDER2_COLOR, ONE_PIXEL, TEXT_COLOR } from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { Checkbox } from '@/components/forms/Checkbox'
import { useLoad } from '@/components/hooks/useLoad'
import { SearchPage } from '@/components/page/SearchPage'
import { goBack, type ScreenProps } from '@/core/navigation'
import { translate } from '@/i18n/translate'
import { getLimitedStoreNoAddress } from '@/services/authorisation'
import { dataOf } from '@/services/http/dataOf'

/** The store to which an account belongs. */
export function SelectShopOfSub({ route }: ScreenProps<'SelectShopOfSub'>) {
  const { orgItem, onChange } = route.params
  const { data: stores, failed, reload } = useLoad(loadStores)
  // After the start this only ever becomes empty, since picking another store leaves the screen
  // without setting it.
  const [chosen, setChosen] = useState(orgItem.orgId)

  return (
    <SearchPage
      title={translate('选择归属门店')}
      rows={stores}
      failed={failed}
      onReload={reload}
      textsOf={({ storeName }) => [storeName ?? '']}
      rowHeight={56}
      start={stores?.findIndex(({ storeId }) => storeId === chosen)}
      renderRow={({ storeId, storeName }, marked) => (
        <TrackedTouchable
          accessibilityRole="radio"
          aria-checked={storeId === chosen}
          onPress={() => {
            // Pressing the marked store takes the mark away and stays on the page; the caller
            // isn't told.
            if (storeId === chosen) return setChosen('')
            onChange(storeId, storeName)
            goBack()
          }}
          style={styles.row}
        >
          <Text numberOfLines={2} style={styles.name}>
            {marked(storeName ?? '')}
          </Text>
          <Checkbox checked={storeId === chosen} />
        </TrackedTouchable>
      )}
    />
  )
}

/**
 * An answer without data becomes an empty list, which keeps "no stores" apart from "not loaded
 * yet", where `stores` is undefined.
 */
const loadStores = async () => dataOf(await getLimitedStoreNoAddress()) ?? []

/**
 * The row's height has to equal the rowHeight of 56 that SearchPage is given; change both
 * together.
 */
const styles = StyleSheet.create({
  row: {
    height: 56,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    marginHorizontal: 16,
    borderBottomWidth: ONE_PIXEL,
    borderBottomColor: BORDER2_COLOR,
  },
  name: { flex: 1, color: TEXT_COLOR, fontSize: 15, lineHeight: 20 },
})
