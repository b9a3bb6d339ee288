/*
 * Checks on small samples of HTML which picture addresses `readArticle` lists, and which font
 * sizes remain when its result is built into a tree again.
 */
import { buildTREFromConfig, type TNode } from '@native-html/render'

import { engineConfig, readArticle } from './readArticle'

// Relative addresses resolve against `courses/12.html`: `2.png` lands in `courses/`, `/7` at the
// root. The 5000 open `div` tags go far beyond the depth at which nesting is flattened, and the
// picture inside must survive.
test.each([
  ['<p>no picture</p>', []],
  ['<img src="https://a.b/1?x=1&amp;y=2" data-src="https://a.b/lazy">', ['https://a.b/1?x=1&y=2']],
  ['<IMG\nSRC=2.png><p><a href="#"><img src="//c.d/3"></a></p>', ['https://files.test/courses/2.png', 'https://c.d/3']],
  ['<img src="file:///etc/hosts"><img><noscript><img src="4"></noscript><!-- <img src="5"> --><video><img src="6"></video>', []],
  [`${'<div>'.repeat(5000)}<img src="/7">`, ['https://files.test/7']],
])('the preview holds the pictures that are drawn (%#)', (html, pictures) =>
  expect(readArticle(html, 'https://files.test/courses/12.html').imageUrls).toEqual(pictures),
)

test('no text is left with a font size of 0, which Android cannot draw', () => {
  const { dom } = readArticle('<section style="font-size:0">a<b style="font-size:16px">b</b></section>', '')
  const sizesIn = (node: TNode): unknown[] =>
    node.type === 'text' ? [node.styles.nativeTextFlow.fontSize] : node.children.flatMap(sizesIn)
  // The 0 of the section is raised to 1 for `a`, while `b` keeps its own 16.
  expect(sizesIn(buildTREFromConfig(engineConfig).buildTTreeFromDoc(dom))).toEqual([1, 16])
})
