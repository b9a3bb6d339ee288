/*
 * Offers the stores in a bottom sheet as a radio group, in which one press is the whole choice.
 * The stores load when the sheet is shown, and the body displays one of four things: skeleton
 * rows, a retry, a note that there are none, or the stores. The sheet keeps no choice of its own:
 * the mark follows `value`, and a press only calls `onOk`.
 */
import { ScrollView, StyleSheet, View } from 'react-native'

import { Text } from '@/components/basics/Text'
import { HINT_COLOR, PAGE_COLOR, TEXT_COLOR } from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { Checkbox } from '@/components/forms/Checkbox'
import { useLoad } from '@/components/hooks/useLoad'
import { EmptyView } from '@/components/page/EmptyView'
import { BottomActionSheet } from '@/components/popups/BottomActionSheet'
import { translate } from '@/i18n/translate'
import { type DeviceStore, getLimitedStore } from '@/services/devices'

type Props = {
  /**
   * Besides opening the sheet it starts the loading, and presses count only while it is true. A
   * second tap during closing therefore doesn't choose again.
   */
  show: boolean
  /** The store that is marked. */
  value?: string | null
  /** These two aren't sent; the stores are loaded anew when one changes. */
  deviceCgid?: string
  /**
   * Together with `deviceCgid` it makes up the question by which `useLoad` notices a change.
   */
  merchantId?: string
  /**
   * Leaves the sheet without a choice; `onOk` isn't called.
   */
  onCancel: () => void
  /** The caller closes the sheet. */
  onOk: (store: DeviceStore) => void
}

/** Lets the user choose the store of a device. */
export function StoreActionSheet({ show, value, deviceCgid, merchantId, onCancel, onOk }: Props) {
  const { data, loading, failed, reload } = useLoad(() => getLimitedStore(), [deviceCgid, merchantId], { ready: show })
  // `undefined` means not known, [] means known to be none. Without the difference the "no stores"
  // note would also appear during loading or beside the retry. An answer without data counts as
  // [].
  const stores = loading || failed ? undefined : (data ?? [])
  return (
    <BottomActionSheet title={translate('选择店铺')} show={show} headerRight={false} onCancel={onCancel} wrapperStyle={styles.sheet}>
      <ScrollView role="radiogroup" style={styles.body}>
        {loading && [0, 1].map((key) => <SkeletonRow key={key} />)}
        {failed && !loading && <EmptyView type="reload" onReloadPress={reload} />}
        {stores?.length === 0 && <EmptyView emptyText={translate('暂无店铺')} />}
        {stores?.map((store) => (
          <TrackedTouchable
            key={store.storeId}
            accessibilityRole="radio"
            aria-checked={store.storeId === value}
            onPress={() => show && onOk(store)}
            style={styles.row}
          >
            <Checkbox checked={store.storeId === value} />
            <View style={styles.texts}>
              <Text numberOfLines={1} style={styles.name}>
                {store.storeName}
              </Text>
              {store.storeAddress ? (
                <Text numberOfLines={1} style={styles.address}>
                  {store.storeAddress}
                </Text>
              ) : null}
            </View>
          </TrackedTouchable>
        ))}
      </ScrollView>
    </BottomActionSheet>
  )
}

/**
 * Uses the same `row` and `texts` styles as the real rows, so their places hardly shift when the
 * stores arrive.
 */
const SkeletonRow = () => (
  <View style={styles.row}>
    <View style={[styles.bone, styles.dot]} />
    <View style={styles.texts}>
      <View style={[styles.bone, { width: '35%' }]} />
      <View style={[styles.bone, { width: '75%' }]} />
    </View>
  </View>
)

/**
 * At the minimum row height of 60, six stores take 360 and fit into the body; a seventh makes 420,
 * over the limit of 400, and the list scrolls.
 */
const styles = StyleSheet.create({
  sheet: { borderTopLeftRadius: 12, borderTopRightRadius: 12 },
  body: { minHeight: 200, maxHeight: 400 },
  row: { minHeight: 60, flexDirection: 'row', alignItems: 'center', gap: 12, paddingVertical: 8, paddingHorizontal: 16 },
  texts: { flex: 1, gap: 4 },
  name: { color: TEXT_COLOR, fontSize: 15 },
  address: { color: HINT_COLOR, fontSize: 12 },
  bone: { height: 14, borderRadius: 10, backgroundColor: PAGE_COLOR },
  dot: { width: 20, height: 20 },
})
