import { readdirSync, readFileSync } from 'node:fs'
import { join } from 'node:path'

import ts from 'typescript'

import { enTranslation } from './tables/en'

/** Places whose Chinese no table reaches: legal pages, names for analytics, the languages' own names, the phone that the browser plays. */
const chinesePlaces = ['app/legal/', 'core/pageNames.ts', 'i18n/languages.ts', 'i18n/tables/', 'platform/']

/** Texts that stand in Chinese in every language on purpose, and names under which values are kept. */
const chineseTexts = new Set([
  '发生意外异常，请联系管理者处理',
  '未找到 ',
  ' 分支的 ',
  ' 环境配置',
  '单位制度',
  '选中状态列表',
  '选中设备类型',
  '选中保养类型',
  '选中任务类型',
  'YYYY年MM月DD日 HH:mm',
  '根据图片生成一个菜谱',
  '访问地址不合规，不能访问',
  '10万',
  '万+',
  '百万+',
  '千万+',
  '1亿+',
  '分享微信好友',
  '商家信息',
  '门店名称',
  '切换空间失败',
  '加载空间失败',
  '暂未获取到可用空间',
  '请下拉刷新后重试',
])

/** Texts that the recipe server reads or stores, and samples of them. */
const recipeWording = [
  'screens/ai/editor/aiDraft.ts',
  'screens/ai/editor/formatStyledText.ts',
  'screens/ai/stepSettings/termVars.ts',
  'screens/ai/text/NaturalTest.tsx',
]

const isKey = (text: string) => Object.hasOwn(enTranslation, text)

/** The texts of a source file that would show in Chinese to everybody: no keys of the tables, or shown without the translator. */
function findUntranslated(code: string, file = 'screen.tsx'): string[] {
  const found: string[] = []
  const visit = (node: ts.Node) => {
    if (isNoText(node)) return
    if (isTextPart(node) && !chineseTexts.has(node.text)) {
      const isChinese = /\p{Script=Han}/u.test(node.text)
      if ((isChinese || isTranslated(node)) && !(isKey(node.text) && canBeTranslated(node))) found.push(node.text)
    }
    ts.forEachChild(node, visit)
  }
  visit(ts.createSourceFile(file, code, ts.ScriptTarget.Latest, true))
  return found
}

const isTextPart = (node: ts.Node) =>
  ts.isStringLiteralLike(node) || ts.isTemplateHead(node) || ts.isTemplateMiddleOrTemplateTail(node) || ts.isJsxText(node)

/** Types, names of fields, comparisons and what analytics are told. */
const isNoText = (node: ts.Node) =>
  ts.isTypeNode(node) ||
  (ts.isStringLiteral(node) &&
    ((ts.isPropertyAssignment(node.parent) && node.parent.name === node) ||
      ts.isElementAccessExpression(node.parent) ||
      ts.isCaseClause(node.parent) ||
      (ts.isBinaryExpression(node.parent) && /^[!=]==$/.test(node.parent.operatorToken.getText())))) ||
  (ts.isJsxAttribute(node) && node.name.getText() === 'track') ||
  (ts.isCallExpression(node) && node.expression.getText() === 'track')

const isTranslated = ({ parent }: ts.Node) => ts.isCallExpression(parent) && ['t', 'translate'].includes(parent.expression.getText())

/** The translator takes whole texts: no parts of a template, and nothing that stands right between the tags of an element. */
const canBeTranslated = (node: ts.Node) => ts.isStringLiteralLike(node) && !isShownDirectly(node)

function isShownDirectly({ parent }: ts.Node): boolean {
  if (ts.isJsxExpression(parent)) return !ts.isJsxAttribute(parent.parent)
  return (ts.isConditionalExpression(parent) || ts.isBinaryExpression(parent)) && isShownDirectly(parent)
}

test.each([
  ["t('取消'); const tabs = [{ title: '完成' }]", []],
  ["t('取消啦'); translate('Cancel'); const tabs = [{ title: '完成啦' }]", ['取消啦', 'Cancel', '完成啦']],
  ["const page = <Text>取消{done ? '完成' : t('重置')}</Text>", ['取消', '完成']],
  ['tip(`第${number}个`)', ['第', '个']],
  ["const row = <Row track={{ eventName: '按下' }} title={state['单位'] === '英' ? t('磅') : t('克')} />", []],
])('%s', (code, texts) => expect(findUntranslated(code)).toEqual(texts))

test('every Chinese text in the source is a key of the tables', () => {
  const root = join(__dirname, '..')
  const files = (readdirSync(root, { recursive: true }) as string[]).filter(
    (file) =>
      /\.tsx?$/.test(file) && !/\.test\.tsx?$/.test(file) && ![...chinesePlaces, ...recipeWording].some((place) => file.startsWith(place)),
  )
  const untranslated = files.flatMap((file) =>
    findUntranslated(readFileSync(join(root, file), 'utf8'), file).map((text) => `${file}: ${text}`),
  )
  expect(untranslated).toEqual([])
})
