/*
 * Loads a base64 sample, decodes it and turns it into editor HTML for a read-only editor. The
 * second tab sends that HTML to the server and shows the steps that come back in the same editor.
 * One state, `stepLines`, decides both the content and the current tab, and it also takes the copy
 * button out of the header.
 */
import { useNavigation } from '@react-navigation/native'
import * as Clipboard from 'expo-clipboard'
import { useLayoutEffect, useState } from 'react'

import { HeaderBack } from '@/components/buttons/HeaderBack'
import { HeaderRightButton } from '@/components/buttons/HeaderRightButton'
import { useAction } from '@/components/hooks/useAction'
import { useLoad } from '@/components/hooks/useLoad'
import { useLoadingToast } from '@/components/hooks/useLoadingToast'
import { EmptyView } from '@/components/page/EmptyView'
import { Page } from '@/components/page/Page'
import { decodeBase64 } from '@/core/decodeBase64'
import { Failure } from '@/core/Failure'
import { goBack, type ScreenProps } from '@/core/navigation'
import { tipShort } from '@/core/popup'
import { translate } from '@/i18n/translate'
import { textToEditorHtml } from '@/screens/lanes/shared/textToEditorHtml'
import { getPreview, getTemplate } from '@/services/recipes/naturalText'

import { previewToStepLines } from './markup'
import { RichEditor } from './RichEditor'
import { TextTabs } from './TextTabs'

const telling = { tell: 'toast', duration: 1 } as const

/** The server's sample text, to read, to see as steps and to copy. */
export function NaturalExample({ route }: ScreenProps<'NaturalExample'>) {
  const { data, loading, failed, reload } = useLoad(getTemplate, undefined, telling)
  useLoadingToast(loading)
  const { run } = useAction({ cover: 'toast', ...telling })
  // Undefined means the text tab. A preview without steps gives an empty string, which still
  // counts as the steps tab, so test for undefined and not for truthiness.
  const [stepLines, setStepLines] = useState<string>()
  const template = decodeBase64(data ?? '')
  const content = textToEditorHtml(template)

  const navigation = useNavigation()
  const offersCopy = template !== '' && stepLines === undefined && !route.params?.disableRightButton
  // The copy handler closes over `template`, so the header has to be set again when that changes.
  useLayoutEffect(() => {
    navigation.setOptions({
      title: '',
      headerLeft: () => <HeaderBack text={translate('菜谱样例')} onBack={goBack} />,
      headerRight: () => offersCopy && <HeaderRightButton text={translate('复制')} onPress={() => copy(template)} />,
    })
  }, [navigation, offersCopy, template])

  // Stands below the hooks, since a return above one would change the number of hooks between
  // renders.
  if (failed) return <EmptyView type="reload" onReloadPress={reload} />
  const onPreview = () => run(async (wait) => setStepLines(previewToStepLines((await wait(getPreview({ content })))?.stepList)))
  return (
    <Page background="#fff">
      <TextTabs showsSteps={stepLines !== undefined} onText={() => setStepLines(undefined)} onPreview={onPreview} />
      <RichEditor readOnly shown={{ content: stepLines ?? content }} />
    </Page>
  )
}

/**
 * Takes the decoded text, not its HTML. A false from the clipboard throws, so the tip follows only
 * a true.
 */
async function copy(template: string) {
  if (!(await Clipboard.setStringAsync(template))) throw new Failure()
  tipShort(translate('已复制成功'))
}
