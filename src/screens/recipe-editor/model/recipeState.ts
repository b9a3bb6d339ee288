import type { ApiEnvelope } from '@/services/http/businessRequest'
import type { DeviceProduct, SpecValueScope } from '@/services/recipes/combinations'
import type { RecipeGroup } from '@/services/recipes/groups'
import type { LibraryIngredient, SeasoningGroup } from '@/services/recipes/ingredients'
import type { StoredLaneSteps } from '@/services/recipes/laneSteps'
import type { Cuisine, RecipeData, RecipeTag } from '@/services/recipes/recipe'
import type { ServerId } from '@/services/recipes/ServerId'
import type { LaneUsageMismatch, RecipeIngredient, RecipePreparation, RecipeSpec } from '@/services/recipes/specs'

/** A unit in which servings are counted. */
export type CopyUnitOption = { name: string; value: string; defaultUnit?: boolean | null }

export type HeldRecipe = Partial<RecipeData> & {
  recipeState?: number
  recipeLaneSteps?: StoredLaneSteps | null
  recipeSteps?: StoredLaneSteps
  recipeIngredients?: RecipeIngredient[]
}

export type RecipeState = {
  recipeData: HeldRecipe
  currentSpec: Partial<RecipeSpec>
  /** The recipe that was asked for last; it may still be on its way. */
  openedId?: ServerId
  /** The server may hold something else than this. */
  isStale: boolean
  deviceSeasoning: SeasoningGroup[]
  /** The codes of what the device dispenses by itself. */
  autoSupportList: string[]
  supportEnterKey: boolean
  supportEnterKeySetHeating: boolean
  supportEnterKeyAsCondition: NonNullable<RecipeData['supportEnterKeyAsCondition']>
  supportTemperatureKey: boolean
  supportStirMode: boolean
  copyUnitOptions: CopyUnitOption[]
  normalSeasoning: LibraryIngredient[]
  normalIngredients: LibraryIngredient[]
  customIngredients: LibraryIngredient[]
  customSupportSeasons: LibraryIngredient[]
  systemSupportSeasons: SeasoningGroup[]
  defaultUnits: unknown[]
}

export const emptyRecipeState: RecipeState = {
  recipeData: {},
  currentSpec: {},
  isStale: false,
  deviceSeasoning: [],
  autoSupportList: [],
  supportEnterKey: false,
  supportEnterKeySetHeating: false,
  supportEnterKeyAsCondition: -1,
  supportTemperatureKey: false,
  supportStirMode: false,
  copyUnitOptions: [],
  normalSeasoning: [],
  normalIngredients: [],
  customIngredients: [],
  customSupportSeasons: [],
  systemSupportSeasons: [],
  defaultUnits: [],
}

type OfDevice = { combinationCode?: string | null }
type Tested = { recipeId?: ServerId; merchantRecipeId?: ServerId | null; specs?: unknown }

declare module '@/core/state' {
  interface RootState {
    recipe: RecipeState
  }
  interface Actions {
    'recipe/updateState': (fields: Partial<RecipeState>) => void
    'recipe/resetData': () => void
    /** Changes that spec in the recipe's list as well. */
    'recipe/updateCurrentSpec': (spec: Partial<RecipeSpec>) => void
    /** Changes fields of one spec, whether it is the current one or not. */
    'recipe/updateSpecFields': (fields: RecipeSpec) => void
    'recipe/updateSpecs': (specs: RecipeSpec[]) => void
    'recipe/updateSpecUnitOptions': (options: CopyUnitOption[]) => void
    'recipe/updateSupportMultiSpecSum': (limit?: number | null) => void
    'recipe/updateSpecValueScope': (scope?: SpecValueScope | null) => void
    'recipe/updateDevice': (device: DeviceProduct) => void
    'recipe/updateEnableDynamic': (isOn: boolean) => void
    /** Nothing dispatches it yet. */
    'recipe/updateOrg': (org: Pick<RecipeData, 'orgId' | 'orgName'>) => void
    'recipe/updateName': (name: string) => void
    'recipe/updateDesc': (description: string) => void
    'recipe/updateImages': (key: string) => void
    'recipe/updateTag': (choice: { cuisineSelected?: Cuisine | null; tagSelected: RecipeTag[] }) => void
    'recipe/updateGroup': (groups: RecipeGroup[]) => void
    'recipe/updateStatus': (state: number) => void
    'recipe/updateSteps': (steps: StoredLaneSteps) => void
    /** Nothing dispatches it yet. */
    'recipe/updateFoods': (lines: RecipeIngredient[]) => void

    /**
     * False when the server refuses, which is told, and when another recipe has been opened since. It opens the given spec, else the
     * first; from "Refresh" the spec that is open stays open, and a refusal isn't told.
     */
    'recipe/getDetail': (asked: { recipeId: ServerId; specId?: ServerId; from?: string; needUpdateTip?: boolean }) => Promise<boolean>
    'recipe/getNatureDetail': (asked: { recipeId: ServerId; specId?: ServerId }) => Promise<boolean>
    'recipe/initSpecDetail': (specId: ServerId) => Promise<ApiEnvelope<RecipeSpec | null>>
    'recipe/initSpecList': () => Promise<void>
    'recipe/getDeviceSeasoning': (asked?: OfDevice) => Promise<void>
    'recipe/getAutoSupportList': (asked?: OfDevice & { needUpdateTip?: boolean }) => Promise<void>
    /** Follows `needUpdateTip`, which nothing sets yet. */
    'recipe/updateTip': (asked: { recipeId: ServerId; steps?: StoredLaneSteps | null; autoSupportList?: string[] }) => Promise<void>
    'recipe/updateRecipeImages': (asked: { images: [string, ...string[]]; recipeId: ServerId }) => Promise<void>
    'recipe/getPreparationMaterial': (specId: ServerId) => Promise<ApiEnvelope<RecipePreparation[] | null>>
    /** Saves the preparations of the spec `specId`, by default of the open one, and then goes back. */
    'recipe/updatePreparationMaterial': (asked: { preparations: RecipePreparation[]; specId?: ServerId }) => Promise<boolean>
    'recipe/preTest': (asked: { recipeId: ServerId }) => Promise<ApiEnvelope<LaneUsageMismatch[] | null>>
    /** Tells its outcome itself, and never fails. With `isCovered` the caller covers the screen, which the user may have left since. */
    'recipe/testRecipe': (asked: { type: string; data: Tested; isCovered?: boolean }) => Promise<boolean | undefined>

    // Nothing dispatches the rest yet.
    'recipe/getNormalSeasoning': (combinationCode?: string) => Promise<void>
    'recipe/getNormalIngredients': (combinationCode?: string) => Promise<void>
    'recipe/getCustomIngredients': () => Promise<void>
    'recipe/getCustomSupportSeasons': () => Promise<void>
    'recipe/getDefaultUnits': () => Promise<void>
    'recipe/clearStep': (asked: { recipeId: ServerId }) => Promise<ApiEnvelope>
  }
}
