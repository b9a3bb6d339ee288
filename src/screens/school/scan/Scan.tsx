/*
 * Shows the camera full-screen and passes each QR text it reads to the handler from `useCodes`.
 * Coming to the front starts a timer that turns `isOn` true; once the camera also reports ready,
 * the loading text gives way to the sweeping line. Losing the front clears both flags, which stops
 * the camera while the screen is covered. The torch button in the header shares `isLit` with the
 * camera view.
 */
import { useNavigation } from '@react-navigation/native'
import { CameraView } from 'expo-camera'
import { LinearGradient } from 'expo-linear-gradient'
import { type ReactNode, useEffect, useLayoutEffect, useState } from 'react'
import { Animated, Easing, Image, StatusBar, StyleSheet, View } from 'react-native'

import { Icon } from '@/components/basics/Icon'
import { Text } from '@/components/basics/Text'
import { ACCENT_COLOR, FILL, HITSLOP, IS_IOS } from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { useIsInFront } from '@/components/hooks/useIsInFront'
import { goBack, type ScreenProps } from '@/core/navigation'
import { translate } from '@/i18n/translate'
import { prepareCodeReader } from '@/platform/device/codeReader'
import { NATIVE_ANIMATIONS } from '@/platform/device/os'
import { useWindowHeight } from '@/platform/views/windowHeight'

import { useCodes } from './useCodes'

// Runs once, when this module is first imported, and nothing waits for it.
void prepareCodeReader()

/** The camera that reads the QR codes of courses and, in its other mode, of merchants' spaces. */
export function Scan({ route }: ScreenProps<'Scan'>) {
  const [isOn, setIsOn] = useState(false)
  const [isReady, setIsReady] = useState(false)
  // Not cleared when the screen loses the front, so the torch button keeps its state on return.
  const [isLit, setIsLit] = useState(false)
  // Any mode but 'spaceJoin', missing params included, reads courses.
  const handleCode = useCodes(route.params?.mode === 'spaceJoin' ? 'spaceJoin' : 'course')

  const isInFront = useIsInFront()
  useEffect(() => {
    if (!isInFront) return
    // Leaving within these 500 ms clears the timer, so a brief visit does not switch the camera
    // on.
    const timer = setTimeout(() => setIsOn(true), 500)
    return () => {
      clearTimeout(timer)
      setIsOn(false)
      setIsReady(false)
    }
  }, [isInFront])

  const navigation = useNavigation()
  // A layout effect sets the header before the screen is painted. `isLit` is a dependency because
  // `headerRight` closes over it; without that, each press would toggle from an old value.
  useLayoutEffect(() => {
    // Names what a press will do, not the present state.
    const toggle = translate(isLit ? '关闭' : '开启')
    navigation.setOptions({
      headerTransparent: true,
      headerLeft: () => (
        <RoundButton label={translate('返回')} onPress={goBack}>
          <Icon name="angle-left" size={22} color="#fff" />
        </RoundButton>
      ),
      headerRight: () => (
        <RoundButton label={toggle} isOn={isLit} onPress={() => setIsLit(!isLit)}>
          <Image source={require('@/assets/pictures/torch.png')} style={styles.torch} />
        </RoundButton>
      ),
    })
  }, [navigation, isLit])

  // On iOS the camera view stays mounted and `active` switches it; elsewhere it is mounted only
  // while `isOn` holds.
  return (
    <View style={styles.screen}>
      <StatusBar barStyle="light-content" />
      {(isOn || IS_IOS) && (
        <CameraView
          active={isOn}
          enableTorch={isLit}
          barcodeScannerSettings={{ barcodeTypes: ['qr'] }}
          onBarcodeScanned={({ data }) => handleCode(data)}
          onCameraReady={() => setIsReady(true)}
          onMountError={() => setIsOn(false)}
          style={FILL}
        />
      )}
      <LinearGradient colors={['#00000080', '#00000000']} style={styles.shade} />
      {isOn && isReady ? <ScanLine /> : <Text style={styles.waiting}>{translate('加载中')}</Text>}
    </View>
  )
}

type RoundButtonProps = { label: string; isOn?: boolean; onPress: () => void; children: ReactNode }

const RoundButton = ({ label, isOn = false, onPress, children }: RoundButtonProps) => (
  <TrackedTouchable accessibilityLabel={label} hitSlop={HITSLOP} onPress={onPress} style={[styles.button, isOn && styles.buttonOn]}>
    {children}
  </TrackedTouchable>
)

/** A line that sweeps down over the picture, again and again. */
function ScanLine() {
  const [time] = useState(() => new Animated.Value(0))
  useEffect(() => {
    // The native driver can animate transforms and opacity but not layout properties such as
    // `top`, so the line travels by `translateY`.
    const sweep = Animated.timing(time, { toValue: 1, duration: 2500, easing: Easing.linear, useNativeDriver: NATIVE_ANIMATIONS })
    const loop = Animated.loop(sweep)
    loop.start()
    return () => loop.stop()
  }, [time])

  const height = useWindowHeight()
  // In a window 800 high the line goes from 120 to 600.
  const translateY = time.interpolate({ inputRange: [0, 1], outputRange: [height * 0.15, height * 0.75] })
  // Transparent at both ends, so the jump back to the start isn't seen. The line fades in during
  // the first 2500 × 0.25 = 625 ms and out during the last 625.
  const opacity = time.interpolate({ inputRange: [0, 0.25, 0.75, 1], outputRange: [0, 1, 1, 0] })
  return (
    <Animated.Image source={require('@/assets/pictures/scan_line.png')} style={[styles.line, { opacity, transform: [{ translateY }] }]} />
  )
}

const styles = StyleSheet.create({
  screen: { flex: 1, alignItems: 'center', justifyContent: 'center', backgroundColor: '#000' },
  /** The buttons above stay clear on a bright picture. */
  shade: { position: 'absolute', top: 0, left: 0, right: 0, height: 140 },
  waiting: { color: '#fff', fontSize: 16 },
  line: { position: 'absolute', top: 0, width: 234, height: 3 },
  button: {
    width: 32,
    height: 32,
    marginHorizontal: 8,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 16,
    backgroundColor: 'rgba(255, 255, 255, 0.2)',
  },
  buttonOn: { backgroundColor: ACCENT_COLOR },
  torch: { width: 20, height: 20 },
})
