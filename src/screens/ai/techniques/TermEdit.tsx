/*
 * Edits a technique in a form and sends it to the server, as a new one or over the stored one.
 * `TermEdit` gets the technique first and only then mounts `TermForm`, which copies it into state
 * and compares with that copy to detect changes. Each step card writes back into the shared list
 * of steps, whose settings are chosen on another screen that answers through a callback. Saving
 * checks the form, sends the steps that have settings, then calls `onSaveCB` and goes back; after
 * a save with an unknown outcome, the next try first looks for the technique on the server.
 */
import { type Dispatch, memo, type SetStateAction, useRef, useState } from 'react'
import { StyleSheet, type TextInputProps, View } from 'react-native'

import { Icon } from '@/components/basics/Icon'
import { Text } from '@/components/basics/Text'
import { CARD, CHEVRON_COLOR, HINT_COLOR, PAGE_COLOR, RED_COLOR, SECONDARY_COLOR, TEXT_COLOR } from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { Button } from '@/components/buttons/Button'
import { HeaderRightButton } from '@/components/buttons/HeaderRightButton'
import { FormRow, FormRows } from '@/components/forms/FormRow'
import { TextInput } from '@/components/forms/TextInput'
import { TextRow } from '@/components/forms/TextRow'
import { useAction } from '@/components/hooks/useAction'
import { useLoad } from '@/components/hooks/useLoad'
import { SortableList } from '@/components/lists/SortableList'
import { CustomHeader } from '@/components/page/CustomHeader'
import { EmptyView } from '@/components/page/EmptyView'
import { Page } from '@/components/page/Page'
import { useExitQuestion } from '@/components/page/useExitQuestion'
import { isEqual } from '@/core/isEqual'
import { goBack, navigate, type ParamsOf, type ScreenProps } from '@/core/navigation'
import { confirm, tipTop } from '@/core/popup'
import type { Translated } from '@/core/translated'
import { translate } from '@/i18n/translate'
import { growWithText } from '@/platform/views/growWithText'
import type { UnitSystem } from '@/screens/recipe-editor/shared/units'
import { useUnitSystem } from '@/screens/recipe-editor/shared/useUnitSystem'
import { dataOf } from '@/services/http/dataOf'
import { mayHaveHappened } from '@/services/http/failures'
import {
  type GlossaryCategory,
  type GlossaryLevel,
  type GlossaryTerm,
  requestGlossaryDetails,
  requestGlossaryList,
  requestSaveGlossary,
  type SavedTerm,
  TECHNIQUE_COMBINATION_CODE,
  type TermStep,
} from '@/services/recipes/glossary'
import type { ServerId } from '@/services/recipes/ServerId'
import { useMerchantId } from '@/store/useMerchantId'

import { termVarDisplayText } from '../stepSettings/termVars'
import { FormScroll } from '../writing/FormScroll'
import { isSet, settingsOf, stepTitle } from './termSteps'

/**
 * Shared by all new forms, so it must not be mutated; the form changes steps by copying them. The
 * one empty step gives the list a card to start with.
 */
const NEW_TERM: GlossaryTerm = { id: '', steps: [{}] }
const MAX_LENGTH = 100
const FOOTER_HEIGHT = 68

/** Makes a technique or edits one. There is no form before the stored technique has come, as it would be saved over it. */
export function TermEdit({ route: { params } }: ScreenProps<'TermEdit'>) {
  const { termId = '' } = params
  // An empty id stands for a new technique, for which there is nothing to request.
  const { data, loading, reload } = useLoad(requestGlossaryDetails, termId, { ready: termId !== '' })
  const term = termId === '' ? NEW_TERM : data
  if (term) return <TermForm {...params} term={term} />
  return (
    <Page header={<CustomHeader title={translate('技法库')} />}>
      <EmptyView type={loading ? 'loading' : 'reload'} onReloadPress={reload} />
    </Page>
  )
}

function TermForm({ term, termId = '', level, recipeId, onSaveCB }: ParamsOf<'TermEdit'> & { term: GlossaryTerm }) {
  const merchantId = useMerchantId()
  const unitSystem = useUnitSystem()
  const { run } = useAction({ cover: 'toast', title: translate('保存中') })
  // Keeps the form as it was at mount. It is both the start of the fields and the measure for
  // `isChanged`, so it must not follow later renders.
  const [stored] = useState(() => formOf(term))
  const [name, setName] = useState(stored.name)
  const [category, setCategory] = useState(stored.category)
  const [description, setDescription] = useState(stored.description)
  const [steps, setSteps] = useState(stored.steps)
  const [isArranging, setArranging] = useState(false)

  /** A new technique whose answer was lost. If it was stored all the same, the next save goes to it. */
  const lost = useRef<SavedTerm>(undefined)
  const save = () =>
    void run(async (wait) => {
      // The id is settled in order: the technique being edited, then one that a lost save turns
      // out to have created, and otherwise '' for a new one. The search runs only after a lost
      // save, and the steps without settings are left out here, not in the form.
      const sent: SavedTerm = {
        id: termId || (lost.current && (await wait(findStored(lost.current, level)))) || '',
        combinationCode: TECHNIQUE_COMBINATION_CODE,
        name,
        categoryId: category?.id,
        description,
        steps: steps.filter(isSet),
        params: term.params ?? [],
        constType: false,
        ...(level === 'merchant' ? { merchantId } : { recipeId }),
      }
      // The promise is kept so that two can listen to it: the `catch` notes a save that may have
      // gone through, while `wait` still gets the same failure. What was sent is remembered, not
      // the form, as the user may edit further before the next try. On a failure the two calls
      // below are skipped and the form stays open.
      const answer = requestSaveGlossary(sent)
      answer.catch((failure) => void (mayHaveHappened(failure) && (lost.current = sent)))
      await wait(answer)
      onSaveCB?.()
      goBack()
    })
  // Holds the first thing that is lacking, or `false`. The name goes first: an empty form asks for
  // the name, and once that is there, for a step with settings.
  const missing = name ? !steps.some(isSet) && translate('请填写{{title}}', { title: translate('步骤设置') }) : translate('请填写技法名称')
  function checkAndSave() {
    if (missing) return tipTop(missing)
    // Asks only when written text would be lost. A step with neither note nor settings is dropped
    // silently, while one with a note but no settings needs a confirmation.
    if (!steps.some((step) => step.notes && !isSet(step))) return save()
    // The second button has no handler, so choosing it saves nothing and leaves the steps as they
    // are.
    confirm({
      title: translate('温馨提示'),
      message: translate('有技法步骤未设置具体参数，保存后将自动删除此步骤'),
      buttons: [{ title: translate('继续保存'), color: SECONDARY_COLOR, onPress: save }, { title: translate('编辑步骤') }],
    })
  }
  // Categories are compared by id alone, so a different name for the same category is no change.
  const isChanged = !isEqual({ name, category: category?.id, description, steps }, { ...stored, category: stored.category?.id })
  const leave = useExitQuestion(isChanged, checkAndSave)
  /** Steps that are on their way out of the list, and still among `steps`. */
  const leaving = useRef(new Set<TermStep>())
  // Steps are told apart by object identity, so two empty ones still count as two. With steps A
  // and B, deleting A is allowed and notes it as leaving; deleting B while A is still in `steps`
  // is then refused, as nothing would remain.
  function mayDeleteStep(step: TermStep) {
    const leavesOne = steps.some((other) => other !== step && !leaving.current.has(other))
    if (leavesOne) leaving.current.add(step)
    else tipTop(translate('至少添加一项'))
    return leavesOne
  }

  const header = (
    <CustomHeader title={translate('技法库')} onBack={leave}>
      <HeaderRightButton text={translate('保存')} disable={Boolean(missing)} onPress={checkAndSave} />
    </CustomHeader>
  )
  // Adding is offered only outside the arranging mode. Each press appends a new object, which the
  // identity check in `mayDeleteStep` depends on.
  const footer = isArranging ? (
    <Button type="soft" title={translate('退出调整')} onPress={() => setArranging(false)} wrapperStyle={styles.fill} />
  ) : (
    <>
      <Button type="soft" title={translate('调整步骤')} onPress={() => setArranging(true)} wrapperStyle={styles.fill} />
      <Button type="plain" title={translate('添加步骤')} onPress={() => setSteps([...steps, {}])} wrapperStyle={styles.fill} />
    </>
  )

  // Techniques of the level `recipe` get no category row. The list is sorted and deleted from only
  // while `isArranging` is set, and hands its new order straight to `setSteps`.
  return (
    <Page header={header} footer={footer} footerStyle={styles.footer}>
      <FormScroll footerHeight={FOOTER_HEIGHT} endRoom={300}>
        <FormRows>
          <TextRow
            isRequired
            label={translate('技法')}
            placeholder={translate('请填写技法名称')}
            maxLength={MAX_LENGTH}
            value={name}
            onChange={setName}
          />
          {level !== 'recipe' && (
            <FormRow
              label={translate('分类')}
              value={category?.name ?? ''}
              onPress={() => navigate('TermTypeGroups', { category, categoryType: 'merchant', onSelect: setCategory })}
            />
          )}
          <NoteRow label={translate('备注')} placeholder={translate('填写备注')} value={description} onChangeText={setDescription} />
        </FormRows>
        <View style={styles.steps}>
          <Text style={styles.stepsTitle}>
            <Text style={styles.star}>* </Text>
            {translate('技法步骤')}
            <Text style={styles.hint}> {translate('（至少添加一项）')}</Text>
          </Text>
          <SortableList
            id="TermStep"
            data={steps}
            editable={isArranging}
            onSort={setSteps}
            shouldDeleteByItem={mayDeleteStep}
            renderItem={(step, position) => <StepCard step={step} position={position} unitSystem={unitSystem} setSteps={setSteps} />}
          />
        </View>
      </FormScroll>
    </Page>
  )
}

/** The id of a new technique that was sent, where the server has it. */
async function findStored(sent: SavedTerm, level: GlossaryLevel): Promise<ServerId | undefined> {
  const { id: known, name, merchantId, recipeId } = sent
  // Set when an earlier retry had already found the technique and its save was lost as well; then
  // no search is needed.
  if (known) return known
  // Looks at a single page of at most 999 rows. A technique beyond it isn't found, and the caller
  // then sends it as new.
  const page = dataOf(await requestGlossaryList({ merchantId, recipeId, glossaryLevel: level, page: 0, size: 999 }))
  // A name isn't unique, so each namesake's details are requested, one after the other, until the
  // content matches too. Without a match the result is undefined.
  for (const { id } of page?.list?.filter((row) => row.name === name) ?? []) {
    const stored = dataOf(await requestGlossaryDetails(id))
    if (stored && contentOf(stored) === contentOf(sent)) return id
  }
}

/**
 * Settings are compared by their stored texts, and a missing text counts as an empty one, so a
 * server that returns null for '' still matches. Category and params play no part.
 */
const contentOf = ({ description, steps }: GlossaryTerm) =>
  JSON.stringify([description || '', steps?.map((step) => [step.notes || '', settingsOf(step).map(({ format }) => format)])])

type Form = { name: string; category?: GlossaryCategory; description: string; steps: TermStep[] }

/**
 * Missing texts become '' and missing steps an empty list, so the fields start out equal to the
 * baseline. Only a null or undefined category id means no category; 0 would be kept.
 */
const formOf = ({ name, categoryId, categoryName, description, steps }: GlossaryTerm): Form => ({
  name: name ?? '',
  category: categoryId == null ? undefined : { id: categoryId, name: categoryName },
  description: description ?? '',
  steps: steps ?? [],
})

type StepProps = { step: TermStep; position: number; unitSystem: UnitSystem; setSteps: Dispatch<SetStateAction<TermStep[]>> }

/**
 * Typing a note replaces only the object of its own step. The other cards get the same props as
 * before, `setSteps` being stable, and `memo` skips them.
 */
const StepCard = memo(function StepCard({ step, position, unitSystem, setSteps }: StepProps) {
  // Works on the current list and not on the one from this render, as the settings screen calls
  // back later and changes made to other steps meanwhile must survive.
  const change = (fields: TermStep) => setSteps((steps) => steps.map((other, at) => (at === position ? { ...other, ...fields } : other)))
  const lines = settingsOf(step).map((variable) => termVarDisplayText(variable, unitSystem))
  return (
    <>
      <NoteRow
        label={stepTitle(position)}
        placeholder={translate('请填写说明')}
        value={step.notes ?? ''}
        onChangeText={(notes) => change({ notes })}
      />
      <TrackedTouchable
        onPress={() => navigate('TermStepSettings', { step: step.fixVars, onSaveCB: (fixVars) => change({ fixVars }) })}
        style={styles.settings}
      >
        <Text style={[styles.lines, !lines.length && styles.unset]}>{lines.length ? lines.join('\n') : translate('步骤设置')}</Text>
        <Icon name="chevron-right" size={14} color={CHEVRON_COLOR} />
      </TrackedTouchable>
    </>
  )
})

/**
 * `input` is spread after the defaults, so a caller can override the length limit or the
 * placeholder colour, but not the style, which comes last.
 */
const NoteRow = ({ label, ...input }: TextInputProps & { label: Translated }) => (
  <FormRow label={label}>
    <TextInput
      multiline
      aria-label={label}
      maxLength={MAX_LENGTH}
      placeholderTextColor={HINT_COLOR}
      {...input}
      style={[styles.note, growWithText]}
    />
  </FormRow>
)

const styles = StyleSheet.create({
  fill: { flex: 1 },
  footer: { flexDirection: 'row', gap: 12 },
  note: {
    alignSelf: 'stretch',
    paddingTop: 6,
    paddingBottom: 6,
    paddingHorizontal: 0,
    color: TEXT_COLOR,
    fontSize: 15,
    lineHeight: 20,
    textAlign: 'right',
  },
  steps: { ...CARD, paddingHorizontal: 16 },
  stepsTitle: { paddingVertical: 15, color: TEXT_COLOR, fontSize: 15, fontWeight: 'bold' },
  star: { color: RED_COLOR },
  hint: { color: HINT_COLOR, fontSize: 12, fontWeight: 'normal' },
  settings: {
    minHeight: 44,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    marginBottom: 16,
    paddingVertical: 10,
    paddingHorizontal: 12,
    borderRadius: 8,
    backgroundColor: PAGE_COLOR,
  },
  lines: { flex: 1, color: SECONDARY_COLOR, fontSize: 14, lineHeight: 22 },
  unset: { color: HINT_COLOR },
})
