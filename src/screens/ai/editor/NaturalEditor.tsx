import { useEffect, useRef, useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { LoadingDots } from '@/components/basics/LoadingDots'
import { FILL, SECONDARY_COLOR } from '@/components/basics/theme'
import { HeaderRightButton } from '@/components/buttons/HeaderRightButton'
import { useAction } from '@/components/hooks/useAction'
import { useIsInFront } from '@/components/hooks/useIsInFront'
import { EmptyView } from '@/components/page/EmptyView'
import { exitConfirm } from '@/components/page/exitConfirm'
import { goBack, navigate, type ParamsOf, type ScreenProps } from '@/core/navigation'
import { confirm } from '@/core/popup'
import { dispatch } from '@/core/state'
import { translate } from '@/i18n/translate'
import { keyboard } from '@/platform/device/keyboard'

import { PromptPanel } from '../prompt/PromptPanel'
import { HeaderMenu, RecipeHeader } from '../writing/RecipeHeader'
import { StreamedText } from '../writing/StreamedText'
import { useBottomInset } from '../writing/useKeyboardHeight'
import { earlierVersion, wholeText } from './aiDraft'
import { BottomBar } from './BottomBar'
import { EditingArea } from './EditingArea'
import { HistoryPopup } from './HistoryPopup'
import { ImageIdentifyUpload } from './ImageIdentifyUpload'
import { useAiHooks } from './useAiHooks'
import { useHistory } from './useHistory'
import { useImageIdentify } from './useImageIdentify'

/** Writes a spec's recipe in words, from a photo or from a taste. Another spec is another editor: all that ran ends. */
export const NaturalEditor = ({ route: { params } }: ScreenProps<'NaturalEditor'>) => (
  <Editor key={[params.recipeId, params.specId, params.initText].join()} {...params} />
)

function Editor({ recipeId, specId, initText, cType, disabled = false }: ParamsOf<'NaturalEditor'>) {
  const ai = useAiHooks({ recipeId, specId, initText })
  const { draft, change, recipeName, currentSpec } = ai
  const photo = useImageIdentify((text) => change(wholeText(text)))
  const { imageIdentifying, runIdentifyImage, abortImageIdentifying } = photo
  const history = useHistory(currentSpec?.specId)
  const entering = useAction({ tell: 'quiet' })
  const bottomInset = useBottomInset()

  const [prompt, setPrompt] = useState<'closed' | 'open' | 'searched'>('closed')
  const [lastType, setLastType] = useState<string>()
  if (cType !== lastType) {
    setLastType(cType)
    if (cType === 'AI' && !disabled) setPrompt('open')
  }
  const closePrompt = () => setPrompt('closed')

  const isBusy = ai.loading || ai.generating || ai.saving || imageIdentifying || entering.running
  const isIdle = Boolean(draft) && !isBusy && prompt === 'closed'
  const title = recipeName ?? ''

  function save() {
    keyboard.dismiss()
    closePrompt()
    abortImageIdentifying()
    return ai.runSaveRecipe()
  }
  async function saveAndLeave() {
    if ((await save()) && entering.isInFront()) goBack()
  }

  // A save may end, or the lanes open, under the question; its answer would then close another screen.
  const closeQuestion = useRef<() => void>(undefined)
  const isInFront = useIsInFront()
  useEffect(() => () => closeQuestion.current?.(), [isInFront])
  function leave() {
    if (!draft || (draft.isGen && !imageIdentifying)) return goBack()
    keyboard.dismiss()
    closeQuestion.current = exitConfirm(goBack, () => void saveAndLeave())
  }

  /** The server fills the lanes from what was saved. */
  const enterLanes = () =>
    void entering.run(async (wait) => {
      const payload = { specId: currentSpec?.specId ?? '', recipeId }
      await wait(dispatch({ type: 'record/init', payload }))
      await wait(dispatch({ type: 'record/initText', payload }))
      navigate('RecipeRecord', { recipeId, title })
    })
  function askForLanes() {
    if (!draft?.isUpdateContent) return enterLanes()
    confirm({
      title: translate('温馨提示'),
      message: translate('保存后步骤将同步到泳道，确认保存？'),
      buttons: [
        { title: translate('直接进入'), color: SECONDARY_COLOR, onPress: enterLanes },
        { title: translate('保存并进入'), onPress: () => void save().then((isSaved) => isSaved && enterLanes()) },
      ],
    })
  }

  return (
    <View style={styles.screen}>
      <RecipeHeader recipeName={recipeName} specName={currentSpec?.specName} onBack={leave}>
        {disabled ? (
          <HeaderRightButton
            type="text"
            text={translate('查看泳道')}
            onPress={() => navigate('RecipeRecord', { recipeId, title, disabled })}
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

      {draft ? (
        <View style={[styles.fill, { paddingBottom: bottomInset }]}>
          <View style={prompt === 'searched' || imageIdentifying ? styles.hidden : styles.fill}>
            <EditingArea draft={draft} viewOnly={disabled} isBusy={isBusy} onChange={change} onUse={closePrompt} />
            {isBusy && <View style={styles.cover} />}
          </View>
          {imageIdentifying && <StreamedText text={photo.text} />}
          {prompt !== 'closed' && (
            <PromptPanel
              deviceType={ai.deviceType}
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
              onPhoto={runIdentifyImage}
              onPrompt={() => setPrompt('open')}
              onGenerate={ai.generate}
              onStop={imageIdentifying ? abortImageIdentifying : ai.abortGenRecipeRequest}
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
          {ai.saving && <RecipeIdentifyLoading />}
        </View>
      ) : (
        <EmptyView type={ai.failed ? 'reload' : 'loading'} onReloadPress={ai.retry} />
      )}

      <HistoryPopup
        show={history.show}
        recipeName={recipeName}
        specName={currentSpec?.specName}
        recordList={history.recordList}
        selectedRecordId={draft?.recordId}
        onSelect={(version, recordId) => {
          change(earlierVersion(version, recordId))
          history.setShow(false)
        }}
        onClose={() => history.setShow(false)}
      />
    </View>
  )
}

const RecipeIdentifyLoading = () => (
  <View role="progressbar" aria-label={translate('正在保存')} style={styles.cover}>
    <LoadingDots />
  </View>
)

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: '#fff' },
  fill: { flex: 1 },
  hidden: { display: 'none' },
  cover: { ...FILL, alignItems: 'center', justifyContent: 'center', backgroundColor: 'rgba(255, 255, 255, 0.5)' },
})
