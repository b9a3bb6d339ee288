/*
 * Shows the cooking scenes as segments and, for the chosen scene, its temperature chips and a
 * slider. Which field of the values holds the temperature depends on the scene, through its
 * refVarName. Segments, chips and slider all end in handleChangeCookScene, which emits a partial
 * change instead of a full set of values.
 */
import { ScrollView } from 'react-native'

import type { DeviceParamDefine, DeviceStepData } from '@/services/recipes/laneSteps'

import { TagList } from '../shared/TagList'
import { optionOf } from './deviceDefine'
import { chosenTemperatureText, degreesText, temperatureChips } from './optionNames'
import { PotHeading, potStyles, renderSelectText } from './PotSection'
import { PotSlider } from './PotSlider'
import { Segments } from './Segments'

type Props = { define: DeviceParamDefine; values: DeviceStepData; isImperial: boolean; onChange: (change: DeviceStepData) => void }

/** Temperature control by scene: each scene has its own values. */
export function CookScene({ define, values, isImperial, onChange }: Props) {
  const scene = optionOf(define.data, values.cookScene)
  const parameter = scene?.data
  // Undefined when no scene is chosen or the scene names no field, in which case neither chip nor
  // slider has a value to show.
  const value = scene?.refVarName && values[scene.refVarName]

  // A press on a segment gives no chosen value, so the scene starts at the first entry of its
  // data. Chips and slider pass the current scene again with a value.
  function handleChangeCookScene(cookScene: string, chosen?: string) {
    const { refVarName, data } = optionOf(define.data, cookScene) ?? {}
    // A 0 that a scene leaves behind would read as "fire off" on another machine.
    const left = scene?.refVarName && { [scene.refVarName]: undefined }
    // The order of the spreads matters. If the scene stays the same, both spreads name the same
    // field: with "80" chosen, the undefined from left is overwritten by "80". The other way
    // round, each new temperature would be erased.
    onChange({ ...left, cookScene, ...(refVarName && { [refVarName]: chosen ?? data?.data?.[0]?.value }) })
  }

  return (
    <>
      <PotHeading icon="cook" title={define.displayname}>
        {parameter?.totalRange && value ? renderSelectText(chosenTemperatureText(value, isImperial), { inline: true }) : null}
      </PotHeading>
      <ScrollView horizontal showsHorizontalScrollIndicator={false} contentContainerStyle={potStyles.row}>
        <Segments options={define.data ?? []} value={values.cookScene} onChoose={(chosen) => handleChangeCookScene(chosen)} />
      </ScrollView>
      {scene && parameter && (
        <TagList
          data={temperatureChips(parameter.data, isImperial)}
          value={value}
          handleSelect={(chosen) => () => handleChangeCookScene(scene.value, String(chosen))}
          style={potStyles.parted}
        />
      )}
      {scene && parameter?.totalRange && (
        <PotSlider
          label={parameter.displayname ?? ''}
          range={parameter.totalRange}
          value={value}
          step={parameter.stepSize}
          textOf={(celsius) => degreesText(celsius, isImperial)}
          onValueChange={(celsius) => handleChangeCookScene(scene.value, String(celsius))}
        />
      )}
    </>
  )
}
