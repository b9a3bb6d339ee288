/*
 * Provides the header for writing a recipe, along with the two names as separate lines and a round
 * menu button. `RecipeHeader` passes the names to `CustomHeader` as title and subtitle, while
 * `RecipeNames` draws them itself for use elsewhere. In both, the spec stands in full-width
 * brackets and is left out when empty. The parts keep no state of their own.
 */
import type { ReactNode } from 'react'
import { StyleSheet } from 'react-native'

import { IconFont } from '@/components/basics/Icon'
import { Text } from '@/components/basics/Text'
import { HINT_COLOR, PAGE_COLOR, TEXT_COLOR } from '@/components/basics/theme'
import { useBackButton } from '@/components/hooks/useBackButton'
import { CustomHeader } from '@/components/page/CustomHeader'
import { PopoverProvider } from '@/components/popups/menus/PopoverProvider'
import { goBack } from '@/core/navigation'
import type { MenuButtons } from '@/core/popup'
import { asIs, translate } from '@/i18n/translate'

type Names = { recipeName?: string | null; specName?: string | null }

/** The header of a screen that writes one spec's recipe; its children stand at the right. The back button does as its arrow does. */
export function RecipeHeader({ onBack = goBack, children, recipeName, specName }: Names & { onBack?: () => void; children?: ReactNode }) {
  // Hands the press to the same `onBack` as the arrow, so a caller that asks before leaving has to
  // pass only one function.
  useBackButton(() => {
    onBack()
    return true
  })
  return (
    <CustomHeader
      title={asIs(recipeName ?? '')}
      titleStyle={{ fontSize: 17 }}
      cutsTitle
      subtitle={specName ? asIs(`（${specName}）`) : undefined}
      rightWidth={128}
      onBack={onBack}
      style={styles.bar}
    >
      {children}
    </CustomHeader>
  )
}

/**
 * The ternary matters: with `&&` an empty `specName` would itself be rendered, as a string outside
 * any `Text`.
 */
export const RecipeNames = ({ recipeName, specName }: Names) => (
  <>
    <Text accessibilityRole="header" numberOfLines={1} style={styles.recipe}>
      {recipeName}
    </Text>
    {specName ? (
      <Text numberOfLines={1} style={styles.spec}>
        {`（${specName}）`}
      </Text>
    ) : null}
  </>
)

export const HeaderMenu = ({ buttons, disabled = false }: { buttons: MenuButtons; disabled?: boolean }) => (
  <PopoverProvider
    accessibilityLabel={translate('更多')}
    buttons={buttons}
    disable={disabled}
    hitSlop={8}
    style={[styles.menu, disabled && styles.disabled]}
  >
    <IconFont name="more1" size={18} />
  </PopoverProvider>
)

/**
 * The menu's radius is half its side of 30, which makes it a circle; a `hitSlop` of 8 on each side
 * widens the touch area to 46.
 */
const styles = StyleSheet.create({
  bar: { backgroundColor: '#fff' },
  recipe: { color: TEXT_COLOR, fontSize: 17, lineHeight: 22, fontWeight: 'bold' },
  spec: { color: HINT_COLOR, fontSize: 12, lineHeight: 16 },
  menu: {
    width: 30,
    height: 30,
    alignSelf: 'center',
    alignItems: 'center',
    justifyContent: 'center',
    marginLeft: 4,
    marginRight: 14,
    borderRadius: 15,
    backgroundColor: PAGE_COLOR,
  },
  disabled: { opacity: 0.5 },
})
