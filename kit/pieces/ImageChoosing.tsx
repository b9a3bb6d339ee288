/*
 * Tries the whole way from choosing a picture to showing it. The screen first signs in to the
 * sandbox server, then mounts a small stack of its own with the examples and the camera screen. An
 * example passes its options and scene to chooseImage; most get back a storage key and draw the
 * stored picture from it, while the last takes the picture's uri through a callback.
 */
import { NavigationContainer, NavigationIndependentTree } from '@react-navigation/native'
import { createNativeStackNavigator } from '@react-navigation/native-stack'
import { useEffect, useState } from 'react'
import { Image, ScrollView } from 'react-native'

import { Text } from '@/components/basics/Text'
import { TrackedTouchable } from '@/components/basics/Tracked'
import type { Scene } from '@/components/media/cameraConsent'
import { chooseImage, type PickerOptions } from '@/components/media/chooseImage'
import { navigationRef } from '@/core/navigation'
import { dispatch } from '@/core/state'
import { VisionCameraImagePicker } from '@/screens/media/VisionCameraImagePicker'
import { generateQiNiuFullUrl } from '@/services/fileStorage'
import { setToken } from '@/services/http/tokens'

import { originOf, ports } from '../../sandbox/settings'
import { State } from '../State'

/**
 * Kept outside the component so that the render after sign-in doesn't create a second navigator.
 */
const Stack = createNativeStackNavigator()

/** The flow needs a signed-in user and the route of the camera. */
export default function ImageChoosing() {
  // Until this turns true nothing is rendered, so no example can start before the token and the
  // configuration are there.
  const [isReady, setIsReady] = useState(false)
  // The void operator makes the effect return undefined; React would take any other return value
  // for a cleanup function.
  useEffect(() => void signIn().then(() => setIsReady(true)), [])
  if (!isReady) return null
  // The independent tree lets this container sit inside the navigation of the surrounding app.
  // navigationRef is attached to the inner container, so navigation through it reaches the camera
  // route declared here. The document title is left alone.
  return (
    <NavigationIndependentTree>
      <NavigationContainer ref={navigationRef} documentTitle={{ enabled: false }}>
        <Stack.Navigator screenOptions={{ headerShown: false }}>
          <Stack.Screen name="Main" component={Examples} />
          <Stack.Screen name="VisionCameraImagePicker" component={VisionCameraImagePicker as never} />
        </Stack.Navigator>
      </NavigationContainer>
    </NavigationIndependentTree>
  )
}

async function signIn() {
  const answer = await fetch(`${originOf(ports.business)}/control/sign-in`, {
    method: 'POST',
    headers: { 'Content-Type': 'application/json' },
    body: JSON.stringify({ username: 'noodle' }),
  })
  // The JSON answer as a whole is the token. It is stored before the dispatch, so it is in place
  // when the configuration is requested.
  setToken(await answer.json())
  await dispatch({ type: 'app/getQiniuConfig' })
}

/**
 * The display sizes follow the crop: the cover is cut to 1080 by 517 and shown at a quarter of
 * that, about 270 by 129.
 */
const Examples = () => (
  <ScrollView contentContainerStyle={{ paddingTop: 24 }}>
    <Example name="avatar" scene="profile" options={{ CropW: 100, CropH: 100, cropping: true }} width={40} height={40} />
    <Example name="cover" scene="recipe" options={{ CropW: 1080, CropH: 517, cropping: true, isGif: true }} width={270} height={129} />
    <Example name="png or jpg, uncut" scene="recipe" options={{ noTakePhoto: true, accept: ['png', 'jpg'] }} width={90} height={90} />
    <FreeExample />
  </ScrollView>
)

type ExampleProps = { name: string; scene: Scene; options: PickerOptions; width: number; height: number }

function Example({ name, scene, options, width, height }: ExampleProps) {
  // Starts with a sample picture; chooseImage receives the setter itself, so a new key redraws the
  // picture at once.
  const [key, setKey] = useState('samples/cooks/0')
  return (
    <State name={name}>
      <TrackedTouchable accessibilityLabel={name} onPress={() => chooseImage(options, setKey, scene)} style={{ alignSelf: 'flex-start' }}>
        <Stored pictureKey={key} width={width} height={height} />
      </TrackedTouchable>
    </State>
  )
}

/**
 * The same width and height go into the address and the style, so the size asked for is the size
 * shown.
 */
const Stored = ({ pictureKey, ...size }: { pictureKey: string; width: number; height: number }) => (
  <Image accessibilityRole="image" source={{ uri: generateQiNiuFullUrl(pictureKey, { mode: 1, ...size }) }} style={size} />
)

/**
 * Allows a frame of any shape, with 1024 as the limit for both sides.
 */
const free = { cropping: true, freeStyleCropEnabled: true, compressImageMaxWidth: 1024, compressImageMaxHeight: 1024 }

/**
 * The key callback does nothing here, because the result arrives through chooseCallback and is
 * shown straight from its uri.
 */
function FreeExample() {
  const [uri, setUri] = useState('')
  return (
    <State name="a free frame, handed over">
      <TrackedTouchable onPress={() => chooseImage({ ...free, chooseCallback: (picture) => setUri(picture.uri) }, () => {}, 'recipe')}>
        <Text>free frame</Text>
      </TrackedTouchable>
      {uri ? <Image accessibilityLabel="handed over" source={{ uri }} resizeMode="contain" style={{ width: 200, height: 200 }} /> : null}
    </State>
  )
}
