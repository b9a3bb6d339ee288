/*
 * Turns a cook's text into the sections of an AI recipe. The text is cut at its headings, the step
 * lines are read into amounts, heat, times and pot actions, and the materials are summed up from
 * those amounts. Other code calls stepsIn alone when it needs just the readings, and gets the same
 * refusal when no line can be read.
 */
import type { AiRecipe } from '@/services/recipes/aiRecipe'

import { Refusal } from '../frame/answers'
import { type Amount, isSeasoning, linesOf, type Reading, readText } from './reader'

/**
 * The group makes split keep the heading names, so that each name is followed by its section's
 * text.
 */
const HEADINGS = /^\s*\d[)）]\s*(用料清单|备菜处理|烹饪步骤)：?/m

/** A text without the headings is all steps. */
function sectionsOf(text: string): { prepare?: string; steps: string } {
  // '2) 备菜处理：A' gives ['', '备菜处理', 'A']. What stands before the first heading counts as steps, and
  // a list under 用料清单 is left out, since the materials are summed up anew.
  const [before = '', ...rest] = text.split(HEADINGS)
  const under = (heading: string) => (rest.includes(heading) ? rest[rest.indexOf(heading) + 1] : undefined)
  return { prepare: under('备菜处理'), steps: `${before}\n${under('烹饪步骤') ?? ''}` }
}

/**
 * Sums by the name as written, in order of first appearance: 盐3克 and later 盐2克 give 盐5克, but 油 and
 * 食用油 stay apart.
 */
function totalsOf(readings: Reading[]): Amount[] {
  const totals = new Map<string, number>()
  for (const { name, weight } of readings.flatMap(({ amounts }) => amounts)) totals.set(name, (totals.get(name) ?? 0) + weight)
  return [...totals].map(([name, weight]) => ({ name, weight }))
}

const inGrams = ({ name, weight }: Amount) => `${name}${weight}克`

function detailsOf({ line, isRead, amounts, temperature, power, seconds, potActions }: Reading): string {
  // Power is compared with undefined first because 0 is a real value, which means that the heat
  // goes off.
  const details = [
    temperature !== undefined && `温度${temperature}度`,
    power !== undefined && (power ? `功率${power}w` : '关火'),
    amounts.length > 0 && `投放${amounts.map(inGrams).join('、')}`,
    ...potActions,
    seconds !== undefined && `持续${seconds}秒`,
  ].filter(Boolean)
  // A line that was read for its verb alone, such as 翻炒, has no details and stands for itself.
  return isRead ? details.join('，') || line : `提示：${line}`
}

/** The steps of a text, of which at least one can be read. */
export function stepsIn(text: string): Reading[] {
  const readings = readText(text)
  // An empty text is refused here too, as it has no readings.
  if (!readings.some(({ isRead }) => isRead)) throw new Refusal(4000, '未识别到烹饪步骤')
  return readings
}

/** The materials follow from the steps; preparations that the text brings are kept. */
export function identify(text: string): AiRecipe {
  const { prepare, steps } = sectionsOf(text)
  const readings = stepsIn(steps)
  const totals = totalsOf(readings)
  const ingredients = totals.filter(({ name }) => !isSeasoning(name))
  const seasonings = totals.filter(({ name }) => isSeasoning(name))
  // Without the heading, each ingredient gets a standard line and seasonings get none. A heading
  // with nothing under it gives no lines, and so null below.
  const preparations = prepare === undefined ? ingredients.map(({ name }) => `${name}处理干净，称好备用`) : linesOf(prepare)
  return {
    stepText: readings.map(({ line }) => line).join('\n'),
    prepareText: preparations.join('\n') || null,
    ingredientText: [...ingredients, ...seasonings].map(inGrams).join('\n') || null,
    ingredients: ingredients.length ? ingredients : null,
    seasonings: seasonings.length ? seasonings : null,
    stepDetailsText: readings.map((reading, at) => `${at + 1}. ${detailsOf(reading)}`).join('\n'),
    stepCollect: JSON.stringify(readings.map(({ seconds = 0 }) => seconds)),
  }
}
