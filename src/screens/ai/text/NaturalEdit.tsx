/*
 * Edits a spec's program as text, lets the server read steps from it, and saves it or turns it
 * into lanes. The chef's text and the content shown in the editor are separate states, because the
 * steps tab shows generated lines that must not replace the text. Preview, save and conversion all
 * start from the plain form of the chef's text and first ask the server for a preview. The spec
 * and the text are read from the store once, on opening. WritingArea holds what concerns only the
 * display: font size, scroll position and keyboard.
 */
import { useEffect, useRef, useState } from 'react'
import { ScrollView, StyleSheet, View } from 'react-native'

import { Text } from '@/components/basics/Text'
import {
  ACCENT_TINT_COLOR,
  BORDER2_COLOR,
  HINT_COLOR,
  IS_IOS,
  ONE_PIXEL,
  PAGE_COLOR,
  RED_COLOR,
  TEXT_COLOR,
} from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { Button } from '@/components/buttons/Button'
import { HeaderRightButton } from '@/components/buttons/HeaderRightButton'
import { useAction } from '@/components/hooks/useAction'
import { askBefore } from '@/components/popups/askUser'
import { delay } from '@/core/delay'
import { Failure } from '@/core/Failure'
import { goBack, navigate, replace, type ScreenProps } from '@/core/navigation'
import { confirm, tipShort, toast } from '@/core/popup'
import { dispatch, getState } from '@/core/state'
import { asIs, translate } from '@/i18n/translate'
import { readLaneSteps } from '@/screens/lanes/shared/laneProgram'
import { changeRecipe } from '@/screens/recipe-editor/shared/recipeQueue'
import { getKeyWords, getPreview, saveText, toLaneSteps } from '@/services/recipes/naturalText'
import { isSameId } from '@/services/recipes/ServerId'

import { HeaderMenu, RecipeHeader } from '../writing/RecipeHeader'
import { useBottomInset, useKeyboardHeight } from '../writing/useKeyboardHeight'
import { EDITOR_PADDING, type EditorView } from './editorPage'
import { FontCSSArr, USUAL_FONT_STEP } from './FontCSSArr'
import { LineNumbers } from './LineNumbers'
import { colourKeyWords, editorHtmlToText, previewToStepLines, safeMarkup } from './markup'
import { RichEditor, type RichEditorHandle } from './RichEditor'
import { TextTabs } from './TextTabs'

/** Writes a spec's program as a plain text, shows the steps that the server reads in it, and turns them into lanes. */
export function NaturalEdit({ route }: ScreenProps<'NaturalEdit'>) {
  const { recipeId, title, disabled = false } = route.params
  // Passed as an initializer, so it runs for the first render only and later store changes don't
  // overwrite what is being written.
  const [{ specId, specName, recipeName, text, loadedText }] = useState(readOpened)
  const { run, running } = useAction({ cover: 'toast', tell: 'toast', duration: 1 })

  /** What the chef has written; the step lines are only shown. */
  const [workingText, setWorkingText] = useState(text)
  // What is pushed into the editor. Typing updates workingText alone; write sets both when the
  // content has to be replaced from outside.
  const [shown, setShown] = useState({ content: text, showsSteps: false })
  // Compares with the originally loaded text, not with the one the screen opened with. If the
  // record already holds an edited text, there are changes to save from the start.
  const hasChanges = workingText !== loadedText
  function write(content: string) {
    setWorkingText(content)
    setShown({ content, showsSteps: false })
  }
  useEffect(() => toast({ duration: 2 }), [])

  // Derived from workingText and not from what is shown, so saving from the steps tab still sends
  // the chef's text.
  const content = editorHtmlToText(workingText)

  // Shows the steps for the current text. Lines that the server couldn't read are told in a popup,
  // which doesn't hold up the rest.
  const onPreview = () =>
    run(async (wait) => {
      const preview = await wait(getPreview({ content }))
      tellUnread(preview?.messageList)
      const stepLines = previewToStepLines(preview?.stepList)
      // A code other than 0 becomes null here and doesn't throw, so the missing key words cost the
      // colouring and not the steps.
      const keyWords = await wait(getKeyWords({ content: stepLines }).then(({ code, data }) => (code === 0 ? data : null)))
      setShown({ content: colourKeyWords(stepLines, keyWords), showsSteps: true })
    })

  // Saves the text together with a fresh preview of that same text, then leaves the screen.
  const onSubmit = () =>
    void run(
      async (wait) => {
        const preview = await wait(getPreview({ content }))
        // The write goes through changeRecipe under the recipe's id. Content and preview come from
        // the same render, so they belong together.
        const saving = changeRecipe(recipeId, () => saveText({ recipeId, specId, content, preview }))
        const show = () => void dispatch({ type: 'home/updateRecipeList', payload: { recipeItem: { recipeId } } })
        // Attached before the await and for both outcomes: a failed save throws below, and the
        // recipe list is to be updated then too.
        saving.then(show, show)
        await wait(saving)
        toast({ type: 'success', title: translate('保存成功'), duration: 1.5 })
        // As long as the success toast of 1.5 seconds. The action is still running meanwhile,
        // which keeps the editor read-only until the screen closes.
        await wait(delay(1500))
        goBack()
      },
      { title: translate('正在保存') },
    )

  // Opens the lanes in place of this screen. An unchanged text needs no conversion; a changed one
  // is converted by the server and put into the record first.
  function onChangeToGraph() {
    if (!hasChanges) return replace('RecipeRecord', { recipeId, title, disableRightButton: true })
    void run(async (wait) => {
      const preview = await wait(getPreview({ content }))
      // Keeps the whole envelope, as the code and the message are needed below as well as the
      // data.
      const { answer } = await wait(
        toLaneSteps({ recipeId, specId, steps: preview?.stepList ?? [] }).then((envelope) => ({ answer: envelope })),
      )
      // A refusal by the server is explained in a popup, and the user stays here with the text
      // intact.
      if (answer.code !== 0) return tellNotConverted(answer.msg || translate('请求失败'))
      // Success without any steps counts as a failure, since there would be nothing to read into
      // lanes.
      if (!answer.data) throw new Failure()
      // The record must hold the new lanes and the text before the screen is replaced. Only text
      // is set from the editor, not textOri, which readOpened uses as the measure for changes.
      dispatch({ type: 'record/save', payload: { ...readLaneSteps(answer.data), specId } })
      dispatch({ type: 'record/updateState', payload: { text: workingText } })
      replace('RecipeRecord', { recipeId, title, disableRightButton: false })
    })
  }

  // On the steps tab only the displayed lines go; the chef's text remains and returns with the
  // text tab. On the text tab the text itself becomes empty, which counts as a change unless it
  // was loaded empty.
  function clear() {
    if (shown.showsSteps) setShown({ content: '', showsSteps: true })
    else write('')
    tipShort(translate('清空成功'))
  }
  const clearText = () =>
    askBefore({
      title: translate('清空提示'),
      message: translate('是否清空全部文本内容?'),
      yes: { title: translate('确认清空'), color: RED_COLOR, onPress: clear },
    })

  // Asks about unsaved changes before going back, but not on a disabled screen, where nothing can
  // be saved. The confirming button needs no goBack of its own, because onSubmit ends with one.
  function leave() {
    if (!hasChanges || disabled) return goBack()
    confirm({
      title: translate('保存提示'),
      message: translate('你有新的内容未保存，是否保存并退出？'),
      buttons: [
        { title: translate('直接退出'), color: HINT_COLOR, onPress: goBack },
        { title: translate('确认保存'), onPress: onSubmit },
      ],
    })
  }

  // Each tab reacts only when it isn't already showing. Pressing the steps tab twice thus sends no
  // second preview, and returning to the text tab puts workingText back into the editor.
  return (
    <View style={styles.screen}>
      <RecipeHeader recipeName={recipeName} specName={specName} onBack={leave}>
        {!disabled && (
          <>
            <HeaderRightButton text={translate('保存')} disable={!hasChanges} onPress={onSubmit} />
            <HeaderMenu
              buttons={[
                { title: translate('泳道'), icon: 'bars', onPress: onChangeToGraph },
                { title: translate('样例'), icon: 'list', onPress: () => navigate('NaturalExample', { disableRightButton: false }) },
                { title: translate('清空'), icon: 'delete', onPress: clearText },
              ]}
            />
          </>
        )}
      </RecipeHeader>
      <TextTabs
        showsSteps={shown.showsSteps}
        onText={() => shown.showsSteps && write(workingText)}
        onPreview={() => !shown.showsSteps && onPreview()}
      />
      {/* Read-only during a save: the toast doesn't cover the keyboard, and what is typed then wouldn't be saved. */}
      <WritingArea shown={shown} readOnly={disabled || shown.showsSteps || running} onChange={setWorkingText} />
    </View>
  )
}

/** The spec and the text that were loaded for this screen. What is loaded later is for others. */
function readOpened() {
  // Takes a snapshot without subscribing to the store.
  const { record, recipe } = getState()
  const { recipeName, recipeSpecs } = recipe?.recipeData ?? {}
  // The record's spec goes before the recipe's current one. If no spec matches the id, the name
  // stays undefined.
  const specId = record?.specId ?? recipe?.currentSpec.specId
  const specName = recipeSpecs?.find((spec) => isSameId(spec.specId, specId))?.specName
  // Both texts pass through the same conversion, so a difference made by it alone doesn't look
  // like an edit.
  return { specId, specName, recipeName, text: safeMarkup(record?.text ?? ''), loadedText: safeMarkup(record?.textOri ?? '') }
}

type AreaProps = { shown: { content: string }; readOnly: boolean; onChange: (content: string) => void }

/** The editor with its font sizes, and on iOS its line numbers. */
function WritingArea(props: AreaProps) {
  const editor = useRef<RichEditorHandle>(null)
  const [fontStep, setFontStep] = useState(USUAL_FONT_STEP)
  // Starts one pixel higher than the padding, which leaves a text height of 1. Rounded up by
  // LineNumbers, that gives the number 1 before the editor has reported its size.
  const [view, setView] = useState<EditorView>({ height: 2 * EDITOR_PADDING + 1, scrollTop: 0 })
  // An open keyboard hides the font size bar and, on iOS, brings up the button that closes it.
  const hasKeyboard = useKeyboardHeight() > 0
  const bottomInset = useBottomInset()
  // The index can't leave the table, because each font button is disabled at its end, 0 or the
  // last step.
  const font = FontCSSArr[fontStep]!
  const onMinus = () => setFontStep(fontStep - 1)
  const onPlus = () => setFontStep(fontStep + 1)
  const onCloseKeyboard = () => editor.current?.dismissKeyboard()

  // The gutter lies outside the editor's own scrolling. Its top margin is the padding less the
  // scrolled distance, so the numbers move along with the text.
  return (
    <View style={[styles.screen, { paddingBottom: bottomInset }]}>
      <View style={styles.paper}>
        {IS_IOS && (
          <LineNumbers textHeight={view.height - 2 * EDITOR_PADDING} font={font} style={{ marginTop: EDITOR_PADDING - view.scrollTop }} />
        )}
        <View style={styles.screen}>
          <RichEditor {...props} ref={editor} fontStep={fontStep} onView={IS_IOS ? setView : undefined} />
        </View>
        {IS_IOS && hasKeyboard && (
          <TrackedTouchable onPress={onCloseKeyboard} style={styles.closeKeyboard}>
            <Text style={styles.label}>↓</Text>
          </TrackedTouchable>
        )}
      </View>
      {!hasKeyboard && (
        <View style={styles.footer}>
          <Text style={[styles.label, styles.footerTitle]}>{translate('字号')}</Text>
          <Button type="ghost" title={asIs('A-')} disabled={fontStep === 0} onPress={onMinus} wrapperStyle={styles.fontButton} />
          <Text style={[styles.label, styles.fontSize]}>{font.fontSize}</Text>
          <Button
            type="ghost"
            title={asIs('A+')}
            disabled={fontStep === FontCSSArr.length - 1}
            onPress={onPlus}
            wrapperStyle={styles.fontButton}
          />
        </View>
      )}
    </View>
  )
}

/**
 * Tells which lines weren't understood. Null and blank entries are dropped, so [" a ", null, " "]
 * leaves just "a", and without a remaining line no popup appears.
 */
function tellUnread(messageList?: (string | null)[] | null) {
  const lines = (messageList ?? []).map((line) => line?.trim()).filter(Boolean)
  if (!lines.length) return
  confirm({
    title: translate('未识别文本'),
    message: (
      <ScrollView style={[styles.box, styles.unread]}>
        <Text style={styles.boxText}>{lines.join('\n')}</Text>
      </ScrollView>
    ),
    maskClosable: false,
    backCancelable: false,
    buttons: [{ title: translate('知道了') }],
  })
}

/**
 * Shows the reason with a single button; it changes neither the text nor the record.
 */
const tellNotConverted = (reason: string) =>
  void confirm({
    title: translate('温馨提示'),
    message: (
      <View style={[styles.box, styles.warning]}>
        <Text style={styles.boxText}>{reason}</Text>
      </View>
    ),
    buttons: [{ title: translate('返回') }],
  })

/**
 * The paper clips its overflow: once scrolled past the padding the gutter has a negative margin,
 * and its upper numbers would otherwise run over the tabs.
 */
const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: '#fff' },
  paper: { flex: 1, flexDirection: 'row', overflow: 'hidden' },
  label: { color: TEXT_COLOR, fontSize: 15 },
  closeKeyboard: {
    position: 'absolute',
    right: 12,
    bottom: 8,
    width: 44,
    height: 32,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 16,
    backgroundColor: PAGE_COLOR,
  },
  footer: {
    flexDirection: 'row',
    alignItems: 'center',
    paddingVertical: 10,
    paddingHorizontal: 16,
    borderTopWidth: ONE_PIXEL,
    borderTopColor: BORDER2_COLOR,
  },
  footerTitle: { flex: 1 },
  fontButton: { width: 60, height: 36 },
  fontSize: { width: 52, textAlign: 'center' },
  box: { marginTop: 20, marginHorizontal: 18, borderRadius: 8 },
  unread: { maxHeight: 150, backgroundColor: PAGE_COLOR },
  warning: { backgroundColor: ACCENT_TINT_COLOR },
  boxText: { padding: 12, color: TEXT_COLOR, fontSize: 14, lineHeight: 21 },
})
