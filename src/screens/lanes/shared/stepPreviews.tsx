/*
 * Shows one lane step read-only in a confirm dialog. Each exported preview turns the data of one
 * kind of step into label and value lines and hands them to show, which puts the start time and
 * the hint before them and the pictures after them. The feed box and pot previews read the record
 * with getState at the moment of the call, not through a hook, so an open dialog doesn't follow
 * later changes of the record. Amounts are converted to the given unit system on the way to a
 * line.
 */
import type { ComponentProps, ReactNode } from 'react'
import { ScrollView, StyleSheet, View } from 'react-native'

import { IconFont } from '@/components/basics/Icon'
import { Picture } from '@/components/basics/Picture'
import { Text } from '@/components/basics/Text'
import { BORDER2_COLOR, HEIGHT, ONE_PIXEL } from '@/components/basics/theme'
import { getFullImageUrl } from '@/core/pictureUrl'
import { confirm } from '@/core/popup'
import { getState } from '@/core/state'
import { getTimeBySecond } from '@/i18n/timeText'
import { translate } from '@/i18n/translate'
import { shownQuantity, type UnitSystem } from '@/screens/recipe-editor/shared/units'
import { type LaneStep, type PotValueField, type StepData, type StepIngredient, type StepKind, TYPES } from '@/services/recipes/laneSteps'

import { getDeviceDefine } from '../pot/deviceDefine'
import { getTemperaturePreviewText, powerName, settingName } from '../pot/potLabels'
import { getConfirmConditionText } from '../program/conditions'
import { getColorByType, STEP_IMAGE_HEIGHT, STEP_IMAGE_WIDTH } from '../program/stepLook'

type Data = StepData | null | undefined
/**
 * A line without an icon still gets the icon column in Row, so its label stays aligned with the
 * others.
 */
type Line = { icon?: ComponentProps<typeof IconFont>['name']; label: string; value?: string | null; indented?: boolean }

function show(title: string, kind: StepKind, data: Data, second: number, lines: Line[]) {
  // These two lines stand in each preview, with an empty value where the step has no description.
  // PreviewDevice filters its own lines before they get here, so that filter doesn't touch these.
  const opening: Line[] = [
    { icon: 'clock', label: translate('添加时间'), value: getTimeBySecond(second) },
    { icon: 'list', label: translate('提示'), value: data?.description },
  ]
  // The list scrolls inside a height limit, which is larger for pot settings. With a HEIGHT of 900
  // they get 900 * 2 / 3 - 125 = 475, the other kinds 250.
  confirm({
    title,
    titleStyle: { color: getColorByType(kind)[1] },
    buttons: [{ title: translate('确认'), color: '#5D6E7F' }],
    message: (
      <ScrollView style={[styles.list, { maxHeight: kind === TYPES.DEVICE ? (HEIGHT * 2) / 3 - 125 : 250 }]}>
        {[...opening, ...lines].map((line, index) => (
          <Row key={index} {...line} />
        ))}
        {Boolean(data?.images?.length) && (
          <Row icon="photo" label={translate('图片')}>
            {data?.images?.map((key) => (
              <Picture key={key} source={{ uri: getFullImageUrl(key) }} style={styles.picture} />
            ))}
          </Row>
        )}
      </ScrollView>
    ),
  })
}

export const PreviewPrompt = (data: Data, second: number) => show(translate('提示'), TYPES.PROMPT, data, second, [])

function amountLine({ ingredientName, ingredientQuantity }: StepIngredient, unitSystem: UnitSystem): Line {
  // Missing parts become empty strings, so that "undefined" or "null" isn't printed. A value of 5
  // with the unit "g" gives "5 g".
  const { value, unitSymbol } = shownQuantity(ingredientQuantity, unitSystem)
  return { label: ingredientName ?? '', value: `${value ?? ''} ${unitSymbol ?? ''}` }
}

/**
 * The stirring line appears where the flag is exactly 1. The icon is set after the spread and for
 * index 0 alone, so it marks the start of the ingredient list and the later rows have none.
 */
export const PreviewIngredient = (data: Data, second: number, unitSystem: UnitSystem) =>
  show(translate('用料'), TYPES.ING, data, second, [
    ...(data?.enableRaiseStirArm === 1 ? [{ icon: 'fork', label: translate('搅拌'), value: translate('抬起') } as const] : []),
    ...(data?.ingredients ?? []).map((row, index): Line => ({ ...amountLine(row, unitSystem), icon: index ? undefined : 'ingredient' })),
  ])

export function ShowPreviewFeedBox(data: Data, second: number, unitSystem: UnitSystem) {
  // Options without an index are dropped first. Otherwise a box with an undefined optionIndex
  // would match an option whose index is undefined too, and show a way nobody chose.
  const ways = getState().record?.feedBoxDefine.shakeConfig?.options?.filter(({ optionIndex }) => optionIndex != null)
  // Each box gives its own line followed by its ingredients, indented. Two boxes with two and one
  // ingredients make five lines.
  const lines = (data?.feedBoxs ?? []).flatMap((box): Line[] => [
    { icon: 'group', label: box.feedBoxName, value: ways?.find(({ optionIndex }) => optionIndex === box.optionIndex)?.description },
    ...(box.ingredients ?? []).map((row): Line => ({ ...amountLine(row, unitSystem), icon: 'ingredient', indented: true })),
  ])
  show(translate('用料'), TYPES.FEEDBOX, data, second, lines)
}

/** Names the settings by the lane configuration that is loaded. */
export function PreviewDevice(step: LaneStep, unitSystem: UnitSystem, supportStirMode: boolean) {
  const defines = getDeviceDefine(getState().record?.deviceDefine.data)
  // A step without data is read as an empty object, so the lookups below can take fields from it.
  const data = step.data ?? {}
  const named = (field: PotValueField) => settingName(defines, data, field)
  // The relative direction is named only together with a stirring speed. Without a speed both
  // places are empty and the filter below drops them, which leaves the stirring state alone, with
  // no stray "/".
  const stirring = [named('stirState'), named('stirSpeed') && named('relativeDirection'), named('stirSpeed')]
  const lines: Line[] = [
    { icon: 'power', label: translate('功率'), value: powerName(defines, data) },
    { icon: 'power', label: translate('温控'), value: getTemperaturePreviewText({ defines, supportStirMode }, data, unitSystem === '英制') },
    { icon: 'direction', label: translate('转向'), value: named('direction') },
    { icon: 'speed', label: translate('转速'), value: named('speed') },
    { icon: 'position', label: translate('工位'), value: named('position') },
    { icon: 'fork', label: translate('搅拌'), value: stirring.filter(Boolean).join('/') },
    { icon: 'cook', label: translate('烹饪场景'), value: named('cookScene') },
    { icon: 'finish', label: translate('确认条件'), value: getConfirmConditionText(step) },
  ]
  // Settings without a value are left out, so a step that sets nothing shows just the opening
  // lines.
  const filled = lines.filter(({ value }) => value)
  // The index of the step serves as its start second here, where the other previews get it as an
  // argument.
  show(translate('锅设置'), TYPES.DEVICE, data, step.index, filled)
}

/**
 * Children take the place of the value, which is how the pictures get into an ordinary row.
 */
const Row = ({ icon, label, value, indented, children }: Line & { children?: ReactNode }) => (
  <View style={[styles.row, indented && styles.indented]}>
    <View style={styles.icon}>{icon && <IconFont name={icon} size={18} color="#5D6E7F" />}</View>
    <Text style={styles.label}>{label}</Text>
    {children ? <View style={styles.pictures}>{children}</View> : <Text style={styles.value}>{value}</Text>}
  </View>
)

/**
 * Both sides of a picture are divided by the same 10, which keeps the proportions of the step
 * image.
 */
const styles = StyleSheet.create({
  list: { marginTop: 10, paddingHorizontal: 18 },
  row: { flexDirection: 'row', gap: 8, paddingVertical: 11, borderBottomWidth: ONE_PIXEL, borderBottomColor: BORDER2_COLOR },
  indented: { paddingLeft: 26 },
  icon: { width: 18, paddingTop: 1 },
  label: { maxWidth: '55%', color: '#2C2F34', fontSize: 14, lineHeight: 20 },
  value: { flex: 1, color: '#5D6E7F', fontSize: 14, lineHeight: 20, textAlign: 'right' },
  pictures: { flex: 1, flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'flex-end', gap: 8 },
  picture: { width: STEP_IMAGE_WIDTH / 10, height: STEP_IMAGE_HEIGHT / 10, borderRadius: 4 },
})
