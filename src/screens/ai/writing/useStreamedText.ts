import { useState } from 'react'

import type { Telling } from '@/components/popups/showFailure'
import { Failure } from '@/core/Failure'
import type { StreamListeners } from '@/services/http/streamRequest'

import { useStoppable } from './useStoppable'

/** A text that the AI host writes bit by bit. What came before a stop or a failure stays; a stream without any text has failed. */
export function useStreamedText(telling: Telling) {
  const { start, running, stop } = useStoppable(telling)
  const [text, setText] = useState('')

  /** Gives the text as far as it came; `onDone` gets only a whole one. */
  async function receive(stream: (listeners: StreamListeners) => Promise<void>, onDone?: (text: string) => void): Promise<string> {
    const pieces: string[] = []
    const onMessage = (piece: string) => {
      pieces.push(piece)
      setText((before) => before + piece)
    }
    await start(
      (signal) => {
        setText('')
        return stream({ signal, onMessage })
      },
      () => {
        const whole = pieces.join('')
        if (!whole.trim()) throw new Failure()
        onDone?.(whole)
      },
    )
    return pieces.join('')
  }
  return { text, receive, running, stop }
}
