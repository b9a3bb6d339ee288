import { type ComponentType, lazy } from 'react'

import type { RouteName } from '@/core/routes'
import { accountRoutes } from '@/screens/account/routes'
import { orgRoutes } from '@/screens/org/routes'
import { schoolRoutes } from '@/screens/school/routes'
import { staffRoutes } from '@/screens/staff/routes'

import { ErrorPage } from './ErrorPage'
import { Main } from './Main'
import { Placeholder } from './Placeholder'
import { AuthLoading } from './startup/AuthLoading'

const About = lazy(async () => ({ default: (await import('./about/About')).About }))
const Agreement = lazy(async () => ({ default: (await import('./legal/Agreement')).Agreement }))
const VisionCameraImagePicker = lazy(async () => ({
  default: (await import('@/screens/media/VisionCameraImagePicker')).VisionCameraImagePicker,
}))

/** The screen of each route that is built; all but the first ones are loaded when they are opened. */
const screens: Partial<Record<RouteName, ComponentType<never>>> = {
  AuthLoading,
  Main,
  Error: ErrorPage,
  About,
  Agreement,
  VisionCameraImagePicker,
  ...accountRoutes,
  ...orgRoutes,
  ...schoolRoutes,
  ...staffRoutes,
}

export const screenOf = (name: RouteName) => (screens[name] ?? Placeholder) as ComponentType
