import { Text, View } from 'react-native'

/** The least that a React Native page can be: the measure for the app's start. */
export const EmptyPage = () => (
  <View>
    <Text>empty</Text>
  </View>
)
