import { RED_COLOR } from '@/components/basics/theme'
import { askUser } from '@/components/popups/askUser'
import { showFailure, type Telling } from '@/components/popups/showFailure'
import { Failure } from '@/core/Failure'
import { roundTo } from '@/core/numbers'
import { tipShort, tipTop } from '@/core/popup'
import { currentSignIn } from '@/core/signIn'
import { dispatch, getState } from '@/core/state'
import { track } from '@/core/track'
import { translate } from '@/i18n/translate'
import { dataOf } from '@/services/http/dataOf'
import { isSameId, type ServerId } from '@/services/recipes/calls'
import type { SpecValueScope } from '@/services/recipes/combinations'
import type { IngredientType, LibraryIngredient } from '@/services/recipes/ingredients'
import {
  checkUsedInRecord,
  createIngredient,
  getSpecDetail,
  type RecipeIngredient,
  type RecipeSpec,
  sortPreviewIngredient,
  updateIngredient,
  updateSpec,
} from '@/services/recipes/specs'

import { inKg, isWithin, rangeText, SERVINGS, transValueToLB, weightRange } from '../forms/specChecks'
import { saveFailed, whileSaving } from '../forms/saving'
import { calculateSmartSpecValue, getSpecValueSource, isSameSpecValue, SpecValueSource } from '../shared/smartSpecValue'
import type { UnitSystem } from '../shared/units'
import { readUnitSystem } from '../shared/useUnitSystem'
import { type DraftLine, emptyLine, kindOf, mergeLines, savedLinesOf, withoutKey } from './draftLines'
import { type QuantityEntry, readQuantity } from './readQuantity'

type Shown = {
  /** The foods, and the seasonings. */
  lines: [DraftLine[], DraftLine[]]
  /** Entered and not yet saved. */
  weight?: { text: string; unitSystem: UnitSystem }
  servings?: number
}

export type DraftOwner = {
  recipeId: ServerId
  /** Told of every saved change of the lines. */
  handelChangeIng: () => void
  /** No question is asked of a user who has left. */
  isInFront: () => boolean
}

/**
 * One spec while it is edited: what the screen shows beyond the saved spec, and the saves that bring it to the server.
 * They run one after the other, each on what the one before has left, and always for this spec, whichever is open by then.
 */
export class SpecDraft {
  private shown: Shown = { lines: [[], []] }
  private readonly listeners = new Set<() => void>()
  private readonly signIn = currentSignIn()
  private scope?: SpecValueScope | null
  private queue: Promise<unknown> = Promise.resolve()
  /** Lines that are gone from the screen and still on the server. */
  private deleted: ServerId[] = []
  /** The server has changed the steps along with a line. */
  private areStepsStale = false
  /** The foods have changed since the smart weight was last worked out. */
  private isWeightStale = false
  private entrySave?: Promise<boolean>

  constructor(
    private spec: RecipeSpec,
    private readonly owner: DraftOwner,
  ) {
    this.mergeSaved()
  }

  readonly subscribe = (listener: () => void) => {
    this.listeners.add(listener)
    return () => void this.listeners.delete(listener)
  }
  readonly getShown = () => this.shown

  /** Takes the spec as the model holds it now. */
  follow(spec: RecipeSpec, scope?: SpecValueScope | null) {
    this.spec = spec
    this.scope = scope
    this.mergeSaved()
  }

  /** Waits for all saves, also for those that they set off. */
  async settled() {
    for (let last; last !== this.queue;) await (last = this.queue)
  }

  addLine(kind: IngredientType) {
    this.showLines(kind, [...this.shown.lines[kind], emptyLine()])
  }

  /** A new order, or the list less a line; the server hears of it with `saveAdjustments`. */
  arrange(kind: IngredientType, lines: DraftLine[]) {
    for (const { key, id } of this.shown.lines[kind]) if (id != null && !lines.some((line) => line.key === key)) this.deleted.push(id)
    this.showLines(
      kind,
      lines.flatMap(({ key }) => this.lineOf(key) ?? []),
    )
  }

  async mayDelete({ key }: DraftLine): Promise<boolean> {
    // The line may be on its way to the server.
    await this.settled()
    const line = this.lineOf(key)
    if (line?.id == null) return true
    const isUsed = await this.isUsed(line.id)
    if (!isUsed) return isUsed === false
    const question = translate('是否确认删除该用料，删除该用料会同时删除录制步骤中对应的用料')
    return this.owner.isInFront() && askUser(translate('提示'), question, translate('确认'), RED_COLOR)
  }

  /** Gives a line its ingredient, or another one. */
  pick = (kind: IngredientType, key: number, chosen: LibraryIngredient) =>
    this.enqueue(async () => {
      const line = this.lineOf(key)
      if (!line || line.ingredientName === chosen.ingredientName) return
      const lines = this.shown.lines[kind]
      if (lines.some(({ ingredientName }) => ingredientName === chosen.ingredientName)) return void tipShort(translate('用料已存在'))
      const isUsed = line.id != null && (await this.isUsed(line.id))
      if (isUsed === undefined) return
      if (isUsed) {
        if (!this.owner.isInFront() || !(await askUser(translate('提示'), translate('是否替换原有用料，同时使用该用料')))) return
        track({ eventName: '替换用料' })
      }
      await this.saveLine(key, {
        id: line.id,
        recipeId: this.owner.recipeId,
        specId: this.spec.specId,
        ingredientCode: chosen.ingredientCode,
        ingredientName: chosen.ingredientName,
        ingredientType: chosen.ingredientType ?? kind,
        ingredientQuantity: line.ingredientQuantity ?? 0,
        quantityId: '1',
        recipeIngredientIndex: lines.indexOf(line),
        custom: chosen.custom ?? false,
        auto: chosen.auto,
      })
      this.areStepsStale ||= isUsed
      if (kind === 0 && line.ingredientQuantity != null) void this.triggerSmartSpecValueSave()
      await this.readSteps()
    })

  /** Gives false when the entry is refused, and so is to be corrected. */
  async enterQuantity(key: number, entry: QuantityEntry): Promise<boolean> {
    let isRefused = false
    await this.enqueue(async () => {
      await this.readSteps()
      const line = this.lineOf(key)
      if (!line) return
      const { grams, refusal } = readQuantity(entry, line, this.spec.recipeLaneSteps)
      isRefused = Boolean(refusal)
      if (refusal) tipTop(refusal)
      if (grams === undefined) return
      if (line.id == null) return this.showLine({ ...line, ingredientQuantity: grams })
      await this.saveLine(key, { ...withoutKey(line), ingredientQuantity: grams })
      if (kindOf(line) === 0) void this.triggerSmartSpecValueSave()
    })
    return !isRefused
  }

  /** Sends the order of the lines; the server deletes those that it lacks. */
  async saveAdjustments(): Promise<boolean> {
    const save = async () => {
      const lines = this.shown.lines.flat().filter(({ id }) => id != null)
      dataOf(await sortPreviewIngredient({ specId: this.spec.specId, ids: lines.flatMap(({ id }) => id ?? []) }))
      const gone = savedLinesOf(this.spec).filter(({ id }) => !lines.some((line) => isSameId(line.id, id)))
      this.deleted = []
      this.hold({ recipeIngredients: lines.map(withoutKey) })
      this.areStepsStale ||= gone.length > 0
      if (gone.some((line) => kindOf(line) === 0)) void this.triggerSmartSpecValueSave()
      else if (gone.length) void this.enqueue(() => this.readSteps())
    }
    this.owner.handelChangeIng()
    const saved = this.enqueue(save, { tell: 'toast', fallback: translate('保存调整失败') })
    await whileSaving(this.settled())
    return saved
  }

  typeWeight = (text: string, unitSystem: UnitSystem) => this.show({ weight: { text, unitSystem } })

  pickServings = (servings: number) => this.show({ servings })

  /** The two values that a test needs, saved or not. */
  getEditingSpecRequiredValues() {
    const { specId, specName, specCopies, specValue } = this.spec
    const { weight, servings = specCopies } = this.shown
    return { specId, specName, specCopies: servings, specValue: weight ? parseFloat(weight.text) : specValue }
  }

  /** Saves the servings and the weight that were entered; false when one was refused or failed. The row then shows what is saved. */
  confirmSave = (): Promise<boolean> => (this.entrySave ??= this.saveEntries())

  private async saveEntries(): Promise<boolean> {
    const { servings, weight } = this.shown
    const hasServings = await (servings === undefined || this.confirmCopiesValue(servings))
    const hasWeight = await (weight === undefined || this.confirmSpecValue(weight.text, weight.unitSystem))
    this.entrySave = undefined
    if (this.shown.weight === weight) this.show({ weight: undefined })
    if (this.shown.servings === servings) this.show({ servings: undefined })
    if (weight && this.isWeightStale) void this.triggerSmartSpecValueSave()
    return hasServings && hasWeight
  }

  private confirmCopiesValue(specCopies: number) {
    if (!isWithin(specCopies, SERVINGS)) return refuse(rangeText(SERVINGS))
    const units = getState().recipe?.copyUnitOptions ?? []
    const unit = units.find(({ value }) => value === this.spec.copiesUnitCode) ?? units.find(({ defaultUnit }) => defaultUnit)
    return this.saveEntry(() => ({ specCopies, copiesUnitCode: unit?.value }))
  }

  private confirmSpecValue(text: string, unitSystem: UnitSystem) {
    const value = parseFloat(text)
    const range = weightRange(this.scope, unitSystem)
    const isEmpty = Number.isNaN(value)
    if (!isEmpty && range && !isWithin(value, range)) return refuse(rangeText(range))
    return this.saveEntry(() => {
      if (!isEmpty && !range) throw new Failure()
      const specValue = isEmpty ? null : roundTo(inKg(value, unitSystem), 8)
      const isAsShown = value === transValueToLB(this.spec.specValue, unitSystem)
      const isSaved = this.isHandWeight() && (isAsShown || isSameSpecValue(specValue, this.spec.specValue))
      return isSaved ? undefined : { specValue, specValueSource: SpecValueSource.Hand }
    })
  }

  private saveEntry(changeOf: () => Partial<RecipeSpec> | undefined) {
    return whileSaving(
      this.enqueue(async () => {
        const change = changeOf()
        if (!change) return
        await this.saveSpec(change)
        await this.updateData()
      }),
    )
  }

  /** What is saved stays saved when it can't be read back. */
  private async updateData() {
    const isOpen = () => isSameId(getState().recipe?.currentSpec.specId, this.spec.specId)
    if (isOpen()) await dispatch({ type: 'recipe/initSpecList' }).catch(() => {})
    if (isOpen()) await dispatch({ type: 'recipe/initSpecDetail', payload: this.spec.specId }).catch(() => {})
  }

  private triggerSmartSpecValueSave() {
    this.isWeightStale = true
    return this.enqueue(() => this.saveSmartSpecValue())
  }

  private async saveSmartSpecValue() {
    await this.readSteps()
    const unitSystem = await readUnitSystem()
    // While a weight is being typed it waits to see what becomes of that.
    if (this.shown.weight) return
    this.isWeightStale = false
    if (this.isHandWeight()) return
    const { recipeLaneSteps, specValueSource } = this.spec
    const recipeIngredients = savedLinesOf(this.spec)
    const specValue = calculateSmartSpecValue({ recipeIngredients, recipeLaneSteps, specValueScope: this.scope, unitSystem })
    if (Number.isNaN(specValue)) throw new Failure()
    if (isSameSpecValue(specValue, this.spec.specValue) && specValueSource === SpecValueSource.Smart) return
    await this.saveSpec({ specValue, specValueSource: SpecValueSource.Smart })
  }

  private isHandWeight = () => getSpecValueSource(this.spec.specValueSource) === SpecValueSource.Hand

  private async saveSpec(change: Partial<RecipeSpec>) {
    dataOf(await updateSpec({ ...this.spec, specNameSource: this.spec.specNameSource || 1, ...change }))
    this.hold(change)
  }

  private async saveLine(key: number, sent: RecipeIngredient) {
    const answer: Partial<RecipeIngredient> | null = sent.id == null ? await createIngredient(sent) : dataOf(await updateIngredient(sent))
    const line = { ...sent, id: sent.id ?? answer?.id, ingredientCode: answer?.ingredientCode ?? sent.ingredientCode }
    const saved = savedLinesOf(this.spec)
    const isKnown = saved.some(({ id }) => isSameId(id, line.id))
    this.showLine({ ...line, key })
    this.hold({ recipeIngredients: isKnown ? saved.map((other) => (isSameId(other.id, line.id) ? line : other)) : [...saved, line] })
    this.owner.handelChangeIng()
  }

  private async readSteps() {
    if (!this.areStepsStale) return
    const { recipeLaneSteps, recipeTime } = dataOf(await getSpecDetail(this.spec.specId)) ?? {}
    this.areStepsStale = false
    this.hold({ recipeLaneSteps, recipeTime })
  }

  /** Whether the steps use a line; nothing when the server doesn't say, which is told. */
  private isUsed = (id: ServerId) =>
    checkUsedInRecord({ specId: this.spec.specId, id })
      .then((answer) => Boolean(dataOf(answer)?.used))
      .catch((failure) => void showFailure(failure, { tell: 'toast' }))

  /** Gives whether the work was done, and tells its failure. */
  private enqueue(work: () => Promise<void>, telling: Telling = saveFailed()): Promise<boolean> {
    const done = this.queue
      .then(() => this.signIn === currentSignIn() && work().then(() => true))
      .catch((failure) => {
        showFailure(failure, telling)
        return false
      })
    this.queue = done
    return done
  }

  /** Notes what the server now holds. */
  private hold(fields: Partial<RecipeSpec>) {
    this.spec = { ...this.spec, ...fields }
    this.mergeSaved()
    dispatch({ type: 'recipe/updateSpecFields', payload: { ...fields, specId: this.spec.specId } })
  }

  private mergeSaved() {
    for (const kind of [0, 1] as const) {
      const saved = savedLinesOf(this.spec).filter((line) => kindOf(line) === kind)
      this.showLines(kind, mergeLines(this.shown.lines[kind], saved, this.deleted))
    }
  }

  private lineOf(key: number) {
    return this.shown.lines.flat().find((line) => line.key === key)
  }

  private showLine(changed: DraftLine) {
    const kind = this.shown.lines[0].some(({ key }) => key === changed.key) ? 0 : 1
    this.showLines(
      kind,
      this.shown.lines[kind].map((line) => (line.key === changed.key ? changed : line)),
    )
  }

  private showLines(kind: IngredientType, lines: DraftLine[]) {
    const [foods, seasonings] = this.shown.lines
    if (lines !== this.shown.lines[kind]) this.show({ lines: kind === 0 ? [lines, seasonings] : [foods, lines] })
  }

  private show(change: Partial<Shown>) {
    this.shown = { ...this.shown, ...change }
    this.listeners.forEach((listener) => listener())
  }
}

function refuse(reason: string): false {
  tipTop(reason)
  return false
}
