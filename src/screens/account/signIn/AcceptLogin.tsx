/*
 * Renders a single row that is both the checkbox and the sentence with the links to the two legal
 * texts. The tick itself lives in the parent, which gets the opposite value on a press and uses it
 * to decide whether to go on. The row carries the checkbox role and state, so a press on the plain
 * text ticks it as well as one on the box.
 */
import { StyleSheet } from 'react-native'

import { Text } from '@/components/basics/Text'
import { SECONDARY_COLOR } from '@/components/basics/theme'
import { TrackedPressable } from '@/components/basics/Tracked'
import { Checkbox } from '@/components/forms/Checkbox'
import { navigate } from '@/core/navigation'
import { spacePieces } from '@/i18n/joinPieces'
import { translate } from '@/i18n/translate'
import { keyboard } from '@/platform/device/keyboard'

import { TextLink } from '../forms/TextLink'

/**
 * `setAgree` receives the new value, not a request to toggle.
 */
type Props = { agree: boolean; setAgree: (agree: boolean) => void }

/** The tick without which nobody signs in, with the texts that it stands for. */
export function AcceptLogin({ agree, setAgree }: Props) {
  // The names follow the order of the arguments. Whoever reorders the texts must reorder the names
  // too, or a link would open the other document.
  const [before, agreement, and, policy] = spacePieces(
    translate('登录即代表阅读并同意'),
    `《${translate('用户协议')}》`,
    translate('和'),
    `《${translate('隐私政策')}》`,
  )
  return (
    <TrackedPressable
      {...keyboard.keepOpen}
      accessibilityRole="checkbox"
      aria-checked={agree}
      hitSlop={15}
      onPress={() => setAgree(!agree)}
      style={styles.row}
    >
      <Checkbox checked={agree} size={18} wrapperStyle={styles.mark} />
      <Text style={styles.text}>
        {before}
        <TextLink title={agreement!} onPress={() => navigate('Agreement', { type: 'agreement' })} />
        {and}
        <TextLink title={policy!} onPress={() => navigate('Agreement', { type: 'policy' })} />
      </Text>
    </TrackedPressable>
  )
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 8 },
  mark: { marginTop: 1 },
  text: { flex: 1, color: SECONDARY_COLOR, fontSize: 12, lineHeight: 20 },
})
