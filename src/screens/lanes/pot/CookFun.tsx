/*
 * Lets the user pick a loop option from a tag list and edit that option's extra parameters in a
 * dialog. The parent owns the chosen loop: the list and the dialog both hand a whole new loop to
 * onChange. The dialog works on a draft of its own, so typing and restoring change nothing outside
 * until the draft passes checkvalueExtend on confirm. A summary row between the two shows the
 * parameters as they stand in the loop and opens the dialog.
 */
import { useState } from 'react'
import { ScrollView, StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

import { Icon } from '@/components/basics/Icon'
import { Text } from '@/components/basics/Text'
import { ACCENT_COLOR, CHEVRON_COLOR, HITSLOP, MUTED_COLOR, SECONDARY_COLOR, TEXT_COLOR, WIDTH } from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { NumberInput } from '@/components/forms/NumberInput'
import { DialogButtons } from '@/components/popups/DialogButtons'
import { ModelContainer } from '@/components/popups/ModelContainer'
import { tipTop } from '@/core/popup'
import { joinPieces } from '@/i18n/joinPieces'
import { translate } from '@/i18n/translate'
import type { DefineOption, DeviceParamDefine, LoopParameter } from '@/services/recipes/laneSteps'

import { TagList } from '../shared/TagList'
import { optionOf } from './deviceDefine'
import { checkvalueExtend, draftText, isTemperatureKey, type LoopDraft, shownParameter } from './loopDraft'
import { formatTempLoopDefine, formatTempLoopOptionName } from './optionNames'
import { potStyles } from './PotSection'
import { Segments } from './Segments'

/**
 * Picking a tag sends the option as it stands in define.data, so values tuned on the former loop
 * are not carried over. If no option has the picked value, the current loop is sent back.
 */
type Props = { define: DeviceParamDefine; loop: DefineOption; isImperial: boolean; onChange: (loop: DefineOption) => void }

/**
 * Imperial display overrides the unit of temperature keys alone; other keys keep their own unit. A
 * missing unit becomes an empty string, because the summary appends the result to the value and
 * would otherwise print "undefined".
 */
const unitOf = (key: string, { unit }: LoopParameter, isImperial: boolean) => (isImperial && isTemperatureKey(key) ? '°F' : (unit ?? ''))

/** Chooses one of a temperature loop's programmes and tunes it. */
export function CookFun(props: Props) {
  const { define, loop, isImperial, onChange } = props
  // The openings count is the key of LoopDialog. Going from 0 to 1 mounts a new dialog whose draft
  // starts from the current loop; without the key, edits abandoned in an earlier opening could
  // still be there.
  const [dialog, setDialog] = useState({ visible: false, openings: 0 })
  // Keeps the openings count, so closing doesn't remount the dialog and reset its fields while it
  // is still on screen.
  const close = () => setDialog({ ...dialog, visible: false })
  const { top } = useSafeAreaInsets()
  return (
    <>
      {define.name === 'rgTempLoop' && (
        <View style={styles.warning}>
          <Icon name="warning" size={14} color={ACCENT_COLOR} />
          <Text style={styles.warningText}>{translate('如锅内食材限制导致锅温始终无法达到预设值，将持续以最大功率加热。')}</Text>
        </View>
      )}
      <TagList
        data={formatTempLoopDefine(define, isImperial).data?.map(({ name, value, disable }) => ({ name, value, disable }))}
        value={loop.value}
        handleSelect={(value) => () => onChange(optionOf(define.data, String(value)) ?? loop)}
      />
      <TrackedTouchable
        onPress={() => setDialog({ visible: true, openings: dialog.openings + 1 })}
        style={[potStyles.row, potStyles.parted]}
      >
        <View style={styles.summary}>
          {Object.entries(define.valueExtend ?? {}).map(([key, parameter]) => (
            <Text key={key} style={styles.summaryName}>
              {parameter.name}{' '}
              <Text style={styles.summaryValue}>
                {shownParameter(key, loop.valueExtend?.[key], isImperial) + unitOf(key, parameter, isImperial)}
              </Text>
            </Text>
          ))}
        </View>
        <Icon name="angle-right" size={16} color={CHEVRON_COLOR} />
      </TrackedTouchable>
      <ModelContainer visible={dialog.visible} wrapStyle={{ flexShrink: 1, marginVertical: top }}>
        <LoopDialog key={dialog.openings} {...props} onClose={close} />
      </ModelContainer>
    </>
  )
}

const SENSOR = 'endSensor'
const END = 'endTemperature'

function LoopDialog({ define, loop, isImperial, onChange, onClose }: Props & { onClose: () => void }) {
  // The base is the loop as last confirmed or restored, and typed holds raw text per parameter
  // key. Raw text lets unfinished input such as "3." stay in the field, as nothing is checked
  // before confirm.
  const [draft, setDraft] = useState<LoopDraft>({ base: loop, typed: {} })
  // The option as the device defines it, without the user's tuning. It supplies the title and the
  // values for the restore button, and is undefined if the loop's value isn't among the options.
  const defaults = optionOf(define.data, loop.value)
  const title = formatTempLoopOptionName(defaults?.name, isImperial)
  const parameters = define.valueExtend ?? {}
  const hasSensor = define.name === 'szTempLoop'
  // Set for szTempLoop alone, where the end temperature shares a block with the choice of its
  // sensor. The row filter below uses the same hasSensor flag to leave both keys out of the plain
  // rows, so keep the two conditions in step or a parameter shows twice.
  const end = hasSensor ? parameters[END] : undefined
  const type = (key: string, text: string) => setDraft({ ...draft, typed: { ...draft.typed, [key]: text } })

  function confirm() {
    // The check yields either a finished loop or a problem to show. On a problem onChange isn't
    // called, the draft stays as typed, and 'nohide' goes back to DialogButtons as the result of
    // the press.
    const result = checkvalueExtend(define, draft, isImperial)
    if ('loop' in result) return onChange(result.loop)
    tipTop(result.problem)
    return 'nohide'
  }

  // A plain function that returns elements, not a component. A component declared in here would be
  // a new type on each render, so the input would remount and lose focus after every key. A
  // decimal comma is turned into a point before it is stored: "3,5" becomes "3.5".
  const field = (key: string, parameter: LoopParameter) => (
    <>
      <NumberInput
        aria-label={parameter.name ?? undefined}
        inputMode="decimal"
        placeholder={joinPieces(translate('请输入'), parameter.name ?? '')}
        placeholderTextColor={MUTED_COLOR}
        value={draftText(draft, key, isImperial)}
        onChangeText={(text) => type(key, text.replace(',', '.'))}
        style={styles.input}
      />
      <Text style={styles.unit}>{unitOf(key, parameter, isImperial)}</Text>
    </>
  )

  // Restoring replaces the base and empties typed, so no earlier input covers the defaults.
  // Without a matching option it keeps the loop's value and clears its valueExtend. The user still
  // has to confirm for the parent to hear of it.
  return (
    <View role="dialog" aria-label={title} style={styles.dialog}>
      <View style={potStyles.row}>
        <Text style={styles.title}>{title}</Text>
        <TrackedTouchable hitSlop={HITSLOP} onPress={() => setDraft({ base: defaults ?? { ...loop, valueExtend: {} }, typed: {} })}>
          <Text style={styles.restore}>{translate('恢复默认')}</Text>
        </TrackedTouchable>
      </View>
      <ScrollView keyboardShouldPersistTaps="handled" style={styles.rows}>
        {Object.entries(parameters)
          .filter(([key]) => !hasSensor || (key !== SENSOR && key !== END))
          .map(([key, parameter]) => (
            <View key={key} style={[potStyles.row, potStyles.parted]}>
              <Text style={potStyles.label}>{parameter.name}</Text>
              {field(key, parameter)}
            </View>
          ))}
        {end && (
          <View style={potStyles.parted}>
            <Text style={styles.blockTitle}>{end.name}</Text>
            <View style={potStyles.row}>
              <Segments
                options={(parameters[SENSOR]?.select ?? []).map((sensor) => ({ name: sensor, value: sensor }))}
                value={draftText(draft, SENSOR, isImperial)}
                onChoose={(sensor) => type(SENSOR, sensor)}
                padding={14}
              />
              {field(END, end)}
            </View>
          </View>
        )}
      </ScrollView>
      <DialogButtons
        close={onClose}
        buttons={[
          { title: translate('取消'), color: SECONDARY_COLOR },
          { title: translate('确认'), color: ACCENT_COLOR, onPress: confirm },
        ]}
      />
    </View>
  )
}

/**
 * The rows stop growing at 300 and scroll from there, which keeps the title and the buttons in
 * view when a loop has many parameters.
 */
const styles = StyleSheet.create({
  warning: { flexDirection: 'row', gap: 6, marginTop: 12, marginHorizontal: 16 },
  warningText: { flex: 1, color: ACCENT_COLOR, fontSize: 12, lineHeight: 16 },
  summary: { flex: 1, flexDirection: 'row', flexWrap: 'wrap', columnGap: 14, rowGap: 4, paddingVertical: 10 },
  summaryName: { color: SECONDARY_COLOR, fontSize: 13 },
  summaryValue: { color: TEXT_COLOR, fontWeight: '500' },
  dialog: { flexShrink: 1, width: WIDTH - 48, paddingTop: 6, borderRadius: 16, backgroundColor: '#fff', overflow: 'hidden' },
  title: { flex: 1, color: TEXT_COLOR, fontSize: 17, fontWeight: 'bold' },
  restore: { color: ACCENT_COLOR, fontSize: 14 },
  rows: { maxHeight: 300 },
  blockTitle: { marginTop: 14, marginHorizontal: 16, color: TEXT_COLOR, fontSize: 15 },
  input: { flex: 1, minWidth: 0, height: 44, padding: 0, color: TEXT_COLOR, fontSize: 15, fontWeight: '500', textAlign: 'right' },
  unit: { minWidth: 20, color: SECONDARY_COLOR, fontSize: 13 },
})
