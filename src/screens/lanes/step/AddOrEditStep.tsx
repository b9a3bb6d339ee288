/*
 * Runs the editor for a single step. The item from the route is opened once into a fixed starting
 * state, edits collect in a draft of changed fields, and the two merged are the step that the
 * controls show. Saving finishes the draft, checks the amounts and the shaking ways, passes the
 * result to the onSave of the route and goes back. Leaving with changes asks first. The kind of
 * the step decides which card appears, and removing that card turns the step back into a bare
 * prompt.
 */
import { useNavigation } from '@react-navigation/native'
import { useEffect, useEffectEvent, useLayoutEffect, useRef, useState } from 'react'
import { type ScrollView, StyleSheet, View } from 'react-native'

import { HeaderBack } from '@/components/buttons/HeaderBack'
import { HeaderRightButton } from '@/components/buttons/HeaderRightButton'
import { useAction } from '@/components/hooks/useAction'
import { useBackButton } from '@/components/hooks/useBackButton'
import { useLoad } from '@/components/hooks/useLoad'
import { EmptyView } from '@/components/page/EmptyView'
import { exitConfirm } from '@/components/page/exitConfirm'
import { Page } from '@/components/page/Page'
import { askToDelete } from '@/components/popups/askUser'
import { goBack, type ScreenProps } from '@/core/navigation'
import { tip, tipTop, toast } from '@/core/popup'
import { dispatch } from '@/core/state'
import { translate } from '@/i18n/translate'
import { keyboard } from '@/platform/device/keyboard'
import { useUnitSystem } from '@/screens/recipe-editor/shared/useUnitSystem'
import { querySystemSupportSeasons } from '@/services/recipes/ingredients'
import { type LaneStep, type StepKind, TYPES } from '@/services/recipes/laneSteps'
import { useStore } from '@/store/useStore'

import { PotSetting } from '../pot/PotSetting'
import type { PotValues } from '../pot/potValues'
import { useDeviceDefine } from '../pot/useDeviceDefine'
import { ENTER } from '../program/conditions'
import { getFinalPreset } from '../program/getFinalPreset'
import { nextNewItemId, stepKey } from '../shared/laneProgram'
import { potDataAt } from '../timeline/programEdits'
import { ActionSelector, type StepAction } from './ActionSelector'
import { FeedBoxSelector } from './FeedBoxSelector'
import { IngredientSelector } from './IngredientSelector'
import { KeyCondition, useKeyCondition } from './KeyCondition'
import { keepsStarchApart, presetChipsOf, rowRulesOf, TIP_LENGTH } from './rowRules'
import { StepBasics } from './StepBasics'
import {
  contentOf,
  descriptionOf,
  finishStep,
  hasChanged,
  openStep,
  type StepDraft,
  waitsInVain,
  withKind,
  withPot,
  withStart,
} from './stepDraft'
import { StepRow, SwitchRow } from './StepRows'

/** Builds one step and hands it to the lanes, which place it. */
export function AddOrEditStep({ route: { params } }: ScreenProps<'AddOrEditStep'>) {
  // Without init the item counts as an existing step that is being edited. With disabled the
  // screen is for viewing: it has no save button and leaving asks nothing.
  const {
    init: isNew = false,
    item,
    type = TYPES.PROMPT,
    disabled,
    disableRightButton,
    movesLaterSteps,
    onSave,
    onDelete,
    resetMoveBlockStartIndex,
  } = params
  const record = useStore((state) => state.record)
  const { recipeData, autoSupportList, supportEnterKey } = useStore(({ recipe }) => recipe)
  const device = useDeviceDefine()
  const unitSystem = useUnitSystem()
  const isImperial = unitSystem === '英制'
  const { isInFront } = useAction()
  const page = useRef<ScrollView>(null)

  // A recipe whose device has no combination code doesn't count as lacking the key, so its key
  // conditions aren't treated as impossible.
  const lacksKey = Boolean(recipeData.deviceProduct?.combinationCode) && !supportEnterKey
  // Where the later steps move along, the same ones stay before this one.
  const settingsAt = (second: number) => potDataAt(movesLaterSteps ? item.index : second)
  // The initializer runs on the first render alone. This state has to stay fixed, because
  // hasChanged compares the draft with it and finishStep builds on it.
  const [opened] = useState(() => openStep({ item, type, isNew, device, lacksKey, autoSupportList, settingsAt }))
  const [draft, setDraft] = useState<StepDraft>({})
  // Draft fields win over the opened ones, even when set to undefined, which is how an edit can
  // empty a field.
  const step = { ...opened.shown, ...draft }
  // Merging into the previous draft lets several updates in one event add up, where spreading the
  // rendered draft would lose the earlier ones.
  const update = (fields: StepDraft) => setDraft((before) => ({ ...before, ...fields }))
  const isChanged = hasChanged(draft, opened)
  /** The step waits for a key that the device lacks. No control shows that, so "保存" is on without a change, and removes the wait. */
  const waitsForNoKey = lacksKey && [item.startCondition, item.endCondition].includes(ENTER)
  const keyCondition = useKeyCondition({ step, onChange: update })
  // The effect does nothing on mount. Its cleanup empties cacheData in the record when the screen
  // goes away, whichever way it was left.
  useEffect(() => () => dispatch({ type: 'record/updateState', payload: { cacheData: {} } }), [])

  // While an existing step is edited, its stored copy is left out, because own stands for its
  // current state and its amounts would otherwise count twice. A new step isn't stored yet, so
  // nothing is left out.
  const others = (steps: LaneStep[]) => steps.filter((step) => isNew || stepKey(step) !== stepKey(item))
  const own = { data: contentOf(step) }
  // What the preset has left after the other steps and this unsaved one. The chips are built from
  // it, so they follow each edit before saving.
  const remaining = getFinalPreset(record.preset, [...others(record.ingredientSteps), own], [...others(record.feedBoxSteps), own])
  const { deviceProduct, supportMultiSpecSum } = recipeData
  const { deviceSeasoning, missing } = useDeviceSeasoning(step.type === TYPES.ING)
  const rules = rowRulesOf({ combinationCode: deviceProduct?.combinationCode, supportMultiSpecSum, deviceSeasoning }, record.flatPreset)
  const sources = { rules, unitSystem, chips: presetChipsOf(remaining, rules) }
  const heldBoxes = others(record.feedBoxSteps).flatMap(({ data }) => data?.feedBoxs ?? [])
  // A box that another step holds isn't offered: with boxes 1, 2 and 3 and box 2 held elsewhere, 1
  // and 3 remain. Boxes of this step stay in the list, and FeedBoxSelector hides those in use.
  const offeredBoxes = (record.feedBoxDefine.enable ? (record.feedBoxDefine.data ?? []) : []).filter(
    ({ feedBoxId }) => !heldBoxes.some((box) => box.feedBoxId === feedBoxId),
  )

  function save() {
    if (!isInFront()) return
    // The checks below run on the finished step, so they judge exactly what onSave will get.
    const finished = finishStep(draft, opened, isImperial)
    const boxes = finished.data?.feedBoxs ?? []
    // Rows can sit on the step itself or in its boxes, so both are gathered for one check. A box
    // without rows adds none and passes.
    const rows = [finished.data, ...boxes].flatMap((holder) => holder?.ingredients ?? [])
    // A missing amount fails here just like 0.
    if (rows.some(({ ingredientQuantity }) => !ingredientQuantity)) return void tipTop(translate('用料用量必须大于0'))
    // The loose comparison with null catches undefined as well but accepts 0 as a chosen way.
    // Without a shake configuration there is nothing to choose, so the check is skipped.
    if (record.feedBoxDefine.shakeConfig && boxes.some(({ optionIndex }) => optionIndex == null))
      return void tipTop(translate('请选择菜盒投菜方式'))
    toast({ type: 'loading', duration: 1 })
    onSave({ ...finished, newItemId: nextNewItemId() })
    goBack()
  }

  function discard() {
    if (!isInFront()) return
    resetMoveBlockStartIndex?.()
    goBack()
  }

  function leave() {
    // Nothing can be lost here, so the screen closes without a question.
    if (!isChanged || disabled) return discard()
    keyboard.dismiss()
    exitConfirm(discard, save)
  }

  function remove() {
    onDelete?.()
    goBack()
  }

  const askToRemove = () =>
    askToDelete(translate('是否确定删除本步骤？'), remove, { title: translate('删除步骤'), yes: translate('确认删除') })

  function changePot(pot: PotValues) {
    // The tip only informs. The new pot values go into the draft either way.
    if (waitsInVain(pot, device)) tip(translate('关火无法使用温控结束条件，请重新选择'))
    update(withPot(step, pot, device))
  }

  // "off" needs all four: the caller asked for it, the step isn't fresh, nothing has changed and
  // there is no impossible key wait to remove. If one fails, saving is possible.
  useStepHeader({
    title: disabled ? translate('查看步骤') : isNew ? translate('添加') : translate('编辑'),
    saving: disabled ? 'none' : disableRightButton && !opened.isFresh && !isChanged && !waitsForNoKey ? 'off' : 'on',
    onSave: save,
    onLeave: leave,
  })

  const become = (kind: StepKind) => update(withKind(kind, step, opened))
  // With no box left to offer, the step keeps its kind and a tip appears instead of an empty card.
  const addBoxes = () => (offeredBoxes.length ? become(TYPES.FEEDBOX) : void tip(translate('无可用菜盒')))
  const isBare = step.type === TYPES.PROMPT
  // The three kinds of content are offered while the step is a bare prompt, so one card has to be
  // removed before another can be added.
  const choices: (StepAction & { shown?: boolean | null })[] = [
    { shown: isBare && record.ingredientDefine.enable, icon: 'ingredient', title: translate('用料'), onPress: () => become(TYPES.ING) },
    { shown: isBare && record.deviceDefine.enable, icon: 'pot', title: translate('锅设置'), onPress: () => become(TYPES.DEVICE) },
    { shown: isBare && record.feedBoxDefine.enable, icon: 'group', title: translate('菜盒'), onPress: addBoxes },
    { shown: keyCondition.isOffered, icon: 'finish', title: translate('条件'), onPress: keyCondition.ask },
    { shown: !isNew, icon: 'delete', title: translate('删除'), destructive: true, onPress: askToRemove },
  ]
  const actions = choices.filter(({ shown }) => shown)
  const heading = (label: string) => <StepRow isTitle label={label} onRemove={() => become(TYPES.PROMPT)} />

  return (
    <Page scrolls scrollRef={page} contentStyle={styles.content} footer={actions.length > 0 && <ActionSelector actions={actions} />}>
      <StepBasics
        step={step}
        description={descriptionOf(draft, opened, isImperial)}
        tipLength={step.type === TYPES.ING ? rules.tipLength : TIP_LENGTH}
        onChange={update}
        onStart={(index) => update(withStart(index, step, opened))}
      />
      {step.type === TYPES.ING && (
        <View style={styles.card}>
          {heading(translate('用料'))}
          {record.ingredientDefine.data?.some(({ name }) => name === 'enableRaiseStirArm') && (
            <SwitchRow
              label={translate('抬起搅拌爪')}
              checked={step.enableRaiseStirArm === 1}
              onChange={(on) => update({ enableRaiseStirArm: on ? 1 : 0 })}
            />
          )}
          {missing ?? (
            <IngredientSelector
              {...sources}
              rows={step.rows}
              onChange={(rows) => update({ rows })}
              onRowAdded={() => setTimeout(() => page.current?.scrollToEnd(), 0)}
            />
          )}
        </View>
      )}
      {step.type === TYPES.FEEDBOX && (
        <View style={styles.card}>
          {heading(translate('菜盒'))}
          <FeedBoxSelector {...sources} boxes={step.boxes} offered={offeredBoxes} onChange={(boxes) => update({ boxes })} />
        </View>
      )}
      {step.type === TYPES.DEVICE && (
        <View style={styles.card}>
          {heading(translate('锅设置'))}
          <PotSetting values={step.pot} isImperial={isImperial} onChange={changePot} />
        </View>
      )}
      <KeyCondition step={step} onChange={update} />
    </Page>
  )
}

/** Without the machine's list nobody knows which seasonings it can't dispense together. It may not have come with the recipe. */
function useDeviceSeasoning(isNeeded: boolean) {
  const held = useStore(({ recipe }) => recipe.deviceSeasoning)
  const combinationCode = useStore(({ recipe }) => recipe.recipeData.deviceProduct?.combinationCode)
  // The list is fetched just for an ingredient step on a device that keeps starch apart, and only
  // while the store holds none.
  const isMissing = isNeeded && keepsStarchApart(combinationCode) && !held.length
  const { data, emptyType, reload } = useLoad(querySystemSupportSeasons, { combinationCode }, { ready: isMissing })
  // A fetched list goes before the stored one. The placeholder takes the place of the ingredient
  // rows until data is defined, so an empty list counts as arrived and doesn't block the editor.
  return {
    deviceSeasoning: data ?? held,
    missing: isMissing && data === undefined ? <EmptyView type={emptyType} onReloadPress={reload} /> : undefined,
  }
}

/**
 * With "off" the save button is there but disabled, with "none" it is absent.
 */
type Header = { title: string; saving: 'on' | 'off' | 'none'; onSave: () => void; onLeave: () => void }

function useStepHeader({ title, saving, onSave, onLeave }: Header) {
  const navigation = useNavigation()
  // The header is set again only when the title or the saving state changes. The effect events let
  // its buttons still run the newest callbacks. Plain closures would save or compare the draft of
  // an older render.
  const save = useEffectEvent(onSave)
  const leave = useEffectEvent(onLeave)
  useLayoutEffect(() => {
    navigation.setOptions({
      title,
      headerLeft: () => <HeaderBack isModal onBack={() => leave()} />,
      headerRight: () =>
        saving !== 'none' && <HeaderRightButton text={translate('保存')} disable={saving === 'off'} onPress={() => save()} />,
    })
  }, [navigation, title, saving])
  // Back does the same as the header button, including the question about unsaved changes. True
  // marks the press as handled.
  useBackButton(() => {
    onLeave()
    return true
  })
}

const styles = StyleSheet.create({
  content: { gap: 10, paddingVertical: 10 },
  card: { backgroundColor: '#fff' },
})
