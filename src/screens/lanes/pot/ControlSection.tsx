/*
 * Draws the part of the pot editor that sets the heat, choosing its layout by what the device
 * defines. Devices with a target temperature or cooking scenes get two tabs, those with control
 * loops get a tab for each loop beside power, and the rest get power chips alone. The component
 * keeps no values of its own: they come in through values, and each edit goes out as a partial
 * change through onChange. The chosen control type then decides whether power or temperature
 * controls appear under the tabs.
 */
import { useRef } from 'react'
import { type LayoutChangeEvent, ScrollView, StyleSheet, View } from 'react-native'

import { Icon, IconFont } from '@/components/basics/Icon'
import { Text } from '@/components/basics/Text'
import { ACCENT_COLOR, BORDER2_COLOR, CHEVRON_COLOR, ONE_PIXEL, SECONDARY_COLOR, TEXT_COLOR, WIDTH } from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { Switch } from '@/components/forms/Switch'
import { navigate } from '@/core/navigation'
import { translate } from '@/i18n/translate'
import { MACHINES } from '@/services/recipes/combinations'
import type { DeviceParamDefine } from '@/services/recipes/laneSteps'
import { useStore } from '@/store/useStore'

import { TagList } from '../shared/TagList'
import { CookFun } from './CookFun'
import { CookScene } from './CookScene'
import { type Defines, isSet, loopsOf, optionOf } from './deviceDefine'
import { chosenTemperatureText, degreesText, temperatureChips } from './optionNames'
import { chooseLoop, type PotChange } from './potRules'
import { type Glyph, PotSection, potStyles, renderSelectText } from './PotSection'
import { PotSlider } from './PotSlider'
import { type ControlType, getTemperatureEndCondition, type PotValues } from './potValues'

/**
 * The power slider is offered for this one combination; others choose by chips.
 */
const POWER_SLIDER_COMBINATION_CODE = MACHINES.studio

type Props = { defines: Defines; values: PotValues; isImperial: boolean; onChange: (change: PotChange) => void }

/** How the pot heats: by power, or under whichever temperature control the device has. */
export function ControlSection(props: Props) {
  const { defines, values } = props
  const content = values.controlType === 'power' ? <PowerContent {...props} /> : <TemperatureContent {...props} />
  // The order of the cases matters: a device that has loops as well as a target temperature or
  // scenes gets the two heat tabs, and LoopTabs isn't drawn.
  if (defines.temperature || defines.cookScene) {
    return (
      <View style={potStyles.section}>
        <HeatTabs {...props} />
        {content}
      </View>
    )
  }
  // Reached when there is neither a target temperature nor a scene, so TemperatureContent can here
  // show nothing but a loop.
  if (loopsOf(defines).length) {
    return (
      <PotSection icon="power" title={translate('火力')}>
        <LoopTabs {...props} />
        {content}
      </PotSection>
    )
  }
  // With power as the sole control there is nothing to switch, so the chips stand without tabs,
  // selected value text or slider. A device that defines no power either gets no section at all.
  return (
    defines.power && (
      <PotSection icon="power" title={defines.power.displayname}>
        <PowerChips {...props} />
      </PotSection>
    )
  )
}

function HeatTabs({ values, onChange }: Props) {
  const tabs: { key: ControlType; icon: Glyph; title: string }[] = [
    { key: 'power', icon: 'power', title: translate('功率') },
    { key: 'temperature', icon: 'thermometer', title: translate('控温') },
  ]
  return (
    <View role="tablist" style={styles.tabs}>
      {tabs.map(({ key, icon, title }) => {
        // Pressing the tab that is already chosen sends no change.
        const isChosen = key === values.controlType
        return (
          <TrackedTouchable
            key={key}
            accessibilityRole="tab"
            aria-selected={isChosen}
            onPress={() => !isChosen && onChange({ controlType: key })}
            style={styles.heatTab}
          >
            <IconFont name={icon} size={18} color={isChosen ? ACCENT_COLOR : SECONDARY_COLOR} />
            <Text style={[styles.tabText, isChosen && styles.heatTabChosen]}>{title}</Text>
            {isChosen && <View style={styles.heatMarker} />}
          </TrackedTouchable>
        )
      })}
    </View>
  )
}

/**
 * Takes the first loop, in the order of loopsOf, that has a value; the result is undefined while
 * none is set.
 */
const chosenLoopOf = ({ defines, values }: Props) => loopsOf(defines).find((loop) => values[loop])

function LoopTabs(props: Props) {
  const { defines, values, onChange } = props
  const strip = useRef<ScrollView>(null)
  const loops = loopsOf(defines)
  // Stays undefined when the control isn't power and no loop has a value; then no tab is marked
  // and any of them can be pressed.
  const current = values.controlType === 'power' ? 'power' : chosenLoopOf(props)
  // Each tab carries the whole change that it sends, so the press handler needn't tell power from
  // loops. A single loop is titled plainly; with two or more, the loop's display name is added to
  // tell them apart.
  const tabs = [
    { key: 'power', title: translate('功率'), change: { controlType: 'power' } satisfies PotChange },
    ...loops.map((loop) => ({
      key: loop,
      title: loops.length > 1 ? translate('温控/{{slot0}}', { slot0: defines[loop]?.displayname ?? '' }) : translate('温控'),
      change: chooseLoop(defines, loop),
    })),
  ]
  // In a language with long words the chosen tab may lie beyond the edge.
  const reveal = ({ nativeEvent: { layout } }: LayoutChangeEvent) =>
    strip.current?.scrollTo({ x: Math.max(0, layout.x + (layout.width - WIDTH) / 2), animated: false })
  // The chosen tab is brought to the middle once its layout is known. With a WIDTH of 360, a tab
  // at x 300 that is 100 wide scrolls the strip to 300 + (100 - 360) / 2 = 170. A tab at x 40
  // would give -90, which is raised to 0.
  return (
    <ScrollView ref={strip} role="tablist" horizontal showsHorizontalScrollIndicator={false} contentContainerStyle={styles.strip}>
      {tabs.map(({ key, title, change }) => (
        <TrackedTouchable
          key={key}
          accessibilityRole="tab"
          aria-selected={key === current}
          onPress={() => key !== current && onChange(change)}
          onLayout={(event) => key === current && reveal(event)}
          style={styles.loopTab}
        >
          <Text style={[styles.tabText, key === current && styles.loopTabChosen]}>{title}</Text>
          {key === current && <View style={styles.loopMarker} />}
        </TrackedTouchable>
      ))}
    </ScrollView>
  )
}

/**
 * Under another control no chip is marked, even if an old power value is still there. A tap sets
 * the control type along with the power, which matters where the chips stand without tabs.
 */
const PowerChips = ({ defines, values, onChange }: Props) => (
  <TagList
    data={defines.power?.data?.map(({ name, value, disable }) => ({ name, value, disable }))}
    value={values.controlType === 'power' ? values.power : undefined}
    handleSelect={(power) => () => onChange({ power: String(power), controlType: 'power' })}
  />
)

function PowerContent(props: Props) {
  const { defines, values, onChange } = props
  const combinationCode = useStore(({ recipe }) => recipe.recipeData.deviceProduct?.combinationCode)
  // Ends up false or undefined unless the combination matches, the definition is a slider and it
  // has a total range; the slider is then left out.
  const range = combinationCode === POWER_SLIDER_COMBINATION_CODE && defines.power?.dataType === 'slider' && defines.power.totalRange
  // The device can't heat with less than its lowest level.
  const lowest = defines.power?.data?.[1]?.value
  // The second entry of the power data counts as the lowest level. If it is 300, sliding to 120
  // gives 300, while 0 stays 0 and 500 stays 500. With no such entry the comparison is against
  // NaN, so the value goes through unchanged.
  return (
    <>
      {isSet(values.power) && renderSelectText(`${values.power}w`)}
      <PowerChips {...props} />
      {range && (
        <PotSlider
          label={translate('功率')}
          range={range}
          value={values.power}
          step={defines.power?.stepSize}
          textOf={(watts) => `${watts}w`}
          onValueChange={(watts) => onChange({ power: watts > 0 && watts < Number(lowest) ? lowest : String(watts) })}
        />
      )}
    </>
  )
}

function TemperatureContent(props: Props) {
  const { defines, values, isImperial, onChange } = props
  // Used both as the visible label and as the accessible name of the group around the switch.
  const waiting = translate('温度到达后，进行下一步')

  // Tries the controls in a fixed order: target temperature, then the loop in use, then the
  // scenes. A device with both temperature and scenes therefore gets TargetTemperature, which
  // links to the scenes itself.
  function control() {
    if (defines.temperature) return <TargetTemperature {...props} define={defines.temperature} />
    const name = chosenLoopOf(props)
    // The empty list leaves both names undefined when no loop is chosen, so the check below also
    // covers that case.
    const [define, loop] = name ? [defines[name], values[name]] : []
    if (define && loop)
      return <CookFun define={define} loop={loop} isImperial={isImperial} onChange={(next) => onChange({ [define.name]: next })} />
    // Also reached when the loop lacks a definition or a value; without scenes nothing is drawn
    // here.
    return defines.cookScene && <CookScene define={defines.cookScene} values={values} isImperial={isImperial} onChange={onChange} />
  }

  // The switch for waiting until the temperature is reached appears only while
  // getTemperatureEndCondition gives a result for the current values.
  return (
    <>
      {control()}
      {getTemperatureEndCondition(defines, values) ? (
        <View role="group" aria-label={waiting} style={[potStyles.row, potStyles.parted]}>
          <IconFont name="power" size={18} color={SECONDARY_COLOR} />
          <Text style={potStyles.label}>{waiting}</Text>
          <Switch checked={values.checkTemperature} onChange={(checkTemperature) => onChange({ checkTemperature })} />
        </View>
      ) : null}
    </>
  )
}

function TargetTemperature({ define, defines, values, isImperial, onChange }: Props & { define: DeviceParamDefine }) {
  // The option values are turned into numbers for the ends of the slider; a definition without
  // data gives an empty list.
  const degrees = (define.data ?? []).map(({ value }) => Number(value))
  // The scene is chosen on another screen, which reports back through onSelect; the change then
  // takes the same path as one made here.
  const chooseScene = () =>
    navigate({
      name: 'SelectCookScene',
      params: { defaultValue: values.cookScene, onSelect: (cookScene) => onChange({ cookScene }) },
      merge: true,
    })
  // The slider runs from the smallest to the largest chip: options of 60, 100 and 180 give the
  // range 60 to 180. It needs at least one option, since Math.min of nothing is Infinity.
  // isImperial affects just the texts; the stored value stays in Celsius, as a string.
  return (
    <>
      {isSet(values.temperature) && renderSelectText(chosenTemperatureText(values.temperature, isImperial))}
      <TagList
        data={temperatureChips(define.data, isImperial)}
        value={values.temperature}
        handleSelect={(temperature) => () => onChange({ temperature: String(temperature) })}
      />
      {degrees.length > 0 && (
        <PotSlider
          label={translate('控温')}
          range={[Math.min(...degrees), Math.max(...degrees)]}
          value={values.temperature}
          step={define.stepSize}
          textOf={(celsius) => degreesText(celsius, isImperial)}
          onValueChange={(celsius) => onChange({ temperature: String(celsius) })}
        />
      )}
      {defines.cookScene && (
        <TrackedTouchable onPress={chooseScene} style={[potStyles.row, potStyles.parted]}>
          <IconFont name="cook" size={18} color={SECONDARY_COLOR} />
          <Text style={potStyles.label}>{defines.cookScene.displayname}</Text>
          <Text style={styles.scene}>{optionOf(defines.cookScene.data, values.cookScene)?.name}</Text>
          <Icon name="angle-right" size={16} color={CHEVRON_COLOR} />
        </TrackedTouchable>
      )}
    </>
  )
}

/**
 * Both markers are positioned absolutely, so they take no room and don't shift a tab's title when
 * it becomes the chosen one.
 */
const styles = StyleSheet.create({
  tabs: { height: 51, flexDirection: 'row', borderBottomWidth: ONE_PIXEL, borderBottomColor: BORDER2_COLOR },
  tabText: { flexShrink: 1, color: SECONDARY_COLOR, fontSize: 15 },
  heatTab: {
    flexGrow: 1,
    flexShrink: 1,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    paddingHorizontal: 8,
  },
  heatTabChosen: { color: TEXT_COLOR, fontWeight: 'bold' },
  heatMarker: { position: 'absolute', left: 0, right: 0, bottom: 0, height: 3, backgroundColor: ACCENT_COLOR },
  strip: { paddingHorizontal: 6 },
  loopTab: { height: 44, alignItems: 'center', justifyContent: 'center', paddingHorizontal: 10 },
  loopTabChosen: { color: ACCENT_COLOR, fontWeight: 'bold' },
  loopMarker: { position: 'absolute', bottom: 4, width: 19, height: 2, borderRadius: 1, backgroundColor: ACCENT_COLOR },
  scene: { color: SECONDARY_COLOR, fontSize: 15 },
})
