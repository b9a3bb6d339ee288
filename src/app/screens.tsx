import type { ComponentType } from 'react'

import { lateScreen } from '@/components/page/lateScreen'
import type { ScreenProps } from '@/core/navigation'
import type { RouteName } from '@/core/routes'
import { accountRoutes } from '@/screens/account/routes'
import { orgRoutes } from '@/screens/org/routes'
import { schoolRoutes } from '@/screens/school/routes'
import { staffRoutes } from '@/screens/staff/routes'

import { ErrorPage } from './ErrorPage'
import { Main } from './Main'
import { Placeholder } from './Placeholder'
import { AuthLoading } from './startup/AuthLoading'

/** The screen of each route that is built; all but the first ones are loaded when they are opened. */
const screens: Partial<Record<RouteName, ComponentType<never>>> = {
  AuthLoading,
  Main,
  // At hand without a network too, but evaluated only when it shows.
  Error: (props: ScreenProps<'Error'>) => <ErrorPage {...props} />,
  About: lateScreen(async () => (await import('./about/About')).About),
  Agreement: lateScreen(async () => (await import('./legal/Agreement')).Agreement),
  VisionCameraImagePicker: lateScreen(async () => (await import('@/screens/media/VisionCameraImagePicker')).VisionCameraImagePicker),
  ...accountRoutes,
  ...orgRoutes,
  ...schoolRoutes,
  ...staffRoutes,
}

export const screenOf = (name: RouteName) => (screens[name] ?? Placeholder) as ComponentType
