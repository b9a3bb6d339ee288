/*
 * Shows the scan button and puts the camera permission before the way to the scanner. A press runs
 * `handleScan` through `useAction`: a passed check opens the scanner, otherwise the permission is
 * requested, and a blocked one leads to a dialog with a button to the settings.
 */
import { StyleSheet } from 'react-native'

import { Picture } from '@/components/basics/Picture'
import { Text } from '@/components/basics/Text'
import { TEXT_COLOR } from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { useAction, type Wait } from '@/components/hooks/useAction'
import { isAllowed } from '@/components/media/checkPermission'
import { openSetting } from '@/components/media/openSetting'
import { navigate } from '@/core/navigation'
import { confirm } from '@/core/popup'
import { translate } from '@/i18n/translate'
import { permissions } from '@/platform/device/permissions'

/** Opens the scanner for the code on a machine; a press without the permission only asks for it. */
export function ScanButton() {
  const { run } = useAction({ fallback: translate('请求权限出错') })
  return (
    <TrackedTouchable onPress={() => void run(handleScan)} style={styles.button}>
      <Picture source={require('@/assets/pictures/scan.png')} style={styles.picture} />
      <Text numberOfLines={1} style={styles.caption}>
        {translate('看教程')}
      </Text>
    </TrackedTouchable>
  )
}

async function handleScan(wait: Wait) {
  if (isAllowed(await wait(permissions.check('camera')))) return navigate('Scan', { mode: 'course' })
  // Any other result ends the press here, a grant included; the next press then passes the check
  // above.
  if ((await wait(permissions.request('camera'))) !== 'blocked') return
  // Asking again would not help once the permission is blocked, so the dialog points to the
  // settings.
  confirm({
    title: translate('提示'),
    message: translate('请先打开相机权限'),
    buttons: [{ title: translate('去设置'), onPress: () => void openSetting() }],
  })
}

const styles = StyleSheet.create({
  button: { minWidth: 64, maxWidth: 110, alignSelf: 'stretch', alignItems: 'center', justifyContent: 'center', paddingHorizontal: 12 },
  picture: { width: 24, height: 24 },
  caption: { color: TEXT_COLOR, fontSize: 11, lineHeight: 16 },
})
