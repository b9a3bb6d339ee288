import type { Dayjs } from '@/core/dates'
import type { Screens } from '@/core/navigation'

/** The range that a list of upkeep records opens with; the current month when absent. */
type PresetRange = { routeStartTime?: Dayjs; routeEndTime?: Dayjs } | undefined

declare module '@/core/navigation' {
  interface RouteParams {
    Drop: { deviceCgid: string }
    IngredientSetting: { deviceCgid: string }
    GuoMaintain: PresetRange
    SeasoningMaintain: PresetRange
    MaintainRemindRecord: PresetRange
  }
}

export const provisioningRoutes = {} satisfies Screens
