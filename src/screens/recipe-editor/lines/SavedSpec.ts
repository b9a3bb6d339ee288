import { showFailure, type Telling } from '@/components/popups/showFailure'
import { Failure } from '@/core/Failure'
import { dispatch } from '@/core/state'
import { dataOf, type Opened } from '@/services/http/dataOf'
import type { SpecValueScope } from '@/services/recipes/combinations'
import type { ServerId } from '@/services/recipes/ServerId'
import { getSpecDetail, type RecipeSpec } from '@/services/recipes/specs'

import { saveFailed } from '../forms/saving'
import { changeRecipe } from '../shared/recipeQueue'
import { withKnownSource } from '../shared/smartSpecValue'

type Owner = { recipeId: ServerId; onChange: () => void }

/** One spec as the server holds it, as far as is known, and the way to change it there. */
export class SavedSpec {
  scope?: SpecValueScope | null

  constructor(
    public spec: RecipeSpec,
    private readonly owner: Owner,
  ) {}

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
