/*
 * Loads the stores once, filters them by name in memory and lets the user pick a single one. A
 * pick is reported through the `onChange` of the route's parameters, and then the page closes
 * itself. The tick is local state that begins with the store in `orgItem`, so the opener learns
 * nothing until a store is picked.
 */
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { Checkbox } from '@/components/Checkbox'
import { CustomHeader } from '@/components/CustomHeader'
import { EmptyView } from '@/components/EmptyView'
import { HighLightText } from '@/components/HighLightText'
import { Text } from '@/components/Text'
import { ACCENT_COLOR, BORDER2_COLOR, ONE_PIXEL } from '@/components/theme'
import { TrackedTouchable } from '@/components/Tracked'
import { useLoad } from '@/components/useLoad'
import { goBack, type ScreenProps } from '@/core/navigation'
import { translate } from '@/i18n/translate'
import { OrgList } from '@/screens/org/OrgList'
import { OrgSearchBar } from '@/screens/org/OrgSearchBar'
import { getLimitedStoreNoAddress } from '@/services/authorisation'

/**
 * Merges this screen's parameters into the shared `RouteParams`; the opener passes in a function
 * and gets the result by a direct call.
 */
declare module '@/core/navigation' {
  interface RouteParams {
    SelectShopOfSub: {
      /** The store chosen so far; empty texts when there is none. */
      orgItem: { orgId: string; orgName: string }
      onChange: (storeId: string, storeName: string) => void
    }
  }
}

/** The store to which an account belongs. */
export function SelectShopOfSub({ route }: ScreenProps<'SelectShopOfSub'>) {
  const { orgItem, onChange } = route.params!
  const { data: stores, failed, reload } = useLoad(loadStores)
  // Copied from the parameters at the first render only; an empty id matches no store and so ticks
  // none.
  const [chosen, setChosen] = useState(orgItem.orgId)
  const [keyword, setKeyword] = useState('')

  // The index for `start` is counted in the full list and would point at another row in a filtered
  // one, so a search begins at 0. Without a keyword, a chosen store that is fourth in the list
  // gives 3. The `key` mounts a new list for each keyword, so that `start` is taken afresh.
  return (
    <View style={styles.page}>
      <CustomHeader title={translate('选择归属门店')} />
      {stores ? (
        <>
          <View style={styles.search}>
            <OrgSearchBar keyword={keyword} onSearch={setKeyword} />
          </View>
          <OrgList
            key={keyword}
            rowHeight={56}
            rows={stores.filter(({ storeName }) => storeName.includes(keyword))}
            start={keyword ? 0 : stores.findIndex(({ storeId }) => storeId === chosen)}
            renderRow={({ storeId, storeName }) => (
              <TrackedTouchable
                accessibilityRole="radio"
                aria-checked={storeId === chosen}
                onPress={() => {
                  // Once the tick is cleared, `chosen` is empty, so another press on the same row
                  // counts as a new pick and goes on to the lines below.
                  if (storeId === chosen) return setChosen('')
                  // The opener hears of the store before the page goes.
                  onChange(storeId, storeName)
                  goBack()
                }}
                style={styles.row}
              >
                <Text numberOfLines={2} style={styles.name}>
                  <HighLightText text={storeName} keyword={keyword} highLightStyle={styles.keyword} />
                </Text>
                <Checkbox checked={storeId === chosen} />
              </TrackedTouchable>
            )}
          />
        </>
      ) : (
        <EmptyView type={failed ? 'reload' : 'loading'} onReloadPress={reload} />
      )}
    </View>
  )
}

async function loadStores() {
  const { code, msg, data } = await getLimitedStoreNoAddress()
  // A code other than 0 comes as an ordinary answer; throwing turns it into a failed load, for
  // which the page offers to reload. Otherwise it could pass for an empty list.
  if (code !== 0) throw new Error(msg)
  return data ?? []
}

/**
 * `row` has to be as high as the `rowHeight` of the list, 56. Two lines of a name take 2 × 20 = 40
 * and fit.
 */
const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: '#fff' },
  search: { paddingVertical: 8, paddingHorizontal: 16 },
  row: {
    height: 56,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    marginHorizontal: 16,
    borderBottomWidth: ONE_PIXEL,
    borderBottomColor: BORDER2_COLOR,
  },
  name: { flex: 1, color: '#2C2F34', fontSize: 15, lineHeight: 20 },
  keyword: { color: ACCENT_COLOR },
})
