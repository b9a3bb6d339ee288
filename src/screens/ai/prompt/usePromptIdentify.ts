import { useState } from 'react'

import { promptRequestStream } from '@/services/recipes/aiRecipe'

import { useStreamedText } from '../writing/useStreamedText'

/** One suggestion at a time for a wish that the chef types. */
export function usePromptIdentify(deviceType: string) {
  const [promptText, setPromptText] = useState('')
  const { text, receive, running, stop } = useStreamedText({ tell: 'tip' })
  return {
    promptText,
    setPromptText,
    promptRecipeText: text.trim() ? text : '',
    prompting: running,
    /** Gives whether anything was suggested. */
    runPromptRequest: () =>
      receive((listeners) => promptRequestStream({ chatContent: promptText, deviceType, ...listeners })).then((got) => got.trim() !== ''),
    abortPrompting: stop,
  }
}
