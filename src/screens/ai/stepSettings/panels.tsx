/*
 * Draws four panels in which the settings of a cooking step are chosen: fire, ingredients, pot
 * movement and duration. None of them keeps state of its own: each draws from `settings` and
 * answers a touch by calling `onChange` with only the fields that changed, so the owner has to
 * merge these into the settings and render again. The selectable tags come from `catalogue`, whose
 * keys are the same as those of the settings, which lets one key read the options, read the choice
 * and write it back.
 */
import { StyleSheet, View } from 'react-native'

import { Icon, IconFont } from '@/components/basics/Icon'
import { Text } from '@/components/basics/Text'
import {
  ACCENT_COLOR,
  BORDER2_COLOR,
  CHEVRON_COLOR,
  HINT_COLOR,
  ONE_PIXEL,
  PAGE_COLOR,
  RED_COLOR,
  SECONDARY_COLOR,
  TEXT_COLOR,
} from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { Button } from '@/components/buttons/Button'
import { Switch } from '@/components/forms/Switch'
import { TextInput } from '@/components/forms/TextInput'
import { SegmentTabs } from '@/components/page/SegmentTabs'
import { timePicker } from '@/core/popup'
import type { Translated } from '@/core/translated'
import { getTimeBySecond } from '@/i18n/timeText'
import { translate } from '@/i18n/translate'
import { askAmount } from '@/screens/lanes/shared/askAmount'
import { TagList } from '@/screens/lanes/shared/TagList'
import { useUnitSystem } from '@/screens/recipe-editor/shared/useUnitSystem'
import type { TermIngredient } from '@/services/recipes/glossary'

import { type Catalogue, type FireKind, type PotList, shownWeight, type StepSettings } from './termVars'

type Props = { settings: StepSettings; catalogue: Catalogue; onChange: (fields: Partial<StepSettings>) => void }

export function Power({ settings, catalogue, onChange }: Props) {
  const { fireTab } = settings
  // The keys do double duty: `fireTab` picks both the option list in the catalogue and the field
  // of the settings that a tag writes to.
  const tabs: { key: FireKind; title: Translated }[] = [
    { key: 'power', title: translate('功率') },
    { key: 'temperature', title: translate('温度') },
  ]
  // Changing the tab writes `fireTab` alone, so a power and a temperature can both be set.
  // `buildVars` settles which one is stored: with power 3000 and temperature 180, the power tab
  // gives 3000w.
  return (
    <>
      <SegmentTabs tabs={tabs} value={fireTab} onChange={(kind) => onChange({ fireTab: kind })} />
      <TagList
        data={catalogue[fireTab]}
        value={settings[fireTab]}
        handleSelect={(value) => () => onChange({ [fireTab]: value })}
        style={styles.chips}
      />
    </>
  )
}

/**
 * Rows may be half filled while they are edited; `buildVars` drops those without a name or a
 * weight above 0 and merges equal names. The last row can't be deleted, so there is a row to type
 * in as long as the settings come with one, as `readSettings` ensures with `[{}]`.
 */
export function Material({ settings: { materials }, onChange }: Props) {
  const unitSystem = useUnitSystem()
  // Merges into the one row, so typing a name keeps its weight and the other way round. The other
  // rows stay the same objects.
  const changeRow = (position: number, fields: TermIngredient) =>
    onChange({ materials: materials.map((row, at) => (at === position ? { ...row, ...fields } : row)) })
  return (
    <>
      {materials.map(({ name, weight }, at) => {
        // The 0 is there only to get a unit symbol for a row without a weight; the placeholder is
        // shown in place of the number. A weight that really is 0 is shown as a number.
        const { value, unitSymbol } = shownWeight(weight ?? 0, unitSystem)
        // Rows have no id, so the index is the key. After row 0 is deleted, the former row 1 is
        // drawn under key 0, which works because name and weight come from the settings.
        return (
          <View key={at} style={styles.row}>
            {materials.length > 1 && (
              <TrackedTouchable
                accessibilityLabel={translate('删除')}
                hitSlop={10}
                onPress={() => onChange({ materials: materials.filter((_, other) => other !== at) })}
              >
                <IconFont name="sort-delete" size={20} color={RED_COLOR} />
              </TrackedTouchable>
            )}
            <TextInput
              value={name ?? ''}
              maxLength={100}
              placeholder={translate('添加用料')}
              placeholderTextColor={HINT_COLOR}
              onChangeText={(typed) => changeRow(at, { name: typed })}
              style={[styles.value, styles.name]}
            />
            <TrackedTouchable
              onPress={() => askAmount(weight, unitSystem, (grams) => changeRow(at, { weight: grams }))}
              style={styles.amount}
            >
              <Text style={[styles.value, weight == null && styles.placeholder]}>{weight == null ? translate('使用量') : value}</Text>
              <Text style={styles.label}>{unitSymbol}</Text>
              <Icon name="chevron-right" size={14} color={CHEVRON_COLOR} />
            </TrackedTouchable>
          </View>
        )
      })}
      <Button
        type="quiet"
        title={translate('再增加一行')}
        textStyle={styles.accent}
        onPress={() => onChange({ materials: [...materials, {}] })}
      />
    </>
  )
}

export function Pot({ settings, catalogue, onChange }: Props) {
  // A list for which the catalogue has no options yields `false`, so its title disappears along
  // with its tags. The selected values arrive as a whole array and replace the old one.
  const chips = (list: PotList, title: Translated) =>
    catalogue[list].length > 0 && (
      <>
        <Text style={[styles.label, styles.chipsTitle]}>{title}</Text>
        <TagList
          Multiple
          data={catalogue[list]}
          value={settings[list]}
          handleSelect={(values) => () => onChange({ [list]: values })}
          style={styles.chips}
        />
      </>
    )
  // Swinging excludes turning and stirring, just as in `buildVars`. Their values are hidden but
  // not cleared, so they are back when the switch is turned off.
  return (
    <>
      {catalogue.swing.length > 0 && (
        <View style={[styles.row, styles.swing]}>
          <Text style={styles.label}>{translate('摇摆')}</Text>
          <Switch checked={settings.swing} onChange={(swing) => onChange({ swing })} />
        </View>
      )}
      {chips('position', translate('角度'))}
      {!settings.swing && chips('pot', translate('转锅'))}
      {!settings.swing && chips('mix', translate('搅拌速度'))}
    </>
  )
}

export function Duration({ settings: { duration }, catalogue, onChange }: Props) {
  // Seconds become whole minutes first and are then divided by ten: the default of 36000 gives 600
  // and then 60, while 5700 gives 95 and then 9.5.
  const page = Math.floor(catalogue.longestDuration / 60) / 10
  return (
    <TrackedTouchable
      onPress={() =>
        timePicker({ title: translate('请选择'), initTime: duration, page, onConfirm: (seconds) => onChange({ duration: seconds }) })
      }
      style={styles.duration}
    >
      <Text style={styles.time}>{getTimeBySecond(duration)}</Text>
      <Icon name="chevron-down" size={14} color={HINT_COLOR} />
    </TrackedTouchable>
  )
}

/**
 * `name` and `amount` stretch over the full height of a row, so a touch above or below the text
 * still reaches them.
 */
const styles = StyleSheet.create({
  label: { color: SECONDARY_COLOR, fontSize: 14 },
  accent: { color: ACCENT_COLOR, fontWeight: '500' },
  value: { color: TEXT_COLOR, fontSize: 15 },
  placeholder: { color: HINT_COLOR },
  chipsTitle: { marginHorizontal: 16 },
  chips: { paddingTop: 4, paddingLeft: 16, paddingRight: 4 },
  row: {
    minHeight: 50,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    marginHorizontal: 16,
    borderBottomWidth: ONE_PIXEL,
    borderBottomColor: BORDER2_COLOR,
  },
  swing: { justifyContent: 'space-between', marginBottom: 14 },
  name: { flex: 1, minWidth: 0, alignSelf: 'stretch', padding: 0 },
  amount: { alignSelf: 'stretch', flexDirection: 'row', alignItems: 'center', gap: 4, paddingLeft: 12 },
  duration: {
    height: 48,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    marginBottom: 16,
    marginHorizontal: 16,
    paddingHorizontal: 14,
    borderRadius: 8,
    backgroundColor: PAGE_COLOR,
  },
  time: { color: TEXT_COLOR, fontSize: 18, fontWeight: '500', fontVariant: ['tabular-nums'] },
})
