import type { ComponentType } from 'react'

import { lateScreen } from '@/components/lateScreen'
import type { RouteName } from '@/core/routes'

export const schoolRoutes: Partial<Record<RouteName, ComponentType<never>>> = {
  Scan: lateScreen(async () => (await import('./Scan')).Scan),
}
