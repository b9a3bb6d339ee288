/*
 * Shows a dialog in which a slider turns a picture, and sends the angle for checking when the knob
 * is let go. The shared offset links slider and picture, while status decides the texts, the marks
 * and what is disabled. A release leads from 'no' to 'checking', then to 'success', which closes
 * the dialog and passes on the message id, or to 'fail', which a touch or a refresh takes back to
 * 'no'. Once showing turns false the card animates out, and destroy is called when that ends.
 */
import { Image } from 'expo-image'
import { useEffect, useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { GestureHandlerRootView } from 'react-native-gesture-handler'
import Animated, { useAnimatedStyle, useSharedValue } from 'react-native-reanimated'

import { Animation, CONSTANTS } from '@/components/basics/Animation'
import { Icon } from '@/components/basics/Icon'
import { LoadingIcon } from '@/components/basics/LoadingIcon'
import { Text } from '@/components/basics/Text'
import { ALERT_COLOR, FILL, HITSLOP, SECONDARY_COLOR, SLATE_COLOR, TITLE_COLOR, WIDTH } from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { useAction } from '@/components/hooks/useAction'
import { useBackButton } from '@/components/hooks/useBackButton'
import { delay } from '@/core/delay'
import { overHttps } from '@/core/pictureUrl'
import { type PopupControl, tip } from '@/core/popup'
import { translate } from '@/i18n/translate'
import { keyboard } from '@/platform/device/keyboard'
import { asDialog } from '@/platform/views/asDialog'
import { useWindowHeight } from '@/platform/views/windowHeight'
import { CaptchaRefusal, sendImgVerifyCode } from '@/services/codes'
import type { RequestFailure } from '@/services/http/failures'

import { CaptchaSlider, KNOB } from './CaptchaSlider'
import type { CaptchaOptions } from './imageVerificationCode'
import { useCaptcha } from './useCaptcha'

/**
 * The tips go through translate only when they are drawn, so this table can stand outside the
 * component.
 */
const statuses = {
  no: { tip: '待滑动和验证', color: SECONDARY_COLOR },
  checking: { tip: '验证信息中...', color: SECONDARY_COLOR },
  success: { tip: '验证成功', color: '#3CBC5B' },
  fail: { tip: '验证错误，请重新旋转图片到正确位置！', color: ALERT_COLOR },
}

/** The SMS code goes out once the user has turned the picture upright. */
export function RotateCaptcha({ phone, checkCode, showing, hide, destroy }: CaptchaOptions & PopupControl) {
  const [status, setStatus] = useState<keyof typeof statuses>('no')
  const { captcha, error, reload, fail } = useCaptcha(phone)
  const { run } = useAction()
  // Written by the slider and read by the picture's style, so both move together without a render.
  const offset = useSharedValue(0)
  // The dialog still stands for a second after success, so slider, refresh and close button stay
  // disabled then too.
  const isBusy = status === 'checking' || status === 'success'

  useEffect(() => keyboard.dismiss(), [])
  useBackButton(() => {
    hide()
    return true
  })

  async function check(rotateAngle: number) {
    setStatus('checking')
    // captcha can be taken as set, since the slider is disabled until there is one.
    const { messageId, vsMsg } = await sendImgVerifyCode({ mobile: phone, rotateAngle, captchaId: captcha!.captchaId })
    // An answer without an id isn't thrown as a failure: its message is shown and the dialog
    // closes without checkCode being called.
    if (!messageId) {
      tip(vsMsg ?? undefined)
      return hide()
    }
    setStatus('success')
    // Leaves the success mark in view for a second before the dialog goes.
    await delay(1000)
    hide()
    checkCode(messageId)
  }
  // Sorts what check has thrown. A wrong angle ends here: the status line tells it, and the same
  // picture stays for another try. Other failures set the status back and are thrown on to run,
  // and a closed captcha takes the dialog with it.
  function refuse(failure: RequestFailure) {
    if (failure.vsCode === CaptchaRefusal.WrongAngle) return setStatus('fail')
    setStatus('no')
    if (failure.vsCode === CaptchaRefusal.Closed) hide()
    throw failure
  }
  const verify = (rotateAngle: number) => run(() => check(rotateAngle).catch(refuse))

  // Without resetting the offset, the new picture would come in already turned by the old one.
  const refresh = () => {
    setStatus('no')
    offset.set(0)
    reload()
  }

  // The whole travel makes one full turn: with a travel of 200, an offset of 50 gives 90 degrees.
  // The release handler uses the same formula, rounded, so the angle sent is the one seen; change
  // both together. travel is declared further down, which works because it is read only once the
  // component runs.
  const turned = useAnimatedStyle(() => ({ transform: [{ rotate: `${(offset.get() / travel) * 360}deg` }] }))
  // A touch on the knob sets the status to 'no', which lifts the veil and its mark off the picture
  // before it turns again. A picture that can't be loaded calls fail, whose error replaces picture
  // and slider until a refresh. The card's animation also ends after entering, so destroy must
  // depend on showing.
  return (
    // Fixed from above: a longer status must not move the knob from under the finger.
    <Animation showing={showing} style={[styles.mask, { paddingTop: (useWindowHeight() - 400) / 2 }]}>
      <Animation
        showing={showing}
        enter={CONSTANTS.ZOOM_IN}
        leave={CONSTANTS.ZOOM_OUT}
        onAnimationEnd={() => !showing && destroy()}
        style={styles.card}
      >
        <GestureHandlerRootView {...asDialog} aria-label={translate('安全验证')} style={styles.content}>
          <Text style={styles.title}>{translate('安全验证')}</Text>
          <TrackedTouchable accessibilityLabel={translate('关闭')} disabled={isBusy} hitSlop={HITSLOP} onPress={hide} style={styles.close}>
            <Icon name="times" size={20} color={SLATE_COLOR} />
          </TrackedTouchable>
          {error ? (
            <View style={styles.task}>
              <Text style={styles.error}>{error}</Text>
            </View>
          ) : (
            <View style={styles.task}>
              <Text style={styles.hint}>{translate('拖动滑块，使图片角度为正')}</Text>
              <View style={styles.picture}>
                {captcha ? (
                  <Animated.View style={[FILL, turned]}>
                    <Image source={overHttps(captcha.picUrl)} draggable={false} onError={fail} style={FILL} />
                  </Animated.View>
                ) : (
                  <LoadingIcon />
                )}
                {status !== 'no' && (
                  <View style={styles.veil}>{status !== 'checking' && <Image source={marks[status]} style={styles.mark} />}</View>
                )}
              </View>
              <CaptchaSlider
                offset={offset}
                travel={travel}
                disabled={isBusy || !captcha}
                onTouch={() => setStatus('no')}
                onRelease={(reached) => verify(Math.round((reached / travel) * 360))}
              />
            </View>
          )}
          <View style={styles.footer}>
            {status === 'no' && <Icon name="info-circle" size={16} color={statuses.no.color} />}
            <Text accessibilityLiveRegion="polite" style={[styles.status, { color: statuses[status].color }]}>
              {translate(statuses[status].tip)}
            </Text>
            <TrackedTouchable disabled={isBusy} hitSlop={HITSLOP} onPress={refresh} style={styles.refresh}>
              <Icon name="refresh" size={16} color={SLATE_COLOR} />
              <Text style={styles.refreshText}>{translate('刷新')}</Text>
            </TrackedTouchable>
          </View>
        </GestureHandlerRootView>
      </Animation>
    </Animation>
  )
}

/**
 * 'no' draws no veil and 'checking' a bare one, so only the other two statuses need a mark.
 */
const marks = {
  success: require('@/assets/pictures/captcha_success.png'),
  fail: require('@/assets/pictures/captcha_failed.png'),
}

/**
 * Used by both the style and travel, so that the track fills the card's inner width exactly.
 */
const padding = 22
const width = WIDTH - 84
/**
 * With a WIDTH of 390 the card is 306 wide and its inside 262; less the knob's 44, that leaves a
 * travel of 218.
 */
const travel = width - 2 * padding - KNOB

/**
 * The error and the picture share the task style, whose minimum height keeps the card from
 * shrinking when a short error takes the picture's place.
 */
const styles = StyleSheet.create({
  mask: { ...FILL, alignItems: 'center', backgroundColor: 'rgba(0,0,0,0.45)' },
  card: { width, borderRadius: 16, backgroundColor: '#fff' },
  content: { padding },
  title: { color: TITLE_COLOR, fontSize: 17, fontWeight: 'bold' },
  close: { position: 'absolute', top: 12, right: 12, width: 32, height: 32, alignItems: 'center', justifyContent: 'center' },
  task: { minHeight: 254, alignItems: 'center', justifyContent: 'space-between' },
  error: { marginVertical: 'auto', color: SECONDARY_COLOR, fontSize: 15, lineHeight: 22, textAlign: 'center' },
  hint: { alignSelf: 'stretch', marginTop: 6, color: SECONDARY_COLOR, fontSize: 14, lineHeight: 20 },
  picture: {
    width: 132,
    height: 132,
    alignItems: 'center',
    justifyContent: 'center',
    marginVertical: 18,
    borderRadius: 66,
    backgroundColor: '#F0F2F4',
    overflow: 'hidden',
  },
  veil: { ...FILL, alignItems: 'center', justifyContent: 'center', backgroundColor: 'rgba(0,0,0,0.45)' },
  mark: { width: 44, height: 44 },
  footer: { flexDirection: 'row', alignItems: 'flex-start', gap: 6, minHeight: 36, marginTop: 16 },
  status: { flex: 1, fontSize: 13, lineHeight: 18 },
  refresh: { flexDirection: 'row', alignItems: 'center', gap: 4, marginLeft: 8 },
  refreshText: { color: SLATE_COLOR, fontSize: 13, lineHeight: 18 },
})
