/*
 * Opens a read-only popup with the contents of one lane step. previewStep picks a title and a
 * content component by the step's type and puts them between the rows that the types share: time
 * and description above, pictures below. The content components turn ingredients, boxes or pot
 * settings into the same Row, so icons, labels and values line up throughout.
 */
import type { ComponentProps, ReactNode } from 'react'
import { ScrollView, StyleSheet, View } from 'react-native'

import { IconFont } from '@/components/basics/Icon'
import { Picture } from '@/components/basics/Picture'
import { Text } from '@/components/basics/Text'
import { BORDER2_COLOR, ONE_PIXEL, SECONDARY_COLOR, TEXT_COLOR } from '@/components/basics/theme'
import { usePictureUrl } from '@/components/hooks/usePictureUrl'
import { confirm } from '@/core/popup'
import { getTimeBySecond } from '@/i18n/timeText'
import { translate } from '@/i18n/translate'
import { windowHeight } from '@/platform/views/windowHeight'
import { shownQuantity, type UnitSystem } from '@/screens/recipe-editor/shared/units'
import { type LaneStep, type PotValueField, type StepIngredient, TYPES } from '@/services/recipes/laneSteps'
import { useStore } from '@/store/useStore'

import { getTemperaturePreviewText, powerName, settingName } from '../pot/potLabels'
import { useDeviceDefine } from '../pot/useDeviceDefine'
import { getConfirmConditionText } from '../program/conditions'
import { getColorByType, STEP_IMAGE_HEIGHT, STEP_IMAGE_WIDTH } from '../program/stepLook'

type Props = { step: LaneStep; unitSystem: UnitSystem }
/**
 * A line without a value is dropped from the pot settings, while the other lists show it with its
 * label alone.
 */
type Line = { icon?: ComponentProps<typeof IconFont>['name']; label: string; value?: string | null; indented?: boolean }

/** Shows all that a step holds, for lanes that are only looked at. */
export function previewStep(step: LaneStep, unitSystem: UnitSystem) {
  const { type, index, data } = step
  // Each type needs an entry, as the result is destructured at once. The end has an empty one, so
  // its popup has neither a title nor content of its own.
  const { title, Content } = {
    [TYPES.PROMPT]: { title: translate('提示') },
    [TYPES.ING]: { title: translate('用料'), Content: PreviewIngredient },
    [TYPES.FEEDBOX]: { title: translate('用料'), Content: PreviewFeedBox },
    [TYPES.DEVICE]: { title: translate('锅设置'), Content: PreviewDevice },
    [TYPES.COMPLETE]: {},
  }[type]
  // Pot settings can fill many rows, so their list may grow with the window: at a height of 900 it
  // gets 600 - 125 = 475, where other steps get 250. Longer content scrolls.
  confirm({
    title,
    titleStyle: { color: getColorByType(type)[1] },
    buttons: [{ title: translate('确认'), color: SECONDARY_COLOR }],
    message: (
      <ScrollView style={[styles.list, { maxHeight: type === TYPES.DEVICE ? (windowHeight() * 2) / 3 - 125 : 250 }]}>
        <Row icon="clock" label={translate('添加时间')} value={getTimeBySecond(index)} />
        <Row icon="list" label={translate('提示')} value={data?.description} />
        {Content && <Content step={step} unitSystem={unitSystem} />}
        {Boolean(data?.images?.length) && (
          <Row icon="photo" label={translate('图片')}>
            {data?.images?.map((key) => (
              <Thumbnail key={key} image={key} />
            ))}
          </Row>
        )}
      </ScrollView>
    ),
  })
}

/**
 * Quantity and unit come converted to the chosen unit system. Either may be missing and is then
 * left blank, so that no "undefined" gets into the text.
 */
function amountLine({ ingredientName, ingredientQuantity }: StepIngredient, unitSystem: UnitSystem): Line {
  const { value, unitSymbol } = shownQuantity(ingredientQuantity, unitSystem)
  return { label: ingredientName ?? '', value: `${value ?? ''} ${unitSymbol ?? ''}` }
}

/**
 * Only the first ingredient carries the icon, since index 0 is falsy; the rows below it leave that
 * column empty and read as one group.
 */
const PreviewIngredient = ({ step: { data }, unitSystem }: Props) => (
  <>
    {data?.enableRaiseStirArm === 1 && <Row icon="fork" label={translate('搅拌')} value={translate('抬起')} />}
    {data?.ingredients?.map((row, index) => (
      <Row key={index} icon={index ? undefined : 'ingredient'} {...amountLine(row, unitSystem)} />
    ))}
  </>
)

function PreviewFeedBox({ step: { data }, unitSystem }: Props) {
  // The options for shaking a box come from the store and may be absent, in which case the box
  // shows its name without a value.
  const ways = useStore(({ record }) => record.feedBoxDefine.shakeConfig?.options)
  return data?.feedBoxs?.map(({ feedBoxId, feedBoxName, optionIndex, ingredients }) => (
    <View key={feedBoxId}>
      <Row
        icon="group"
        label={feedBoxName}
        value={ways?.find((way) => optionIndex != null && way.optionIndex === optionIndex)?.description}
      />
      {ingredients?.map((row, index) => (
        <Row key={index} indented icon="ingredient" {...amountLine(row, unitSystem)} />
      ))}
    </View>
  ))
}

function PreviewDevice({ step, unitSystem }: Props) {
  const device = useDeviceDefine()
  // A step without data is treated as one with no settings, so the lookups below need no checks of
  // their own.
  const data = step.data ?? {}
  const named = (field: PotValueField) => settingName(device.defines, data, field)
  // The direction of the stirring is named only together with a speed. State, direction and speed
  // are joined as "state/direction/speed"; with no speed, just the state remains.
  const stirring = [named('stirState'), named('stirSpeed') && named('relativeDirection'), named('stirSpeed')]
  // The order here is the order on the screen. Labels serve as keys below, so each must differ
  // from the others.
  const lines: Line[] = [
    { icon: 'power', label: translate('功率'), value: powerName(device.defines, data) },
    { icon: 'power', label: translate('温控'), value: getTemperaturePreviewText(device, data, unitSystem === '英制') },
    { icon: 'direction', label: translate('转向'), value: named('direction') },
    { icon: 'speed', label: translate('转速'), value: named('speed') },
    { icon: 'position', label: translate('工位'), value: named('position') },
    { icon: 'fork', label: translate('搅拌'), value: stirring.filter(Boolean).join('/') },
    { icon: 'cook', label: translate('烹饪场景'), value: named('cookScene') },
    { icon: 'finish', label: translate('确认条件'), value: getConfirmConditionText(step) },
  ]
  // Settings that the step leaves open have an empty value and get no row. The stirring line drops
  // out in the same way, as joining nothing gives an empty string.
  return lines.filter(({ value }) => value).map((line) => <Row key={line.label} {...line} />)
}

/**
 * The address of a picture comes from a hook, which may not be called in a loop over a varying
 * number of images; a component for each image gives every call its own place.
 */
const Thumbnail = ({ image }: { image: string }) => <Picture source={{ uri: usePictureUrl(image) ?? '' }} style={styles.picture} />

/**
 * Children take the place of the value. The icon's box is drawn even when there is no icon, which
 * keeps the labels in one column.
 */
const Row = ({ icon, label, value, indented, children }: Line & { children?: ReactNode }) => (
  <View style={[styles.row, indented && styles.indented]}>
    <View style={styles.icon}>{icon && <IconFont name={icon} size={18} color={SECONDARY_COLOR} />}</View>
    <Text style={styles.label}>{label}</Text>
    {children ? <View style={styles.pictures}>{children}</View> : <Text style={styles.value}>{value}</Text>}
  </View>
)

/**
 * The label takes at most 55% of the width, and value or pictures fill what is left, aligned to
 * the right. Pictures are a tenth of the step image size in both directions, so they keep its
 * proportions.
 */
const styles = StyleSheet.create({
  list: { marginTop: 10, paddingHorizontal: 18 },
  row: { flexDirection: 'row', gap: 8, paddingVertical: 11, borderBottomWidth: ONE_PIXEL, borderBottomColor: BORDER2_COLOR },
  indented: { paddingLeft: 26 },
  icon: { width: 18, paddingTop: 1 },
  label: { maxWidth: '55%', color: TEXT_COLOR, fontSize: 14, lineHeight: 20 },
  value: { flex: 1, color: SECONDARY_COLOR, fontSize: 14, lineHeight: 20, textAlign: 'right' },
  pictures: { flex: 1, flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'flex-end', gap: 8 },
  picture: { width: STEP_IMAGE_WIDTH / 10, height: STEP_IMAGE_HEIGHT / 10, borderRadius: 4 },
})
