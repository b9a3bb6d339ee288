/*
 * Holds each language's table against the English and the Chinese one: first the keys, then every
 * text by each of the `rules`. The tests are named from the language list and the rule names
 * alone, because the tables are loaded asynchronously and arrive only in `beforeAll`. A rule gives
 * true where a text keeps it or where it doesn't apply, and the rows that break it are compared
 * with an empty list, so a failure shows all of them at once.
 */
import { languageConfig, type LanguageKey, type TranslationTable } from '../languages'
import { loadTable } from '../tables'

const languages = Object.keys(languageConfig) as LanguageKey[]

/** Names, units and short forms that are written alike everywhere. */
const everywhere = 'VESKOR Alipay UnionPay WeChat Pay Moments MoM YoY OK Password pcs kWh W kg oz lb min m s'
/** Words that a language happens to write as English does. */
const alike: Partial<Record<LanguageKey, string>> = {
  es: 'China Error Manual No Subtotal Total',
  fr: 'Angle Attention Auto Condition Contact Messages Position Technique Total Type Version',
  de: 'China Details Form Imperial Name Offline Online Region Status Text Timer Version',
  it: 'Account Home No Offline Online Timer',
}

/** The letters of a language beside a to z, which names and units need everywhere. */
const letters: Record<LanguageKey, string> = {
  zh: '\\p{Script=Han}',
  en: '',
  es: 'áéíóúüñº',
  fr: 'àâçéèêëîïôœùûü',
  zhTW: '\\p{Script=Han}',
  de: 'äöüß',
  it: 'àèéìòù',
  th: '\\p{Script=Thai}',
  ja: '\\p{Script=Han}\\p{Script=Hiragana}\\p{Script=Katakana}ー',
  ko: '\\p{Script=Hangul}',
}
/**
 * The lookahead rules out the permitted letters before `\p{L}` takes a letter, so digits, signs
 * and spaces never count. For German, "Größe" passes and "é" is found.
 */
const foreignLetter = (language: LanguageKey) => new RegExp(`(?![a-z${letters[language]}])\\p{L}`, 'iu')

type Row = { key: string; text: string; chinese: string; english: string; language: LanguageKey }

const placeholders = (text: string) => text.match(/\{\{\w+\}\}/g)?.join() ?? ''
const lines = (text: string) => text.split('\n').length
/**
 * Sorted, because a language may order its dates differently: "YYYY年MM月DD日" and "DD.MM.YYYY" both
 * give "DD,MM,YYYY".
 */
const patternParts = (text: string) => String(text.match(/[A-Za-z]+/g)?.sort())

const rules: Record<string, (row: Row) => boolean> = {
  'has the placeholders of the Chinese text, in its order': ({ text, chinese }) => placeholders(text) === placeholders(chinese),
  'ends in a colon where a value follows': ({ text, key }) => !/[:：]\s*$/.test(key) || /[:：]\s*$/.test(text),
  'breaks lines as the Chinese text does': ({ text, chinese }) => lines(text) === lines(chinese),
  'keeps the parts of a date pattern': ({ text, key }) => !key.startsWith('YYYY') || patternParts(text) === patternParts(key),
  'is written in the letters of its language': ({ text, language }) => !foreignLetter(language).test(text),
  'is not left in English': ({ text, english, key, language }) =>
    text !== english || language === 'en' || key.startsWith('YYYY') || isWrittenAlike(text, language),
}

function isWrittenAlike(text: string, language: LanguageKey) {
  const known = `${everywhere} ${alike[language] ?? ''}`.toLowerCase().split(' ')
  const words = text.replace(/\{\{\w+\}\}/g, '').match(/\p{L}+/gu) ?? []
  // Every word has to be listed: in Spanish "Total" passes, but "Total weight" doesn't. A text of
  // digits or placeholders alone has no words and passes.
  return words.every((word) => known.includes(word.toLowerCase()))
}

/** A whole table: what the Chinese one leaves out shows as its key. */
async function readTable(language: LanguageKey): Promise<TranslationTable> {
  const table = await loadTable[language]()
  return language === 'zh' ? { ...Object.fromEntries(Object.keys(await loadTable.en()).map((key) => [key, key])), ...table } : table
}

describe.each(languages)('the table of %s', (language) => {
  let table: TranslationTable
  let chinese: TranslationTable
  let english: TranslationTable
  beforeAll(async () => {
    ;[table, chinese, english] = await Promise.all([readTable(language), readTable('zh'), readTable('en')])
  })

  test('holds the same keys as English', () => {
    expect(Object.keys(table).sort()).toEqual(Object.keys(english).sort())
  })

  test.each(Object.entries(rules))('every text %s', (_, holds) => {
    // The `!` marks rest on equal keys, which the test above checks.
    const broken = Object.entries(table).filter(
      ([key, text]) => !holds({ key, text, chinese: chinese[key]!, english: english[key]!, language }),
    )
    expect(broken).toEqual([])
  })
})
