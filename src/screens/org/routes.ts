import type { ComponentType } from 'react'

import type { RouteName } from '@/core/routes'

export const orgRoutes: Partial<Record<RouteName, ComponentType<never>>> = {}
