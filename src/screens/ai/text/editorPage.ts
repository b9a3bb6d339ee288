/*
 * Holds the web page in which a text is edited, and the JSON messages that pass between it and the
 * app. The page reports `isReady` last, once `window.fromApp` can take orders; the app then sends
 * content, font and mode. After that, each input reports the whole content, while resizing and
 * scrolling report the view. Content set by an order fires no input event, so it is not echoed
 * back.
 */
import { TEXT_COLOR } from '@/components/basics/theme'

import type { FontStep } from './FontCSSArr'

/** What the app tells the page, as JSON. */
export type EditorOrder = { content?: string; font?: FontStep; readOnly?: boolean; isFocused?: boolean }

/** What the page tells the app, as JSON. */
export type EditorReport = { isReady?: true; content?: string; view?: EditorView }
/**
 * In the page's px: the height includes the padding above and below, and `scrollTop` is the
 * window's scroll.
 */
export type EditorView = { height: number; scrollTop: number }

/** Above and below the text, in px. */
export const EDITOR_PADDING = 10

/**
 * Backslashes for the page's script are doubled, because this template literal uses up one. An
 * order is applied in sequence: content and `readOnly` come before the focus, which needs an
 * editable element and puts the caret after the new text. `innerHTML` takes content as it comes,
 * so the sender must have escaped it. `markupOf` adds a break where a division is followed by
 * something other than a division: a<div>b</div>c becomes a<div>b</div><br>c, or else b and c
 * would join once the tags are dropped.
 */
export const editorPage = `<!doctype html>
<html>
<head>
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1, user-scalable=no">
<meta http-equiv="Content-Security-Policy" content="default-src 'none'; style-src 'unsafe-inline'; script-src 'unsafe-inline'">
<style>
  html, body { height: 100%; margin: 0; background: #fff; -webkit-tap-highlight-color: transparent }
  #editor {
    padding: ${EDITOR_PADDING}px 16px; outline: 0; color: ${TEXT_COLOR}; font-family: system-ui, sans-serif;
    white-space: pre-wrap; overflow-wrap: anywhere
  }
</style>
</head>
<body>
<div id="editor" role="textbox" aria-multiline="true" spellcheck="false"></div>
<script>
  const editor = document.getElementById('editor')
  const report = (fields) => toApp(JSON.stringify(fields))

  // Only texts, breaks and plain divisions are reported, whatever else the browser has made while editing.
  function markupOf(node) {
    if (node.nodeType === Node.TEXT_NODE) return node.data.replace(/&/g, '&amp;').replace(/</g, '&lt;').replace(/\\n/g, '<br>')
    if (node.nodeName === 'BR') return '<br>'
    const inner = Array.from(node.childNodes, markupOf).join('')
    if (node === editor || node.nodeName !== 'DIV') return inner
    const endsLineAlone = node.nextSibling && node.nextSibling.nodeName !== 'DIV' && !inner.endsWith('<br>')
    return '<div>' + inner + '</div>' + (endsLineAlone ? '<br>' : '')
  }

  function focusAtEnd() {
    if (!editor.isContentEditable) return
    editor.focus()
    getSelection().selectAllChildren(editor)
    getSelection().collapseToEnd()
  }

  window.fromApp = (text) => {
    const order = JSON.parse(text)
    if ('content' in order) editor.innerHTML = order.content
    if ('readOnly' in order) editor.contentEditable = String(!order.readOnly)
    if (order.font) Object.assign(editor.style, { fontSize: order.font.fontSize + 'px', lineHeight: order.font.lineHeight + 'px' })
    if (order.isFocused) focusAtEnd()
    if (order.isFocused === false) editor.blur()
  }

  editor.addEventListener('input', () => report({ content: markupOf(editor) }))
  editor.addEventListener('beforeinput', (event) => /^format|Drop$|Drag$/.test(event.inputType) && event.preventDefault())
  editor.addEventListener('paste', (event) => {
    event.preventDefault()
    document.execCommand('insertText', false, event.clipboardData.getData('text/plain').replace(/\\r\\n?/g, '\\n'))
  })
  addEventListener('click', ({ target }) => editor.contains(target) || focusAtEnd())

  const reportView = () => report({ view: { height: editor.offsetHeight, scrollTop: scrollY } })
  new ResizeObserver(reportView).observe(editor)
  addEventListener('scroll', reportView)
  report({ isReady: true })
</script>
</body>
</html>`
