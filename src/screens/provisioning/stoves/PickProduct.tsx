/*
 * Loads the kinds of devices on offer and shows them as cards, two to a row. Alongside, it watches
 * the phone's Bluetooth and Wi-Fi and reminds the user of one that is off; the list doesn't wait
 * for that. A card for a stove starts the path through DeviceConnectTips and ScanLu.
 */
import { useEffect } from 'react'
import { StyleSheet, View } from 'react-native'

import { Picture } from '@/components/basics/Picture'
import { Text } from '@/components/basics/Text'
import { CARD, TEXT_COLOR, WIDTH } from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { useLoad } from '@/components/hooks/useLoad'
import { usePictureUrl } from '@/components/hooks/usePictureUrl'
import { EmptyView } from '@/components/page/EmptyView'
import { Page } from '@/components/page/Page'
import { navigate } from '@/core/navigation'
import { translate } from '@/i18n/translate'
import { wifi } from '@/platform/device/wifi'
import { type CloudBindableProduct, getCloudBindableProducts } from '@/services/devices'

import { remindOfBluetooth, remindOfWifi } from '../bluetooth/reminders'
import { useBluetooth } from '../bluetooth/useBluetooth'

/** The kinds of devices that can be added. Woks are added from the stove that they belong to. */
export function PickProduct() {
  useRadioReminders()
  const { data, emptyType, reload } = useLoad(getCloudBindableProducts, { sourceFrom: 1 }, { tell: 'top' })
  // Without data the list is empty, and EmptyView then shows the state of the load. The same view
  // appears when the service offers nothing but woks.
  const products = (data ?? []).filter(({ productType }) => productType !== 'BLE_POT')
  return (
    <Page scrolls>
      <View style={styles.grid}>
        {products.map((product) => (
          <ProductCard key={product.productKey} product={product} />
        ))}
      </View>
      {!products.length && <EmptyView type={emptyType} onReloadPress={reload} emptyText={translate('暂无可用设备类型')} />}
    </Page>
  )
}

/**
 * Wi-Fi is looked at after Bluetooth is on, so the user gets one reminder at a time. Any status
 * besides 'on' and 'off' leads to no reminder. Switching Bluetooth on runs the effect again, and
 * then Wi-Fi has its turn.
 */
function useRadioReminders() {
  const { bluetoothStatus } = useBluetooth()
  useEffect(() => {
    if (bluetoothStatus === 'off') remindOfBluetooth()
    if (bluetoothStatus !== 'on') return
    // An answer that comes after the status has changed or the page has gone is dropped. A failed
    // reading stays silent.
    let isCurrent = true
    wifi.isOn().then(
      (isOn) => isCurrent && !isOn && remindOfWifi(),
      () => {},
    )
    return () => void (isCurrent = false)
  }, [bluetoothStatus])
}

function ProductCard({ product: { productKey, productType, productName, productImage } }: { product: CloudBindableProduct }) {
  const uri = usePictureUrl(productImage)
  // Just this product type leads anywhere; a press on another card does nothing.
  const nextPage = () => productType === 'BIZ_DESKTOP_STOVE' && navigate({ name: 'DeviceConnectTips', params: { productKey }, merge: true })
  return (
    <TrackedTouchable onPress={nextPage} style={styles.card}>
      {uri ? <Picture source={{ uri }} fit="contain" style={styles.picture} /> : null}
      <Text style={styles.name}>{productName}</Text>
    </TrackedTouchable>
  )
}

/**
 * The 36 is the padding of 12 on both sides plus the gap of 12. Rounding down keeps two cards from
 * being wider than the row, which would wrap the second: a WIDTH of 375 gives 169, not 169.5.
 */
const styles = StyleSheet.create({
  grid: { flexDirection: 'row', flexWrap: 'wrap', gap: 12, padding: 12 },
  card: { ...CARD, width: Math.floor((WIDTH - 36) / 2), alignItems: 'center', justifyContent: 'center', gap: 8, padding: 16 },
  picture: { width: 112, height: 112 },
  name: { color: TEXT_COLOR, fontSize: 15, fontWeight: '500', textAlign: 'center' },
})
