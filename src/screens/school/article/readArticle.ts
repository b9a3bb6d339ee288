import {
  buildTREFromConfig,
  defaultHTMLElementModels,
  type Document,
  HTMLContentModel,
  isDomElement,
  type NodeWithChildren,
  type TNode,
  type TRenderEngineConfig,
} from '@native-html/render'

import { BORDER_COLOR, LINK_COLOR, PAGE_COLOR } from '@/components/basics/theme'
import { overHttps } from '@/core/pictureUrl'

/** An article that is ready to be drawn, with the addresses of the pictures that it shows, in their order. */
export type ReadArticle = { dom: Document; imageUrls: string[] }

const cell = { padding: 6, borderBottomWidth: 1, borderBottomColor: BORDER_COLOR }

/** How HTML becomes views. No style may push an element out of the column of the text. */
export const engineConfig = {
  enableCSSInlineProcessing: true,
  enableUserAgentStyles: true,
  baseStyle: { color: '#000000', fontSize: 14, lineHeight: 21 },
  tagsStyles: { a: { color: LINK_COLOR, textDecorationColor: LINK_COLOR }, td: cell, th: { ...cell, backgroundColor: PAGE_COLOR } },
  ignoredStyles: ['minWidth', 'top', 'right', 'bottom', 'left'],
  customHTMLElementModels: { video: defaultHTMLElementModels.video.extend({ contentModel: HTMLContentModel.block, isOpaque: true }) },
} satisfies TRenderEngineConfig

const engine = buildTREFromConfig(engineConfig)

/** Makes a stranger's HTML, which lies at `url`, fit to be drawn. */
export function readArticle(html: string, url: string): ReadArticle {
  const dom = engine.parseDocument(html)
  tidy(dom, url, 0)
  // Only a built tree knows each element's font size, and which elements are drawn at all.
  const tree = engine.buildTTreeFromDoc(dom)
  writeSizes(tree, USUAL_LINES)
  return { dom, imageUrls: picturesIn(tree) }
}

/** Tags that were never closed nest without end, and a phone can't lay out views of any depth. */
const DEEPEST = 40
const frameTags = ['html', 'head', 'body']

const unreadTags = ['script', 'style', 'template', 'noscript', 'base']
const readIn = ({ children }: NodeWithChildren) => children.filter((node) => !('name' in node && unreadTags.includes(String(node.name))))

function tidy(parent: NodeWithChildren, url: string, depth: number) {
  parent.children = depth === DEEPEST ? leavesOf(parent) : readIn(parent)
  for (const element of parent.children.filter(isDomElement)) {
    const { name, attribs } = element
    // As in a browser, what an unknown tag holds is still read.
    if (!Object.hasOwn(defaultHTMLElementModels, name) && !frameTags.includes(name)) element.name = name === 'center' ? 'div' : 'span'
    for (const attribute of ['src', 'poster']) if (attribs[attribute]) attribs[attribute] = mediaAddress(attribs[attribute], url)
    tidy(element, url, depth + 1)
  }
}

/** The texts and pictures under an element, without the elements around them. */
function leavesOf(parent: NodeWithChildren) {
  const leaves: NodeWithChildren['children'] = []
  const waiting = readIn(parent).reverse()
  for (let node = waiting.pop(); node; node = waiting.pop()) {
    if (isDomElement(node) && node.children.length) waiting.push(...readIn(node).reverse())
    else leaves.push(node)
  }
  return leaves
}

/** Whole, and never one of the phone's own files. */
function mediaAddress(address: string, base: string): string {
  if (/^data:image\//i.test(address)) return address
  try {
    const { href } = new URL(address.trim(), base)
    return /^https?:/.test(href) ? overHttps(href) : ''
  } catch {
    return ''
  }
}

/** The height of a line for a font size. */
type Lines = (fontSize: number) => number
const USUAL_LINES: Lines = (fontSize) => fontSize * 1.5

function linesOf(style: string): Lines | undefined {
  const [, figure, unit = ''] = [...style.toLowerCase().matchAll(/(?:^|;)\s*line-height\s*:\s*(\d*\.?\d+)([a-z%]*)/g)].at(-1) ?? []
  const value = Number(figure)
  if (!value) return undefined
  if (unit === 'px') return () => value
  if (unit === 'pt') return () => (value * 4) / 3
  if (unit === '%') return (fontSize) => (fontSize * value) / 100
  return unit === '' || unit === 'em' ? (fontSize) => fontSize * value : undefined
}

/** Gives each element its font size and line height in pixels, the one unit that the renderer reads well, and keeps it within its parent. */
function writeSizes(node: TNode, inherited: Lines) {
  const attribs = node.tagName ? node.domNode?.attribs : undefined
  const lines = linesOf(attribs?.style ?? '') ?? inherited
  // Editors write a size of 0 to hide the blanks between blocks, and Android throws at a text of that size.
  const fontSize = Math.max(1, node.styles.nativeTextFlow.fontSize ?? 14)
  if (attribs) attribs.style = `${attribs.style ?? ''};font-size:${fontSize}px;line-height:${lines(fontSize)}px;max-width:100%`
  node.children.forEach((child) => writeSizes(child, lines))
}

function picturesIn(node: TNode): string[] {
  if (node.styles.nativeBlockRet.display === 'none') return []
  if (node.tagName === 'img') return node.attributes.src ? [node.attributes.src] : []
  return node.children.flatMap(picturesIn)
}
