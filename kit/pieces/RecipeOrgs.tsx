import { useEffect, useState } from 'react'
import { View } from 'react-native'

import { Text } from '@/components/basics/Text'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { dispatch } from '@/core/state'
import { Orgs } from '@/screens/org/shared/Orgs'
import { getAuthListAsync } from '@/services/userRights'

/** The organisations of whoever is signed in; the line on top leaves the page and comes back to it. */
export default function RecipeOrgs() {
  const [isFocus, setFocus] = useState(true)
  useEffect(() => {
    void dispatch({ type: 'user/chefInfo', payload: { from: 'mine' } })
    void getAuthListAsync()
  }, [])
  return (
    <View style={{ flex: 1 }}>
      <TrackedTouchable onPress={() => setFocus(!isFocus)} style={{ padding: 12 }}>
        <Text>{isFocus ? 'leave' : 'return'}</Text>
      </TrackedTouchable>
      <Orgs isFocus={isFocus} isFocused />
    </View>
  )
}
