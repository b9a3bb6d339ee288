/*
 * Draws the controls of a pot step and turns each press or keystroke into a new set of values for
 * the parent, which owns them. Presses go through choose and changePot, while typed numbers go
 * through typeValue and are settled by changePot later. Depending on the device, movement is set
 * either by combined stir modes or by separate direction and speed sections. A section whose
 * parameter the device doesn't define draws nothing.
 */
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { IconFont } from '@/components/basics/Icon'
import { Text } from '@/components/basics/Text'
import { MUTED_COLOR, PAGE_COLOR, SECONDARY_COLOR, TEXT_COLOR } from '@/components/basics/theme'
import { NumberInput } from '@/components/forms/NumberInput'
import { dispatch } from '@/core/state'
import { joinPieces } from '@/i18n/joinPieces'
import { translate } from '@/i18n/translate'
import type { DefineOption, PotValueField } from '@/services/recipes/laneSteps'
import { useStore } from '@/store/useStore'

import { TagList } from '../shared/TagList'
import { ControlSection } from './ControlSection'
import type { Defines } from './deviceDefine'
import {
  bandOf,
  changePot,
  chooseDirection,
  chooseModeSpeed,
  handleChangeSpeed,
  handleChangeStirMode,
  type PotChange,
  typeValue,
} from './potRules'
import { type Glyph, PotSection, potStyles } from './PotSection'
import type { BandField, PotValues } from './potValues'
import { DirectionEnum, FULL_STOP, getStirMode, NO_STIR, NOT_STIRRING, SpeedEnum, StirMode, SWING } from './stirModes'
import { useDeviceDefine } from './useDeviceDefine'

type Props = { values: PotValues; isImperial: boolean; onChange: (values: PotValues) => void }

/**
 * Passed down to the sections, so that they all change the values through the same two functions.
 */
type Controls = {
  defines: Defines
  values: PotValues
  /**
   * Without a choice, changePot runs on the values as they stand, which is how typing is finished.
   * The function form receives its values from changePot, so a rule can build on those instead of
   * the ones last rendered.
   */
  choose: (choice?: PotChange | ((values: PotValues) => PotChange)) => void
  /**
   * The band is the one shown when the key was pressed, and typeValue gets it along with the text.
   */
  type: (field: BandField, text: string, band?: DefineOption) => void
}

/** All controls of a pot step that the device has. */
export function PotSetting({ values, isImperial, onChange }: Props) {
  const device = useDeviceDefine()
  const { defines } = device
  const cache = useStore(({ record }) => record.cacheData)
  const controls: Controls = {
    defines,
    values,
    choose: (choice) => onChange(changePot(device, values, cache, choice)),
    // While the same field is being typed, changePot is skipped, so unfinished text isn't put
    // through it on every key. Moving from one field to another, such as from speed to position,
    // runs changePot first and then starts the new text.
    type: (field, text, band) =>
      onChange(typeValue(values.typing?.field === field ? values : changePot(device, values, cache), field, text, band)),
  }

  function chooseStirState(stirState: string) {
    // Direction and speed are saved only on the step from stirring to not stirring. A second press
    // on the same option would otherwise overwrite the saved pair with the values of a pot that no
    // longer stirs.
    if (stirState === NOT_STIRRING && values.stirState !== NOT_STIRRING) {
      const { relativeDirection, stirSpeed } = changePot(device, values, cache)
      dispatch({ type: 'record/updateState', payload: { cacheData: { relativeDirection, stirSpeed } } })
    }
    // Still works with the cache read in this render; the pair just dispatched is seen from the
    // next render on.
    controls.choose({ stirState })
  }

  return (
    <View style={styles.panel}>
      <ControlSection defines={defines} values={values} isImperial={isImperial} onChange={controls.choose} />
      <OptionSection {...controls} field="stirState" icon="fork" onChoose={chooseStirState} />
      {device.supportStirMode ? <StirModeSections {...controls} /> : <MotionSections {...controls} />}
      <OptionSection {...controls} field="position" icon="position" />
    </View>
  )
}

function MotionSections(controls: Controls) {
  const { defines, values, choose } = controls
  // Swinging locks speed and relative direction. The stir speed is locked too, unless the device
  // defines a stirState of its own.
  const swings = values.direction === DirectionEnum.Swing
  return (
    <>
      <OptionSection
        {...controls}
        field="direction"
        icon="direction"
        onChoose={(value) => choose((now) => chooseDirection(defines, now, value))}
      />
      <OptionSection
        {...controls}
        field="speed"
        icon="speed"
        disabled={swings}
        onChoose={(value) => choose((now) => handleChangeSpeed(defines, now, value))}
      />
      {values.stirState !== NOT_STIRRING && (
        <>
          <OptionSection
            {...controls}
            field="stirSpeed"
            icon="speed"
            title={translate('搅拌速度')}
            disabled={swings && !defines.stirState}
          />
          <OptionSection {...controls} field="relativeDirection" icon="direction" disabled={swings} />
        </>
      )}
    </>
  )
}

/**
 * TagList may hand back the whole option or just its value.
 */
const valueOf = (choice: DefineOption | string) => (typeof choice === 'string' ? choice : choice.value)
/**
 * Copies each option before disabling it, so the device's definition isn't altered. A missing list
 * passes through unchanged.
 */
const lockedIf = (disabled: boolean | undefined, options: DefineOption[] | null | undefined) =>
  disabled ? options?.map((option) => ({ ...option, disable: true })) : options

function StirModeSections({ defines, values, choose }: Controls) {
  const mode = getStirMode(values)
  // Compares by identity, so getStirMode has to return these very constants and not copies of
  // them.
  const standsStill = mode === SWING || mode === FULL_STOP
  // Without stirring, the stir speed is locked but the pot speed stays open; in the two modes that
  // stand still, both are locked. The literal types kept by "as const" let each field index the
  // defines.
  const speeds = [
    { field: 'stirSpeed', title: translate('搅拌'), disabled: standsStill || mode === NO_STIR || values.stirState === NOT_STIRRING },
    { field: 'speed', title: translate('转锅'), disabled: standsStill },
  ] as const
  // A mode that getStirMode can't tell leaves no tag selected. The Static option is left out of
  // both speed lists.
  return (
    <>
      <PotSection icon="fork" title={translate('搅拌模式')}>
        <TagList
          data={StirMode.map(({ name, value }) => ({ value, name: translate(name) }))}
          value={mode?.value}
          handleSelect={(chosen) => () => choose((now) => handleChangeStirMode(defines, now, valueOf(chosen)))}
        />
      </PotSection>
      <PotSection icon="speed" title={translate('转速')}>
        {speeds.map(({ field, title, disabled }) => (
          <View key={field} role="group" aria-label={title}>
            <Text style={styles.subtitle}>{title}</Text>
            <TagList
              data={lockedIf(disabled, defines[field]?.data)?.filter(({ value }) => value !== SpeedEnum.Static)}
              value={bandOf(defines, values, field)}
              handleSelect={(chosen) => () => choose((now) => chooseModeSpeed(now, { [field]: valueOf(chosen) }))}
            />
          </View>
        ))}
      </PotSection>
    </>
  )
}

/**
 * Without onChoose, a press writes the picked value straight into the field. Fields whose choice
 * has further rules pass their own handler.
 */
type SectionProps = Controls & { field: PotValueField; icon: Glyph; title?: string; disabled?: boolean; onChoose?: (value: string) => void }

/** The options of one parameter, if the device has it. Where they are bands, an exact value may be typed. */
function OptionSection({ defines, values, choose, type, field, icon, title, disabled, onChoose }: SectionProps) {
  // Bands may share an end, so the value alone doesn't tell which one was meant.
  const [chosenBand, setChosenBand] = useState<DefineOption>()
  // This early return has to stay below useState, since hooks must run in the same order on every
  // render.
  const define = defines[field]
  if (!define) return null
  const bandField = field === 'speed' || field === 'stirSpeed' || field === 'position' ? field : undefined
  // With bands 1~5 and 5~10, a value of 5 fits both, so bandOf also gets the band last pressed or
  // typed in. For fields other than the three above, band is undefined and the tag list shows the
  // plain value.
  const band = bandField && bandOf(defines, values, bandField, chosenBand)

  function press(choice: DefineOption | string) {
    // A bare string says nothing about the band, so the remembered one is left as it is.
    if (typeof choice !== 'string') setChosenBand(choice)
    if (onChoose) onChoose(valueOf(choice))
    else choose({ [field]: valueOf(choice) })
  }

  function typeInBand(bandField: BandField, text: string) {
    // Holds on to the band shown right now, so that it is still the one remembered after the text
    // has changed.
    setChosenBand(band)
    type(bandField, text, band)
  }

  // Exact input needs a band field of data type "text". Swinging hides it for both speeds but not
  // for position. Leaving the field settles the values only if this field was being typed in, so
  // merely focusing it causes no change.
  return (
    <PotSection icon={icon} title={title ?? define.displayname}>
      <TagList
        data={lockedIf(disabled, define.data)}
        value={bandField ? band : values[field]}
        handleSelect={(choice) => () => press(choice)}
      />
      {bandField && define.dataType === 'text' && (field === 'position' || values.direction !== DirectionEnum.Swing) && (
        <Input
          name={field === 'position' ? (define.displayname ?? '') : translate('转速')}
          range={band?.range}
          value={values[field] ?? '0'}
          onChange={(text) => typeInBand(bandField, text)}
          onEndEditing={() => values.typing?.field === field && choose()}
        />
      )}
    </PotSection>
  )
}

type InputProps = {
  name: string
  /**
   * Shown in the label as "1~5" for [1, 5], or as "0" when there is no band. It is a hint: the
   * field itself doesn't hold the text to it.
   */
  range?: [number, number] | null
  value: string
  onChange: (text: string) => void
  onEndEditing: () => void
}

/** The field for an exact value within the chosen band. */
function Input({ name, range, value, onChange, onEndEditing }: InputProps) {
  const opening = translate('值（可填数值')
  // The closing bracket follows the opening one in the translated text, which may be the ASCII or
  // the full-width form.
  const label = joinPieces(name, opening, range?.join('~') ?? '0', opening.includes('(') ? ')' : '）')
  return (
    <View style={[potStyles.row, potStyles.parted]}>
      <Text style={styles.bandLabel}>{label}</Text>
      <NumberInput
        aria-label={label}
        inputMode="numeric"
        value={value}
        onChangeText={onChange}
        onEndEditing={onEndEditing}
        style={styles.input}
      />
      <IconFont name="edit" size={14} color={MUTED_COLOR} />
    </View>
  )
}

/**
 * The negative bottom margin of subtitle draws the tag list below closer to it.
 */
const styles = StyleSheet.create({
  panel: { gap: 10, backgroundColor: PAGE_COLOR },
  subtitle: { marginTop: 10, marginBottom: -6, marginHorizontal: 16, color: SECONDARY_COLOR, fontSize: 13 },
  bandLabel: { flex: 3, color: MUTED_COLOR, fontSize: 13 },
  input: { flex: 1, minWidth: 0, height: 48, padding: 0, color: TEXT_COLOR, fontSize: 15, fontWeight: '500', textAlign: 'right' },
})
