import { latePopup } from '@/components/popups/host/latePopup'
import { showPopup } from '@/core/popup'
import type { RecipeStatus } from '@/services/recipes/library'
import type { ServerId } from '@/services/recipes/ServerId'

export type DeviceFilterSelection = {
  selectedGroupIds: ServerId[]
  selectedOptionalNos: number[]
  selectedRecipeStatus: RecipeStatus[]
  selectedStoreGroupIds: ServerId[]
}

export type DeviceFilterOptions = Partial<DeviceFilterSelection> & {
  config?: {
    showRecipeStatusOption?: boolean
    showGroupsOptions?: boolean
    showStoreGroupsOptions?: boolean
    /** The store whose groups show, in place of the user's own. */
    storeId?: string
    /** At most one device may be chosen. */
    single?: boolean
  }
  onConfirm: (selection: DeviceFilterSelection) => void
  /** Gets the name of each device option by its number. */
  onDeviceMap?: (names: Record<number, string>) => void
  hideMask?: boolean
}

const popup = { kind: 'DeviceFilter', component: latePopup(async () => (await import('../filters/DeviceFilter')).DeviceFilter) }

/** Opens the drawer that narrows recipes by the devices that they suit. Nothing calls it yet. */
export const deviceFilter = (options: DeviceFilterOptions) => showPopup(popup, options)
