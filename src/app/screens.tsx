/*
 * Gives each route name the component that draws it. A few screens are bundled for the start, the
 * larger part are loaded by dynamic import when opened, and routes without a working screen share
 * `Unavailable`. The three groups are merged into one table typed by `RouteName`, which `screenOf`
 * reads. A new screen therefore needs a route name, an entry in one group and, if it takes
 * parameters, their type.
 */
import type { ComponentType } from 'react'

import { whenDrawn } from '@/components/basics/whenDrawn'
import type { LocalPicture, PickerOptions } from '@/components/media/chooseImage'
import { lateScreen } from '@/components/page/lateScreen'
import type { SerializedError } from '@/core/errors'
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
import { Main, type TabName } from './Main'
import { AuthLoading } from './startup/AuthLoading'
import { Unavailable } from './Unavailable'

/**
 * Merges into the `RouteParams` interface of the navigation module, so that module can type the
 * parameters without importing the screens. The names must be those of the routes.
 */
declare module '@/core/navigation' {
  interface RouteParams {
    Agreement: { type: 'agreement' | 'policy' }
    Error: { error: SerializedError }
    /**
     * `undefined` lets the main screen be opened without parameters, and `screen` is optional for
     * those who pass some.
     */
    Main: { screen?: TabName } | undefined
    /**
     * The result comes back through the function handed over here, not through a later navigation.
     */
    VisionCameraImagePicker: { uploadImage: (picture: LocalPicture) => void; option: PickerOptions }
  }
}

/** At hand from the start, and without a network. */
const first = { AuthLoading, Main, Error: whenDrawn(() => ErrorPage) } satisfies { [N in RouteName]?: Screen<N> }

/** Loaded when they are opened. */
export const laterScreens = {
  // The key must equal the name of the component that the module exports: the table below reads
  // the export by the route's name, so `About` is taken from `./about/About` as its `About`. Under
  // another name `Reflect.get` would find undefined.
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

/**
 * The mall's lists, the balance records, and the making of accounts and roles: the app knows no server calls for them, and no
 * control leads there.
 */
export const unavailableRoutes = [
  'StoreRecipeSearchProcess',
  'StoreRecipeSearchResult',
  'StoreRecipeBatchPurchase',
  'StoreRecipeBatchPurchaseConfirm',
  'TransactionRecords',
  'TransactionDetails',
  'CreateSubAccount',
  'AccountUserName',
  'AccountName',
  'AccountPassword',
  'SelectOrganization',
  'OrgScopeViewPage',
  'SelectedStorePage',
  'CreateRole',
  'CreateRoleName',
  'CreateRoleDesc',
  'SelectAuth',
  'DisplayAuth',
] as const satisfies RouteName[]

/**
 * `Object.fromEntries` forgets which keys it was given, so the cast restores them. Without it the
 * table of screens couldn't be checked for missing routes.
 */
const tableOf = <N extends string>(names: readonly N[], screenOf: (name: N) => ComponentType) =>
  Object.fromEntries(names.map((name) => [name, screenOf(name)])) as Record<N, ComponentType>

/** A route without a screen fails the type check here. */
const screens: Record<RouteName, object> = {
  ...first,
  ...tableOf(Object.keys(laterScreens) as (keyof typeof laterScreens)[], (name) =>
    lateScreen(async () => Reflect.get(await laterScreens[name](), name) as ComponentType),
  ),
  ...tableOf(unavailableRoutes, () => whenDrawn(() => Unavailable)),
}

/**
 * The table holds plain objects because the screens take different props; the cast gives the
 * navigator one common type.
 */
export const screenOf = (name: RouteName) => screens[name] as ComponentType
