import { CameraView } from 'expo-camera'
import { useEffect, useRef, useState } from 'react'
import { StatusBar, StyleSheet, View } from 'react-native'
import { Gesture, GestureDetector, GestureHandlerRootView } from 'react-native-gesture-handler'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

import { IconFont } from '@/components/basics/Icon'
import { Text } from '@/components/basics/Text'
import { ACCENT_COLOR } from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { HeaderBack } from '@/components/buttons/HeaderBack'
import { useAction } from '@/components/hooks/useAction'
import { cropPicture } from '@/components/media/cropPicture'
import { goBack, type ScreenProps } from '@/core/navigation'
import { clamp } from '@/core/numbers'
import { translate } from '@/i18n/translate'
import { hasCameraLight } from '@/platform/device/cameraLight'
import { getSize } from '@/services/fileStorage'

const lights = [
  { mode: 'off', glyph: 'jinyongshanguangdeng', label: '关闭' },
  { mode: 'auto', glyph: 'zidongshanguangdeng', label: '自动' },
  { mode: 'on', glyph: 'iconshanguangdeng', label: '开启' },
  { mode: 'torch', glyph: 'iconshanguangdeng', label: '开启' },
] as const

/** The app's own camera: takes one photo, has it cut to size, hands it over and closes. */
export function VisionCameraImagePicker({ route }: ScreenProps<'VisionCameraImagePicker'>) {
  const { uploadImage, option = {} } = route.params ?? {}
  const camera = useRef<CameraView>(null)
  const preview = useRef<View>(null)
  const isOpen = useRef(true)
  useEffect(() => () => void (isOpen.current = false), [])
  const [isFront, setIsFront] = useState(false)
  const [hasLight, setHasLight] = useState(false)
  const [isMissing, setIsMissing] = useState(false)
  const [chosenLight, setLight] = useState(0)
  const [zoom, setZoom] = useState(0)
  const { run, running } = useAction()
  const { top } = useSafeAreaInsets()

  const canLight = hasLight && !isFront
  const light = canLight ? chosenLight : 0
  const { mode, glyph, label } = lights[light]!

  const takePhoto = () =>
    run(async () => {
      const photo = await camera.current!.takePictureAsync({ quality: 0.8, imageType: 'jpg' })
      const size = await getSize(photo.uri).catch(() => ({ width: 2048, height: 2048 }))
      if (!isOpen.current) return
      const picture = await cropPicture({ uri: photo.uri, type: 'image/jpeg', ...size }, option)
      if (!picture || !isOpen.current) return
      ;(option.chooseCallback ?? uploadImage)?.({ uri: picture.uri })
      goBack()
    }).catch(() => {
      // The camera stays open for another try.
    })
  const turnAround = () => {
    setIsFront(!isFront)
    setLight(0)
  }
  const pinch = Gesture.Pinch()
    .runOnJS(true)
    .onChange(({ scaleChange }) => setZoom((current) => clamp(current + (scaleChange - 1) / 2, 0, 1)))

  if (isMissing) {
    return (
      <View style={[styles.screen, styles.missing]}>
        <Text style={styles.message}>{translate('未找到相机设备')}</Text>
      </View>
    )
  }
  return (
    <GestureHandlerRootView style={styles.screen}>
      <StatusBar barStyle="light-content" />
      <View style={[styles.top, { marginTop: top }]}>
        <HeaderBack color="#fff" onBack={goBack} />
      </View>
      <GestureDetector gesture={pinch}>
        <View ref={preview} style={styles.preview}>
          <CameraView
            ref={camera}
            facing={isFront ? 'front' : 'back'}
            flash={mode === 'torch' ? 'off' : mode}
            enableTorch={mode === 'torch'}
            zoom={zoom}
            onCameraReady={async () => setHasLight(await hasCameraLight(preview.current))}
            onMountError={() => setIsMissing(true)}
            style={styles.preview}
          />
        </View>
      </GestureDetector>
      <View style={styles.bottom}>
        <TrackedTouchable
          accessibilityLabel={translate(label)}
          disabled={!canLight}
          onPress={() => setLight((light + 1) % lights.length)}
          style={[styles.button, !canLight && styles.disabled]}
        >
          <IconFont name={glyph} size={24} color={mode === 'auto' || mode === 'torch' ? ACCENT_COLOR : '#fff'} />
        </TrackedTouchable>
        <TrackedTouchable accessibilityLabel={translate('拍照')} disabled={running} onPress={takePhoto} style={styles.shutter}>
          <View style={styles.shutterKnob} />
        </TrackedTouchable>
        <TrackedTouchable accessibilityLabel={translate('转向')} onPress={turnAround} style={styles.button}>
          <IconFont name="iconqiehuanjingtou" size={24} color="#fff" />
        </TrackedTouchable>
      </View>
    </GestureHandlerRootView>
  )
}

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: '#000' },
  missing: { alignItems: 'center', justifyContent: 'center' },
  message: { color: '#fff', fontSize: 16 },
  top: { height: 44, justifyContent: 'center', paddingHorizontal: 12 },
  preview: { flex: 1 },
  bottom: { height: 100, flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 30 },
  button: {
    width: 48,
    height: 48,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 24,
    backgroundColor: 'rgba(255,255,255,0.15)',
  },
  disabled: { opacity: 0.4 },
  shutter: { width: 70, height: 70, borderRadius: 35, borderWidth: 4, borderColor: '#fff', padding: 4 },
  shutterKnob: { flex: 1, borderRadius: 27, backgroundColor: '#fff' },
})
