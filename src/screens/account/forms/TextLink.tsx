import { Text } from '@/components/basics/Text'
import { ACCENT_COLOR } from '@/components/basics/theme'
import { track } from '@/core/track'

type Props = {
  title: string
  /** Where the text around it is red. */
  isUnderlined?: boolean
  onPress: () => void
}

/** Words within a text that lead somewhere. */
export const TextLink = ({ title, isUnderlined, onPress }: Props) => (
  <Text
    accessibilityRole="link"
    onPress={() => {
      onPress()
      track({ eventName: '点击', text: title })
    }}
    style={{ color: ACCENT_COLOR, textDecorationLine: isUnderlined ? 'underline' : 'none' }}
  >
    {title}
  </Text>
)
