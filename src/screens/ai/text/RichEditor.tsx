import { type Ref, useEffect, useImperativeHandle, useRef } from 'react'

import { translate } from '@/i18n/translate'
import type { TalkingPageHandle } from '@/platform/contracts'
import { TalkingPage } from '@/platform/views/TalkingPage'

import { type EditorOrder, editorPage, type EditorReport, type EditorView } from './editorPage'
import { FontCSSArr, USUAL_FONT_STEP } from './FontCSSArr'
import { safeMarkup } from './markup'

export type RichEditorHandle = { dismissKeyboard(): void }

type Props = {
  ref?: Ref<RichEditorHandle>
  /** Each new record replaces all the content. What `onChange` reports is never handed back: that would break off a word being composed. */
  shown: { content: string }
  readOnly?: boolean
  fontStep?: number
  onChange?: (content: string) => void
  onView?: (view: EditorView) => void
}

/** A text with line breaks and coloured words. Unless it is read-only it takes the focus when it appears. */
export function RichEditor({ ref, shown, readOnly = false, fontStep = USUAL_FONT_STEP, onChange, onView }: Props) {
  const page = useRef<TalkingPageHandle>(null)
  const font = FontCSSArr[fontStep]
  /** For a page that comes late, or that the phone has to load again. */
  const content = useRef('')

  useImperativeHandle(ref, () => ({ dismissKeyboard: () => tell(page.current, { isFocused: false }) }), [])
  useEffect(() => {
    content.current = safeMarkup(shown.content)
    tell(page.current, { content: content.current })
  }, [shown])
  useEffect(() => tell(page.current, { readOnly, font }), [readOnly, font])

  function hear(text: string) {
    const report = JSON.parse(text) as EditorReport
    if (report.isReady) tell(page.current, { content: content.current, readOnly, font, isFocused: !readOnly })
    if (report.view) onView?.(report.view)
    if (report.content === undefined || readOnly) return
    content.current = report.content
    onChange?.(report.content)
  }
  return <TalkingPage ref={page} title={translate('文本编写')} html={editorPage} onMessage={hear} />
}

const tell = (page: TalkingPageHandle | null, order: EditorOrder) => page?.post(JSON.stringify(order))
