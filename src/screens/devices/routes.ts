import type { Screens } from '@/core/navigation'

/** The opener's lists are loaded anew after each success, while the screen stays open. */
type BatchParams = { refreshRecipeList?: () => void }

// The device itself travels in `currentDevice` of the `runAccredit` model.
declare module '@/core/navigation' {
  interface RouteParams {
    DeviceDetail: undefined
    DevicePowerOn: { deviceCgid: string; deviceAlias?: string | null; imageKey?: string | null }
    AddRecipe: undefined
    DeviceRecipe: { cgid: string; storeId?: string | null }
    DistriRecipe: BatchParams | undefined
    RemoveRecipe: BatchParams | undefined
  }
}

export const devicesRoutes = {
  DeviceDetail: () => import('./detail/DeviceDetail'),
  DevicePowerOn: () => import('./detail/DevicePowerOn'),
  AddRecipe: () => import('./stove/AddRecipe'),
  DeviceRecipe: () => import('./storeRecipes/DeviceRecipe'),
  DistriRecipe: () => import('./batch/DistriRecipe'),
  RemoveRecipe: () => import('./batch/RemoveRecipe'),
} satisfies Screens
