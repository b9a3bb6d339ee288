import type { ComponentType } from 'react'

import { whenDrawn } from '@/components/basics/whenDrawn'
import { lateScreen } from '@/components/page/lateScreen'
import type { Screen, Screens } from '@/core/navigation'
import type { RouteName } from '@/core/routes'
import { accountRoutes } from '@/screens/account/routes'
import { aiRoutes } from '@/screens/ai/routes'
import { batchRoutes } from '@/screens/batch/routes'
import { devicesRoutes } from '@/screens/devices/routes'
import { ingredientsRoutes } from '@/screens/ingredients/routes'
import { lanesRoutes } from '@/screens/lanes/routes'
import { mallRoutes } from '@/screens/mall/routes'
import { ordersRoutes } from '@/screens/orders/routes'
import { orgRoutes } from '@/screens/org/routes'
import { provisioningRoutes } from '@/screens/provisioning/routes'
import { recipeEditorRoutes } from '@/screens/recipe-editor/routes'
import { recipesRoutes } from '@/screens/recipes/routes'
import { recordsRoutes } from '@/screens/records/routes'
import { reportsRoutes } from '@/screens/reports/routes'
import { schoolRoutes } from '@/screens/school/routes'
import { staffRoutes } from '@/screens/staff/routes'

import { ErrorPage } from './ErrorPage'
import { Main } from './Main'
import { Placeholder } from './Placeholder'
import { AuthLoading } from './startup/AuthLoading'

/** At hand from the start, and without a network. */
const first: { [N in RouteName]?: Screen<N> } = { AuthLoading, Main, Error: whenDrawn(() => ErrorPage) }

/** Loaded when they are opened. */
export const laterScreens = {
  About: () => import('./about/About'),
  Agreement: () => import('./legal/Agreement'),
  VisionCameraImagePicker: () => import('@/screens/media/VisionCameraImagePicker'),
  ...accountRoutes,
  ...aiRoutes,
  ...batchRoutes,
  ...devicesRoutes,
  ...ingredientsRoutes,
  ...lanesRoutes,
  ...mallRoutes,
  ...ordersRoutes,
  ...orgRoutes,
  ...provisioningRoutes,
  ...recipeEditorRoutes,
  ...recipesRoutes,
  ...recordsRoutes,
  ...reportsRoutes,
  ...schoolRoutes,
  ...staffRoutes,
} satisfies Screens

const later = Object.entries<() => Promise<object>>(laterScreens).map(([name, load]) => [
  name,
  lateScreen(async () => Reflect.get(await load(), name) as ComponentType),
])
const screens = { ...first, ...Object.fromEntries(later) } as Partial<Record<RouteName, ComponentType>>

export const screenOf = (name: RouteName) => screens[name] ?? Placeholder
