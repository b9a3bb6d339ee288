/*
 * Builds the top of the lanes screen from the store and from what the screen passes in. The names
 * come from the stored recipe, while the back handler and the buttons belong to the caller.
 * LanesMenu is one such button, and it clears the program only after a confirmation. The title row
 * below shares its column width with the timeline, so both line up.
 */
import type { ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

import { IconFont } from '@/components/basics/Icon'
import { Text } from '@/components/basics/Text'
import { BORDER2_COLOR, ONE_PIXEL, SECONDARY_COLOR, TEXT_COLOR } from '@/components/basics/theme'
import { HeaderBack } from '@/components/buttons/HeaderBack'
import { askToDelete } from '@/components/popups/askUser'
import { SimplePopoverProvider } from '@/components/popups/menus/SimplePopoverProvider'
import { dispatch } from '@/core/state'
import { translate } from '@/i18n/translate'
import { fitText } from '@/platform/views/fitText'
import { isSameId } from '@/services/recipes/ServerId'
import { useStore } from '@/store/useStore'

import { HEADER_HEIGHT } from '../program/timeAxis'
import { TIME_COLUMN } from './FixedCurrentTimeLine'

/** The names of recipe and spec with the screen's buttons, and the titles of the columns. */
export function LanesHeader({ onBack, children }: { onBack: () => void; children: ReactNode }) {
  const recipeName = useStore(({ recipe }) => recipe.recipeData.recipeName)
  // The record's own spec decides, and the current one stands in when the record has no id. The
  // current spec is searched first, so its name wins over a saved entry with the same id. If
  // nothing matches, or the name is empty, the second line is left out.
  const specName = useStore(
    ({ recipe: { currentSpec, recipeData }, record }) =>
      [currentSpec, ...(recipeData.recipeSpecs ?? [])].find(({ specId }) => isSameId(specId, record.specId ?? currentSpec.specId))
        ?.specName,
  )
  // The safe area is added as a margin above the bar, so the bar keeps its fixed height below a
  // notch or status bar.
  return (
    <>
      <View style={[styles.bar, { marginTop: useSafeAreaInsets().top }]}>
        <View style={styles.side}>
          <HeaderBack onBack={onBack} />
        </View>
        <View style={styles.names}>
          <Text numberOfLines={1} accessibilityRole="header" style={styles.recipe}>
            {recipeName}
          </Text>
          {specName ? (
            <Text numberOfLines={1} style={styles.spec}>
              （{specName}）
            </Text>
          ) : null}
        </View>
        <View style={[styles.side, styles.right]}>{children}</View>
      </View>
      <View style={styles.columns}>
        <View style={styles.timeColumn}>
          <Text {...fitText} style={styles.columnTitle}>
            {translate('时间（步骤）')}
          </Text>
        </View>
        <Text style={[styles.columnTitle, styles.stepsColumn]}>{translate('步骤')}</Text>
      </View>
    </>
  )
}

/**
 * The dispatch sits in the callback, so the steps stay untouched unless the user agrees.
 */
const askToClear = () =>
  askToDelete(translate('是否确定清空所有步骤？'), () => dispatch({ type: 'record/clearSteps' }), {
    title: translate('清空所有步骤'),
    yes: translate('确认清空'),
  })

/**
 * When isEmpty is set the entry stays visible but faded and has no handler. The caller also sets
 * it during a save, so the steps can't be cleared meanwhile.
 */
export const LanesMenu = ({ isEmpty }: { isEmpty: boolean }) => (
  <SimplePopoverProvider
    accessibilityLabel={translate('更多')}
    buttons={[{ title: translate('清空'), icon: 'delete', titleStyle: isEmpty && styles.faded, onPress: isEmpty ? undefined : askToClear }]}
    style={styles.menu}
  >
    <View style={styles.ring}>
      <IconFont name="more" size={14} color={SECONDARY_COLOR} />
    </View>
  </SimplePopoverProvider>
)

/**
 * The names may shrink while both sides keep at least 104, so a long recipe name is cut off and
 * doesn't push the buttons out.
 */
const styles = StyleSheet.create({
  bar: { height: 42, flexDirection: 'row', alignItems: 'center', paddingLeft: 8 },
  side: { minWidth: 104, flexGrow: 1, flexDirection: 'row', alignItems: 'center' },
  right: { justifyContent: 'flex-end' },
  names: { flexShrink: 1 },
  recipe: { color: TEXT_COLOR, fontSize: 16, lineHeight: 20, fontWeight: '500', textAlign: 'center' },
  spec: { color: SECONDARY_COLOR, fontSize: 12, lineHeight: 15, textAlign: 'center' },
  menu: { marginRight: 20 },
  ring: { width: 20, height: 20, alignItems: 'center', justifyContent: 'center', borderWidth: 1, borderRadius: 10, borderColor: '#828489' },
  faded: { opacity: 0.5 },
  columns: {
    height: HEADER_HEIGHT,
    flexDirection: 'row',
    alignItems: 'center',
    borderTopWidth: ONE_PIXEL,
    borderTopColor: BORDER2_COLOR,
    boxShadow: '0 6px 6px -3px rgba(0, 0, 0, 0.08)',
  },
  timeColumn: { width: TIME_COLUMN },
  stepsColumn: { flex: 1 },
  columnTitle: { color: SECONDARY_COLOR, fontSize: 13, textAlign: 'center' },
})
