import { useNavigation } from '@react-navigation/native'
import { useEffect, useEffectEvent, useLayoutEffect, useRef, useState } from 'react'
import { type ScrollView, StyleSheet, View } from 'react-native'

import { RED_COLOR } from '@/components/basics/theme'
import { HeaderBack } from '@/components/buttons/HeaderBack'
import { HeaderRightButton } from '@/components/buttons/HeaderRightButton'
import { useAction } from '@/components/hooks/useAction'
import { useBackButton } from '@/components/hooks/useBackButton'
import { exitConfirm } from '@/components/page/exitConfirm'
import { Page } from '@/components/page/Page'
import { askBefore } from '@/components/popups/askUser'
import { goBack, type ScreenProps } from '@/core/navigation'
import { tip, tipTop, toast } from '@/core/popup'
import { dispatch } from '@/core/state'
import { translate } from '@/i18n/translate'
import { keyboard } from '@/platform/device/keyboard'
import { useUnitSystem } from '@/screens/recipe-editor/shared/useUnitSystem'
import { type LaneStep, type StepKind, TYPES } from '@/services/recipes/laneSteps'
import { useStore } from '@/store/useStore'

import { PotSetting } from '../pot/PotSetting'
import type { PotValues } from '../pot/potValues'
import { useDeviceDefine } from '../pot/useDeviceDefine'
import { getFinalPreset } from '../program/getFinalPreset'
import { nextNewItemId, stepKey } from '../shared/laneProgram'
import { ActionSelector, type StepAction } from './ActionSelector'
import { FeedBoxSelector } from './FeedBoxSelector'
import { IngredientSelector } from './IngredientSelector'
import { KeyCondition, useKeyCondition } from './KeyCondition'
import { presetChipsOf, rowRulesOf, TIP_LENGTH } from './rowRules'
import { StepBasics } from './StepBasics'
import {
  contentOf,
  descriptionOf,
  finishStep,
  hasChanged,
  openDraft,
  type OpenedStep,
  type StepDraft,
  waitsInVain,
  withKind,
  withPot,
} from './stepDraft'
import { StepRow, SwitchRow } from './StepRows'

/** Builds one step and hands it to the lanes, which place it. */
export function AddOrEditStep({ route: { params } }: ScreenProps<'AddOrEditStep'>) {
  const {
    init: isNew = false,
    item,
    type = TYPES.PROMPT,
    disabled,
    disableRightButton,
    onSave,
    onDelete,
    resetMoveBlockStartIndex,
  } = params
  const record = useStore((state) => state.record)
  const { recipeData, deviceSeasoning, autoSupportList } = useStore(({ recipe }) => recipe)
  const device = useDeviceDefine()
  const unitSystem = useUnitSystem()
  const isImperial = unitSystem === '英制'
  const { isInFront } = useAction()
  const page = useRef<ScrollView>(null)

  const opened: OpenedStep = { item, type, isNew, device, autoSupportList }
  const [draft, setDraft] = useState(() => openDraft(opened))
  const update = (fields: Partial<StepDraft>) => setDraft((before) => ({ ...before, ...fields }))
  const isChanged = hasChanged(draft, opened)
  const keyCondition = useKeyCondition({ draft, onChange: setDraft })
  useEffect(() => () => dispatch({ type: 'record/updateState', payload: { cacheData: {} } }), [])

  const others = (steps: LaneStep[]) => steps.filter((step) => isNew || stepKey(step) !== stepKey(item))
  const own = { data: contentOf(draft) }
  const remaining = getFinalPreset(record.preset, [...others(record.ingredientSteps), own], [...others(record.feedBoxSteps), own])
  const { deviceProduct, supportMultiSpecSum } = recipeData
  const rules = rowRulesOf({ combinationCode: deviceProduct?.combinationCode, supportMultiSpecSum, deviceSeasoning }, record.flatPreset)
  const sources = { rules, unitSystem, chips: presetChipsOf(remaining, rules) }
  const heldBoxes = others(record.feedBoxSteps).flatMap(({ data }) => data?.feedBoxs ?? [])
  const offeredBoxes = (record.feedBoxDefine.enable ? (record.feedBoxDefine.data ?? []) : []).filter(
    ({ feedBoxId }) => !heldBoxes.some((box) => box.feedBoxId === feedBoxId),
  )

  function save() {
    if (!isInFront()) return
    const step = finishStep(draft, opened, isImperial)
    const boxes = step.data?.feedBoxs ?? []
    const rows = [step.data, ...boxes].flatMap((holder) => holder?.ingredients ?? [])
    if (rows.some(({ ingredientQuantity }) => !ingredientQuantity)) return void tipTop(translate('用料用量必须大于0'))
    if (record.feedBoxDefine.shakeConfig && boxes.some(({ optionIndex }) => optionIndex == null))
      return void tipTop(translate('请选择菜盒投菜方式'))
    toast({ type: 'loading', duration: 1 })
    onSave({ ...step, newItemId: nextNewItemId() })
    goBack()
  }

  function discard() {
    if (!isInFront()) return
    resetMoveBlockStartIndex?.()
    goBack()
  }

  function leave() {
    if (!isChanged || disabled) return discard()
    keyboard.dismiss()
    exitConfirm(discard, save)
  }

  function remove() {
    onDelete?.()
    goBack()
  }

  const askToRemove = () =>
    askBefore({
      title: translate('删除步骤'),
      message: translate('是否确定删除本步骤？'),
      yes: { title: translate('确认删除'), color: RED_COLOR, onPress: remove },
    })

  function changePot(pot: PotValues) {
    if (waitsInVain(pot, device)) tip(translate('关火无法使用温控结束条件，请重新选择'))
    setDraft((before) => withPot(before, pot, device))
  }

  useStepHeader({
    title: disabled ? translate('查看步骤') : isNew ? translate('添加') : translate('编辑'),
    saving: disabled ? 'none' : disableRightButton && !isNew && !isChanged ? 'off' : 'on',
    onSave: save,
    onLeave: leave,
  })

  const become = (kind: StepKind) => setDraft(withKind(draft, kind, opened))
  const addBoxes = () => (offeredBoxes.length ? become(TYPES.FEEDBOX) : void tip(translate('无可用菜盒')))
  const isBare = draft.type === TYPES.PROMPT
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
        draft={draft}
        description={descriptionOf(draft, opened, isImperial)}
        tipLength={draft.type === TYPES.ING ? rules.tipLength : TIP_LENGTH}
        onChange={update}
      />
      {draft.type === TYPES.ING && (
        <View style={styles.card}>
          {heading(translate('用料'))}
          {record.ingredientDefine.data?.some(({ name }) => name === 'enableRaiseStirArm') && (
            <SwitchRow
              label={translate('抬起搅拌爪')}
              checked={draft.enableRaiseStirArm === 1}
              onChange={(on) => update({ enableRaiseStirArm: on ? 1 : 0 })}
            />
          )}
          <IngredientSelector
            {...sources}
            rows={draft.rows}
            onChange={(rows) => update({ rows })}
            onRowAdded={() => setTimeout(() => page.current?.scrollToEnd(), 0)}
          />
        </View>
      )}
      {draft.type === TYPES.FEEDBOX && (
        <View style={styles.card}>
          {heading(translate('菜盒'))}
          <FeedBoxSelector {...sources} boxes={draft.boxes} offered={offeredBoxes} onChange={(boxes) => update({ boxes })} />
        </View>
      )}
      {draft.type === TYPES.DEVICE && (
        <View style={styles.card}>
          {heading(translate('锅设置'))}
          <PotSetting values={draft.pot} isImperial={isImperial} onChange={changePot} />
        </View>
      )}
      <KeyCondition draft={draft} onChange={setDraft} />
    </Page>
  )
}

type Header = { title: string; saving: 'on' | 'off' | 'none'; onSave: () => void; onLeave: () => void }

function useStepHeader({ title, saving, onSave, onLeave }: Header) {
  const navigation = useNavigation()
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
  useBackButton(() => {
    onLeave()
    return true
  })
}

const styles = StyleSheet.create({
  content: { gap: 10, paddingVertical: 10 },
  card: { backgroundColor: '#fff' },
})
