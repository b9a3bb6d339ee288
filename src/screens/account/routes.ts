import type { ComponentType } from 'react'

import type { RouteName } from '@/core/routes'

export const accountRoutes: Partial<Record<RouteName, ComponentType<never>>> = {}
