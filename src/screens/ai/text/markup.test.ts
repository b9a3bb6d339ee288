/*
 * Pins down which markup survives `safeMarkup`, how the rest turns into plain text, and how key
 * words are coloured.
 */
import { colourKeyWords, editorHtmlToText, safeMarkup } from './markup'

// In the first case the division holding only a break gives two line ends and the next division a
// third. The reference &nbsp; outlives the trim because it is not decoded.
test.each([
  ['<br>一<div>二</div><div><br></div><div>三&nbsp;</div> ', '一\n二\n\n\n三&nbsp;'],
  ['一<br/><span style="color: #fa541c">二</span>', '一二'],
  ['油温<180，锅温>100<br><img src=x onerror=alert(1)>', '油温&lt;180，锅温>100\n&lt;img src=x onerror=alert(1)>'],
  ['<div onclick="x"><span style="color: #fa541c" onclick="x">', '&lt;div onclick="x">&lt;span style="color: #fa541c" onclick="x">'],
])('the text of %s', (html, text) => expect(editorHtmlToText(safeMarkup(html))).toBe(text))

const red = (text: string) => `<span style="color: #fa541c">${text}</span>`
const blue = (text: string) => `<span style="color: #40a9ff">${text}</span>`

// In the third case the 5 inside the first class's colour code must stay untouched when the second
// class is coloured.
test.each<[string, string, Record<string, unknown>, string]>([
  ['the word listed first wins', '翻炒', { a_n_v: ['', '翻', '翻炒'] }, `${red('翻')}炒`],
  ['words match as written', '盐(细)+糖', { a_n: ['(细)+'] }, `盐${blue('(细)+')}糖`],
  ['tags and references stay whole', '炒5秒&lt;<br/>', { a_v: ['炒'], b_n: ['5', 'lt', 'br'] }, `${red('炒')}${blue('5')}秒&lt;<br/>`],
  ['other classes show nothing', '盐', { other: ['盐'], a_v: '盐', b_n: [] }, '盐'],
])('%s', (_, html, keyWords, expected) => expect(colourKeyWords(html, keyWords)).toBe(expected))
