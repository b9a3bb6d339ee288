import { NavigationContext } from '@react-navigation/native'
import { use, useEffect, useRef, useState } from 'react'

import { EndedError, SignedOut } from '@/core/Failure'
import { showLoading, toast } from '@/core/popup'
import type { Translated } from '@/core/translated'
import { type Opened, opened } from '@/services/http/dataOf'

import { showFailure, type Telling } from '../popups/showFailure'

export type ActionOptions = Telling & {
  /** What lies over the screen while the action runs. */
  cover?: keyof typeof covers
  /** What the covering toast says in place of "正在加载". */
  title?: Translated
  /** It sends what the user has made or changed: its failure is told even when the screen has been left. */
  sends?: boolean
}

/** Gives what a promise brings, of an envelope its `data`. A refusal fails the action; a screen that was left ends it. */
export type Wait = <T>(answer: Promise<T>) => Promise<Opened<T>>

const covers = { toast: (title?: Translated) => toast({ title }), page: showLoading }

/** What a press sets off: one run at a time, its failure told, and silent once its screen is left. */
export function useAction(usual: ActionOptions = {}) {
  const navigation = use(NavigationContext)
  const isBusy = useRef(false)
  const [running, setRunning] = useState(false)
  const isMounted = useRef(true)
  useEffect(() => {
    isMounted.current = true
    return () => void (isMounted.current = false)
  }, [])

  const isInFront = () => isMounted.current && (navigation?.isFocused() ?? true)

  const wait: Wait = async (answer) => {
    const data = opened(await answer)
    if (!isInFront()) throw new EndedError()
    return data
  }

  /** Never fails; gives whether the action ran to its end. An envelope that the action returns counts as one that it waited for. */
  const run = async (action: (wait: Wait) => unknown, own?: ActionOptions): Promise<boolean> => {
    if (isBusy.current) return false
    const { cover, title, sends, ...telling } = { ...usual, ...own }
    isBusy.current = true
    setRunning(true)
    const uncover = cover && covers[cover](title)
    const outcome = await attempt(() => action(wait))
    uncover?.()
    isBusy.current = false
    setRunning(false)
    // Over another screen a tip has to do: a toast would take its presses.
    const fromAfar: Telling = { fallback: telling.fallback, tell: sends ? 'tip' : 'quiet' }
    if (outcome) showFailure(outcome.failure, isInFront() || outcome.failure instanceof SignedOut ? telling : fromAfar)
    return !outcome
  }

  return { run, running, isInFront }
}

async function attempt(action: () => unknown): Promise<{ failure: unknown } | undefined> {
  try {
    opened(await action())
  } catch (failure) {
    return { failure }
  }
}
