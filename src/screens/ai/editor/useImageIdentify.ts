import { useState } from 'react'

import { translate } from '@/i18n/translate'
import { identifyImage } from '@/services/recipes/aiRecipe'

import { useStreamedText } from '../writing/useStreamedText'

/** One photo at a time, whose recipe streams in. `onDone` hears only of a run that came to its end. */
export function useImageIdentify(onDone: (text: string) => void) {
  const { text, receive, running, stop } = useStreamedText({ tell: 'toast', duration: 1, fallback: translate('菜谱识别失败') })
  const [uri, setUri] = useState('')
  const [uploadProgress, setUploadProgress] = useState(0)

  const runIdentifyImage = (chosen: string) =>
    void receive((listeners) => {
      setUri(chosen)
      setUploadProgress(0)
      return identifyImage({ uri: chosen, onProgress: setUploadProgress, ...listeners })
    }, onDone)

  return {
    runIdentifyImage,
    abortImageIdentifying: stop,
    imageIdentifying: running,
    // An upload whose size is unknown tells no progress.
    uploading: uploadProgress < 1 && !text,
    uploadProgress,
    uri,
    text,
  }
}
