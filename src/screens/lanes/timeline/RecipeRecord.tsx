/*
 * Runs the screen on which a recipe's cooking program is viewed, edited, recorded and saved. The
 * store holds the program; the screen reads it through useProgram, derives block times and heights
 * from it, and hands these to the canvas and the recording timer. Presses and drops come back as
 * handlers that change the store or open the step editor, and the changed program then flows down
 * again. Saving needs a cooking end, so a program without one asks for it first. On leaving, the
 * timer is switched off and the loaded program is usually cleared.
 */
import { useEffect, useLayoutEffect, useRef, useState, useSyncExternalStore } from 'react'
import { LayoutAnimation, StyleSheet, View } from 'react-native'

import { HeaderRightButton } from '@/components/buttons/HeaderRightButton'
import { useAction } from '@/components/hooks/useAction'
import { useBackButton } from '@/components/hooks/useBackButton'
import { useOnReturn } from '@/components/hooks/useIsInFront'
import { exitConfirm } from '@/components/page/exitConfirm'
import { Page } from '@/components/page/Page'
import { isEqual } from '@/core/isEqual'
import { goBack, navigate, type ScreenProps } from '@/core/navigation'
import { timePicker } from '@/core/popup'
import { dispatch, getState } from '@/core/state'
import { track } from '@/core/track'
import { translate } from '@/i18n/translate'
import { useAiState } from '@/screens/recipe-editor/shared/useAiState'
import { useUnitSystem } from '@/screens/recipe-editor/shared/useUnitSystem'
import { type LaneStep, type RecipeLaneSteps, type StepKind, TYPES } from '@/services/recipes/laneSteps'
import { useStore } from '@/store/useStore'

import { lastSecondOf } from '../program/availability'
import { GAP } from '../program/spaceProgram'
import { calculateTopByIndex, genFixHeightBlockInfo, INIT_MAX_TIME_PAGE } from '../program/timeAxis'
import { atSecond, hasSteps, isFinished, laneStepsOf } from '../shared/laneProgram'
import { ActionMask } from './ActionMask'
import { LaneCanvas } from './LaneCanvas'
import type { Grip } from './laneDrag'
import { createLaneScroll, PAGE_HEIGHT } from './laneScroll'
import { LanesHeader, LanesMenu } from './LanesHeader'
import { currentProgram, deleteStep, followEdits, onAddBlock, onBlockSort, onChangeEndTime, setEnd } from './programEdits'
import { createRecordingTimer } from './recordingTimer'
import { previewStep } from './stepPreviews'

/** The room below the latest step, and below the last page. */
const TAIL = 200
const BOTTOM_PADDING = 100

/** A spec's cooking program on its lanes. */
export function RecipeRecord({ route: { params } }: ScreenProps<'RecipeRecord'>) {
  const { recipeId, disabled: viewOnly = false, disableRightButton = false } = params
  const program = useProgram()
  const saved = useStore(({ record }) => record.steps)
  const isFitted = useStore(({ record }) => record.isFitted)
  // Read once on opening, so a save goes to the spec the screen was opened for, even if the
  // current spec changes later.
  const [specId] = useState(() => getState().record?.specId ?? getState().recipe?.currentSpec.specId)
  const unitSystem = useUnitSystem()
  const { pass: aiPass } = useAiState()
  const { run, running: isSaving, isInFront } = useAction()
  const keepRecord = useRecordLifetime()

  const [opened] = useState(program)
  const [isSyncAdjustMode, setSyncAdjustMode] = useState(false)
  // The second at which the edited group starts, so that the canvas can mark it while the step
  // editor is open.
  const [editedGroup, setEditedGroup] = useState<number>()
  useOnReturn(() => setEditedGroup(undefined))

  const [scroll] = useState(createLaneScroll)
  const [timer] = useState(() => createRecordingTimer(scroll))
  const phase = useSyncExternalStore(timer.subscribe, timer.getPhase, timer.getPhase)
  const scrolledPages = useSyncExternalStore(scroll.subscribe, scroll.getPages, scroll.getPages)
  const { blockTimes } = genFixHeightBlockInfo(laneStepsOf(program))
  const endSecond = program.completeSteps[0]?.index
  // Reaches to the end or the last step, whichever is later; a missing end counts as 0.
  const programHeight = calculateTopByIndex(Math.max(endSecond ?? 0, lastSecondOf(program)), blockTimes) + TAIL
  // The canvas keeps the pages gained by scrolling but never has fewer than the program needs: 2.3
  // pages of program round up to 3, and 5 scrolled pages stay 5.
  const pages = Math.max(scrolledPages, Math.ceil(programHeight / PAGE_HEIGHT))
  // If the last step waits, nobody knows when the cooking ends, so the timer doesn't stop there.
  const stopSecond = blockTimes.has(lastSecondOf(program)) ? undefined : endSecond
  // The timer needs the new times before the next paint. It isn't passed the pages, but they are
  // listed so that it follows again once the canvas has grown.
  useLayoutEffect(() => timer.follow(blockTimes, stopSecond), [timer, blockTimes, stopSecond, pages])
  useEffect(() => followEdits(timer.carry), [timer])
  // Returned as the cleanup, so it runs on leaving and not on opening.
  useEffect(() => timer.switchOff, [timer])

  // Compared by content, so an edit that is taken back counts as unchanged again.
  const isUnchanged = isEqual(program, saved)

  // Used by the save button and by the exit question. If no end is set, the time picker comes
  // first and the save follows its confirmation; without a spec id nothing happens.
  function submitWithCompleteSteps() {
    if (specId === undefined) return
    const submitRecord = () =>
      void run(async (wait) => {
        // The program is read from the store at this moment, because an end that was just picked
        // isn't yet in the one from the render. With noBack set, the screen goes back itself, and
        // only after a successful save.
        const isSaved = await wait(
          dispatch({ type: 'record/submit', payload: { recipeId, specId, steps: currentProgram(), noBack: true } }),
        )
        if (isSaved) goBack()
      })
    if (isFinished(currentProgram())) submitRecord()
    else onEndRecord(0, submitRecord)
  }

  function leave() {
    // Ignored during a save, which leaves by itself, and when another screen is in front, so a
    // second press can't go back twice.
    if (isSaving || !isInFront()) return
    if (viewOnly || isUnchanged) goBack()
    else exitConfirm(goBack, submitWithCompleteSteps)
  }
  // Takes the same way as the header button, so unsaved changes raise the same question. Returning
  // true marks the press as handled, whatever leave decided.
  useBackButton(() => {
    leave()
    return true
  })

  // Does nothing while the timer runs, shows a preview in view-only mode, and otherwise opens the
  // editor. In adjust mode the group is marked before navigating and unmarked by the editor's
  // callback or on return.
  function onPressBlock(step: LaneStep) {
    if (timer.getPhase() === 'running') return
    if (viewOnly) return previewStep(step, unitSystem)
    if (isSyncAdjustMode) setEditedGroup(step.index)
    navigate('AddOrEditStep', {
      type: step.type,
      item: step,
      disableRightButton: true,
      movesLaterSteps: isSyncAdjustMode,
      // Passes the step as it was along with the edited one, so the edit knows which to replace;
      // in adjust mode the later steps are to move too.
      onSave: (edited) => onBlockSort(step, edited, isSyncAdjustMode),
      onDelete: () => deleteStep(step),
      resetMoveBlockStartIndex: () => setEditedGroup(undefined),
    })
  }

  // The lane goes only into the tracking event: whichever one is tapped, the editor opens for a
  // prompt step. A long press keeps the lane's type instead, see drop.
  function pressLane(lane: StepKind, second: number) {
    if (timer.getPhase() === 'running') return
    track({ eventName: '点击空白添加', type: lane })
    onAddEmptyBlock(TYPES.PROMPT, second)
  }

  // Tells three cases apart by the step: the end gets a new time, an existing step moves to the
  // second, and a grip without a step opens the editor for a new one.
  function drop({ type, step }: Grip, second: number) {
    if (step?.type === TYPES.COMPLETE) return onChangeEndTime(step, second)
    if (step) return onBlockSort(step, atSecond(step, second), isSyncAdjustMode)
    track({ eventName: '长按添加', type })
    onAddEmptyBlock(type, second)
  }

  // keepRecord comes first, or unmounting this screen could clear the program that the text view
  // still needs.
  function showText() {
    keepRecord()
    navigate({ name: 'NaturalEditor', params: { recipeId, specId, disabled: true }, merge: true })
  }

  // The animation must be set up before the state changes, since it applies to the next layout.
  function finishAdjusting() {
    LayoutAnimation.easeInEaseOut()
    setSyncAdjustMode(false)
  }

  function buttons() {
    if (viewOnly) return aiPass && <HeaderRightButton type="text" text={translate('查看文本')} onPress={showText} />
    if (isSyncAdjustMode) return <HeaderRightButton type="text" text={translate('完成')} onPress={finishAdjusting} />
    return (
      <>
        <HeaderRightButton
          type="text"
          text={translate('保存')}
          disable={isSaving || (!isFitted && (program === opened ? disableRightButton : isUnchanged))}
          onPress={submitWithCompleteSteps}
        />
        <LanesMenu isEmpty={isSaving || !hasSteps(program)} />
      </>
    )
  }

  return (
    <Page background="#fff" header={<LanesHeader onBack={leave}>{buttons()}</LanesHeader>}>
      {/* A save ends by leaving, so what was changed meanwhile would be lost. */}
      <View style={[styles.body, isSaving && styles.locked]}>
        <LaneCanvas
          {...{ program, blockTimes, scroll, viewOnly, isSyncAdjustMode, editedGroup }}
          height={viewOnly ? programHeight : pages * PAGE_HEIGHT + BOTTOM_PADDING}
          timerPhase={phase}
          isImperial={unitSystem === '英制'}
          onPressStep={onPressBlock}
          onPressLane={pressLane}
          onDrop={drop}
        />
        {!viewOnly && !isSyncAdjustMode && (
          <ActionMask
            {...{ program, timer, phase }}
            onAddStep={() => onAddEmptyBlock(TYPES.PROMPT, 0)}
            onEndRecord={onEndRecord}
            switchToAdjustMode={() => setSyncAdjustMode(true)}
          />
        )}
      </View>
    </Page>
  )
}

/**
 * The lists are read one by one, because a selector that built this object itself would return a
 * new reference at each call.
 */
function useProgram(): RecipeLaneSteps {
  const promptSteps = useStore(({ record }) => record.promptSteps)
  const ingredientSteps = useStore(({ record }) => record.ingredientSteps)
  const deviceSteps = useStore(({ record }) => record.deviceSteps)
  const feedBoxSteps = useStore(({ record }) => record.feedBoxSteps)
  const completeSteps = useStore(({ record }) => record.completeSteps)
  return { promptSteps, ingredientSteps, deviceSteps, feedBoxSteps, completeSteps }
}

/** Clears the loaded program when the screen is left, unless the returned function was called: an editor below may still need it. */
function useRecordLifetime() {
  // A ref, because the cleanup must see the latest value and a change needs no redraw.
  const isKept = useRef(false)
  // Coming back withdraws the request to keep, so the next leaving clears again.
  useOnReturn(() => (isKept.current = false))
  useEffect(() => {
    const load = getState().record?.load
    // The screen lingers while it slides out, and the next program may have been loaded by then.
    return () => {
      if (!isKept.current && getState().record?.load === load) dispatch({ type: 'record/clear' })
    }
  }, [])
  return () => void (isKept.current = true)
}

/**
 * Nothing enters the program yet; the step is added only when the editor saves it.
 */
function onAddEmptyBlock(type: StepKind, second: number) {
  const data = { description: '', images: [] }
  navigate('AddOrEditStep', { init: true, type, item: { index: second, pointTime: second, data, block: false }, onSave: onAddBlock })
}

/**
 * The picker starts one GAP after the later of the reached second and the last step: with 40
 * reached and a last step at 90, it offers 90 + GAP.
 */
const onEndRecord = (reached: number, onSet?: () => void) =>
  void timePicker({
    title: translate('确定烹饪结束时间'),
    initTime: Math.max(reached, lastSecondOf(currentProgram())) + GAP,
    page: INIT_MAX_TIME_PAGE,
    onConfirm(second) {
      // The end is stored before onSet runs, because the save that may follow reads the program
      // from the store.
      setEnd(second)
      onSet?.()
    },
  })

const styles = StyleSheet.create({
  body: { flex: 1 },
  locked: { pointerEvents: 'none' },
})
