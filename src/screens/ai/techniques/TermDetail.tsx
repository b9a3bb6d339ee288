/*
 * Shows a stored technique read-only: its category and note, then one card for each step with its
 * settings as text. The `level` of the route decides the form: a `sys` technique gets an
 * explanation button and two labelled rows per step, the others an edit button and one joined
 * block of settings. Texts go through `termVarDisplayText`, so ingredient weights follow the
 * user's unit system.
 */
import { StyleSheet, View } from 'react-native'

import { Icon } from '@/components/basics/Icon'
import { Text } from '@/components/basics/Text'
import { PAGE_COLOR, SECONDARY_COLOR, TEXT_COLOR } from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { HeaderRightButton } from '@/components/buttons/HeaderRightButton'
import { FormRow, FormRows } from '@/components/forms/FormRow'
import { useLoad } from '@/components/hooks/useLoad'
import { CustomHeader } from '@/components/page/CustomHeader'
import { EmptyView } from '@/components/page/EmptyView'
import { Page } from '@/components/page/Page'
import { navigate, type ScreenProps } from '@/core/navigation'
import { confirm } from '@/core/popup'
import type { Translated } from '@/core/translated'
import { asIs, translate } from '@/i18n/translate'
import { useUnitSystem } from '@/screens/recipe-editor/shared/useUnitSystem'
import { requestGlossaryDetails, type TermVar } from '@/services/recipes/glossary'

import { termVarDisplayText } from '../stepSettings/termVars'
import { settingsOf, stepTitle } from './termSteps'

/** One technique, to read. Of the system's it tells the fixed settings from the smart ones. */
export function TermDetail({ route }: ScreenProps<'TermDetail'>) {
  const { termId, termName, level, recipeId, onSaveCB } = route.params
  // The edit button leads to a screen that saves over this same technique and then goes back, so
  // the copy loaded before that can be out of date.
  const { data: term, emptyType, reload } = useLoad(requestGlossaryDetails, termId, { onReturn: true })
  const unitSystem = useUnitSystem()
  // One line per variable. A missing list and an empty one both give '', which `SettingsRow` turns
  // into a dash.
  const linesOf = (vars?: TermVar[] | null) => (vars ?? []).map((variable) => termVarDisplayText(variable, unitSystem)).join('\n')

  // The header doesn't wait for the load: `termName` from the route fills the title until the
  // stored name is there. `onSaveCB` isn't called here but handed on to the edit screen, which
  // calls it after a successful save.
  const header = (
    <CustomHeader title={asIs(term?.name || termName || '')}>
      {level === 'sys' ? (
        <TrackedTouchable onPress={explainSettings} style={styles.explain}>
          <Icon name="info-circle" size={16} color={SECONDARY_COLOR} />
          <Text style={styles.line}>{translate('说明')}</Text>
        </TrackedTouchable>
      ) : (
        <HeaderRightButton text={translate('编辑')} onPress={() => navigate('TermEdit', { termId, level, recipeId, onSaveCB })} />
      )}
    </CustomHeader>
  )

  // Without a term there is only the empty view with its reload. For `sys` both rows are drawn
  // even when they have no values, so that the reader sees which kind is unset; at other levels a
  // step without settings shows just its note.
  return (
    <Page header={header} scrolls contentStyle={styles.cards}>
      {term ? (
        <FormRows>
          {term.level !== 'recipe' && <FormRow label={translate('分类')} value={term.categoryName ?? ''} />}
          <FormRow label={translate('备注')} value={term.description ?? ''} />
        </FormRows>
      ) : (
        <EmptyView type={emptyType} onReloadPress={reload} />
      )}
      {term?.steps?.map((step, at) => (
        <FormRows key={at}>
          <FormRow label={stepTitle(at)} value={step.notes ?? ''} />
          {level === 'sys' ? (
            <>
              <SettingsRow label={translate('固定设置')} lines={linesOf(step.fixVars)} />
              <SettingsRow label={translate('智能设置')} lines={linesOf(step.inputVars)} />
            </>
          ) : (
            settingsOf(step).length > 0 && <Text style={[styles.line, styles.settings]}>{linesOf(settingsOf(step))}</Text>
          )}
        </FormRows>
      ))}
    </Page>
  )
}

/**
 * The label takes at most 45% of the width and the values fill the rest, aligned right, so long
 * lines wrap beside the label and not below it.
 */
const SettingsRow = ({ label, lines }: { label: Translated; lines: string }) => (
  <View style={[styles.settings, styles.labelled]}>
    <Text style={[styles.line, styles.label]}>{label}</Text>
    <Text style={[styles.line, styles.values]}>{lines || '--'}</Text>
  </View>
)

/**
 * Declared below the component that uses it, which works because the component first reads it when
 * it renders, after the whole module has run. The `void` drops the result, as nothing depends on
 * how the dialog is closed.
 */
const explainSettings = () =>
  void confirm({
    title: translate('说明提示'),
    message: (
      <View style={styles.explanation}>
        <Text style={styles.line}>{translate('固定设置：系统按照固定参数执行步骤。')}</Text>
        <Text style={styles.line}>{translate('智能设置：系统根据步骤选择最优参数执行，如无最优参数则按默认参数执行。')}</Text>
      </View>
    ),
    buttons: [{ title: translate('我知道了') }],
  })

const styles = StyleSheet.create({
  cards: { gap: 12, padding: 12 },
  explain: { flexDirection: 'row', alignItems: 'center', gap: 4, paddingHorizontal: 14 },
  explanation: { gap: 8, marginTop: 16, marginHorizontal: 20 },
  line: { color: SECONDARY_COLOR, fontSize: 14, lineHeight: 22 },
  settings: { marginBottom: 14, paddingVertical: 10, paddingHorizontal: 12, borderRadius: 8, backgroundColor: PAGE_COLOR },
  labelled: { flexDirection: 'row', gap: 12 },
  label: { maxWidth: '45%' },
  values: { flex: 1, color: TEXT_COLOR, textAlign: 'right' },
})
