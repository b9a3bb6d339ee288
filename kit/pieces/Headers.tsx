/*
 * Shows the header parts in two places: in a real native stack whose header is drawn by
 * StackHeader, and as loose pieces in the body of its only screen. Most actions answer with a tip,
 * while one button runs a slow action and counts its completions.
 */
import { createNativeStackNavigator } from '@react-navigation/native-stack'
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { StackHeader } from '@/app/StackHeader'
import { Text } from '@/components/basics/Text'
import { HeaderBack } from '@/components/buttons/HeaderBack'
import { HeaderRightButton } from '@/components/buttons/HeaderRightButton'
import { CustomHeader } from '@/components/page/CustomHeader'
import { delay } from '@/core/delay'
import { tip } from '@/core/popup'
import { asIs, translate } from '@/i18n/translate'

import { State } from '../State'

/**
 * Created once at module level; a navigator made during render would be a new component each time
 * and remount its screens.
 */
const Stack = createNativeStackNavigator()

export default function Headers() {
  return (
    <Stack.Navigator screenOptions={{ header: (props) => <StackHeader {...props} /> }}>
      <Stack.Screen
        name="Headers"
        component={Examples}
        initialParams={{ onBack: () => tip(asIs('onBack of the route')) }}
        options={{
          title: translate('填写菜谱名称'),
          // This back button gets no onBack of its own, unlike those in the body; a handler sits
          // in the route's initialParams instead.
          headerLeft: () => <HeaderBack />,
          headerRight: () => <HeaderRightButton text={translate('保存')} onPress={() => tip(translate('保存'))} />,
        }}
      />
    </Stack.Navigator>
  )
}

/**
 * The body of the stack's screen, so the back buttons here render inside a route that has an
 * onBack parameter as well.
 */
function Examples() {
  const [saved, setSaved] = useState(0)
  // Returns a promise that settles after one second, so the button can tell how long its action
  // takes.
  const save = async () => {
    await delay(1000)
    // Adds to the current count, so overlapping runs are each counted.
    setSaved((count) => count + 1)
  }
  return (
    <View>
      <State name="HeaderBack: isModal, text">
        <View style={styles.row}>
          <HeaderBack isModal onBack={() => tip(asIs('isModal'))} />
          <HeaderBack text={translate('菜谱样例')} onBack={() => tip(asIs('text'))} />
        </View>
      </State>
      <State name="HeaderRightButton: an action of 1 s, disabled">
        <View style={styles.row}>
          <HeaderRightButton text={translate('下一步')} onPress={save} />
          <HeaderRightButton text={translate('下一步')} disable />
          <Text>{`saved: ${saved}`}</Text>
        </View>
      </State>
      <State name="CustomHeader">
        <CustomHeader title={translate('隐私政策')} />
        <CustomHeader />
      </State>
    </View>
  )
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 24 },
})
