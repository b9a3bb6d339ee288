import { RED_COLOR } from '@/components/basics/theme'
import { askUser } from '@/components/popups/askUser'
import { showFailure } from '@/components/popups/showFailure'
import { EndedError, Failure } from '@/core/Failure'
import { isEqual } from '@/core/isEqual'
import { tipShort, tipTop, toast } from '@/core/popup'
import { getState } from '@/core/state'
import { track } from '@/core/track'
import type { Translated } from '@/core/translated'
import { translate } from '@/i18n/translate'
import { dataOf } from '@/services/http/dataOf'
import type { SpecValueScope } from '@/services/recipes/combinations'
import type { IngredientType, LibraryIngredient } from '@/services/recipes/ingredients'
import { isSameId, type ServerId } from '@/services/recipes/ServerId'
import {
  checkUsedInRecord,
  createIngredient,
  type RecipeIngredient,
  type RecipeSpec,
  sortPreviewIngredient,
  updateIngredient,
} from '@/services/recipes/specs'

import { saveFailed, whileSaving } from '../forms/saving'
import { editSpec } from '../shared/editSpec'
import { oweWeight, weigh } from '../shared/owedWeights'
import { readRecipe } from '../shared/recipeQueue'
import { type DraftLine, emptyLine, idsToKeep, kindOf, mergeLines, savedLinesOf, withoutKey } from './draftLines'
import { readServings, readWeight, type WeightEntry } from './readEntries'
import { type QuantityEntry, readQuantity } from './readQuantity'
import { SavedSpec } from './SavedSpec'

type Shown = {
  /** The foods, and the seasonings. */
  lines: [DraftLine[], DraftLine[]]
  /** The lines can be moved and deleted. */
  isAdjusting: boolean
  /** Entered and not yet saved. */
  weight?: WeightEntry
  servings?: number
}

type Owner = {
  recipeId: ServerId
  /** Told of every saved change of the lines. */
  handelChangeIng: () => void
}

/** How the screen is covered while something is saved; an action that covers it already passes `coveredAlready`. */
type Cover = (work: Promise<boolean>) => Promise<boolean>
export const coveredAlready: Cover = (work) => work

/** One spec while it is edited: what the screen shows beyond the saved spec. It is saved for this spec, whichever is open by then. */
export class SpecDraft {
  private shown: Shown = { lines: [[], []], isAdjusting: false }
  private readonly listeners = new Set<() => void>()
  /** Lines that are still on the server. */
  private deleted: ServerId[] = []
  /** The user has put saved lines in another order. */
  private isMoved = false
  private entrySave?: Promise<boolean>
  private readonly saved: SavedSpec

  constructor(
    spec: RecipeSpec,
    private readonly owner: Owner,
  ) {
    this.saved = new SavedSpec(spec, { recipeId: owner.recipeId, onChange: () => this.mergeSaved() })
    this.mergeSaved()
  }

  readonly subscribe = (listener: () => void) => {
    this.listeners.add(listener)
    return () => void this.listeners.delete(listener)
  }
  readonly getShown = () => this.shown
  readonly getSpec = () => this.saved.spec

  /** Takes the spec as the model holds it now. */
  follow(spec: RecipeSpec, scope?: SpecValueScope | null) {
    this.saved.scope = scope
    this.saved.spec = spec
    this.mergeSaved()
  }

  addLine(kind: IngredientType) {
    this.showLines(kind, [...this.shown.lines[kind], emptyLine()])
  }

  /** Gives a line its ingredient, or another one. */
  async pick(kind: IngredientType, key: number, chosen: LibraryIngredient) {
    const line = this.lineOf(key)
    if (!line || line.ingredientName === chosen.ingredientName) return
    const lines = this.shown.lines[kind]
    if (lines.some(({ ingredientName }) => ingredientName === chosen.ingredientName)) return void tipShort(translate('用料已存在'))
    const isUsed = await this.isUsed(line)
    if (isUsed === undefined) return
    if (isUsed) {
      if (!(await askUser(translate('提示'), translate('是否替换原有用料，同时使用该用料')))) return
      track({ eventName: '替换用料' })
    }
    const fields = {
      recipeId: this.owner.recipeId,
      specId: this.saved.spec.specId,
      ingredientCode: chosen.ingredientCode,
      ingredientName: chosen.ingredientName,
      ingredientType: chosen.ingredientType ?? kind,
      quantityId: '1',
      recipeIngredientIndex: lines.indexOf(line),
      custom: chosen.custom ?? false,
      auto: chosen.auto,
    }
    await whileSaving(this.saveLine(key, fields, { isWeighed: kind === 0 && line.ingredientQuantity != null, changesSteps: isUsed }))
  }

  /** Gives whether the line now has the quantity; the user has been told why not. */
  async enterQuantity(key: number, entry: QuantityEntry): Promise<boolean> {
    const line = this.lineOf(key)
    if (!line) return true
    const { grams, refusal } = readQuantity(entry, line, this.saved.spec.recipeLaneSteps)
    if (refusal) return refuse(refusal)
    if (grams === undefined) return true
    if (line.id != null) return this.saveLine(key, { ingredientQuantity: grams }, { isWeighed: kindOf(line) === 0 })
    this.showLine({ ...line, ingredientQuantity: grams })
    return true
  }

  startAdjusting = () => this.show({ isAdjusting: true })

  /** A new order, or the list less a line; the server hears of it with `finishAdjusting`. */
  arrange(kind: IngredientType, lines: DraftLine[]) {
    const before = this.shownIds()
    this.showLines(
      kind,
      lines.flatMap(({ key }) => this.lineOf(key) ?? []),
    )
    const now = this.shownIds()
    this.isMoved ||= !isEqual(idsToKeep(before, now, []), now)
    this.mergeSaved()
  }

  /** Whether the list may delete a line, which counts as deleted from then on. */
  async mayDelete(line: DraftLine): Promise<boolean> {
    if (line.id == null) return true
    const isUsed = await this.isUsed(line)
    if (isUsed === undefined) return false
    const question = translate('是否确认删除该用料，删除该用料会同时删除录制步骤中对应的用料')
    if (isUsed && !(await askUser(translate('提示'), question, translate('确认'), RED_COLOR))) return false
    if (!this.shown.isAdjusting) return false
    this.deleted.push(line.id)
    // The list can delete only the very object that it was given; a line that was replaced meanwhile is taken out here.
    if (this.lineOf(line.key) !== line) this.mergeSaved()
    return true
  }

  /** Sends the order of the lines and what was deleted, if anything; gives whether that is saved. */
  async finishAdjusting(cover: Cover = whileSaving): Promise<boolean> {
    if (this.shown.isAdjusting && (this.isMoved || this.deleted.length)) return cover(this.saveAdjustments())
    this.show({ isAdjusting: false })
    return true
  }

  typeWeight = (text: string, unitSystem: WeightEntry['unitSystem']) => this.show({ weight: { text, unitSystem } })

  pickServings = (servings: number) => this.show({ servings })

  /** The two values that a test needs, saved or not. */
  getEditingSpecRequiredValues() {
    const { specId, specName, specCopies, specValue } = this.saved.spec
    const { weight, servings = specCopies } = this.shown
    return { specId, specName, specCopies: servings, specValue: weight ? parseFloat(weight.text) : specValue }
  }

  /** Saves the servings and the weight that were entered; false when one was refused or failed. The row then shows what is saved. */
  confirmSave = (cover: Cover = whileSaving): Promise<boolean> =>
    (this.entrySave ??= this.saveEntries(cover).finally(() => (this.entrySave = undefined)))

  private async saveEntries(cover: Cover): Promise<boolean> {
    const { servings, weight } = this.shown
    const units = getState().recipe?.copyUnitOptions
    const hasServings = servings === undefined || (await this.saveEntry(readServings(servings, this.saved.spec, units), cover))
    const hasWeight = weight === undefined || (await this.saveEntry(readWeight(weight, this.saved.spec, this.saved.scope), cover))
    if (this.shown.weight === weight) this.show({ weight: undefined })
    if (this.shown.servings === servings) this.show({ servings: undefined })
    if (weight) void this.weigh()
    return hasServings && hasWeight
  }

  private async saveEntry({ change, refusal }: ReturnType<typeof readWeight>, cover: Cover): Promise<boolean> {
    if (refusal) return refuse(refusal)
    if (!change) return true
    const send = () => editSpec(this.ids(), () => change)
    return cover(this.saved.save(send, (figures) => this.saved.hold(figures)))
  }

  private ids = () => ({ recipeId: this.owner.recipeId, specId: this.saved.spec.specId })

  /** Not while a weight is being typed, which may take the place of the computed one. */
  private async weigh() {
    if (!this.shown.weight) await weigh(this.ids()).catch((failure) => showFailure(failure, saveFailed()))
  }

  private async saveAdjustments(): Promise<boolean> {
    const send = async () => {
      const saved = savedLinesOf(await this.saved.read()).flatMap(({ id }) => id ?? [])
      dataOf(await sortPreviewIngredient({ specId: this.saved.spec.specId, ids: idsToKeep(this.shownIds(), saved, this.deleted) }))
      // The server has taken the deleted lines out of the steps too, so the spec is read again.
      return this.saved.read()
    }
    const hadFood = savedLinesOf(this.saved.spec).some((line) => kindOf(line) === 0 && this.deleted.some((id) => isSameId(id, line.id)))
    if (hadFood) oweWeight(this.ids())
    this.owner.handelChangeIng()
    const show = (spec: RecipeSpec) => {
      this.deleted = []
      this.isMoved = false
      this.show({ isAdjusting: false })
      this.saved.hold(spec)
    }
    const isSaved = await this.saved.save(send, show, { tell: 'toast', fallback: translate('保存调整失败') })
    if (isSaved && hadFood) await this.weigh()
    return isSaved
  }

  private shownIds = () => this.shown.lines.flat().flatMap(({ id }) => id ?? [])

  private async saveLine(key: number, fields: Partial<RecipeIngredient>, { isWeighed = false, changesSteps = false }) {
    const send = async () => {
      const line = this.lineOf(key)
      if (!line) throw new EndedError()
      const now = line.id == null ? line : savedLinesOf(await this.saved.read()).find(({ id }) => isSameId(id, line.id))
      // What was entered belongs to the ingredient that showed.
      if (now?.ingredientName !== line.ingredientName) throw new Failure()
      const sent = { ...withoutKey({ ...line, ...now }), ingredientQuantity: now?.ingredientQuantity ?? 0, ...fields }
      const answer: Partial<RecipeIngredient> | null = sent.id == null ? await createIngredient(sent) : dataOf(await updateIngredient(sent))
      const id = sent.id ?? answer?.id
      if (id == null) throw new Failure()
      return { ...sent, id, ingredientCode: answer?.ingredientCode ?? sent.ingredientCode }
    }
    const show = (line: RecipeIngredient) => {
      const saved = savedLinesOf(this.saved.spec)
      const isKnown = saved.some(({ id }) => isSameId(id, line.id))
      this.showLine({ ...line, key })
      this.saved.hold({
        recipeIngredients: isKnown ? saved.map((other) => (isSameId(other.id, line.id) ? line : other)) : [...saved, line],
      })
    }
    if (isWeighed) oweWeight(this.ids())
    const isSaved = await this.saved.save(send, changesSteps ? undefined : show)
    if (isSaved) this.owner.handelChangeIng()
    if (isSaved && isWeighed) void this.weigh()
    return isSaved
  }

  /** Whether the steps use a line; nothing when the server doesn't say, which is told. The screen is covered, as a question may follow. */
  private async isUsed({ id }: DraftLine): Promise<boolean | undefined> {
    if (id == null) return false
    const uncover = toast()
    try {
      return Boolean(dataOf(await readRecipe(this.owner.recipeId, () => checkUsedInRecord({ specId: this.saved.spec.specId, id })))?.used)
    } catch (failure) {
      return void showFailure(failure, { tell: 'toast' })
    } finally {
      uncover()
    }
  }

  private mergeSaved() {
    for (const kind of [0, 1] as const) {
      const saved = savedLinesOf(this.saved.spec).filter((line) => kindOf(line) === kind)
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

function refuse(reason: Translated): false {
  tipTop(reason)
  return false
}
