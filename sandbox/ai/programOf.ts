/*
 * Converts the readings of a text into the lanes of a cooking program. It walks through the lines
 * with a running clock and the current state of the pot, and adds device steps when the pot
 * changes, ingredient steps when something is fed, and prompts for the rest. Ingredients are
 * matched to the libraries by their full names, and an unknown one is added to the kitchen's
 * library, so a conversion can change the kitchen.
 */
import type { DeviceStepData, StepData, StepIngredient, StepKind, StoredLaneSteps } from '@/services/recipes/laneSteps'

import { feedingText } from '../programs/feedingText'
import { dispensedCodes, findOfficial } from '../recipes/pantry'
import { emptyProgram, type Kitchen, nextId, type Recipe } from '../recipes/records'
import { type Amount, fullNameOf, isSeasoning, type Reading } from './reader'

/** Seconds for a step that names none. */
const USUAL_TIME = 15
/**
 * Looked up both ways, by name in potAfter and by value in potInWords, so the values must stay
 * distinct.
 */
const SPEEDS: Record<string, string> = { 静止: '1', 低速: '2', 中速: '3', 高速: '4' }

/** What no library knows joins the kitchen's own. */
function stocked(kitchen: Kitchen, name: string) {
  // The official library goes first, then the kitchen's own, by exact name. An ingredient added
  // below is found here the next time and keeps its code.
  const known = findOfficial(name) ?? kitchen.library.find(({ ingredientName }) => ingredientName === name)
  if (known) return known
  const ingredientCode = `FF${nextId(kitchen)}`
  kitchen.library.push({
    ingredientCode,
    ingredientName: name,
    ingredientType: isSeasoning(name) ? 1 : 0,
    ingredientState: 1,
    customized: 1,
    auto: 0,
  })
  return kitchen.library.at(-1)!
}

/** The pot as a line leaves it: what the line doesn't name stays, and a power and a temperature replace each other. */
function potAfter(pot: DeviceStepData, { temperature, power, potActions }: Reading): DeviceStepData {
  // A copy, because programOf still compares the new state with the old one.
  const next = { ...pot }
  if (temperature !== undefined) Object.assign(next, { temperature: String(temperature), power: null })
  // Applied after the temperature, so power wins when a line names both.
  if (power !== undefined) Object.assign(next, { power: String(power), temperature: null })
  for (const action of potActions) {
    // 中速转锅 sets speed to '3' and 高速搅拌 sets stirSpeed to '4'. Positions such as 出菜位 have no entry
    // and leave the pot as it is.
    const speed = SPEEDS[action.slice(0, 2)]
    if (speed) next[action.endsWith('转锅') ? 'speed' : 'stirSpeed'] = speed
  }
  return next
}

/**
 * The words also serve programOf as the test of whether the pot has changed, so a setting left out
 * here would not count as a change.
 */
function potInWords({ power, temperature, speed, stirSpeed }: DeviceStepData): string {
  const speedName = (value?: string | null) => Object.keys(SPEEDS).find((name) => SPEEDS[name] === value)
  const heat = temperature ? `${temperature}摄氏度` : power === '0' ? '关火' : `${power}瓦`
  return `锅设置为${heat}，${speedName(speed)}转锅，${speedName(stirSpeed)}搅拌`
}

/** Lays the lines out on the lanes, one after the other; one that sets nothing becomes a word to the cook. */
export function programOf(kitchen: Kitchen, recipe: Recipe, readings: Reading[]): StoredLaneSteps {
  const program = emptyProgram()
  const dispensed = dispensedCodes(kitchen, recipe.combinationCode)
  const rowOf = ({ name, weight }: Amount): StepIngredient => {
    const { ingredientCode, ingredientName, ingredientType } = stocked(kitchen, fullNameOf(name))
    const auto = dispensed.includes(ingredientCode)
    return { ingredientCode, ingredientName, ingredientType, ingredientQuantity: weight, ingredientUnit: 'g', auto }
  }

  // The template's lines last 15 (none named), 10, 15, 45, 60, 20 and 15 seconds, so they start at
  // 0, 15, 25, 40, 85, 145 and 165, and the program completes at 180 + 5 = 185.
  let second = 0
  let pot: DeviceStepData = { power: '0', temperature: null, direction: '1', speed: '1', stirSpeed: '1', relativeDirection: '1' }
  // Steps of one line share a time, as the clock moves only after all of them were added.
  const add = (kind: StepKind, data: StepData | null) => program[kind]?.push({ index: null, pointTime: second, data })
  const setPot = (next: DeviceStepData) => {
    pot = next
    add('deviceSteps', { ...pot, description: potInWords(pot) })
  }

  for (const reading of readings) {
    const next = potAfter(pot, reading)
    // Repeating a setting that already holds adds no device step.
    const changesPot = potInWords(next) !== potInWords(pot)
    const ingredients = reading.amounts.map(rowOf)
    if (changesPot) setPot(next)
    if (ingredients.length) add('ingredientSteps', { ingredients, description: feedingText(ingredients) })
    if (!changesPot && !ingredients.length) add('promptSteps', { description: reading.line, customizeDescription: true })
    // A time of 0 counts as none and takes the usual time as well.
    second += reading.seconds || USUAL_TIME
  }
  // Switches the pot off when the text never did; a pot heated by temperature has a null power and
  // is caught as well.
  if (pot.power !== '0') setPot({ ...pot, power: '0', temperature: null, speed: '1', stirSpeed: '1' })
  second += 5
  add('completeSteps', null)
  return program
}
