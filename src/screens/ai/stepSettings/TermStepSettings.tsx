/*
 * Edits the settings of one step in a working copy and hands them back as variables through the
 * route's `onSaveCB`. The stored variables are read once into `settings`, the open panels all
 * change that one object through `change`, and `buildVars` turns it back into variables with the
 * help of the loaded catalogue. Kinds without an open panel are offered at the bottom. Leaving by
 * the header goes through the exit question, which shares `onSave` with the save button.
 */
import { type ReactNode, useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { Icon } from '@/components/basics/Icon'
import { Text } from '@/components/basics/Text'
import { ACCENT_COLOR, ACCENT_TINT_COLOR, CARD, TEXT_COLOR } from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { CloseButton } from '@/components/buttons/CloseButton'
import { HeaderRightButton } from '@/components/buttons/HeaderRightButton'
import { useLoad } from '@/components/hooks/useLoad'
import { CustomHeader } from '@/components/page/CustomHeader'
import { EmptyView } from '@/components/page/EmptyView'
import { Page } from '@/components/page/Page'
import { useExitQuestion } from '@/components/page/useExitQuestion'
import { isEqual } from '@/core/isEqual'
import { goBack, type ScreenProps } from '@/core/navigation'
import { translate } from '@/i18n/translate'
import { fitText } from '@/platform/views/fitText'
import { requestGlossaryParams, TECHNIQUE_COMBINATION_CODE, type TermVarCategory } from '@/services/recipes/glossary'

import { FormScroll } from '../writing/FormScroll'
import { Duration, Material, Pot, Power } from './panels'
import { buildVars, CATEGORIES, hasChoice, readCatalogue, readSettings, type StepSettings } from './termVars'

/**
 * Each kind in `CATEGORIES` needs an entry here, as the title and the body are looked up without a
 * check. The bodies all take the same three props, so they can be drawn in one loop.
 */
const PANELS = {
  Fire: { title: '火力', Body: Power },
  Ingres: { title: '用料', Body: Material },
  Device: { title: '锅状态', Body: Pot },
  Time: { title: '时长', Body: Duration },
}

/** The fixed settings of one step of a technique, a panel for each kind. */
export function TermStepSettings({ route }: ScreenProps<'TermStepSettings'>) {
  // The route may come without params or with a null step; both mean a step without settings.
  const stored = route.params?.step ?? []
  const { data, failed, reload } = useLoad(requestGlossaryParams, TECHNIQUE_COMBINATION_CODE)
  const catalogue = readCatalogue(data)
  // Read on the first render only and never set again, so it stays the starting point that
  // `isChanged` compares with.
  const [before] = useState(() => readSettings(stored))
  const [settings, setSettings] = useState(before)
  // Merges into the last state rather than this render's, so that two changes in a row to
  // different fields both count.
  const change = (fields: Partial<StepSettings>) => setSettings((last) => ({ ...last, ...fields }))
  const { panels } = settings
  // Offered in the order of `CATEGORIES`, whereas open panels stand in the order in which they
  // were added.
  const missing = CATEGORIES.filter((category) => !panels.includes(category))

  // Closing the pot panel also switches `swing` off. For the other kinds the spread of false adds
  // nothing: only the panel goes from the list, and the other fields of `settings` stay as they
  // were.
  const close = (closed: TermVarCategory) =>
    change({ panels: panels.filter((panel) => panel !== closed), ...(closed === 'Device' && { swing: false }) })
  // Saving and comparing both build from here. As `before` is built anew with the same catalogue,
  // the arrival of the catalogue does not by itself count as a change by the chef.
  const varsOf = (chosen: StepSettings) => buildVars(chosen, catalogue, stored)
  function onSave() {
    // The caller gets the variables before the screen goes; without a callback the screen just
    // closes.
    route.params?.onSaveCB?.(varsOf(settings))
    goBack()
  }
  // A panel or a tab that was only looked at is no change, but a name without an amount is.
  const isChanged = !isEqual(varsOf(settings), varsOf(before)) || !isEqual(settings.materials, before.materials)
  // Has the same condition as the save button, and a change besides: settings without any choice
  // can't be saved, so they give no reason to ask.
  const leave = useExitQuestion(hasChoice(settings) && isChanged, onSave)

  return (
    <Page
      header={
        <CustomHeader title={translate('步骤设置')} onBack={leave}>
          <HeaderRightButton text={translate('保存')} disable={!hasChoice(settings)} onPress={onSave} />
        </CustomHeader>
      }
    >
      <FormScroll>
        {failed && <EmptyView type="reload" onReloadPress={reload} />}
        {panels.map((category) => {
          // `Body` needs its capital letter, or JSX would take it for the name of a built-in
          // element.
          const { title, Body } = PANELS[category]
          return (
            <Panel key={category} title={translate(title)} onClose={() => close(category)}>
              <Body settings={settings} catalogue={catalogue} onChange={change} />
            </Panel>
          )
        })}
        {missing.length > 0 && (
          <Panel title={translate('选择类型')}>
            <View style={styles.kinds}>
              {missing.map((category) => (
                <TrackedTouchable key={category} onPress={() => change({ panels: [...panels, category] })} style={styles.kind}>
                  <Icon name="plus" size={14} color={ACCENT_COLOR} />
                  <Text {...fitText} style={styles.kindTitle}>
                    {translate(PANELS[category].title)}
                  </Text>
                </TrackedTouchable>
              ))}
            </View>
          </Panel>
        )}
      </FormScroll>
    </Page>
  )
}

/**
 * Without `onClose` there is no close button, as for the panel that offers the missing kinds.
 */
const Panel = ({ title, onClose, children }: { title: string; onClose?: () => void; children: ReactNode }) => (
  <View role="group" aria-label={title} style={CARD}>
    <View style={styles.head}>
      <Text style={styles.title}>{title}</Text>
      {onClose && <CloseButton onPress={onClose} />}
    </View>
    {children}
  </View>
)

/**
 * At 48% each, two kinds fit in a row, and `space-between` leaves the remaining 4% as the gap.
 */
const styles = StyleSheet.create({
  head: { height: 48, flexDirection: 'row', alignItems: 'center', paddingLeft: 16 },
  title: { flex: 1, color: TEXT_COLOR, fontSize: 16, fontWeight: 'bold' },
  kinds: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', rowGap: 12, paddingBottom: 16, paddingHorizontal: 16 },
  kind: {
    width: '48%',
    height: 44,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    paddingHorizontal: 8,
    borderRadius: 8,
    backgroundColor: ACCENT_TINT_COLOR,
  },
  kindTitle: { flexShrink: 1, color: ACCENT_COLOR, fontSize: 15 },
})
