import { isEqual } from '@/core/isEqual'
import { roundTo } from '@/core/numbers'
import { translate } from '@/i18n/translate'
import { shownQuantity, type UnitSystem } from '@/screens/recipe-editor/shared/units'
import type { GlossaryParam, ParamOption, TermIngredient, TermVar, TermVarCategory } from '@/services/recipes/glossary'

export type FireKind = 'power' | 'temperature'
export type PotList = 'position' | 'pot' | 'mix'
type OptionKind = FireKind | PotList | 'swing'

/** What the machine offers. */
export type Catalogue = Record<OptionKind, ParamOption[]> & { longestDuration: number }

/** What is chosen on the settings screen. A closed panel keeps its values, but only `panels` are saved. */
export type StepSettings = Record<PotList, number[]> & {
  panels: TermVarCategory[]
  fireTab: FireKind
  power?: number
  temperature?: number
  materials: TermIngredient[]
  swing: boolean
  /** Seconds. */
  duration: number
}

export const CATEGORIES: TermVarCategory[] = ['Fire', 'Ingres', 'Device', 'Time']

export function readCatalogue(params?: GlossaryParam[] | null): Catalogue {
  const entry = (id: string) => params?.find((param) => param.id === id)
  const options = (id: OptionKind) => entry(id)?.select ?? []
  return {
    power: options('power').map((option) => (option.value > 0 ? { ...option, name: `${option.value}w` } : option)),
    temperature: params ? [{ value: 0, name: translate('关火') }, ...options('temperature').filter(({ value }) => value !== 0)] : [],
    position: options('position'),
    pot: options('pot'),
    mix: options('mix'),
    swing: options('swing'),
    longestDuration: entry('duration')?.range?.[1] || 36000,
  }
}

const itemsOf = ({ value }: TermVar) => (Array.isArray(value) ? value : [])

/** Beside a `select`, a `value` of 0 means none. */
function valuesOf(variable?: TermVar): number[] {
  const { value, select } = variable ?? {}
  if (value == null || Array.isArray(value) || (!value && select?.length)) return select ?? []
  return [value]
}

export function readSettings(vars: TermVar[]): StepSettings {
  const values = (id: TermVar['id']) => valuesOf(vars.find((variable) => variable.id === id))
  const fire = (id: FireKind) => values(id).find((value) => value > -1)
  const materials = vars.filter(({ id }) => id === 'ingredient' || id === 'seasoning').flatMap(itemsOf)
  return {
    panels: [...new Set(vars.map(({ category }) => category))].filter((category) => CATEGORIES.includes(category)),
    fireTab: fire('temperature') === undefined ? 'power' : 'temperature',
    power: fire('power'),
    temperature: fire('temperature'),
    materials: materials.length ? materials : [{}],
    position: values('position'),
    pot: values('pot'),
    mix: values('mix'),
    swing: values('swing')[0] === 1,
    duration: values('timeLen')[0] ?? 0,
  }
}

const isValid = ({ name, weight }: TermIngredient) => Boolean(name?.trim()) && Number(weight) > 0

/** Also in a panel that was closed. */
export const hasChoice = ({ power, temperature, duration, position, pot, mix, swing, materials }: StepSettings) =>
  power !== undefined ||
  temperature !== undefined ||
  duration > 0 ||
  [...position, ...pot, ...mix].length > 0 ||
  swing ||
  materials.some(isValid)

/** Rows of one name become one, in the place of the first. */
function merged(rows: TermIngredient[]): TermIngredient[] {
  const byName = new Map<TermIngredient['name'], TermIngredient>()
  for (const row of rows.filter(isValid)) {
    const first = byName.get(row.name)
    // Without the digits that a sum of decimals or another unit makes up.
    byName.set(row.name, { ...(first ?? row), weight: roundTo(Number(first?.weight ?? 0) + Number(row.weight), 10) })
  }
  return [...byName.values()]
}

/** Stored with the technique, so the same in every language. */
const PREFIXES: Record<OptionKind, string> = {
  power: '功率：',
  temperature: '温度：',
  position: '锅位置：',
  pot: '转锅速度：',
  mix: '搅拌速度：',
  swing: '摇摆：',
}

const materialsText = (items: TermIngredient[], amountOf: (grams: number) => string) =>
  `用料：${items.map(({ name, weight }) => `${name ?? ''} ${amountOf(weight ?? 0)}`).join(', ')}`

/** The settings of the shown panels as they are stored. An unchanged one that the catalogue can't name keeps its stored text. */
export function buildVars(settings: StepSettings, catalogue: Catalogue, stored: TermVar[]): TermVar[] {
  const { fireTab, power, temperature, swing, duration } = settings
  const items = merged(settings.materials)

  function chosen(category: TermVarCategory, id: OptionKind, values: number[]): TermVar[] {
    if (!values.length) return []
    const names = values.flatMap((value) => catalogue[id].find((option) => option.value === value)?.name ?? [])
    const unchanged = stored.find((before) => before.id === id && isEqual(valuesOf(before), values))
    const format = (names.length < values.length && unchanged?.format) || PREFIXES[id] + names.join(', ')
    return [{ category, id, ...(values.length > 1 ? { select: values } : { value: values[0] }), format }]
  }

  const builders: Record<TermVarCategory, () => TermVar[]> = {
    Fire() {
      // A stored power stays when the user has only looked at the temperatures.
      const isKept = temperature === undefined && power === readSettings(stored).power
      if (power !== undefined && (fireTab === 'power' || isKept)) return chosen('Fire', 'power', [power])
      // The temperature 0 stands for a fire that is off.
      return temperature === undefined ? [] : chosen('Fire', temperature ? 'temperature' : 'power', [temperature])
    },
    Ingres: () =>
      items.length ? [{ category: 'Ingres', id: 'ingredient', value: items, format: materialsText(items, (grams) => `${grams}克`) }] : [],
    Device: () => [
      ...chosen('Device', 'position', settings.position),
      ...(swing ? chosen('Device', 'swing', [1]) : [...chosen('Device', 'pot', settings.pot), ...chosen('Device', 'mix', settings.mix)]),
    ],
    Time: () => (duration > 0 ? [{ category: 'Time', id: 'timeLen', value: duration, format: `时长：${duration}秒` }] : []),
  }
  return settings.panels.flatMap((panel) => builders[panel]())
}

/** In the user's units; in grams as long as the server has not told of those. */
export function shownWeight(grams: number, unitSystem: UnitSystem) {
  const { value, unitSymbol } = shownQuantity(grams, unitSystem)
  return value !== undefined && unitSymbol ? { value, unitSymbol } : { value: grams, unitSymbol: 'g' }
}

/** How a setting reads in a step: as it is stored, but for weights in the imperial system. */
export function termVarDisplayText(variable: TermVar, unitSystem: UnitSystem): string {
  if (variable.category !== 'Ingres' || unitSystem !== '英制') return variable.format ?? ''
  return materialsText(itemsOf(variable), (grams) => {
    const { value, unitSymbol } = shownWeight(grams, unitSystem)
    return `${value} ${unitSymbol}`
  })
}
