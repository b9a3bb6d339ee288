/*
 * Loads a recipe for writing and then hands it to an inner editor, which owns the work until the
 * screen is left. Generated, photographed, prompted and earlier texts all enter the draft through
 * the one `change` of `useAiHooks`, so the draft alone tells what is unsaved. Three activities can
 * block input: a generation, a save or lane action, and the reading of a photo. The prompt panel
 * and the bottom bar take turns at the foot of the screen. Saving, entering the lanes and leaving
 * each look at the draft first to see whether the user must be asked.
 */
import { useEffect, useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { FILL, SECONDARY_COLOR } from '@/components/basics/theme'
import { HeaderRightButton } from '@/components/buttons/HeaderRightButton'
import { useIsInFront } from '@/components/hooks/useIsInFront'
import { useLoad } from '@/components/hooks/useLoad'
import { EmptyView } from '@/components/page/EmptyView'
import { exitConfirm } from '@/components/page/exitConfirm'
import { Page } from '@/components/page/Page'
import { askUser } from '@/components/popups/askUser'
import { goBack, navigate, type ParamsOf, type ScreenProps } from '@/core/navigation'
import { confirm } from '@/core/popup'
import { translate } from '@/i18n/translate'
import { keyboard } from '@/platform/device/keyboard'
import { Refusal } from '@/services/http/failures'
import type { AiRecipe } from '@/services/recipes/aiRecipe'

import { PromptPanel } from '../prompt/PromptPanel'
import { HeaderMenu, RecipeHeader } from '../writing/RecipeHeader'
import { StreamedText } from '../writing/StreamedText'
import { useBottomInset } from '../writing/useKeyboardHeight'
import { earlierVersion, wholeText } from './aiDraft'
import { BottomBar } from './BottomBar'
import { EditingArea } from './EditingArea'
import { HistoryPopup } from './HistoryPopup'
import { ImageIdentifyUpload } from './ImageIdentifyUpload'
import { openWriting, type Writing } from './openWriting'
import { useAiHooks } from './useAiHooks'
import { useHistory } from './useHistory'
import { useImageIdentify } from './useImageIdentify'

/**
 * Writes a spec's recipe in words, from a photo or from a taste. Nothing can be written before the stored recipe has come, and one that
 * the server refuses is left again.
 */
export function NaturalEditor({ route: { params } }: ScreenProps<'NaturalEditor'>) {
  // `look` keeps `cType` and `disabled` out of the load's arguments, since they only affect how
  // the editor appears.
  const { recipeId, specId, initText, ...look } = params
  const [isRefused, setRefused] = useState(false)
  // Notes whether the server refused before throwing on, so that `useLoad` still sees the failure
  // and can report it.
  const open = (asked: Parameters<typeof openWriting>[0]) =>
    openWriting(asked).catch((failure) => {
      // Set anew at each failure: a refusal followed by a failed connection counts as no refusal,
      // and the screen stays with its reload button.
      setRefused(failure instanceof Refusal)
      throw failure
    })
  const { data, failed, emptyType, reload } = useLoad(
    open,
    { recipeId, specId, initText },
    { tell: 'toast', duration: 3, fallback: translate('服务异常') },
  )
  // Waits until this screen is in front, because `goBack` would otherwise act on whatever screen
  // lies above it.
  const isLost = useIsInFront() && !data && failed && isRefused
  // Going back is a side effect and so can't happen during the render.
  useEffect(() => {
    if (isLost) goBack()
  }, [isLost])

  if (data) return <Editor opened={data} {...look} />
  return (
    <Page
      background="#fff"
      header={<RecipeHeader>{!look.disabled && <HeaderRightButton text={translate('保存')} disable />}</RecipeHeader>}
    >
      <EmptyView type={emptyType} onReloadPress={reload} />
    </Page>
  )
}

/**
 * `opened` is needed from the first render on, as the hooks below seed their state with it.
 */
type Props = Pick<ParamsOf<'NaturalEditor'>, 'cType' | 'disabled'> & { opened: Writing }

function Editor({ opened, cType, disabled = false }: Props) {
  // State keeps the first value, so ids and names stay the same even if `opened` is passed anew.
  const [{ recipeId, recipeName, deviceType, specId, specName }] = useState(opened)
  const ai = useAiHooks(opened)
  const { draft, change } = ai
  // The text that was read replaces the recipe as one whole text, so the three sections are no
  // longer what is shown.
  const photo = useImageIdentify((text) => change(wholeText(text)))
  const { imageIdentifying, runIdentifyImage, abortImageIdentifying } = photo
  const history = useHistory(specId)
  const bottomInset = useBottomInset()

  // `searched` means that the panel has started a search: it expands and the editing area is
  // hidden. In `open` both are visible.
  const [prompt, setPrompt] = useState<'closed' | 'open' | 'searched'>('closed')
  const [lastType, setLastType] = useState<string>()
  // Compared during the render, so that the panel is there without a frame in between. `lastType`
  // starts undefined, so arriving with 'AI' opens the panel once; later renders with the same
  // `cType` leave it closed if the user has closed it. Recording the type first is what ends the
  // repeated render.
  if (cType !== lastType) {
    setLastType(cType)
    if (cType === 'AI' && !disabled) setPrompt('open')
  }
  const closePrompt = () => setPrompt('closed')

  // `running` covers saving and entering the lanes, `generating` only the AI's answer.
  const isBusy = ai.generating || ai.running || imageIdentifying
  // An open prompt also counts as not idle: saving and the menu are disabled until it closes.
  const isIdle = !isBusy && prompt === 'closed'

  async function saveAndLeave() {
    keyboard.dismiss()
    // A photo that was picked earlier may have begun to be read while the question was open.
    abortImageIdentifying()
    // `save` gives false when the user declines or the request fails; the editor then stays with
    // its draft.
    if (await ai.save()) goBack()
  }
  // Undoes one layer at a time: a press during a photo only stops the photo, the next closes the
  // prompt, and only then is the screen left. The question comes up just for a touched draft, and
  // its second callback saves before going.
  function leave() {
    if (imageIdentifying) return abortImageIdentifying()
    if (prompt !== 'closed') return closePrompt()
    if (!draft.isTouched) return goBack()
    keyboard.dismiss()
    exitConfirm(goBack, () => void saveAndLeave())
  }
  // Without changed steps or preparations the lanes are entered directly. Otherwise the user may
  // go in with the unsaved text left aside, or save first. `hasAsked` spares them a second
  // question about replacing the lanes, and a failed save doesn't lead on to them.
  function askForLanes() {
    if (!draft.isUpdateContent) return ai.enterLanes()
    confirm({
      title: translate('温馨提示'),
      message: translate('保存后步骤将同步到泳道，确认保存？'),
      buttons: [
        { title: translate('直接进入'), color: SECONDARY_COLOR, onPress: () => void ai.enterLanes() },
        { title: translate('保存并进入'), onPress: () => void ai.save({ hasAsked: true }).then((isSaved) => isSaved && ai.enterLanes()) },
      ],
    })
  }
  // Asks only if the user's own writing would be lost. After a look at row 2 the draft is touched
  // but its `recordId` is 2, so row 3 opens without a question. Typing resets the id to -1, and
  // the next preview asks again.
  async function preview(version: AiRecipe, recordId: number) {
    const isWritten = draft.isTouched && draft.recordId < 0
    const question = translate('预览后，未保存的内容将被替换，是否继续？')
    if (isWritten && !(await askUser(translate('温馨提示'), question, translate('继续')))) return
    // The draft changes before the popup closes; after a refusal neither happens and the list
    // stays open.
    change(earlierVersion(version, recordId))
    history.setShow(false)
  }

  // The editing area is hidden rather than removed, so its state outlasts a search or a photo.
  // While busy, a cover above it takes the touches. The panel's search callback leaves `closed` as
  // it is, so a late report can't reopen a panel that was shut.
  return (
    <View style={styles.screen}>
      <RecipeHeader recipeName={recipeName} specName={specName} onBack={leave}>
        {disabled ? (
          <HeaderRightButton
            type="text"
            text={translate('查看泳道')}
            onPress={() => navigate('RecipeRecord', { recipeId, title: recipeName, disabled })}
          />
        ) : (
          <>
            <HeaderRightButton text={translate('保存')} disable={!isIdle} onPress={saveAndLeave} />
            <HeaderMenu
              disabled={!isIdle}
              buttons={[
                { title: translate('泳道'), icon: 'bars', onPress: askForLanes },
                { title: translate('编辑记录'), icon: 'clock', onPress: () => history.setShow(true) },
              ]}
            />
          </>
        )}
      </RecipeHeader>

      <View style={[styles.fill, { paddingBottom: bottomInset }]}>
        <View style={prompt === 'searched' || imageIdentifying ? styles.hidden : styles.fill}>
          <EditingArea draft={draft} viewOnly={disabled} isBusy={isBusy} onChange={change} onUse={closePrompt} />
          {isBusy && <View style={styles.cover} />}
        </View>
        {imageIdentifying && <StreamedText text={photo.text} />}
        {prompt !== 'closed' && (
          <PromptPanel
            deviceType={deviceType}
            isExpanded={prompt === 'searched'}
            set_isStartAISearch={(isStarted) => setPrompt((now) => (now === 'closed' ? now : isStarted ? 'searched' : 'open'))}
            onSave={(text) => change(wholeText(text))}
            onClose={closePrompt}
          />
        )}
        {prompt === 'closed' && !disabled && (
          <BottomBar
            isIdle={isIdle}
            isWriting={ai.generating || imageIdentifying}
            onTechniques={() => navigate('TermList', { recipeId })}
            onPhoto={runIdentifyImage}
            onPrompt={() => setPrompt('open')}
            onGenerate={ai.generate}
            onStop={imageIdentifying ? abortImageIdentifying : ai.stopGenerating}
          />
        )}
        {imageIdentifying && (
          <ImageIdentifyUpload
            uri={photo.uri}
            uploading={photo.uploading}
            progress={photo.uploadProgress}
            onClose={abortImageIdentifying}
          />
        )}
      </View>

      <HistoryPopup
        show={history.show}
        recipeName={recipeName}
        specName={specName}
        recordList={history.recordList}
        emptyType={history.emptyType}
        onReload={history.reload}
        selectedRecordId={draft.recordId}
        onSelect={preview}
        onClose={() => history.setShow(false)}
      />
    </View>
  )
}

/**
 * `cover` fills the area's wrapper and not the screen, so the header and the stop button stay
 * reachable.
 */
const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: '#fff' },
  fill: { flex: 1 },
  hidden: { display: 'none' },
  cover: { ...FILL, alignItems: 'center', justifyContent: 'center', backgroundColor: 'rgba(255, 255, 255, 0.5)' },
})
