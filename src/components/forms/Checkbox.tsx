import { type StyleProp, View, type ViewStyle } from 'react-native'

import { IconFont } from '../basics/Icon'
import { ACCENT_COLOR, CHEVRON_COLOR } from '../basics/theme'

type Props = { checked?: boolean; size?: number; disabled?: boolean; wrapperStyle?: StyleProp<ViewStyle> }

/** The round mark of a row that can be chosen; the row takes the press and tells its state. */
export const Checkbox = ({ checked = false, size = 20, disabled = false, wrapperStyle }: Props) => (
  <View style={wrapperStyle}>
    <IconFont size={size} {...(disabled ? marks.disabled : checked ? marks.checked : marks.open)} />
  </View>
)

/** The mark of a row of which only one can be chosen. */
export const RadioMark = ({ checked }: { checked: boolean }) => (
  <IconFont name={checked ? 'dot' : 'circle'} size={20} color={checked ? ACCENT_COLOR : CHEVRON_COLOR} />
)

const marks = {
  disabled: { name: 'dot', color: 'rgba(0, 0, 0, 0.15)' },
  checked: { name: 'check', color: ACCENT_COLOR },
  open: { name: 'circle', color: '#BBC5CC' },
} as const
