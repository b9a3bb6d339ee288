/*
 * Turns presses into timed steps: while the timer is on, a mark or a preset chip becomes a step at
 * the timer's current second through `onAddBlock`. The phase arrives as a prop and decides which
 * controls show, while the running second is subscribed to further down, in the time line alone.
 * Chips are worked out from the store's preset and the steps in `program`, so a step that has
 * entered the program decides what is still on offer. The measured places of the chips outlive
 * them, which keeps the layout still and tells the list when to scroll.
 */
import { type ReactNode, useEffect, useEffectEvent, useRef, useState, useSyncExternalStore } from 'react'
import {
  LayoutAnimation,
  type LayoutChangeEvent,
  type LayoutRectangle,
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  ScrollView,
  StyleSheet,
  View,
} from 'react-native'

import { DOUBLE_TAP } from '@/components/basics/doubleTap'
import { Icon, IconFont } from '@/components/basics/Icon'
import { Text } from '@/components/basics/Text'
import { ACCENT_COLOR, BORDER2_COLOR, FILL, HINT_COLOR, ONE_PIXEL, PAGE_COLOR, RED_COLOR, TEXT_COLOR } from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { joinPieces } from '@/i18n/joinPieces'
import { getTimeBySecond } from '@/i18n/timeText'
import { translate, useIsZH } from '@/i18n/translate'
import { type RecipeLaneSteps, type StepData, type StepIngredient, type StepKind, TYPES } from '@/services/recipes/laneSteps'
import { useStore } from '@/store/useStore'

import { getFinalPreset, LOOSE_ITEMS, namesOf } from '../program/getFinalPreset'
import { getColorByType } from '../program/stepLook'
import { PADDING_TOP } from '../program/timeAxis'
import { FixedCurrentTimeLine } from './FixedCurrentTimeLine'
import { onAddBlock } from './programEdits'
import type { RecordingTimer, TimerPhase } from './recordingTimer'

type Props = {
  program: RecipeLaneSteps
  timer: RecordingTimer
  phase: TimerPhase
  onAddStep: () => void
  onEndRecord: (second: number) => void
  switchToAdjustMode: () => void
}

/** Lies over the canvas: the editor's buttons, and the timer with the marks that a cook drops while cooking. */
export function ActionMask({ program, timer, phase, onAddStep, onEndRecord, switchToAdjustMode }: Props) {
  const isOn = phase !== 'off'
  // Wraps a handler so that the layout change it causes is animated. `LayoutAnimation` applies to
  // the next layout, so it has to be set up before `change` runs.
  const animated = (change: () => void) => () => {
    LayoutAnimation.easeInEaseOut()
    change()
  }

  function endRecord() {
    // Read before the timer is switched off, so that the second handed on doesn't depend on what
    // switching off does to the timer.
    const second = timer.getSecond()
    timer.switchOff()
    onEndRecord(second)
  }

  function adjust() {
    timer.switchOff()
    switchToAdjustMode()
  }

  // `index` and `pointTime` get the same second: a mark dropped at second 75 is stored with 75 in
  // both. It never blocks, and without data the `data` key is left out altogether rather than set
  // to undefined.
  function mark(type: StepKind, data?: StepData) {
    const second = timer.getSecond()
    onAddBlock({ type, index: second, pointTime: second, block: false, ...(data && { data }) })
  }

  // The last button of the column, one look and action per phase. Its handlers are passed on
  // detached from `timer`, so the timer's methods must work without `this`.
  const timing = {
    off: { text: translate('计时器'), icon: <IconFont name="timing" {...ICON} />, onPress: animated(timer.switchOn) },
    paused: { text: translate('开始计时'), icon: <Icon name="play" {...ICON} />, onPress: timer.run },
    running: { text: translate('暂停计时'), icon: <Icon name="pause" {...ICON} />, onPress: timer.pause },
  }[phase]

  // With `box-none` the wrappers take no touches themselves, so the gaps between the buttons still
  // reach the canvas below.
  return (
    <View pointerEvents="box-none" style={styles.mask}>
      {isOn && <TimerLine timer={timer} />}
      <View pointerEvents="box-none" style={styles.buttons}>
        {isOn && (
          <TrackedTouchable
            accessibilityLabel={translate('停止计时')}
            activeOpacity={0.7}
            onPress={animated(timer.switchOff)}
            style={styles.button}
          >
            <IconFont name="stop" size={18} color={RED_COLOR} />
          </TrackedTouchable>
        )}
        <View pointerEvents="box-none" style={styles.column}>
          {!isOn && (
            <ActionButton
              text={translate('添加步骤')}
              eventName={translate('添加步骤-按钮')}
              icon={<IconFont name="add" {...ICON} />}
              onPress={onAddStep}
            />
          )}
          <ActionButton text={translate('同步调整')} icon={<Icon name="refresh" {...ICON} />} onPress={animated(adjust)} />
          {!program.completeSteps.length && (
            <ActionButton text={translate('结束录制')} icon={<IconFont name="finish" {...ICON} />} onPress={animated(endRecord)} />
          )}
          <ActionButton {...timing} />
        </View>
      </View>
      {isOn && (
        <>
          <PresetChips program={program} onPick={(data) => mark(TYPES.ING, data)} />
          <Marks onMark={mark} />
        </>
      )}
    </View>
  )
}

const ICON = { size: 18, color: ACCENT_COLOR }

type ButtonProps = { text: string; eventName?: string; icon: ReactNode; onPress: () => void }

const ActionButton = ({ text, eventName = text, icon, onPress }: ButtonProps) => (
  <TrackedTouchable track={{ eventName }} activeOpacity={0.7} onPress={onPress} style={styles.button}>
    {icon}
    <Text style={styles.buttonText}>{text}</Text>
  </TrackedTouchable>
)

/**
 * A component of its own, so that a tick renders this line again and not the whole mask with its
 * chips.
 */
function TimerLine({ timer }: { timer: RecordingTimer }) {
  const second = useSyncExternalStore(timer.subscribe, timer.getSecond, timer.getSecond)
  const offset = useSyncExternalStore(timer.subscribe, timer.getLineOffset, timer.getLineOffset)
  return <FixedCurrentTimeLine text={getTimeBySecond(second)} timerTop={PADDING_TOP + offset} />
}

/**
 * An ingredient whose `auto` is missing counts as added by hand. Missing names, quantities and
 * units go in as empty strings.
 */
const feedingText = ({ auto, ingredientName, ingredientQuantity, ingredientUnit }: StepIngredient) =>
  joinPieces(translate(auto ? '自动' : '手动'), translate('投放'), ingredientName ?? '', ingredientQuantity ?? '', ingredientUnit ?? '')

/** What is used up leaves its place empty: whoever aims at a chip must not hit the next one because it has moved up. */
function PresetChips({ program, onPick }: { program: RecipeLaneSteps; onPick: (data: StepData) => void }) {
  const preset = useStore(({ record }) => record.preset)
  // Layouts by position in `chips`. An entry stays when its chip goes, since the gap takes its
  // size from it.
  const [places, setPlaces] = useState<Partial<Record<number, LayoutRectangle>>>({})
  // One entry per chip: a named group is one chip, while each loose item gets its own, so three
  // loose items make three. Items without a quantity above zero are dropped. The positions rest on
  // the preset alone, so adding a step to the program can't shift them.
  const groups = preset.flatMap((group) => {
    const ingredientList = (group.ingredientList ?? []).filter(({ ingredientQuantity }) => (ingredientQuantity ?? 0) > 0)
    return group.groupName === LOOSE_ITEMS
      ? ingredientList.map((item) => ({ ...group, ingredientList: [item] }))
      : [{ ...group, ingredientList }]
  })
  // Asked for one group at a time, so that `chips[i]` always belongs to `groups[i]`. A group for
  // which nothing comes back leaves undefined in its position, which is drawn as a gap.
  const chips = groups.map((group) => getFinalPreset([group], program.ingredientSteps, program.feedBoxSteps)[0]?.ingredientList)
  const isOffering = chips.some(Boolean)
  // Only chips that are still offered and already measured count for the scrolling.
  const list = useRevealing(chips.flatMap((ingredients, index) => (ingredients && places[index]) || []))
  // Minimums, not fixed sizes: a chip whose text gets shorter keeps its room, and one whose text
  // grows may still widen.
  const roomOf = (place?: LayoutRectangle) => place && { minWidth: place.width, minHeight: place.height }

  // Once chips have been measured, the panel stays mounted when all are gone, invisible and
  // without touches, so that its height doesn't collapse. If there was nothing to offer from the
  // start, nothing is drawn.
  return (
    (isOffering || Object.keys(places).length > 0) && (
      <View aria-hidden={!isOffering} role="group" aria-label={translate('预设用料')} style={[styles.preset, !isOffering && styles.usedUp]}>
        <Text style={styles.presetTitle}>{translate('预设用料')}</Text>
        <ScrollView {...list} persistentScrollbar contentContainerStyle={styles.chips}>
          {chips.map((ingredients, index) =>
            ingredients ? (
              <TrackedTouchable
                key={index}
                onPress={() => onPick({ description: ingredients.map(feedingText).join('，'), images: [], ingredients })}
                onLayout={({ nativeEvent }) => setPlaces((before) => ({ ...before, [index]: nativeEvent.layout }))}
                style={[styles.chip, roomOf(places[index])]}
              >
                <Text style={styles.chipText}>{namesOf(ingredients)}</Text>
              </TrackedTouchable>
            ) : (
              places[index] && <View key={index} style={roomOf(places[index])} />
            ),
          )}
        </ScrollView>
      </View>
    )
  )
}

/** Once a press has taken the last chip that showed, and no second tap is to be expected, the list moves on to the next. */
function useRevealing(left: LayoutRectangle[]) {
  const ref = useRef<ScrollView>(null)
  // A ref, as scrolling needn't render anything. Until the layout is known, the infinite height
  // makes every chip below the top count as visible, so nothing scrolls too early.
  const view = useRef({ top: 0, height: Infinity })
  // An effect event, so that the timeout sees the chips of the latest render.
  const reveal = useEffectEvent(() => {
    const { top, height } = view.current
    // A chip that shows even partly is enough to stay. With `top` 0 and `height` 80, a chip at 76
    // keeps the list still; if the first one left is at 114, the list scrolls to 114.
    if (left.some((chip) => chip.y < top + height && chip.y + chip.height > top)) return
    // The first chip below the top edge, else the last one left further up. With none left there
    // is nothing to scroll to.
    const next = left.find(({ y }) => y > top) ?? left.at(-1)
    if (next) ref.current?.scrollTo({ y: next.y })
  })
  // Runs when the number of chips left changes. Another change within the wait clears the timeout
  // and starts it again, so quick presses lead to one scroll at most.
  useEffect(() => {
    const rest = setTimeout(() => reveal(), DOUBLE_TAP.time)
    return () => clearTimeout(rest)
  }, [left.length])
  return {
    ref,
    scrollEventThrottle: 16,
    onScroll: ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => void (view.current.top = nativeEvent.contentOffset.y),
    onLayout: ({ nativeEvent }: LayoutChangeEvent) => void (view.current.height = nativeEvent.layout.height),
  }
}

function Marks({ onMark }: { onMark: (type: StepKind, data?: StepData) => void }) {
  const fontSize = useIsZH() ? 14 : 12
  // Empty contents for a mark to be filled in later: `openStep` shows blank rows for an empty
  // ingredient list, and treats a stored pot step without settings as a mark. The prompt needs no
  // data at all.
  const blank = { images: [], customizeDescription: false }
  const marks = [
    { text: translate('标记提示'), type: TYPES.PROMPT },
    { text: translate('标记用料'), type: TYPES.ING, data: { ...blank, description: '', ingredients: [] } },
    { text: translate('标记锅'), type: TYPES.DEVICE, data: { ...blank, power: null, direction: null, speed: null, position: null } },
  ]
  return (
    <View style={styles.marks}>
      {marks.map(({ text, type, data }) => (
        <TrackedTouchable
          key={type}
          track={{ eventName: text }}
          onPress={() => onMark(type, data)}
          style={[styles.mark, { backgroundColor: getColorByType(type)[1] }]}
        >
          <Text numberOfLines={2} style={[styles.markText, { fontSize }]}>
            {text}
          </Text>
        </TrackedTouchable>
      ))}
    </View>
  )
}

/**
 * The panel's `maxHeight` is what makes the chips scroll inside it instead of pushing the buttons
 * up.
 */
const styles = StyleSheet.create({
  mask: { ...FILL, justifyContent: 'flex-end' },
  buttons: { flexDirection: 'row', alignSelf: 'flex-end', alignItems: 'flex-end', gap: 10, margin: 10 },
  column: { gap: 10 },
  button: {
    height: 38,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    paddingHorizontal: 12,
    borderRadius: 19,
    backgroundColor: '#fff',
    boxShadow: '0 2px 8px rgba(0, 0, 0, 0.18)',
  },
  buttonText: { minWidth: 55, color: TEXT_COLOR, fontSize: 12, fontWeight: 'bold' },
  preset: { maxHeight: 127, paddingTop: 10, borderTopWidth: ONE_PIXEL, borderTopColor: BORDER2_COLOR, backgroundColor: '#fff' },
  usedUp: { opacity: 0, pointerEvents: 'none' },
  presetTitle: { marginBottom: 8, marginHorizontal: 12, color: HINT_COLOR, fontSize: 12 },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: 8, paddingHorizontal: 12 },
  chip: {
    minHeight: 30,
    maxWidth: '100%',
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 12,
    borderRadius: 15,
    backgroundColor: PAGE_COLOR,
  },
  chipText: { color: TEXT_COLOR, fontSize: 13 },
  marks: { flexDirection: 'row', gap: 8, padding: 12, borderTopWidth: ONE_PIXEL, borderTopColor: BORDER2_COLOR, backgroundColor: '#fff' },
  mark: { flex: 1, height: 42, justifyContent: 'center', paddingHorizontal: 4, borderRadius: 8 },
  markText: { color: '#fff', fontWeight: 'bold', textAlign: 'center' },
})
