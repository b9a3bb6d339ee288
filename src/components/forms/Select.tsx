import { Image, type ImageSourcePropType, StyleSheet, View } from 'react-native'

import { Text } from '../basics/Text'
import { BORDER2_COLOR, ONE_PIXEL, TITLE_COLOR } from '../basics/theme'
import { TrackedTouchable } from '../basics/Tracked'

type Option = { value: string; name: string; icon?: ImageSourcePropType }
type Props = {
  data: Option[]
  value?: string
  /** Marked while there is no value. */
  initValue?: string
  onChange: (value: string) => void
}

/** Rows of which one is chosen, such as the ways to pay. */
export const Select = ({ data, value, initValue, onChange }: Props) => (
  <View role="radiogroup">
    {data.map((option) => {
      const isMarked = option.value === (value || initValue)
      return (
        <TrackedTouchable
          key={option.value}
          accessibilityRole="radio"
          aria-checked={isMarked}
          onPress={() => onChange(option.value)}
          style={styles.row}
        >
          {option.icon && <Image source={option.icon} style={styles.picture} />}
          <Text numberOfLines={2} style={styles.name}>
            {option.name}
          </Text>
          {isMarked && <Image source={require('@/assets/pictures/tick.png')} style={styles.picture} />}
        </TrackedTouchable>
      )
    })}
  </View>
)

const styles = StyleSheet.create({
  row: {
    height: 56,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    paddingHorizontal: 16,
    borderBottomWidth: ONE_PIXEL,
    borderBottomColor: BORDER2_COLOR,
  },
  picture: { width: 20, height: 20, resizeMode: 'contain' },
  name: { flex: 1, color: TITLE_COLOR, fontSize: 15 },
})
