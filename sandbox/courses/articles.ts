/*
 * Builds the HTML of the sample courses, from short articles and a full first-start guide to a
 * long picture atlas, and the pages they link to. Small helpers wrap words, lists and pictures in
 * inline styles, and the articles are joined from them as plain strings. Addresses are made
 * absolute with the storage origin, and the constants take that origin when the module loads.
 */
import { originOf, ports } from '../settings'
import { dishes } from '../storage/samplePictures'

/**
 * `key` is a path without a leading slash, and may carry a query.
 */
export const fileUrl = (key: string) => `${originOf(ports.storage)}/${key}`

/**
 * Arguments land inside attributes unescaped, so an `&` in a key is written `&amp;`, as in the
 * dispenser picture of the first-start guide.
 */
const picture = (key: string, alt: string, style = 'max-width:100%') => `<img src="${fileUrl(key)}" alt="${alt}" style="${style}">`
const drawing = (name: string, alt: string, style?: string) => picture(`courses/pictures/${name}`, alt, style)
const text = (words: string) => `<p style="font-size:16px;line-height:1.75">${words}</p>`
const list = (tag: 'ol' | 'ul', items: string[]) =>
  `<${tag} style="font-size:16px;line-height:1.75">${items.map((item) => `<li>${item}</li>`).join('')}</${tag}>`

/**
 * Names its file in `src`, while the upright film uses a `source` child, so a reader of articles
 * has to handle both forms. Course rows look for the text `<video` to tell whether a course has a
 * film.
 */
const film = `<video src="${fileUrl('samples/cooking.webm')}" poster="${fileUrl('samples/dishes/tomato-egg')}" controls></video>`
const uprightFilm = `<video poster="${fileUrl('samples/dishes/fried-rice')}" controls><source src="${fileUrl('samples/cooking-upright.webm')}" type="video/webm">无法播放视频</video>`
const help = text(`还有疑问？请查看<a href="${fileUrl('courses/pages/help.html')}">售后服务指南</a>。`)

/** A short course: its steps under its picture or film, and the one thing to mind. */
export const shortArticle = (cover: string, steps: string[], warning: string, hasFilm: boolean) =>
  [
    hasFilm ? film : `<p>${picture(cover, '示意图')}</p>`,
    '<h3>操作步骤</h3>',
    list('ol', steps),
    '<h3>注意</h3>',
    text(`<span style="color:#E5461F">${warning}</span>`),
    help,
  ].join('\n')

/**
 * A whole document with head and body, unlike the fragments that `shortArticle` returns; whatever
 * shows articles must take both.
 */
export const firstStart = `<!DOCTYPE html><html><head><meta charset="utf-8"><title>第一次开机</title></head><body>
${text('新机到店后，按下面四步操作，大约 <strong>20 分钟</strong>就能炒出第一道菜。')}
${film}
<h3>一、通电前检查</h3>
${list('ul', ['机身放平，四个支脚都已着地', '使用独立的空气开关，并可靠接地', '进水管、排水管接牢，没有弯折'])}
${drawing('shield-2', '通电前检查')}
<h3>二、开机联网</h3>
${text('长按电源键 3 秒，屏幕亮起后在手机上点“添加设备”。设备只支持 <span style="color:#E5461F">2.4 GHz</span> 的无线网络。')}
${drawing('phone-1', '添加设备', 'width:50%')}
<h3>三、装入调料</h3>
${text('按料盒上的标签装入油、生抽和水，再逐路排空管内的空气。')}
${drawing('dispenser-3?v=2&amp;from=school', '装入调料')}
<h3>四、洗锅试炒</h3>
${text('先运行一次自动洗锅，再选一道简单的菜试炒。')}
${drawing('washing-1', '自动洗锅')}
${drawing('stove-0', '试炒')}
${uprightFilm}
<table><tr><th>指示灯</th><th>含义</th></tr><tr><td>绿色常亮</td><td>待机</td></tr><tr><td>橙色闪烁</td><td>正在加热</td></tr><tr><td>红色闪烁</td><td>故障，请查看屏幕提示</td></tr></table>
${help}
</body></html>`

/**
 * Used in turn below, so hints can be added or dropped freely as long as one remains.
 */
const platingHints = [
  '主料堆在盘心，四周留白两指宽。',
  '出锅后 30 秒内装盘，汤汁最后淋上。',
  '深色菜配浅色盘，盘边擦净再出餐。',
  '葱花、芝麻在出餐前才撒。',
  '同一道菜用同一种盘，分量一眼可比。',
]

export const platingAtlas = [
  text('出餐前对照这 30 张图，检查色泽、分量和盘面。'),
  ...Array.from({ length: 30 }, (_, at) => {
    // Dishes and hints each start over when they run out: picture 8 has `at` 7 and so takes the
    // third of the five hints.
    const names = Object.keys(dishes)
    // The `plate` number makes all 30 addresses differ although dishes repeat, so a cache keyed by
    // address holds each one apart.
    return `<h4>图 ${at + 1}</h4>${picture(`samples/dishes/${names[at % names.length]}?plate=${at + 1}`, `装盘示例 ${at + 1}`)}${text(platingHints[at % platingHints.length]!)}`
  }),
].join('\n')

/** What somebody who means harm, or a careless editor, might publish. */
export const hostile = `<base href="http://[">
<script>window.hacked = 'script'</script>
<style>body { display: none }</style>
<p onclick="window.hacked = 'onclick'">这是一位店长的投稿，排版保持原样。</p>
<img src="missing.png" alt="丢失的图片" onerror="window.hacked = 'onerror'"><img src="file:///etc/hosts"><img>
<iframe src="javascript:parent.hacked = 'iframe'"></iframe>
<svg onload="window.hacked = 'svg'"></svg>
<video></video>
<div style="position:absolute;top:0;width:3000px;min-width:3000px;background-color:#FFF0E9">很宽的一行 ${'W'.repeat(120)}</div>
<ul><li><img src="../pictures/chart-4" width="4000" height="3000" alt="很大的图片"></ul>
<p><a href="#x">页内跳转</a> <a href="mailto:a@b.c">写邮件</a> <a href="page.html">相对地址</a> <a href="javascript:alert(1)">脚本地址</a> <a href="//[:x">残缺地址</a>
<p><font color="red">旧式标签</font><constructor>陌生标签</constructor>
${'<div><b>'.repeat(400)}没有闭合的标签`

/**
 * The body may use relative links: `warranty.html` inside the help page leads to its neighbour
 * under `courses/pages/`. The keys of the map below leave out `.html`, which the route adds.
 */
const webPage = (title: string, body: string) =>
  `<!DOCTYPE html><meta charset="utf-8"><meta name="viewport" content="width=device-width"><title>${title}</title>
<body style="margin:16px;font:16px/1.75 sans-serif;color:#2C2F34"><h2>${title}</h2>${body}</body>`

/** The pages that articles link to, by name. */
export const linkedPages = new Map([
  [
    'help',
    webPage(
      '售后服务指南',
      '<p>报修前请记下设备编号和屏幕上的故障提示，工程师会在当天联系门店。</p><p><a href="warranty.html">保修范围</a></p>',
    ),
  ],
  ['warranty', webPage('保修范围', '<p>整机保修一年。锅体涂层、搅拌铲和调料管属于易耗件，不在保修范围内。</p>')],
])
