import { translate } from '@/i18n/translate'
import type { NaturalKeyWords, PreviewStep } from '@/services/recipes/naturalText'

/** Only line breaks, plain divisions and colour spans are markup; any other "<" becomes a character. */
export const safeMarkup = (html: string) => html.replace(/<(?!br\/?>|\/?div>|span style="color: #[\da-f]{6}">|\/span>)/g, '&lt;')

/** Character references stay as they are. */
export const editorHtmlToText = (html: string) =>
  html
    .replace(/<br>|<div>/g, '\n')
    .replace(/<[^>]+>/g, '')
    .trim()

export const previewToStepLines = (stepList?: PreviewStep[] | null) =>
  (stepList ?? []).map(({ stepNo, content }) => `${translate('步骤')} ${stepNo}：${content ?? ''}<br/>`).join('')

const colourOf = (wordClass: string) => (wordClass.includes('_v') ? '#fa541c' : wordClass.includes('_n') ? '#40a9ff' : undefined)
const literally = (word: string) => word.replace(/[\\^$.*+?()[\]{}|]/g, '\\$&')
const TAG_OR_REFERENCE = /(<[^>]*>|&#?\w+;)/

/**
 * Colours the key words class by class; where two of a class match, the one listed first counts. Tags and character references stay as they
 * are.
 */
export function colourKeyWords(html: string, keyWords: NaturalKeyWords | null): string {
  return Object.entries(keyWords ?? {}).reduce((coloured, [wordClass, listed]) => {
    const colour = colourOf(wordClass)
    const words = Array.isArray(listed) ? listed.filter(Boolean).map(String) : []
    if (!colour || !words.length) return coloured
    const anyWord = new RegExp(words.map(literally).join('|'), 'g')
    return coloured
      .split(TAG_OR_REFERENCE)
      .map((part, at) => (at % 2 ? part : part.replace(anyWord, `<span style="color: ${colour}">$&</span>`)))
      .join('')
  }, safeMarkup(html))
}
