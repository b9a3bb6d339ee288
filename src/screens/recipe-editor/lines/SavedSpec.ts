import { showFailure, type Telling } from '@/components/popups/showFailure'
import { Failure } from '@/core/Failure'
import { dispatch, getState } from '@/core/state'
import { dataOf, type Opened } from '@/services/http/dataOf'
import { currentSession } from '@/services/http/session'
import type { SpecValueScope } from '@/services/recipes/combinations'
import { isSameId, type ServerId } from '@/services/recipes/ServerId'
import { getSpecDetail, type RecipeSpec, updateSpec } from '@/services/recipes/specs'

import { saveFailed } from '../forms/saving'
import { owedWeights } from '../shared/owedWeights'
import { changeRecipe } from '../shared/recipeQueue'
import { withKnownSource } from '../shared/smartSpecValue'
import { readUnitSystem } from '../shared/useUnitSystem'
import { smartWeight } from './readEntries'

type Owner = {
  recipeId: ServerId
  onChange: () => void
  /** A weight is being typed. */
  isTyped: () => boolean
}

/** One spec as the server holds it, as far as is known, and the way to change it there. */
export class SavedSpec {
  scope?: SpecValueScope | null
  private readonly session = currentSession()

  constructor(
    public spec: RecipeSpec,
    private readonly owner: Owner,
  ) {}

  payWeight = () => owedWeights.get(String(this.spec.specId))?.pay()

  /** For a change of the foods, which may happen although it fails: the weight is owed until it follows them. */
  oweWeight() {
    const debt = { recipeId: this.owner.recipeId, pay: () => this.weigh() }
    owedWeights.set(String(this.spec.specId), debt)
    return debt
  }

  /** Saves the output weight that follows from the foods, unless it was typed. */
  async weigh(): Promise<boolean> {
    const specId = String(this.spec.specId)
    if (this.session !== currentSession()) return owedWeights.delete(specId)
    const debt = this.oweWeight()
    // It waits to see what becomes of a weight that is being typed.
    if (this.owner.isTyped()) return true
    const send = async () => {
      const change = smartWeight(await this.latest(), await readUnitSystem(), this.scope)
      if (Number.isNaN(change?.specValue)) throw new Failure()
      if (change) await this.send(change)
      return change
    }
    const isSaved = await this.save(send, (change) => change && this.hold(change))
    if (isSaved && owedWeights.get(specId) === debt) owedWeights.delete(specId)
    return isSaved
  }

  async send(change: Partial<RecipeSpec>) {
    const spec = await this.latest()
    dataOf(await updateSpec({ ...spec, specNameSource: spec.specNameSource || 1, ...change }))
  }

  /** What the server holds, which the model knows as long as the spec is open. */
  private async latest(): Promise<RecipeSpec> {
    const { specId } = this.spec
    const { currentSpec, isStale } = getState().recipe ?? {}
    return !isStale && isSameId(currentSpec?.specId, specId) ? { ...currentSpec, specId } : this.read()
  }

  async read(): Promise<RecipeSpec> {
    const spec = dataOf(await getSpecDetail(this.spec.specId))
    if (!spec) throw new Failure()
    return withKnownSource(spec, this.spec)
  }

  /** Gives whether it was done, and tells a failure. */
  save<T>(send: () => Promise<T>, show?: (data: Opened<T>) => void, telling: Telling = saveFailed()): Promise<boolean> {
    return changeRecipe(this.owner.recipeId, send, show).then(
      () => true,
      (failure) => {
        showFailure(failure, telling)
        return false
      },
    )
  }

  /** Notes what the server now holds. */
  hold(fields: Partial<RecipeSpec>) {
    this.spec = { ...this.spec, ...fields }
    this.owner.onChange()
    dispatch({ type: 'recipe/updateSpecFields', payload: { ...fields, specId: this.spec.specId } })
  }
}
