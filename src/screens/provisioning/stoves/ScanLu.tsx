/*
 * Searches for stoves over Bluetooth and lets the user pick one to set up. The scan alone decides
 * between the three views: searching, nothing found, or the list. The merchant's devices are
 * loaded separately and serve to mark the stoves that are already added. Picking one opens SetWiFi
 * with the id of its peripheral.
 */
import { StyleSheet, View } from 'react-native'

import { KeyframeView } from '@/components/basics/KeyframeView'
import { Picture } from '@/components/basics/Picture'
import { Text } from '@/components/basics/Text'
import { HINT_COLOR, SECONDARY_COLOR, TEXT_COLOR, WIDTH } from '@/components/basics/theme'
import { Button } from '@/components/buttons/Button'
import { useLoad } from '@/components/hooks/useLoad'
import { Page } from '@/components/page/Page'
import { navigate, type ScreenProps } from '@/core/navigation'
import { translate } from '@/i18n/translate'
import { getIOTDevices } from '@/services/devices'
import { useMerchantId } from '@/store/useMerchantId'

import { asStove } from '../bluetooth/advertisement'
import { useScan } from '../bluetooth/useScan'
import { AddButton, DeviceLine } from '../DeviceLine'

/** The stoves nearby that wait for a network. */
export function ScanLu({ route: { params } }: ScreenProps<'ScanLu'>) {
  const productKey = params?.productKey
  const merchantId = useMerchantId()
  // The request waits for a productKey. Until its answer is there, no stove counts as added, but
  // the list of found ones doesn't wait for it.
  const own = useLoad(getIOTDevices, { merchantId, page: 0, size: 99, productKey }, { ready: Boolean(productKey), onReturn: true })
  const { found, isScanning, scan } = useScan()
  // An empty array adds nothing in flatMap, so peripherals that asStove doesn't take for a stove
  // drop out here.
  const stoves = found.flatMap((peripheral) => asStove(peripheral) ?? [])

  // This test has to come first: during a search that has found nothing yet, the next line would
  // already announce a failure. It also means that stoves are listed when the scan has ended, not
  // one by one.
  if (isScanning) return <Searching />
  if (!stoves.length) return <NothingFound onRetry={scan} />
  // A stove is matched with the loaded devices by its MAC address, compared as exact text, while
  // SetWiFi gets the Bluetooth id.
  return (
    <Page scrolls contentStyle={styles.list}>
      <Text role="heading" style={styles.heading}>
        {translate('找到如下设备')}
      </Text>
      {stoves.map(({ id, name, mac }) => (
        <DeviceLine key={id} kind="stove" title={name} address={mac}>
          <AddButton
            isAdded={own.data?.content?.some(({ bleMacAddress }) => bleMacAddress === mac) ?? false}
            onPress={() => navigate({ name: 'SetWiFi', params: { bleId: id }, merge: true })}
          />
        </DeviceLine>
      ))}
    </Page>
  )
}

/**
 * The keys are fractions of the 1500 ms: the picture fades out during the first 500 ms and comes
 * back during the remaining 1000. It starts and ends at full opacity, so the loop has no jump.
 */
const pulse = { animation: { 0: { opacity: 1 }, [1 / 3]: { opacity: 0 }, 1: { opacity: 1 } }, duration: 1500 }

const Searching = () => (
  <Page scrolls background="#fff">
    <KeyframeView preset={pulse} loop>
      <Picture source={require('@/assets/pictures/stove_search.png')} style={styles.waves} />
    </KeyframeView>
    <Text style={styles.searching}>{translate('正在搜索商用台式电磁灶…')}</Text>
  </Page>
)

/**
 * The result of onRetry isn't used, hence `unknown`. A new scan brings the searching view back
 * through isScanning.
 */
const NothingFound = ({ onRetry }: { onRetry: () => unknown }) => (
  <Page background="#fff" footer={<Button type="confirm" title={translate('重试')} onPress={onRetry} />}>
    <View style={styles.nothing}>
      <Picture source={require('@/assets/pictures/no_device.png')} style={styles.emptyPicture} />
      <Text style={styles.verdict}>{translate('没找到设备')}</Text>
      <Text style={styles.hint}>{translate('1.请检查设备配网模式是否已开启')}</Text>
    </View>
  </Page>
)

/**
 * The height of the waves follows from the picture's proportions of 750 to 1060, so a WIDTH of 375
 * gives 530. The negative margin draws the text up over its lower edge.
 */
const styles = StyleSheet.create({
  list: { gap: 10, padding: 12 },
  heading: { margin: 4, color: SECONDARY_COLOR, fontSize: 14 },
  waves: { width: WIDTH, height: (WIDTH * 1060) / 750 },
  searching: { marginTop: -40, paddingHorizontal: 24, color: SECONDARY_COLOR, fontSize: 15, textAlign: 'center' },
  nothing: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 10, padding: 24 },
  emptyPicture: { width: 140, height: 120 },
  verdict: { color: TEXT_COLOR, fontSize: 17, fontWeight: '600' },
  hint: { color: HINT_COLOR, fontSize: 14, textAlign: 'center' },
})
