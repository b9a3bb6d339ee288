/*
 * Opens the modal of spaces from a touchable; `show` lives here, so the modal is told to hide only
 * once its `onClose` has set it back to false.
 */
import { useState } from 'react'
import { View } from 'react-native'

import { Text } from '@/components/basics/Text'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { SpaceModal } from '@/screens/account/shared/SpaceModal'

import { State } from '../State'

/** Shows the spaces of whoever is signed in. */
export default function SpacePanel() {
  const [show, setShow] = useState(false)
  return (
    <View>
      <State name="SpaceModal">
        <TrackedTouchable onPress={() => setShow(true)}>
          <Text>open</Text>
        </TrackedTouchable>
      </State>
      <SpaceModal show={show} onClose={() => setShow(false)} />
    </View>
  )
}
