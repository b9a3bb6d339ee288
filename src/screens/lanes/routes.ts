import type { Screens } from '@/core/navigation'
import type { DeviceStepData, LaneStep, StepKind } from '@/services/recipes/laneSteps'
import type { ServerId } from '@/services/recipes/ServerId'

import type { PotChange } from './pot/potRules'
import type { ControlType } from './pot/potValues'

declare module '@/core/navigation' {
  interface RouteParams {
    /** Shows what "record/init" has loaded. */
    RecipeRecord: {
      recipeId: ServerId
      title?: string | null
      /** Only to look at. */
      disabled?: boolean
      /** Whether "保存" is off until the first change. */
      disableRightButton?: boolean
    }
    AddOrEditStep: {
      /** A new step. */
      init?: boolean
      item: Omit<LaneStep, 'type'>
      type?: StepKind
      onSave: (step: LaneStep) => void
      onDelete?: () => void
      /** Only to look at; nobody sets it yet. */
      disabled?: boolean
      disableRightButton?: boolean
      /** A new start moves all later steps with it. */
      movesLaterSteps?: boolean
      /** Called when the step is left unsaved. */
      resetMoveBlockStartIndex?: () => void
    }
    PotSettingFullPage:
      | {
          handleChange?: (change: PotChange) => void
          defaultData?: DeviceStepData
          controlType?: ControlType
          onSave?: () => void
          单位制度?: string
        }
      | undefined
    SelectCookScene: { onSelect: (value: string) => void; defaultValue?: string | null }
  }
}

export const lanesRoutes = {
  RecipeRecord: () => import('./timeline/RecipeRecord'),
  AddOrEditStep: () => import('./step/AddOrEditStep'),
  SelectCookScene: () => import('./pot/SelectCookScene'),
  // No control leads here yet.
  PotSettingFullPage: () => import('./pot/PotSettingFullPage'),
} satisfies Screens
