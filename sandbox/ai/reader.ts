/*
 * Reads cooking instructions, Chinese or English, line by line with regular expressions. A text is
 * first cleaned into lines by linesOf, then readLine takes weights, temperatures, powers, times
 * and pot actions from each, converted to base units. The preview and the key words are views of
 * these readings. Names stay as the cook wrote them; fullNameOf translates them when a library has
 * to be asked.
 */
import type { NaturalKeyWords, TextPreview } from '@/services/recipes/naturalText'

import { findOfficial } from '../recipes/pantry'

export type Amount = { name: string; weight: number }

/** What one line asks for, in grams, °C, watts and seconds. */
export type Reading = {
  line: string
  amounts: Amount[]
  temperature?: number
  power?: number
  seconds?: number
  potActions: string[]
  /** The words that say all this, as they were written. */
  actionWords: string[]
  /**
   * True when the line gave at least one amount or action word.
   */
  isRead: boolean
}

/**
 * The lookahead keeps a unit from matching the start of a word, so '3 green spoons' holds no 3 g.
 * The two groups, number and unit, are what valueOf and amountsIn count on.
 */
const quantity = (units: string) => new RegExp(`(\\d+(?:\\.\\d+)?)\\s?(${units})(?![a-z])`, 'gi')
const WEIGHT = quantity('千克|克|kg|g')
const TEMPERATURE = quantity('℃|°C|度')
const POWER = quantity('千瓦|瓦|kw|w')
const TIME = quantity('分钟|分|min|秒|s')
/**
 * Units not listed here count as 1.
 */
const FACTORS: Record<string, number> = { 千克: 1000, kg: 1000, 千瓦: 1000, kw: 1000, 分钟: 60, 分: 60, min: 60 }

const POT_ACTION = /(?:静止|低速|中速|高速)(?:转锅|搅拌)|(?:直立|高斜|中斜|低斜|出菜)位/g
const VERB = /热锅|翻炒|爆香|煸炒|焖煮|收汁|关火|出锅|装盘/g
/**
 * Strips any run of such words, but only at the start: 然后加入盐 becomes 盐.
 */
const FILLERS = /^(?:\s|然后|最后|再|先|和|(?:放|加|下|倒|撒|淋)入?|add\b|of\b|and\b)+/i

/**
 * Units match in any case, hence the lower-casing: 2.5 KW gives 2500. Results are rounded to two
 * decimals.
 */
const valueOf = ([, number, unit = '']: RegExpMatchArray) => Math.round(Number(number) * (FACTORS[unit.toLowerCase()] ?? 1) * 100) / 100

/** A name stands before its weight, or else behind it. */
function amountsIn(clause: string): Amount[] {
  // Splitting by a pattern with two groups yields text, number, unit, text and so on, so every
  // third piece is text: 下牛柳1.5千克和盐5克 leaves 下牛柳, 和盐 and an empty end.
  const between = clause.split(WEIGHT).filter((_, at) => at % 3 === 0)
  const nameAt = (at: number) => (between[at] ?? '').replace(VERB, '').replace(FILLERS, '').trim()
  // In 加入20克生抽 the text before the weight is only filler, so the name comes from behind it. A
  // weight with no name on either side is dropped.
  return [...clause.matchAll(WEIGHT)]
    .map((found, at) => ({ name: nameAt(at) || nameAt(at + 1), weight: valueOf(found) }))
    .filter(({ name }) => name)
}

export function readLine(line: string): Reading {
  const [temperatures, powers, times] = [TEMPERATURE, POWER, TIME].map((pattern) => [...line.matchAll(pattern)])
  // Clauses are read one by one so that a name isn't looked for beyond a comma.
  const amounts = line.split(/[，,、；;。：:]/).flatMap(amountsIn)
  const potActions = line.match(POT_ACTION) ?? []
  const actionWords = [...(line.match(VERB) ?? []), ...[temperatures!, powers!, times!].flat().map(([words]) => words), ...potActions]
  // Of several temperatures or powers the last one counts, and 关火 overrules any power with 0.
  // Times add up and are rounded up: 1分30秒 gives 60 + 30 = 90.
  return {
    line,
    amounts,
    temperature: temperatures!.map(valueOf).at(-1),
    power: line.includes('关火') ? 0 : powers!.map(valueOf).at(-1),
    seconds: times!.length ? Math.ceil(times!.reduce((sum, time) => sum + valueOf(time), 0)) : undefined,
    potActions,
    actionWords,
    isRead: amounts.length + actionWords.length > 0,
  }
}

/**
 * A reference that isn't listed stays in the text as it is.
 */
const CHARACTERS: Record<string, string> = { '&nbsp;': ' ', '&lt;': '<', '&gt;': '>', '&amp;': '&' }

/** The lines that say something, without their numbers. A text may come with the markup of an editor. */
export const linesOf = (text: string): string[] =>
  text
    .split(/[\r\n]|<br\/?>/)
    .map((line) => line.replace(/&\w+;/g, (reference) => CHARACTERS[reference] ?? reference).trim())
    .map((line) => line.replace(/^(?:\d+[.、](?!\d)|\S+ \d+：)\s*/, ''))
    .filter(Boolean)

export const readText = (text: string): Reading[] => linesOf(text).map(readLine)

/**
 * Step numbers count only the lines that were read; the others go to the message list, which is
 * null when there are none.
 */
export function previewOf(text: string): TextPreview {
  const readings = readText(text)
  const unread = readings.filter(({ isRead }) => !isRead).map(({ line }) => line)
  return {
    stepList: readings.filter(({ isRead }) => isRead).map(({ line }, at) => ({ stepNo: at + 1, content: line })),
    messageList: unread.length ? unread : null,
  }
}

export function keyWordsOf(text: string): NaturalKeyWords {
  const readings = readText(text)
  // Duplicates go, and a longer word comes before a shorter one, such as 食用油 before 油.
  const longestFirst = (words: string[]) => [...new Set(words)].sort((one, other) => other.length - one.length)
  return {
    action_v: longestFirst(readings.flatMap(({ actionWords }) => actionWords)),
    material_n: longestFirst(readings.flatMap(({ amounts }) => amounts.map(({ name }) => name))),
    lineCount: readings.length,
  }
}

const FULL_NAMES: Record<string, string> = { 油: '食用油', 糖: '白糖', 醋: '香醋', 葱: '大葱', 姜: '生姜', 蒜: '大蒜', 清水: '水' }

/** What the library calls the thing that a cook names for short. */
export const fullNameOf = (name: string) => FULL_NAMES[name] ?? name

/**
 * The library decides where it knows the thing; only an unknown name is judged by its ending, so
 * 'olive oil' would count.
 */
export function isSeasoning(name: string): boolean {
  const official = findOfficial(fullNameOf(name))
  return official ? official.ingredientType === 1 : /(?:[油酱汁粉醋酒盐糖]|oil|salt|sugar|sauce)$/i.test(name)
}
