/*
 * Shows the code from generateSpaceQrcode and covers it with a refresh button once it is a minute
 * old or its load has failed. useLoad holds the code and the state of the request, while a
 * separate flag tells that the code has aged. A press on the cover clears that flag and loads a
 * new code, which starts the next minute.
 */
import { useEffect, useState } from 'react'
import { Image, StyleSheet, View } from 'react-native'

import { LoadingIcon } from '@/components/basics/LoadingIcon'
import { QrCode } from '@/components/basics/QrCode'
import { Text } from '@/components/basics/Text'
import { ACCENT_COLOR, FILL, SLATE_COLOR, TEXT_COLOR } from '@/components/basics/theme'
import { TrackedPressable } from '@/components/basics/Tracked'
import { CloseButton } from '@/components/buttons/CloseButton'
import { useLoad } from '@/components/hooks/useLoad'
import { translate } from '@/i18n/translate'
import { asDialog } from '@/platform/views/asDialog'
import { generateSpaceQrcode } from '@/services/spaces'

/** A card with the QR code by which users ask to join the current merchant space. Each code serves for a minute. */
export function QrCodeModal({ onClose }: { onClose: () => void }) {
  const { data, loading, failed, reload } = useLoad(generateSpaceQrcode)
  const qrCodeId = data?.qrCodeId
  // Only the timer sets this, so a code counts as current until the minute has run out.
  const [isOld, setOld] = useState(false)
  // The minute runs from the end of a successful load, not from the opening of the card. The
  // cleanup stops the timer when a new load begins or the card goes away, so that an earlier timer
  // can't mark a newer code as old.
  useEffect(() => {
    if (loading || failed) return
    const timer = setTimeout(() => setOld(true), 60_000)
    return () => clearTimeout(timer)
  }, [loading, failed])
  // The flag has to be cleared here, as a reload alone would leave the cover over the new code.
  const refresh = () => {
    setOld(false)
    reload()
  }

  return (
    <View style={styles.layer}>
      <View {...asDialog} aria-label={translate('商家空间二维码')} style={styles.card}>
        <Text accessibilityRole="header" style={styles.title}>
          {translate('商家空间二维码')}
        </Text>
        <CloseButton inCorner track={false} onPress={onClose} />
        <View style={styles.code}>
          {loading && <LoadingIcon size={32} />}
          {!loading && qrCodeId && <QrCode text={JSON.stringify({ api: 'spaceJoin', body: { qrCodeId } })} size={200} />}
          {(isOld || failed) && (
            <TrackedPressable track={false} accessibilityLabel={translate('刷新')} onPress={refresh} style={styles.expired}>
              <View style={styles.refresh}>
                <Image source={require('@/assets/pictures/refresh.png')} style={styles.refreshPicture} />
              </View>
              <Text style={styles.expiredText}>{translate('二维码已失效')}</Text>
              <Text style={styles.expiredText}>{translate('请刷新后重新扫码')}</Text>
            </TrackedPressable>
          )}
        </View>
        <Text style={styles.caption}>{translate('扫一扫上面二维码，加入空间')}</Text>
      </View>
    </View>
  )
}

/**
 * The code box has the same 200 by 200 as the QrCode in it, so the card keeps its height while the
 * icon stands there or a load has failed.
 */
const styles = StyleSheet.create({
  layer: { ...FILL, alignItems: 'center', justifyContent: 'center', backgroundColor: 'rgba(0, 0, 0, 0.4)' },
  card: {
    width: 296,
    alignItems: 'center',
    gap: 24,
    paddingVertical: 28,
    paddingHorizontal: 24,
    borderRadius: 16,
    backgroundColor: '#fff',
  },
  title: { marginHorizontal: 24, color: TEXT_COLOR, fontSize: 17, fontWeight: 'bold', textAlign: 'center' },
  code: { width: 200, height: 200, alignItems: 'center', justifyContent: 'center' },
  expired: { ...FILL, alignItems: 'center', justifyContent: 'center', gap: 6, backgroundColor: 'rgba(255, 255, 255, 0.92)' },
  refresh: {
    width: 44,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
    marginBottom: 6,
    borderRadius: 22,
    backgroundColor: ACCENT_COLOR,
  },
  refreshPicture: { width: 20, height: 20, tintColor: '#fff' },
  expiredText: { color: TEXT_COLOR, fontSize: 14, lineHeight: 20, textAlign: 'center' },
  caption: { color: SLATE_COLOR, fontSize: 14, lineHeight: 20, textAlign: 'center' },
})
