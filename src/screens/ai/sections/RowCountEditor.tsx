import { StyleSheet } from 'react-native'

import { TEXT_COLOR } from '@/components/basics/theme'
import { translate } from '@/i18n/translate'

import { GradientPlaceholderInput } from './GradientPlaceholderInput'

type Props = {
  value: string
  onChangeText: (text: string) => void
  disabled: boolean
  /** The field holds only the steps, below a row of tabs, and shows no greeting while it is empty. */
  group?: boolean
  callBackFocus: () => void
}

const PEACH_TO_BLUE = ['#FDDECC', '#F5DFD4', '#EFDFD9', '#EADFDE', '#E4DFE3', '#E1DFE6', '#DAE0EC', '#D5E0F1']

/** The field in which a recipe is written. */
export const RowCountEditor = ({ value, onChangeText, disabled, group = false, callBackFocus }: Props) => (
  <GradientPlaceholderInput
    aria-label={group ? translate('烹饪步骤') : translate('智能语言编写')}
    placeholderText={group ? '' : translate('我是智能语言编写')}
    placeholderSText={group ? '' : translate('为你，以更快的速度创作更优质的菜谱\n随时找我')}
    colors={PEACH_TO_BLUE}
    multiline
    value={value}
    readOnly={disabled}
    onChangeText={onChangeText}
    onFocus={callBackFocus}
    style={[styles.input, group && styles.underTabs]}
  />
)

const styles = StyleSheet.create({
  input: {
    flex: 1,
    paddingTop: 16,
    paddingBottom: 16,
    paddingHorizontal: 16,
    color: TEXT_COLOR,
    fontSize: 15,
    lineHeight: 25,
    textAlignVertical: 'top',
  },
  underTabs: { paddingTop: 0 },
})
