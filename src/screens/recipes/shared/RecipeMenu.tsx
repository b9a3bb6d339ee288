import { StyleSheet } from 'react-native'

import { IconFont } from '@/components/basics/Icon'
import { SLATE_COLOR } from '@/components/basics/theme'
import { PopoverProvider } from '@/components/popups/menus/PopoverProvider'
import type { MenuButtons } from '@/core/popup'
import { translate } from '@/i18n/translate'

/** The menu in the lower right corner of a recipe's row; it lies over the row, beside what takes the row's own press. */
export const RecipeMenu = ({ buttons }: { buttons: MenuButtons }) =>
  buttons.some(Boolean) && (
    <PopoverProvider accessibilityLabel={translate('更多')} buttons={buttons} heightLimit={5} hitSlop={undefined} style={styles.corner}>
      <IconFont name="more" size={20} color={SLATE_COLOR} />
    </PopoverProvider>
  )

const styles = StyleSheet.create({
  corner: { position: 'absolute', right: 0, bottom: 0, width: 52, height: 42, alignItems: 'center', justifyContent: 'center' },
})
