/*
 * Builds the privacy policy as one self-contained HTML page from plain text. Each paragraph gets
 * its tag from the way it begins, is escaped, and has the listed phrases set in bold; the same tag
 * test also picks the headings for the table of contents. The page is put together once, when the
 * module loads, so importing it costs that work.
 */
import { APP_NAME, HIGHLIGHT_PHRASES, INFORMATION_ROWS, PARAGRAPHS } from './privacyPolicyText'

const ENTITIES: Record<string, string> = { '&': '&amp;', '<': '&lt;', '>': '&gt;', '"': '&quot;', "'": '&#39;' }

/**
 * One pass over the text, so the `&` of an entity just written isn't escaped again.
 */
const escapeHtml = (text: string) => text.replace(/[&<>"']/g, (character) => ENTITIES[character]!)

/** How the titles of sections, subsections and items begin. */
const TITLES = [
  ['h2', /^[一二三四五六七八九十]+、/],
  ['h3', /^（[一二三四五六七八九十]+）/],
  ['h4', /^\d+[.、]/],
] as const

/**
 * "十一、附则" gives h2, "（二）安全措施" h3 and "12. 相机" h4. Text that begins in none of these ways is a `p`.
 */
const tagOf = (text: string) => TITLES.find(([, beginning]) => beginning.test(text))?.[0] ?? 'p'

/** A phrase that was found gives way to a placeholder, so that no shorter phrase is found again inside it. */
function highlight(text: string, phrases: string[]): string {
  // Phrases are escaped like the text, or one with `&` would never match. With "电话" and "账户和电话"
  // the longer goes first and becomes `__HIGHLIGHT_0__`, so "电话" is then found only where it
  // stands alone.
  const longestFirst = [...phrases].sort((a, b) => b.length - a.length).map(escapeHtml)
  const found: string[] = []
  let html = escapeHtml(text)
  for (const phrase of longestFirst) {
    if (!html.includes(phrase)) continue
    // The number is the index the phrase is about to get in `found`, so this must come before the
    // push. The closing underscores keep placeholder 1 from matching inside 10.
    html = html.replaceAll(phrase, `__HIGHLIGHT_${found.length}__`)
    found.push(phrase)
  }
  // The replacement is a function because `replaceAll` would read signs such as `$&` in a plain
  // string as patterns.
  return found.reduce((marked, phrase, index) => marked.replaceAll(`__HIGHLIGHT_${index}__`, () => `<b>${phrase}</b>`), html)
}

export function toParagraph(text: string, phrases: string[]): string {
  if (text.trim() === '') return '<div class="gap"></div>'
  // The tag is read from the raw text, before escaping and marking change how it begins.
  const tag = tagOf(text)
  return `<${tag}>${highlight(text, phrases)}</${tag}>`
}

/**
 * `pre-wrap` keeps the line breaks and runs of spaces that a paragraph's text contains.
 */
const STYLE = `
  * { box-sizing: border-box; }
  body { margin: 0; padding: 24px; background: #f5f6f8; color: #333; font: 15px/28px sans-serif; -webkit-text-size-adjust: 100%; }
  main { max-width: 960px; margin: 0 auto; }
  .card { margin-bottom: 16px; padding: 24px; border-radius: 12px; background: #fff; }
  h1, h2, h3, h4, dl, dd { margin: 0; }
  h1, h2, h3, h4 { color: #1a1a1a; font-weight: 700; }
  h1 { margin-bottom: 16px; font-size: 32px; line-height: 1.3; }
  h2 { margin: 32px 0 12px; font-size: 22px; line-height: 32px; }
  h3 { margin: 16px 0 8px; font-size: 17px; line-height: 28px; }
  h4 { margin: 12px 0 4px; font-size: 15px; line-height: 24px; }
  p { margin: 0 0 8px; white-space: pre-wrap; overflow-wrap: break-word; }
  b { font-size: 17px; font-weight: 800; line-height: 30px; }
  .row { display: grid; grid-template-columns: 112px 1fr; padding: 8px 0; border-bottom: 1px solid #eee; }
  .row:last-child { border-bottom: 0; }
  dt { color: #777; }
  dd { font-weight: 600; }
  .notice { margin-top: 16px; padding: 12px 16px; border-radius: 8px; background: #fff3ec; }
  .contents { margin-top: 16px; padding: 16px; border-radius: 8px; background: #f5f6f8; }
  .contents h2 { margin: 0 0 4px; font-size: 17px; line-height: 28px; }
  .gap { height: 8px; }
  @media (max-width: 480px) {
    body { padding: 12px; }
    .card { padding: 16px; }
    h1 { font-size: 26px; }
    .row { display: block; }
    b { font-size: 15px; line-height: 28px; }
  }
`

const NOTICE =
  '请您先完整阅读本政策，再决定是否继续使用本应用。请特别留意应用名称、开发者、版本更新日期和版本生效日期，' +
  '以及关于个人信息的收集、使用、共享和您的权利的部分。'

function buildPage(): string {
  // The first paragraph stands above the table of contents, as a plain `p` without marked phrases;
  // the rest follow below it.
  const [lead, ...paragraphs] = PARAGRAPHS
  const rows = INFORMATION_ROWS.map(
    ([label = '', value = '']) => `<div class="row"><dt>${escapeHtml(label)}</dt><dd>${escapeHtml(value)}</dd></div>`,
  )
  const contents = paragraphs.filter((text) => tagOf(text) === 'h2').map((heading) => `<div>${escapeHtml(heading)}</div>`)
  return `<!DOCTYPE html>
<html lang="zh-CN">
<head>
<meta charset="UTF-8">
<meta name="viewport" content="width=device-width, initial-scale=1">
<title>隐私政策</title>
<style>${STYLE}</style>
</head>
<body>
<main>
<section class="card">
<h1>${escapeHtml(APP_NAME)}隐私政策</h1>
<dl>${rows.join('\n')}</dl>
<div class="notice">${escapeHtml(NOTICE)}</div>
</section>
<section class="card">
<p>${escapeHtml(lead!)}</p>
<div class="contents"><h2>目录</h2>${contents.join('\n')}</div>
<div class="gap"></div>
${paragraphs.map((text) => toParagraph(text, HIGHLIGHT_PHRASES)).join('\n')}
</section>
</main>
</body>
</html>`
}

export const HUAWEI_PRIVACY_POLICY_HTML = buildPage()
